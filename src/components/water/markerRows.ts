/*
 * Chooses the titled rows that a card shows for one water object. The card's type selects the list
 * and the user's level can add a row to it; an unknown type gives no rows.
 */
import { getRiverLevelText } from './riverLevel'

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

type Row = [title: string, value?: Text]

/** By the card's type: 1 reservoir, 2 river, 3 canal, 4 high-standard farmland. */
export function markerRows(item: WaterObject, type: number, userLevel: number): Row[] {
  const keeper: Row = ['管护员', item.mainName]
  const place: Row = ['地址坐标', item.mapAxis]
  // A list of none or one row, so that spreading it into the river's rows adds nothing at level 0.
  const inCounty: Row[] = userLevel > 0 ? [['流经本县乡镇', item.townNames]] : []
  // The lists of all types are built on every call and one is picked. A river level of null, 0 or
  // non-numeric text gives a null value and skips the look-up of its text.
  const rows: Record<number, Row[]> = {
    1: [['所在地', item.areaName], keeper],
    2: [
      ['河流又名', item.alias], ['河流级别', Number(item.level) ? getRiverLevelText(item.level) : null],
      ['流经市县', item.cityNames], ['流经乡镇', item.townNames], ...inCounty, keeper,
    ],
    3: [['起点位置'], ['终点位置'], ['干渠地址'], place, keeper],
    4: [['', item.name], ['农田地址', item.townName], place, keeper],
  }
  return rows[type] ?? []
}
