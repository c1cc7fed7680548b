import { computed, shallowRef } from 'vue'
import { NoticeManagerApi as Api } from './NoticeManagerApi'
import { merged, type NoticeRecord } from './records'
import { useFreshNotice } from './useNoticeLoad'

/** A row with its notice laid over it once that has come: the published one, or the office's receipt of it. */
export function useLoadedNotice(row: NoticeRecord, published: boolean | undefined, id = row.id) {
  const loaded = shallowRef<NoticeRecord | null>()
  const ask = published ? Api.getNoticeDetail : Api.getMyNoticeDetail
  useFreshNotice(() => ask(id, row.noticeType), ({ data }) => { loaded.value = data })
  return { shown: computed(() => merged(row, loaded.value)), files: computed(() => loaded.value?.url) }
}
