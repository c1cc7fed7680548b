import type { MapPoint } from '@/core/map/MapUtils'
import { getPileAtPoint } from '@/core/piles/WPileUtil'
import type { Pile, RoadSection } from '@/core/roads/RoadAPI'
import { numberIn } from '@/core/text/codes'
import type { RoadPlaceRules } from '@/domain/roads/useRoadPlace'

/** A section, or a route that was picked by itself and has no line. */
export type RouteLine = Partial<RoadSection>

/** The two input boxes of kilometres, to the nearest metre. Below zero the kilometres keep their minus. */
export function roundedBoxes(pile: Pile | null | undefined) {
  const kilometres = numberIn(pile)
  if (kilometres === undefined) return
  const metres = Math.round(kilometres * 1000)
  const km = Math.floor(metres / 1000)
  return { km: String(km), metres: String(metres - km * 1000) }
}

async function pileAt({ longitude, latitude }: MapPoint, { mapAxis, startAxis, endAxis, startPile = 0, endPile = 0 }: RouteLine) {
  return { code: 200, data: getPileAtPoint(mapAxis, longitude, latitude, startAxis, endAxis, startPile, endPile) }
}

/** Rules for `useRoadPlace`: the pile is computed along the section's own line, with no request. Without a line the boxes stay. */
export const pileAlongLine: RoadPlaceRules<RouteLine> = { pileAt, boxesOf: roundedBoxes }
