/*
 * Picks the rows of a marker's card by the kind of object. The rows of all four kinds are built on
 * each call, from the fields the object happens to have, and the one set asked for is returned.
 */
import { MarkerCardType } from './kinds'
import { getRiverLevelText } from './riverLevel'
import { coordinatesOf } from './vertices'

type Text = string | null

/** What the card reads of a reservoir, river, canal or farmland. */
export interface WaterObject {
  name?: Text
  code?: Text
  areaName?: Text
  mainName?: Text
  alias?: Text
  level?: number | Text
  cityNames?: Text
  townNames?: Text
  townName?: Text
  mapAxis?: Text
}

/**
 * A title alone is a row too: a canal's start, end and address have no value.
 */
type Row = [title: string, value?: Text]

export function markerRows(item: WaterObject, type: MarkerCardType, userLevel: number): Row[] {
  const keeper: Row = ['管护员', item.mainName]
  // Null where `mapAxis` holds no readable pair.
  const place: Row = ['地址坐标', coordinatesOf(item.mapAxis)]
  // Spread into the river's rows, so that an empty list leaves no row behind.
  const inCounty: Row[] = userLevel > 0 ? [['流经本县乡镇', item.townNames]] : []
  const rows: Record<MarkerCardType, Row[]> = {
    [MarkerCardType.Reservoir]: [['所在地', item.areaName], keeper],
    [MarkerCardType.River]: [
      ['河流又名', item.alias], ['河流级别', Number(item.level) ? getRiverLevelText(item.level) : null],
      ['流经市县', item.cityNames], ['流经乡镇', item.townNames], ...inCounty, keeper,
    ],
    [MarkerCardType.Canal]: [['起点位置'], ['终点位置'], ['干渠地址'], place, keeper],
    [MarkerCardType.Farmland]: [['', item.name], ['农田地址', item.townName], place, keeper],
  }
  return rows[type]
}
