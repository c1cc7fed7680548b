/*
 * Gives the pages of this package their shared behaviour: what can be done with a record, and how
 * both forms are checked, saved and left. A record travels to an opened page through the 'info'
 * event, not through the address. A changed record is answered with 'onResult', which runs the
 * callback that the opener handed in. Both composables read the current page and so belong in a
 * component's setup.
 */
import { computed, ref } from 'vue'
import { arrowBack, backAfterSave } from '@/components/bars/back'
import { everChanged, useLeaveQuestion } from '@/components/form/useLeaveQuestion'
import type { ApiResponse } from '@/core/request'
import { openToChange } from '@/platform/changes'
import { useAction } from '@/platform/lock'
import { withReason } from '@/platform/outcome'
import { usePage, type Page } from '@/platform/pages'
import { withQuery } from '@/platform/request'
import { BeautifulVillApi, type CountrysideRecord } from './BeautifulVillApi'

const failed = withReason('')

/** The name of the menu entry by which the user came. */
export const menuNameOf = (page: Page) => page.query.title || '美丽乡村'
export const tellOpener = (page: Page) => page.opener.emit('onResult', { status: true })

/** What the list and the record's page do with a record. `onResult` runs when a page that they opened has changed something. */
export function useRecordActions(onResult: () => unknown) {
  const page = usePage()
  const { act } = useAction()
  const title = menuNameOf(page)

  const address = (name: string, query: Record<string, string> = {}) => withQuery(`/packages/beautifulVill/pages/${name}`, query)
  // The record can be sent only once the page is open, hence the await before the emit.
  const change = async (url: string, record: CountrysideRecord) => (await openToChange(page, url, { onResult })).emit('info', record)

  return {
    // Query values are text, so isAdd must be compared as text: 'false' would be truthy.
    add: () => page.open(address('BeautifulVillReport', { title, isAdd: 'true' }), { onResult }),
    show: async (record: CountrysideRecord) => (await page.open(address('BeautifulVillInfo'), { onResult })).emit('info', record),
    edit: (record: CountrysideRecord) => change(address('BeautifulVillReport', { title, isAdd: 'false' }), record),
    reportProgress: (record: CountrysideRecord) => change(address('BeautifulVillUpdate', { title }), record),
    // Only the id is sent; `then` is handed to the action and is where the caller refreshes its
    // list or leaves the page.
    remove: ({ id }: CountrysideRecord, then: () => unknown) => act({
      ask: { title: ' ', text: '删除不可恢复，是否确认删除？', confirm: '删除' },
      send: () => BeautifulVillApi.deleteCountryside({ id }),
      done: '删除成功', refused: '删除失败', failed, then,
    }),
  }
}

/** How both forms are checked, sent and left. Their failures show from the first tap on "提交". */
export function useCountrysideForm<Failures extends Record<string, string | undefined>>(
  { entries, failuresOf, leaveText }: { entries: () => unknown; failuresOf: () => Failures; leaveText: string },
) {
  const page = usePage()
  const { act } = useAction()
  // Never goes back to false, so after the first attempt the failures follow the entries as they
  // are corrected.
  const checked = ref(false)

  return {
    failures: computed<Partial<Failures>>(() => checked.value ? failuresOf() : {}),
    leave: useLeaveQuestion({ title: ' ', text: leaveText, changed: everChanged(entries), close: () => arrowBack(page, 'ohh5') }),
    passes() {
      checked.value = true
      // One non-empty message is enough to refuse; fields that are in order hold undefined.
      return !Object.values(failuresOf()).some(Boolean)
    },
    // Does not check the entries itself, so callers ask passes() first. `stores` is 'new' where
    // the form creates a record and is left out for an edit.
    save: (send: () => Promise<ApiResponse>, stores?: 'new') => act({
      ask: { title: ' ', text: '是否提交？', confirm: '提交' },
      send, stores, done: '提交成功', refused: '提交失败', refusedIcon: false, failed,
      // The opener is told only after the way back is done, so that it reloads as the page on
      // show.
      then: () => backAfterSave(page).then(() => tellOpener(page)),
    }),
  }
}
