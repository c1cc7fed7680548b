import type { AreaId } from '@/core/areas'
import type { District, DistrictAnswer } from '@/core/map/districts'
import { askMapService } from '@/core/map/MapUtils'
import { isMTByType } from '@/core/mode'
import { readObject, writeObject } from '@/core/shell'
import { parseJson } from '@/platform/json'
import { settings } from '@/settings'

export type Wait = (ms: number) => Promise<void>
export type OutlineSource = (areaId: AreaId, areaName?: string) => Promise<District>

const KEPT_FOR = 7 * 24 * 3600_000
const RETRIES = 2
/** The map service allows only a few queries in a second. */
export const PACE = 200

function readKept(key: string) {
  const entry: { data?: District; cacheTime: number } | undefined = isMTByType() ? parseJson(readObject(key, '')) : undefined
  return entry && Date.now() - entry.cacheTime < KEPT_FOR ? entry.data : undefined
}

function keep(key: string, data: District) {
  if (isMTByType()) writeObject(key, JSON.stringify({ key, data, cacheTime: Date.now() }))
}

/** Asks by each of the keywords until one has an outline. A refusal or no answer starts over after a pause, as long as retries are left. */
async function search(keywordList: (string | number)[], wait: Wait, attempt = 0): Promise<District | undefined> {
  await wait(attempt ? 1000 * attempt : PACE)
  for (const keywords of keywordList) {
    const answer = await askMapService<DistrictAnswer>('config/district', { key: settings.map.restKey, keywords, subdistrict: 0, extensions: 'all' }).catch(() => undefined)
    const district = answer?.status === '1' && answer.districts?.find(({ polyline }) => polyline)
    if (district) return district
    if ((!answer || answer.status === '0') && attempt < RETRIES) return search(keywordList, wait, attempt + 1)
  }
}

/** The outlines of one map view. It remembers them as long as it lives; the shell's store keeps them for a week. */
export function districtOutlines(wait: Wait): OutlineSource {
  const known = new Map<string, Promise<District>>()

  async function fetchOutline(areaId: AreaId, areaName = '') {
    const key = `areabround${areaName}${areaId ?? ''}`
    const kept = readKept(key)
    if (kept) return kept
    const district = await search([areaId, areaName].flatMap(word => word || []), wait)
    if (!district) throw new Error(`查询失败: areaId=${areaId}, areaName=${areaName}`)
    keep(key, district)
    return district
  }

  return function getDistrictOutline(areaId, areaName) {
    const key = `${areaId}_${areaName}`
    if (!known.has(key)) {
      const coming = fetchOutline(areaId, areaName)
      known.set(key, coming)
      coming.catch(() => known.delete(key))
    }
    return known.get(key)!
  }
}
