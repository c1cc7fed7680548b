import { parseLngLatList } from '@/core/map/MapUtils'
import { RoadAPI, type RoadSection } from '@/core/roads/RoadAPI'
import { isPatroller } from '@/core/user'
import type { RoadLine } from '@/map/cluster/RoadLines'
import { latestOnly } from '@/platform/latest'
import type { MapArea } from './DynamicApi'
import { inAnnualReportArea } from './layerChoice'
import { rowsOf } from './useMarkerLayers'

/** By the first letter of a route's code. The area of the annual report has colours of its own. */
const classes: Record<string, { colour: string; inReport: string; width: number } | undefined> = {
  G: { colour: '#B82D75', inReport: '#ee5435', width: 5 },
  S: { colour: '#A07D66', inReport: '#7f2921', width: 5 },
  X: { colour: '#00A651', inReport: '#b83391', width: 4 },
  Y: { colour: '#68B7E6', inReport: '#4e1333', width: 3 },
  C: { colour: '#8E0E0B', inReport: '#2b5787', width: 2 },
}
const otherClass = { colour: '#02b2ab', inReport: '#02b2ab', width: 5 }

/** Route by route. In the area of the annual report the middle section of each carries its number. */
export function sectionLines(sections: RoadSection[], inReportArea: boolean): RoadLine[] {
  const routes = new Map<string, RoadSection[]>()
  for (const section of sections) {
    const code = section.rdPathCode ?? ''
    if (!routes.get(code)?.push(section)) routes.set(code, [section])
  }
  return [...routes].flatMap(([code, group]) => {
    const { colour, inReport, width } = classes[code.charAt(0).toUpperCase()] ?? otherClass
    const color = inReportArea ? inReport : colour
    return group.map((section, i): RoadLine => ({
      path: parseLngLatList(section.mapAxis).map(({ longitude, latitude }) => [longitude, latitude]),
      color, strokeColor: color, strokeWeight: width, strokeOpacity: 1, lineJoin: 'round', lineCap: 'round',
      text: inReportArea && i === Math.floor(group.length / 2) ? code.slice(0, 4) : '',
      data: section,
    }))
  })
}

/** Patrollers get their own sections, whatever area they look at. */
const scopeOf = (area: MapArea) => isPatroller() ? { level: null, areaid: null } : area

export function askSections(area: MapArea) {
  const { level, areaid } = scopeOf(area)
  return rowsOf(RoadAPI.getAppRdSecsByUserType(level, areaid))
}

/** Keeps the lines of an area's sections on a map, and asks for them once while the area stays. Without an area there are none. */
export function useSectionLines(draw: (lines: RoadLine[]) => void) {
  const newest = latestOnly()
  let drawn: string | undefined

  return async function showSections(area: MapArea | null) {
    newest.drop()
    const scope = area && scopeOf(area)
    const key = scope && `${scope.level ?? ''}-${scope.areaid ?? ''}`
    if (key === drawn) return
    const sections = area ? await newest(askSections(area)) : []
    drawn = key && sections.length ? key : undefined
    draw(sectionLines(sections, inAnnualReportArea()))
  }
}
