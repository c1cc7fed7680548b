/*
 * Turns the numbered totals of the statistics into options for the ring and lengths for the bars.
 * Names and colours are matched to total1, total2 and so on purely by position.
 */
import { maintenanceNatures, Register, worksClasses, type StatShares, type StatTotals } from '../../records'
import type { RingOption } from './ring'

const natureColors = ['#E78224', '#5531E8', '#2ACBFE', '#2E5BFE']

export function natureOptions(typeOne: number, shares?: StatShares): RingOption[] {
  // No answer yet gives no options at all, unlike an answer of zeros, which gives four.
  if (!shares) return []
  const names = typeOne === Register.Maintenance ? maintenanceNatures : worksClasses
  return ([1, 2, 3, 4] as const).map((n, i) => {
    const value = shares[`total${n}`] ?? 0
    return { label: names[i], color: natureColors[i], value, sublabel: `${shares[`total${n}Rat`] ?? 0}% ${value}` }
  })
}

const stageNames = ['项目计划', '项目前期', '项目在建', '已完工', '项目超期']

/** `length` is in per cent of the longest bar. */
export function stageBars(stages?: StatTotals) {
  const counts = ([1, 2, 3, 4, 5] as const).map(n => stages?.[`total${n}`])
  const most = Math.max(...counts.map(count => Number(count) || 0))
  // Counts of 4, 2, 0, 8 and 1 give 50, 25, 0, 100 and 12.5. When the greatest is 0, the length is
  // 0 and no division takes place.
  return counts.map((count, i) => ({ name: stageNames[i], count, length: most && (Number(count) || 0) / most * 100 }))
}
