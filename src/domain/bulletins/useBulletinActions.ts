/*
 * Binds the operations of one bulletin kind to dialogs, requests and page routes. Changing a
 * status and removing go through `act` with a question, a request and the texts for its outcome;
 * showing and editing open a page and then hand it the row.
 */
import { openToChange } from '@/platform/changes'
import { useAction } from '@/platform/lock'
import { usePage } from '@/platform/pages'
import type { Bulletin, BulletinKind } from './kind'
import { getPublishActionText, isPublished, Status } from './rules'

/** What list and detail do with a bulletin. Each takes what is to follow its success. */
export function useBulletinActions<Row extends Bulletin>(kind: BulletinKind<Row>) {
  const page = usePage()
  const { act } = useAction()
  // The id goes into a route's query, so it is encoded; a record without one leaves the value
  // empty.
  const idOf = (record: Row) => encodeURIComponent(record.id ?? '')

  function changeStatus(record: Row, then: (status: number) => unknown) {
    const word = getPublishActionText(record)
    // The target is the opposite of the present status, fixed before the question, so `then` gets
    // the same value that was sent.
    const status = isPublished(record) ? Status.Unpublished : Status.Published
    return act({
      ask: { title: '提示', text: isPublished(record) ? '是否停止发布' : '是否发布？', confirm: word },
      loading: '处理中...',
      send: () => kind.changeStatus({ id: record.id, status }),
      done: `${word}成功`, refused: '操作失败', failed: '操作失败',
      then: () => then(status),
    })
  }

  const remove = (record: Row, then: () => unknown) => act({
    ask: { title: '提示', text: '删除不可恢复，是否确认删除？', confirm: '删除' },
    loading: '正在删除...',
    send: () => kind.remove(record),
    done: '删除成功', refused: '删除失败', failed: '删除失败',
    then,
  })

  return {
    changeStatus,
    remove,
    // The row is emitted once the page is open; useBulletin takes it from `senderModel` and shows
    // it until the server's record replaces it.
    show: async (item: Row, reload: () => unknown) =>
      (await page.open(`${kind.detailRoute}?id=${idOf(item)}`, { reload })).emit('senderModel', { item }),
    edit: async (item: Row, reload: () => unknown) =>
      (await openToChange(page, `${kind.formRoute}?id=${idOf(item)}&mode=edit`, { reload })).emit('senderModel', { item }),
    add: (reload: () => unknown) => page.open(kind.formRoute, { reload }),
  }
}
