import { computed, ref } from 'vue'
import { latestOnly } from './latest'
import { toast } from './messages'
import { silentChannel, usePage, type Listeners, type Page } from './pages'

/** Whether the page may change the record that it shows: not while it is closing, nor until it has read anew what a form has changed. Tells the user why not. */
export function mayChange({ finished, outdated }: Page) {
  if (outdated.value) toast('记录已修改，请刷新后再操作')
  return !finished.value && !outdated.value
}

/**
 * Opens a form or a step on a stored record: `page.open`, unless the record may be outdated. Then it tells so and opens nothing.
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
