/*
 * Shapes patrol records and structure checks for their lists. Road records get display texts and a
 * single name for each fact, while checks are fitted to the shared patrol cell.
 */
import type { PatrolCellData } from '@/components/rows/NxPatrolCell.vue'
import { commaList } from '@/core/text/codes'
import { figuresOf, firstPresent, joinPresent } from '../figures'
import type { RoadPatrol, StructureCheck } from '../records'

/** By whom a road is patrolled, in the order of the filter. */
export const patrolKinds = [{ id: 5, name: '日常巡查', colorType: 'cp' }, { id: 33, name: '市场化巡查', colorType: 'yellow' }]

/** A record that names both kinds is the contractor's. */
export const kindOf = ({ intellDictIds }: RoadPatrol) => [...patrolKinds].reverse().find(({ id }) => commaList(intellDictIds).includes(String(id)))

/**
 * `figuresOf` follows the spread, so formatted times replace the raw ones. Name and code are
 * joined only where present, without a stray space.
 */
export const recordRow = (row: RoadPatrol) => ({
  ...row,
  ...figuresOf(row),
  regionName: firstPresent(row.regionName, row.areaName),
  userName: firstPresent(row.userName, row.adminUserName, row.createUserName),
  roadText: joinPresent(
    ' ',
    firstPresent(row.roadName, row.rdPathName, row.routeName, row.sectionName),
    firstPresent(row.roadCode, row.rdPathCode, row.routeCode, row.sectionCode),
  ),
})

/**
 * The untouched row travels along as `data`, so the cell's user still has the full record.
 */
export const checkCell = (row: StructureCheck): PatrolCellData<StructureCheck> =>
  ({ title: row.name, title2: row.code, title2Show: true, info1: row.areaName, bInfoName: '巡查日期', bInfoValue: row.endTime, data: row })
