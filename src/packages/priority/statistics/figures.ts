import { numberOrZero } from '@/core/text/codes'
import type { AreaFigures } from '../records'

/** One area as a bar. `share` is how much of its track the bar fills, in per cent. */
export interface AreaBar { area: string; text: string; share: number; note?: string }

const areaOf = ({ areaName }: AreaFigures) => (areaName ?? '').split('-').at(-1)!

/** The rate is the server's own text. */
export const completionBars = (rows: AreaFigures[]): AreaBar[] => rows.map((row) => {
  const rate = row.inspectRat || '0%'
  return {
    area: areaOf(row),
    text: rate,
    share: Math.min(Number.parseFloat(rate) || 0, 100),
    note: `已巡查 ${numberOrZero(row.inspectSlopeNum)} · 未巡查 ${numberOrZero(row.noInspectNum)} · 总数 ${numberOrZero(row.slopeNum)}`,
  }
})

/** The largest count fills its track. */
function countBars(rows: AreaFigures[], field: 'exNum' | 'slopeNum'): AreaBar[] {
  const most = Math.max(1, ...rows.map(row => numberOrZero(row[field])))
  return rows.map(row => ({ area: areaOf(row), text: String(numberOrZero(row[field])), share: numberOrZero(row[field]) / most * 100 }))
}

export const riskBars = (rows: AreaFigures[]) => countBars(rows, 'exNum')
export const riskTotal = (rows: AreaFigures[]) => rows.reduce((sum, row) => sum + numberOrZero(row.exNum), 0)

/** The row of the user's own area is the sum of the others. */
export const archiveBars = (rows: AreaFigures[], ownArea?: string) => countBars(rows.filter(row => row.areaName !== ownArea), 'slopeNum')
