/*
 * Prepares what is shown of an object from the register: its map marker and the rows of title,
 * value and colour. `factsOf` builds shared rows first, then picks the set for slope, bridge or
 * tunnel by `baseType`.
 */
import { buildMarker } from '@/core/map/MapUtils'
import { recordPile } from '@/core/piles/PileUtil'
import { sameCode } from '@/core/text/codes'
import type { EventRow } from '@/domain/flow/detail'
import { kindName, type SpecialObjectType } from '../kinds'
import type { ObjectFacts } from '../patrolRecords'

export const OBJECT_ICON = '/packages/slope/static/icon_bp_sp.png'
export const PATROL_ICON = '/packages/slope/static/icon_bpgl_map.png'

export const objectMarker = ({ mapAxis }: ObjectFacts) => buildMarker(mapAxis, 1, OBJECT_ICON)

const [GREEN, ORANGE, RED] = ['#00A25B', '#F38F0D', '#E54857']
/**
 * Looks for 一类 first, then 二类; any other grade, an absent one included, is red.
 */
const conditionColour = (grade?: string | null) => grade?.includes('一类') ? GREEN : grade?.includes('二类') ? ORANGE : RED
/**
 * The scale runs the other way here: 一 is red, 二 orange, and the rest, an absent level included,
 * green. A tunnel with both grades at the first level shows green for its condition and red for
 * its upkeep.
 */
const upkeepColour = (grade?: string | null) => grade?.includes('一') ? RED : grade?.includes('二') ? ORANGE : GREEN
const flag = (title: string, isSet: boolean): EventRow => isSet ? { title, value: '是', color: '#ff0000' } : { title, value: '否', color: '#404040' }

/** The register's data of an object. `danger` is the `isDanger` of a dangerous bridge. */
export function factsOf(item: ObjectFacts, baseType: SpecialObjectType, danger: number): EventRow[] {
  const area = { title: '行政区划', value: item.areaName }
  const routeCode = { title: '路线编码', value: item.rdPathCode }
  const isKey = flag(`重点${kindName(baseType)}`, sameCode(item.isKeynote, 1))
  // Bridges and tunnels start with these four rows; a slope takes just the area and the route
  // code.
  const onRoute = [area, { title: '所在路线', value: item.rdPathName }, routeCode, { title: '中心桩号', value: recordPile(item.centerPile) }]
  const condition = { title: '技术状况评定', value: item.techStatus, color: conditionColour(item.techStatus) }
  return {
    1: [
      area, routeCode, { title: '边坡位置', value: item.code04 }, isKey,
      { title: '责任单位', value: item.superviUnit }, { title: '责任人', value: item.superviPerson },
    ],
    2: [...onRoute, { title: '桥梁类型', value: item.spanType }, condition, flag('是否危桥', sameCode(item.isDanger, danger)), isKey],
    3: [
      ...onRoute, { title: '隧道类型', value: item.lengthType },
      { title: '养护等级', value: item.maintLevel, color: upkeepColour(item.maintLevel) }, condition, isKey,
    ],
  }[baseType]
}
