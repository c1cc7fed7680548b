import { computed, ref } from 'vue'
import { latestOnly } from './latest'
import { toast } from './messages'
import { isOpen, sendsOver, silentChannel, usePage, type Listeners, type Page } from './pages'

const SENDING = '上次提交尚未完成，请稍候'
const CHANGED = '记录已修改，请返回后重新打开'
const UNREAD = '记录已修改，请刷新后再操作'

/**
 * Most updates send a record whole, so one that was read before another save would undo that. Nothing is changed from a page
 * while the send of a page that lay above it is open, nor after it until the record has been read anew.
 */
const reasonAgainst = (page: Page) =>
  sendsOver(page).some(send => !send.report) ? SENDING : page.outdated.value ? UNREAD : undefined

/** What the page was handed may be older than a send: that of a form which the user had left before. */
function reasonOfOrigin({ handedDuring }: Page) {
  const sends = handedDuring.filter(send => !send.report)
  return sends.some(isOpen) ? SENDING : sends.some(send => send.accepted) ? CHANGED : undefined
}

/** Whether the page may act on the record that it shows; tells the user why not. */
export function mayAct(page: Page) {
  const reason = reasonAgainst(page)
  if (reason) toast(reason)
  return !reason
}

/** The same, for what writes back or removes the record as the page was handed it. */
export function mayChange(page: Page) {
  const reason = reasonAgainst(page) ?? reasonOfOrigin(page)
  if (reason) toast(reason)
  return !reason
}

/**
 * Opens a form or a step on a stored record: `page.open`, unless the record may be outdated. Then it tells why and opens nothing.
 * What only reads, and a form for a new record, is opened with `page.open`.
 */
export const openToChange = async (page: Page, url: string, listeners?: Listeners) => mayChange(page) ? page.open(url, listeners) : silentChannel()

/**
 * For a page that stays below its edit form: after a save it reads its record anew, and changes nothing until that has succeeded.
 * `read` tells whether it has;
 * it awaits its answer through the guard that it gets, so that a late one never takes the place of a newer record.
 *
 *   const { load, reread, unread } = useReread(async newest => accepted(await newest(ask())))
 *   openToChange(page, form, { reload: reread })      <LoadFailed v-if="unread" brief @retry="load" />
 *
 * `load` is for the first read and every retry. `failed` tells of any failure, `unread` of one after a change.
 */
export function useReread(read: (newest: <T>(answer: Promise<T>) => Promise<T>) => Promise<unknown>) {
  const page = usePage()
  const [latest, newest] = [latestOnly(), latestOnly()]
  const failed = ref(false)
  async function load() {
    failed.value = false
    const done = !!await latest(read(newest).catch(fault => void console.warn('刷新失败', fault)))
    failed.value = !done
    if (done) page.outdated.value = false
    return done
  }
  function reread() {
    page.outdated.value = true
    return load()
  }
  const unread = computed(() => failed.value && page.outdated.value)
  return { load, reread, failed, unread }
}
