/*
 * Draws many points as single or grouped markers on a map. Each moveend runs update, which groups
 * the members again if the zoom has changed, then draws markers for groups that came into view and
 * removes those that left it. The groups and the drawn markers are tied together by object
 * identity, so old markers must be cleared before the groups are replaced.
 */
import L from 'leaflet'
import { Events, LngLat, type LngLatLike } from './basics.ts'
import type { Map } from './map.ts'
import { Marker } from './overlays.ts'

type Item = { lnglat: LngLatLike; [name: string]: unknown }
type Member = { lnglat: LngLat; [name: string]: unknown }
interface Group { members: Member[]; at: L.Point; centre: LngLat }
interface ClusterOptions {
  gridSize?: number
  maxZoom?: number
  averageCenter?: boolean
  zoomOnClick?: boolean
  renderMarker?: (context: { marker: Marker; data: Member[]; count: number }) => void
  renderClusterMarker?: (context: { marker: Marker; clusterData: Member[]; count: number }) => void
}

/** Groups close points anew at each zoom and draws only what is in view. */
export class MarkerCluster extends Events {
  private members: Member[] = []
  private groups: Group[] = []
  /**
   * NaN equals nothing, itself included, so the next update is bound to group anew.
   */
  private zoom = NaN
  /**
   * globalThis.Map is the language's own, as Map means the map class in these modules.
   */
  private readonly drawn = new globalThis.Map<Group, Marker>()
  private map: Map | null = null

  constructor(map: Map, items: Item[], private readonly options: ClusterOptions = {}) {
    super()
    this.take(items)
    this.setMap(map)
  }

  // Members are copies, and their place is an object of the script, as a caller must expect.
  private take(items: Item[]) {
    this.members = items.map(item => ({ ...item, lnglat: LngLat.from(item.lnglat) }))
    this.zoom = NaN
  }

  /**
   * An arrow function in a field keeps its this and stays one and the same function, which on and
   * off both need.
   */
  private readonly update = () => {
    const map = this.map
    if (!map) return
    const { gridSize = 60, maxZoom = 18 } = this.options
    const zoom = map.getZoom()
    if (zoom !== this.zoom) {
      this.zoom = zoom
      // Must come before the new groups: afterwards no key would lead to the old markers and they
      // would stay on the map.
      this.clear()
      // Size 0 switches grouping off. With a maxZoom of 18, zoom 18 still groups and 19 doesn't.
      this.groups = group(this.members, zoom, zoom > maxZoom ? 0 : gridSize, this.options.averageCenter)
    }
    // The view is widened by a quarter on each side, so markers just beyond the edge are there
    // before a short drag reveals them.
    const view = map.leaflet.getBounds().pad(0.25)
    for (const one of this.groups) {
      const visible = view.contains(one.centre.leaflet)
      const marker = this.drawn.get(one)
      if (visible && !marker) this.drawn.set(one, this.draw(one, map))
      else if (!visible && marker) {
        marker.setMap(null)
        this.drawn.delete(one)
      }
    }
  }

  private draw({ members, centre }: Group, map: Map) {
    const marker = new Marker({ position: centre, content: `<div style="padding:6px 10px;border-radius:16px;background:#2E5BFE;color:#fff">${members.length}</div>` })
    // The caller's hooks run before the marker goes on the map, so their changes are in place when
    // it appears.
    if (members.length > 1) this.options.renderClusterMarker?.({ marker, clusterData: members, count: members.length })
    else this.options.renderMarker?.({ marker, data: members, count: 1 })
    marker.on('click', (event) => {
      // target is set again because the marker's event names the marker, while listeners here
      // expect the cluster.
      this.emit('click', { ...event, target: this, marker, clusterData: members, lnglat: centre })
      if (members.length > 1 && this.options.zoomOnClick !== false) map.setZoomAndCenter(map.getZoom() + 1, centre)
    })
    marker.setMap(map)
    return marker
  }

  private clear() {
    for (const marker of this.drawn.values()) marker.setMap(null)
    this.drawn.clear()
  }

  setMap(map: Map | null) {
    this.map?.off('moveend', this.update)
    this.clear()
    this.map = map
    this.zoom = NaN
    map?.on('moveend', this.update)
    // Draws at once instead of waiting for the first move; with null it returns early and the map
    // stays cleared.
    this.update()
  }

  getMap() { return this.map }
  setData(items: Item[]) {
    this.take(items)
    this.update()
  }
  getClustersCount() { return this.groups.length }
}

/** Each point joins the nearest group within the grid size, else it starts one. */
function group(members: Member[], zoom: number, size: number, average = false): Group[] {
  // x and y are running sums of longitude and latitude, needed only for the average.
  const groups: (Group & { x: number; y: number })[] = []
  // Groups filed by grid square, so that a point is compared with its neighbours and not with all
  // groups.
  const cells = new globalThis.Map<string, typeof groups>()
  for (const member of members) {
    const at = L.CRS.EPSG3857.latLngToPoint(member.lnglat.leaflet, zoom)
    const column = Math.floor(at.x / (size || 1)), row = Math.floor(at.y / (size || 1))
    let nearest: typeof groups[number] | undefined
    if (size) {
      let least = size
      // Squares are as wide as the reach, so own and adjoining squares suffice. With size 60, a
      // point at x = 130 is in column 2 and searches columns 1 to 3; a group at 75 is 55 away and
      // takes it, one at 65 is exactly too far at 65.
      for (let c = column - 1; c <= column + 1; c++) {
        for (let r = row - 1; r <= row + 1; r++) {
          for (const other of cells.get(`${c},${r}`) ?? []) {
            const far = Math.hypot(other.at.x - at.x, other.at.y - at.y)
            if (far < least) [least, nearest] = [far, other]
          }
        }
      }
    }
    if (nearest) {
      // The group's at stays that of its first member, so groups don't drift, but the order of the
      // items decides the result.
      nearest.members.push(member)
      nearest.x += member.lnglat.lng
      nearest.y += member.lnglat.lat
    } else {
      const made = { members: [member], at, centre: member.lnglat, x: member.lnglat.lng, y: member.lnglat.lat }
      groups.push(made)
      const key = `${column},${row}`
      cells.set(key, [...(cells.get(key) ?? []), made])
    }
  }
  // Done after all grouping, so averaging moves the marker without changing who belongs together.
  if (average) for (const one of groups) one.centre = new LngLat(one.x / one.members.length, one.y / one.members.length)
  return groups
}
