import { parseLngLatList, type MapPoint, type MapPolyline } from '@/core/map/MapUtils'
import type { SectionInspectionRecord } from '@/domain/inspection/records'

type Passage = SectionInspectionRecord

/** All on one level, so that their order alone decides which lies on top. */
const line = (points: MapPoint[], color: string, width: number): MapPolyline[] => points.length ? [{ points, color, width, level: 'aboveroads' }] : []
const along = (mapAxis: string | null | undefined, color: string, width: number) => line(parseLngLatList(mapAxis), color, width)
const roadOf = (passage: Passage) => passage.rdSectionList?.[0]?.mapAxis

export interface ReportEdition {
  /** It can be opened with the query `uid`, shows the reported events, and closing a popup gives up the chosen section. */
  full: boolean
  scale: number
  centre: (track: MapPoint[]) => MapPoint | undefined
  /** The lines that the passages always add. */
  ground: (passages: Passage[]) => MapPolyline[]
  lines: (ground: MapPolyline[], track: MapPoint[], chosen?: Passage) => MapPolyline[]
}

export const editions: Record<'full' | 'reduced', ReportEdition> = {
  full: {
    full: true,
    scale: 16,
    centre: track => track[Math.floor(track.length / 2)],
    ground: passages => passages.flatMap(passage => along(roadOf(passage), '#0000FF', 8)),
    lines: (ground, track, chosen) => chosen
      ? [...ground, ...along(chosen.effeMapAxis, '#DC143C99', 10), ...along(roadOf(chosen), '#FEC200', 6)]
      : [...ground, ...line(track, '#DC143C99', 8)],
  },
  reduced: {
    full: false,
    scale: 10,
    centre: track => track[0],
    ground: passages => passages.flatMap(passage => along(passage.mapAxis, '#0000FF99', 8)),
    lines: (ground, track, chosen) => chosen
      ? [...along(chosen.effeMapAxis, '#DC143C99', 8), ...along(roadOf(chosen), '#FEC20099', 10), ...ground]
      : [...line(track, '#0000FF99', 4), ...ground],
  },
}
