/*
 * Draws markers through the platform's clustering, a lone one as its picture and a group as a
 * counted bubble, and hands back the function that removes them.
 */
import type { MapMarker } from '@/core/map/MapUtils'
import { boxOf } from '@/core/map/places'
import { drawClusters, type LiveMap } from '@/platform/map'
import { markerPicture } from './markers'

/** Close markers joined into one bubble with their number; a tap on it shows its members apart. */
export function drawBubbles(live: LiveMap, markers: MapMarker[], tap: (marker: MapMarker) => void) {
  const placed = markers.filter(marker => boxOf([marker]))
  // The caller gets a function to call at the end even when nothing was drawn.
  if (!placed.length) return () => {}
  return drawClusters(live, placed, marker => [Number(marker.longitude), Number(marker.latitude)], {
    drawOne(given, marker) {
      marker.setContent(markerPicture(given))
      marker.setAnchor(given.anchor ?? 'bottom-center')
    },
    drawMany(members, marker) {
      const bubble = document.createElement('div')
      bubble.className = 'map-bubble'
      bubble.textContent = String(members.length)
      marker.setContent(bubble)
    },
    tapOne: tap,
    // Each member passed the `boxOf` filter above, hence the `!`.
    tapMany: members => live.fit(boxOf(members)!, 50),
  }).remove
}
