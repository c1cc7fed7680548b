import { pageBus, useBus } from '@/platform/bus'
import { useReread } from '@/platform/changes'
import { usePage } from '@/platform/pages'
import type { DetailModel } from './types'

/** Keeps a detail page true when its record changes elsewhere: it loads anew in place, or closes and passes the news on. */
export function useRefresh(model: () => DetailModel | undefined) {
  const page = usePage()

  const { reread, failed } = useReread(async () => {
    const detail = model()
    return await detail?.updateDateailFun?.(detail.item) !== false
  })

  let due = false
  /** News that come by the bus and by the channel at once are one. */
  function refresh() {
    if (due) return
    due = true
    queueMicrotask(() => {
      due = false
      if (!page.gone && model()?.updateDateailFun) void reread()
    })
  }

  function tellReload() {
    pageBus.emit('reload', {})
    page.opener.emit('reload')
  }

  let closing = false
  useBus(pageBus, 'reload', refresh)
  useBus(pageBus, 'RefreshData', async () => {
    if (model()?.updateDateailFun) return refresh()
    if (closing) return
    closing = true
    // A covered page waits for its turn: the page above it is none of its business. That page may take it away, too.
    await new Promise<void>((gone) => {
      page.hook('unload', gone)
      void page.closeOnceTop()
    })
    tellReload()
  })

  /** The edit page has saved the record. */
  function edited() {
    if (!model()?.updateDateailFun) return pageBus.emit('reload')
    pageBus.emit('listReload')
    refresh()
  }
  return { edited, tellReload, reread, failed }
}
