/*
 * Lets the user choose what a report is about and brings each chooser's answer into one shape.
 * `pickObject` opens the page that suits the kind, and that page's event runs `take` with a
 * `ReportObject`. A choice therefore arrives through `take`, not through the returned promise, and
 * `take` isn't called if the user goes back without choosing.
 */
import type { RoadSection } from '@/core/roads/RoadAPI'
import { ObjectKind } from '@/domain/flow/records'
import type { ReportKind } from '@/domain/flow/report/report'
import { endsText } from '@/domain/roads/sectionName'
import type { Page } from '@/platform/pages'

/** The section, slope, bridge or tunnel of a report, under the names by which it is sent. */
export interface ReportObject {
  rdPathCode: string
  rdPathName: string
  /**
   * For a section this is its own code, for a bridge or tunnel the `code` of the chosen row.
   */
  subCode: string
  subName: string
  townName?: string
  areaid?: number
  /** For a report on a route. */
  roadSection?: RoadSection | null
}

type OnRoute = Pick<ReportObject, 'rdPathCode' | 'rdPathName' | 'townName' | 'areaid'>
type Take = (object: ReportObject) => void

/**
 * Copies these six fields only, so other keys of a chooser's row don't travel with the report.
 */
const named = ({ rdPathCode, rdPathName, townName, areaid }: OnRoute, subCode: string, subName: string): ReportObject =>
  ({ rdPathCode, rdPathName, subCode, subName, townName, areaid })

/**
 * Keeps the whole section as well, because its chooser is told later which one is present.
 */
export const sectionObject = (roadSection: RoadSection): ReportObject =>
  ({ ...named(roadSection, roadSection.code, endsText(roadSection)), roadSection })

async function pickSection(page: Page, present: ReportObject | null, take: Take) {
  const picker = await page.open('/packages/events/eventAdd/routeSelection/routeSelection?pageType=my', {
    selectedRoad: ({ roadSection }: { roadSection: RoadSection }) => take(sectionObject(roadSection)),
  })
  // This can only follow the opening, which yields the picker. Null tells it that no section is
  // chosen yet.
  picker.emit('currentRoadSection', present?.roadSection ?? null)
}

const pickSlope = (page: Page, take: Take) => page.open('/packages/slope/pages/dailyPatrol/slopeSelect', {
  result: (slope: ReportObject) => take(named(slope, slope.subCode, slope.subName)),
})

const pickStructure = (page: Page, type: string, take: Take) =>
  page.open(`/packages/bridgeTunnelSignIn/pages/record/BTSiginSelect?checkObjectType=${type}`, {
    onSelectResult: ({ selectData }: { selectData: OnRoute & { code: string; name: string } }) =>
      take(named(selectData, selectData.code, selectData.name)),
  })

/** Opens the chooser of the report's kind. */
export function pickObject(page: Page, { stateTypeInt, type }: ReportKind, present: ReportObject | null, take: Take) {
  // Whatever is neither section nor slope goes to the structure chooser, where `type` tells bridge
  // from tunnel.
  if (stateTypeInt === ObjectKind.Section) return pickSection(page, present, take)
  return stateTypeInt === ObjectKind.Slope ? pickSlope(page, take) : pickStructure(page, type, take)
}
