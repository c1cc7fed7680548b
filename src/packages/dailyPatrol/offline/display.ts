/*
 * Prepares patrols stored on the device for display: texts for a list entry, and markers, line and
 * bounds for the map. Both builders return new objects, and the stored track keeps all its points.
 */
import dayjs from 'dayjs'
import { getPaddedBounds, parseLngLatList, type MapPoint, type MapPolyline } from '@/core/map/MapUtils'
import { numberIn } from '@/core/text/codes'
import { TIME_FORMAT } from '@/core/text/TimeUtil'
import { firstPresent } from '../figures'
import type { StoredPatrol, Value } from '../records'
import { endMarker, startMarker } from '../trackEnds'

const MOST_POINTS = 800
const markerSize = { width: 26, height: 34 }

function formatPatrolTime(value?: Value) {
  if (firstPresent(value) === undefined) return '-'
  // A timestamp stored as text must become a number first, or dayjs would parse it as a date text.
  // What it can't read is shown as it is.
  const time = dayjs(numberIn(value) ?? value)
  return time.isValid() ? time.format(TIME_FORMAT) : String(value)
}

/** Hours go on beyond a day. */
function formatPatrolDuration(duration?: Value) {
  const seconds = Math.max(0, Math.floor(numberIn(duration) ?? 0))
  // 93784 seconds give 26:03:04.
  return [seconds / 3600, seconds % 3600 / 60, seconds % 60].map(part => String(Math.floor(part)).padStart(2, '0')).join(':')
}

export const decorateOfflinePatrol = <Entry extends StoredPatrol>(entry: Entry) => ({
  ...entry,
  durationText: formatPatrolDuration(entry.duration),
  distanceText: ((numberIn(entry.distance) ?? 0) / 1000).toFixed(3),
  startTimeText: formatPatrolTime(entry.startTime),
  endTimeText: formatPatrolTime(entry.endTime),
  saveTimeText: formatPatrolTime(entry.saveTime),
})

/** For the map only; the first and the last point always stay. */
function thinTrack(points: MapPoint[]) {
  // 2000 points give step 3: 667 points, and the last one added. Up to 800 points all stay.
  const step = Math.ceil(points.length / MOST_POINTS)
  return points.filter((_, i) => i % step === 0 || i === points.length - 1)
}

const trackBounds = (points: MapPoint[]) => getPaddedBounds(points, 0, 0) ?? undefined

export function buildPatrolTrackMap({ mapAxis }: StoredPatrol) {
  // The bounds use all points, so a bend lost in thinning still fits the view.
  const all = parseLngLatList(mapAxis)
  const points = thinTrack(all)
  // The first point is cut off before taking the last, so a track of one point gets no end marker.
  const [first, last] = [points.at(0), points.slice(1).at(-1)]
  const line: MapPolyline = { points, color: '#E54857', width: 6, dottedLine: false, lineCap: 'round', lineJoin: 'round', level: 'abovelabels', zIndex: 30 }
  return {
    hasTrack: !!first,
    centerLat: first?.latitude ?? null,
    centerLng: first?.longitude ?? null,
    markers: [...first ? [startMarker(first, markerSize)] : [], ...last ? [endMarker(last, markerSize)] : []],
    polyline: first ? [line] : [],
    includePoints: trackBounds(all),
  }
}
