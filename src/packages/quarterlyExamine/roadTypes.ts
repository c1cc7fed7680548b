import type { AreaId } from '@/core/areas'
import { settings } from '@/settings'

export interface RoadType { name: string; code: number }
const roadTypes: RoadType[] = [{ name: '县道', code: 101 }, { name: '乡道', code: 102 }, { name: '村道', code: 103 }]

/** In one area of the deployment the county roads are not examined. */
export function roadTypesFor(areaid: AreaId) {
  const prefix = settings.quarterlyCountyPrefix
  return prefix && String(areaid).startsWith(prefix) ? roadTypes.slice(1) : roadTypes
}

/** In the order of the tags; with none chosen, all that are offered. */
export const typeListOf = (offered: RoadType[], chosen: RoadType[]) =>
  offered.filter(type => !chosen.length || chosen.includes(type)).map(({ code }) => code)
