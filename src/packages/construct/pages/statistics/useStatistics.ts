/*
 * Loads the blocks of the statistics page side by side and keeps them in one shallow reactive
 * object. Each call of ask compares the query with the last one, empties the blocks if it differs,
 * and starts the requests without waiting for them. The blocks therefore fill independently, in
 * whatever order the answers come.
 */
import { shallowReactive } from 'vue'
import { dataOf, type ApiResponse } from '@/core/request'
import { AreaLevel, getUserInfo } from '@/core/user'
import { latestOnly } from '@/platform/latest'
import { constructApi } from '../../constructApi'
import type { AreaCount, StatQuery, StatShares, StatTotals } from '../../records'

interface Figures { totals?: StatTotals; areas?: AreaCount[]; natures?: StatShares; stages?: StatTotals }

/**
 * A failed request is logged and becomes undefined, which fill takes as no new figures.
 */
const anyData = <Data>(request: Promise<ApiResponse<Data>>) => request.then(({ data }) => data, fault => void console.warn('加载失败', fault))

/** The four blocks of the statistics. Asked again for the same choice, each stays until its answer comes; another choice empties them at once. */
export function useStatistics() {
  const figures = shallowReactive<Figures>({})
  // Each block has a guard of its own, so that a request for one cannot outdate the answer to
  // another.
  const guards = { totals: latestOnly(), areas: latestOnly(), natures: latestOnly(), stages: latestOnly() }
  let shownFor = ''

  async function fill<Block extends keyof Figures>(block: Block, answer: Promise<Figures[Block] | null>) {
    // The fallback is read after the wait, so an empty answer leaves what the block holds by then,
    // not what it held when asked.
    figures[block] = await guards[block](answer) ?? figures[block]
  }

  function ask(query: StatQuery) {
    // Queries are compared as text, so the same values in another key order would count as a new
    // choice.
    const choice = JSON.stringify(query)
    if (choice !== shownFor) figures.totals = figures.areas = figures.natures = figures.stages = undefined
    shownFor = choice
    void fill('totals', anyData(constructApi.getProjectStatTotals(query)))
    // Levels are compared as numbers; a county or anything below it leaves areas undefined.
    if (Number(getUserInfo().level) < AreaLevel.County) void fill('areas', anyData(constructApi.getProjectStatByArea(query)))
    void fill('natures', anyData(constructApi.getProjectStatByNature(query)))
    void fill('stages', dataOf(constructApi.getProjectStatByStage(query)))
  }

  return { figures, ask }
}
