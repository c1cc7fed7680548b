import type { RoadSection } from '@/core/roads/RoadAPI'
import { endsText } from '@/domain/roads/sectionName'

/** The second line of a section: where it runs, or the name of its route, whichever is there. */
export function placeOf({ startPosition, endPosition, rdPathName }: Partial<RoadSection>, positionsFirst: boolean) {
  const positions = endsText({ startPosition, endPosition })
  if (positionsFirst) return startPosition || endPosition ? positions : rdPathName
  return rdPathName || positions
}
