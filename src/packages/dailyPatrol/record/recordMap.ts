import { buildPolyline, getPaddedBounds, type MapPolyline } from '@/core/map/MapUtils'
import { boxOf, middleOf } from '@/core/map/places'
import { endMarker, startMarker } from '../trackEnds'

const sectionLine = { name: '路段轨迹', color: '#2D8CFF', level: 'abovebuildings', zIndex: 10 } as const
const trackLine = { name: '巡查轨迹', color: '#E54857BB', level: 'abovelabels', zIndex: 30 } as const
const nowhere = { latitude: 24.82718, longitude: 118.57696 }
const markerSize = { width: 24, height: 32 }

type Axis = string | null | undefined

function drawn(axis: Axis, { color, level, zIndex }: typeof sectionLine | typeof trackLine): MapPolyline[] {
  const line = buildPolyline(axis, color, 7)
  return line ? [{ ...line, level, zIndex }] : []
}

/** The whole track of a record, or one section's line with the part of the track that was matched to it. */
export function recordMap(mapAxis: Axis, section?: { systemMapAxis?: Axis; inspectMapAxis?: Axis }) {
  const polyline = section ? [...drawn(section.systemMapAxis, sectionLine), ...drawn(section.inspectMapAxis, trackLine)] : drawn(mapAxis, trackLine)
  const points = polyline.flatMap(line => line.points)
  const box = boxOf(points)
  return {
    polyline,
    legend: section ? [sectionLine, trackLine] : [trackLine],
    centre: box ? middleOf(box) : nowhere,
    markers: points.length ? [startMarker(points[0], markerSize), endMarker(points.at(-1)!, markerSize)] : [],
    // Two corners fit the map as well as thousands of points do.
    corners: getPaddedBounds(points, 0, 0) ?? [],
    margin: section ? 0.0012 : 0.0025,
  }
}
