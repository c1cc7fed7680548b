/*
 * Keeps the area, search word and tab chosen over a list, and turns them into queries for rows and
 * into tab titles. Each query also has the tabs counted again, either at once or after the rows
 * have come, as `settles` decides.
 */
import { computed, reactive, shallowRef } from 'vue'
import type { PageQuery } from '@/core/request'
import { getUserInfo } from '@/core/user'
import { latestOnly } from '@/platform/latest'
import { accepted } from '@/platform/lock'
import { usePage } from '@/platform/pages'
import type { Counts } from '../requests'
import { tabTitles, type Register } from './register'

export interface ListChoice { areaid: number; word: string; tab: number }

/** What the user has chosen over a list, the query for its rows, and the titles of its tabs. */
export function useRegisterQuery<Row>(register: Register<Row>) {
  const { tabs, settles } = register
  const choice = reactive<ListChoice>({ areaid: Number(getUserInfo().areaid), word: '', tab: 0 })

  const counts = shallowRef<Counts>()
  const latest = latestOnly()
  // A failed or outdated answer leaves the old counts standing. An accepted one without data
  // becomes `{}`, which shows each tab with 0.
  async function recount() {
    if (!tabs) return
    const answer = await latest(tabs.counts(choice.areaid).catch(() => undefined))
    if (accepted(answer)) counts.value = answer?.data ?? {}
  }
  const recountSoon = usePage().debounce(recount, 100)

  async function query(paging: PageQuery) {
    const asked = register.page({ ...paging, paramAreaid: choice.areaid }, choice)
    // Here the counts don't wait for the rows, and a refusal reaches the caller as it is.
    if (!settles) {
      void recount()
      return asked
    }
    const answer = await asked
    recountSoon()
    // A refusal turns into an empty list, but an unreadable answer is passed on.
    return accepted(answer) || answer.unreadable ? answer : []
  }

  return { choice, query, titles: computed(() => tabs ? tabTitles(tabs, counts.value, settles) : []) }
}
