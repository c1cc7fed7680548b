/** How many responsibility blocks an area has. */
export interface AreaBlockCount { areaId: number; areaName: string; gridCount?: number; level?: number | null }

export type BlockId = number | string

/** A responsibility block: a piece of an area's roads, with the people who answer for it. */
export interface OnusBlockRecord {
  id?: BlockId
  gridId?: BlockId
  gridCode?: string
  areaid?: number
  areaName?: string
  /** Its dedicated manager. */
  displayName?: string
  userGridVOList?: { workCode?: string; mobile?: string }[] | null
  sectionCount?: number
  bridgeCount?: number
  tunnelCount?: number
  slopeCount?: number
}

export type PanelView = 'list' | 'stats'

/** The statistics name the row of the asked area itself like this. */
export const isTotalRow = ({ areaName }: { areaName?: string }) => areaName === '合计'

export const idOfBlock = ({ gridId, id }: OnusBlockRecord) => gridId || id

/** The ids of the blocks that the panel reports as chosen. */
export const idsOfBlocks = (blocks: OnusBlockRecord[] = []) => blocks.flatMap(block => idOfBlock(block) || [])

/** An area's block counts as a map shows them: its total, and the areas below it. */
export function readBlockCounts(rows: AreaBlockCount[] | null | undefined, areaid: BlockId) {
  const isOwn = (row: AreaBlockCount) => isTotalRow(row) || row.areaId === areaid
  const total = rows?.find(isOwn)?.gridCount
  if (total == null) console.log('未找到合计数据，无法获取责任区块总数')
  return { total: total ?? 0, subAreas: rows?.filter(row => !isOwn(row)) ?? [] }
}
