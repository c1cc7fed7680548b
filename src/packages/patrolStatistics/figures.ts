/*
 * Asks the four statistics calls at once for one scope and gathers their answers with that scope.
 * Each call is wrapped so that a fault or a refusal becomes an outcome without data, which keeps
 * `Promise.all` from rejecting at the first fault. The blocks can then be built from whatever did
 * arrive.
 */
import type { ApiResponse } from '@/core/request'
import { accepted } from '@/platform/lock'
import { AreaStatApi, type Coverage, type Online, type Overview } from './AreaStatApi'
import type { Scope } from './scope'

/** The answers of one load, with what they were asked for. */
export interface AreaFigures {
  scope: Scope
  overview?: Overview
  online?: Online
  coverage?: Coverage
  overspeed?: object
  /** One of the calls has failed; its block is empty. */
  incomplete?: boolean
}

async function outcomeOf<T>(asked: Promise<ApiResponse<T | null>>) {
  const answer = await asked.catch(fault => void console.warn('巡查统计接口请求失败', fault))
  // Null data in an accepted answer counts as success, so it empties a block without marking the
  // load incomplete.
  if (accepted(answer)) return { ok: true, data: answer?.data ?? undefined }
  console.warn('巡查统计接口返回异常', answer)
  return { ok: false, data: undefined }
}

export async function loadFigures(scope: Scope): Promise<AreaFigures> {
  // `level` only picks words and lists for display and isn't sent.
  const { level, ...query } = scope
  const outcomes = await Promise.all([
    outcomeOf(AreaStatApi.getOverview(query)),
    outcomeOf(AreaStatApi.getPatrolStat(query)),
    outcomeOf(AreaStatApi.getCoverageRank(query)),
    outcomeOf(AreaStatApi.getOverspeedRank(query)),
  ])
  const [overview, online, coverage, overspeed] = outcomes
  return {
    scope, overview: overview.data, online: online.data, coverage: coverage.data, overspeed: overspeed.data,
    incomplete: outcomes.some(({ ok }) => !ok),
  }
}
