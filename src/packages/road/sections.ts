import { buildPolyline, parseLngLat } from '@/core/map/MapUtils'
import type { ApiResponse, PageQuery } from '@/core/request'
import { RoadAPI, type RoadSection, type SectionType } from '@/core/roads/RoadAPI'
import { getUserInfo } from '@/core/user'
import { accepted } from '@/platform/lock'
import type { Query } from '@/platform/pages'

export interface RouteFilter { areaid?: number | string; level?: number | string; keyWord: string; typeList: SectionType['type'][] }

export const routesWithSections = ({ pageNo, pageSize }: PageQuery, { areaid, level, keyWord, typeList }: RouteFilter) =>
  RoadAPI.getFileRoadTownList({ pageNo, pageSize, isPage: 1, typeList, hadAll: 0, keyWord, areaList: [areaid], isRefresh: 2, level })

/** A refusal is a failure: it doesn't say that there is no such section. */
export function requiredData<T>(answer: ApiResponse<T>): T | null {
  if (!accepted(answer)) throw new Error(answer.desc ?? '')
  return answer.data
}

async function byCode(code: string) {
  const { areaid, level } = getUserInfo()
  const found = requiredData(await routesWithSections({ pageNo: 1, pageSize: 10 }, { areaid, level, keyWord: code, typeList: [] }))
  return found?.list?.flatMap(route => route.childSection ?? []).find(section => section.code === code)
}

async function inRoute(rdPathCode: string, code: string) {
  const found = requiredData(await RoadAPI.getRoadSectionByPathCodeList([rdPathCode]))
  return found?.[rdPathCode]?.find(section => section.code === code)
}

/** The search for the section that a query names; nothing where it names none. */
export function sectionSearch({ code_id, rdPathCode, code }: Query) {
  if (code_id) return () => byCode(code_id)
  if (rdPathCode) return () => inRoute(rdPathCode, code)
}

/** A section's line on the map, and its middle; without a line the map stands on its start. */
export function drawnSection({ mapAxis, startAxis }: RoadSection) {
  const line = buildPolyline(mapAxis, '#008FFF', 8)
  return { polyline: line ? [line] : [], centre: line?.points[Math.floor(line.points.length / 2)] ?? parseLngLat(startAxis) }
}

export const lengthText = ({ distance }: RoadSection) => distance == null ? '-' : `${distance / 1000}公里`
