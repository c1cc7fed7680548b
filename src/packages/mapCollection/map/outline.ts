import type { AreaId } from '@/core/areas'
import { readRings, type DistrictAnswer } from '@/core/map/districts'
import { readObject, writeObject } from '@/core/shell'
import { parseJson } from '@/platform/json'
import type { LiveMap, Position } from '@/platform/map'
import { WaterBridgeApi } from '../WaterBridgeApi'

interface Area { areaid?: AreaId; name?: string }

/** The shell keeps the whole answer for good, under the bare id of the area: only one that has an outline. */
async function districtOf({ areaid, name = '' }: Area): Promise<DistrictAnswer> {
  const keywords = String(areaid || name)
  const stored = readObject(keywords)
  const known = stored && parseJson(stored)
  if (known) return known
  if (stored) console.error('缓存的区域边界无法解析:', keywords)
  const answer = await WaterBridgeApi.queryDistrictOutline(keywords)
  if (mainRing(answer).length) writeObject(keywords, JSON.stringify(answer))
  return answer
}

/** The mainland of an area: its ring with the most points. */
export function mainRing({ status, districts }: DistrictAnswer): Position[] {
  const rings = status === '1' ? readRings(districts?.[0]?.polyline) : []
  return rings.reduce((longest, ring) => ring.length > longest.length ? ring : longest, [])
}

export async function drawOutline(live: LiveMap, area: Area, tap: () => void) {
  const path = await districtOf(area).then(mainRing, fault => console.error('查询区域边界失败:', fault))
  if (!path?.length) return
  live.whenComplete(() => {
    const outline = new live.script.Polygon({
      path, fillOpacity: 0, strokeOpacity: 1, strokeColor: '#2E5AFF', strokeWeight: 3, strokeStyle: 'dashed', strokeDasharray: [5, 5],
    })
    outline.on('click', tap)
    live.map.add(outline)
  })
}
