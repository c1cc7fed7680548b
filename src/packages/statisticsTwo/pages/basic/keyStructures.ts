import type { ApiResponse } from '@/core/request'
import { slopeAPI, type ArchiveCounts, type AreaFigures } from '@/packages/priority/SpecialPatrolApi'
import { structures } from './structures'

/** `lists` stand in the order of `structures`. */
export interface KeyStructures { totals: ArchiveCounts; lists: AreaFigures[][] }

/** Four requests, each after the answer before it, as one answer. It has the code of the first that was refused. */
export async function askKeyStructures(areaid: number): Promise<ApiResponse<KeyStructures>> {
  const totals = await slopeAPI.getArchiveStatistics({ areaid, isKeynote: 1 })
  const lists = []
  for (const { zdType } of structures) lists.push(await slopeAPI.getArchiveByArea({ areaid, zdType, isKeynote: 1 }))
  const { code } = [totals, ...lists].find(answer => answer.code !== 200) ?? totals
  return { code, data: { totals: totals.data ?? {}, lists: lists.map(list => list.data ?? []) } }
}
