import { reactive, ref, shallowRef } from 'vue'
import type { P2VArea } from '@/core/areas'
import { CheckScoreRankApi, type UserScore } from '../CheckScoreRankApi'
import { serverText } from '../pieces/useLoad'
import { groups, rankPersons, type RankedPerson } from './ranking'
import { monthNumber, presentMonth } from './scores'
import { useScoreLoad } from './useScoreLoad'

export const CHIEFS_TAB = 0

/** The persons of an area by their scores, loaded anew after each choice. */
export function useRanking(start: Pick<P2VArea, 'areaid' | 'level' | 'name'>) {
  const area = reactive({ ...start })
  const tab = ref(CHIEFS_TAB)
  /** The month that was loaded stays with its persons: another one may be chosen already. */
  const shown = shallowRef<{ month: string; persons: RankedPerson[] }>({ month: '', persons: [] })
  /** Every row carries the scores of the area's road chiefs. */
  const chiefs = shallowRef<UserScore>()
  let month = presentMonth()
  // The first load names no group, though the first tab is active.
  let group: typeof groups[number] | undefined

  /** Only the server can say that they have no scores. */
  function clear(answered = false) {
    shown.value = { month, persons: [] }
    chiefs.value = answered ? {} : undefined
  }

  const { load, loading, drop } = useScoreLoad({
    ask: () => CheckScoreRankApi.getUserScoreList(monthNumber(month), area.areaid, area.level, group?.userAuthType, group?.authTypeDetail),
    usable: rows => rows.length > 0,
    show(rows) {
      shown.value = { month, persons: rankPersons(rows) }
      if (tab.value === CHIEFS_TAB) chiefs.value = rows.find(row => row.displayName) ?? chiefs.value ?? {}
    },
    clear,
    refused: serverText,
    failed: '有点问题，暂无数据~',
  })
  load()

  function chooseTab(index: number) {
    tab.value = index
    group = groups[index]
    clear()
    if (group) load()
    else drop()
  }

  function chooseArea(name: string, { areaid, level }: P2VArea) {
    Object.assign(area, { name, areaid: Number(areaid), level: Number(level) })
    load()
  }

  function chooseMonth(chosen: string) {
    month = chosen
    load()
  }

  return { area, tab, shown, chiefs, loading, chooseTab, chooseArea, chooseMonth }
}
