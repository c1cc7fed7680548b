import { computed, shallowRef } from 'vue'
import { NoticeManagerApi as Api } from './NoticeManagerApi'
import { merged, type NoticeRecord } from './records'
import { useNoticeLoad } from './useNoticeLoad'

/** A row with its notice laid over it once that has come: the published one, or the office's receipt of it. */
export function useLoadedNotice(row: NoticeRecord, published: boolean | undefined, id = row.id) {
  const loaded = shallowRef<NoticeRecord | null>()
  const ask = published ? Api.getNoticeDetail : Api.getMyNoticeDetail
  void useNoticeLoad()(() => ask(id, row.noticeType)).then(answer => loaded.value = answer?.data)
  return { shown: computed(() => merged(row, loaded.value)), files: computed(() => loaded.value?.url) }
}
