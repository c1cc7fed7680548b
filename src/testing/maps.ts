import type { Line, LiveMap, Position } from '@/platform/map'

/** Taps the map at a place, as a finger does. */
export function tapAt({ map }: LiveMap, root: Element, place: Position) {
  const { x, y } = map.lngLatToContainer(place)
  const { left, top } = root.querySelector('[role=region]')!.getBoundingClientRect()
  const at = { clientX: left + x, clientY: top + y, bubbles: true, cancelable: true }
  const target = document.elementFromPoint(at.clientX, at.clientY)!
  for (const type of ['mousedown', 'mouseup', 'click']) target.dispatchEvent(new MouseEvent(type, at))
}

type Played = { getLayers(): { options: { url?: string; params?: Record<string, unknown> } }[]; getAllOverlays(kind: string): Line[] }

/** The layers of a map that come from a server: address, and parameters however they are given. */
export const servedLayers = ({ map }: LiveMap) => (map as unknown as Played).getLayers().flatMap(({ options: { url, params } }) =>
  url ? { url: url.split('?')[0], params: params ?? Object.fromEntries(new URL(url).searchParams) } : [])

/** The filters of the road layers on a map. */
export const roadFilters = (live: LiveMap) => servedLayers(live).flatMap(({ params }) => params.CQL_FILTER as string ?? [])

export const linesOn = ({ map }: LiveMap) => (map as unknown as Played).getAllOverlays('polyline').map(line => line.getOptions())
