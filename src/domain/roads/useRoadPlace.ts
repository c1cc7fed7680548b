import { computed, reactive, shallowReactive } from 'vue'
import { getLocationInfo } from '@/core/map/getLocationInfo'
import { joinLngLat, type MapPoint } from '@/core/map/MapUtils'
import { recordPile } from '@/core/piles/PileUtil'
import type { ApiResponse } from '@/core/request'
import { RoadAPI, type Pile, type RoadSection } from '@/core/roads/RoadAPI'
import { getUserInfo } from '@/core/user'
import { latestOnly } from '@/platform/latest'
import { accepted } from '@/platform/lock'
import { usePage } from '@/platform/pages'

/** What the location picker answers. */
export interface PickedPlace extends MapPoint { address?: string | null }

/** Where something lies on the road. The point is 0, 0 until one is known. */
export interface RoadPlaceValues<S> extends MapPoint {
  address: string
  section: S | null
  town: string
  /** The look-up's answer as a pile text. */
  pile: string
  /** The two input boxes of the pile. */
  km: string
  metres: string
}

export interface RoadPlaceRules<S> {
  /** The pile of a point on a section: `pileOnRoute`, `pileOnSection`, or the page's own. */
  pileAt: (point: MapPoint, section: S) => Promise<ApiResponse<Pile | null | undefined>>
  /** The two input boxes of that pile, where they are not those of its text; nothing leaves them as they are. */
  boxesOf?: (pile: Pile | null | undefined) => { km: string; metres: string } | undefined
  /** What the two boxes hold until a pile is known; nothing when left out. */
  firstBoxes?: { km: string; metres: string }
  /** The section nearest to a point ("longitude,latitude"); in the user's own area when left out. */
  nearest?: (mapAxis: string) => Promise<ApiResponse<S | null | undefined>>
  /** Hears that the server names no nearest section. */
  refused?: (answer: ApiResponse<unknown>) => void
}

export const pileOnRoute = ({ latitude, longitude }: MapPoint, { rdPathCode = '', areaid }: { rdPathCode?: string; areaid?: number | string }) =>
  RoadAPI.searchPathPile({ latVal: latitude, lngVal: longitude, rdPathCode, areaid })

export const pileOnSection = ({ latitude, longitude }: MapPoint, { code }: { code: string }) =>
  RoadAPI.getSectionPileByCode(latitude, longitude, code)

/** The two input boxes of a pile text; none for a text without digits. */
export function pileBoxes(pile: string) {
  const [km, metres = '0'] = pile.match(/\d+/g) ?? []
  return km === undefined ? undefined : { km, metres }
}

/** A place picked without a network has no address. */
export const addressOf = ({ address, longitude, latitude }: PickedPlace) => address || joinLngLat(longitude, latitude)

const nowhere = { address: '', latitude: 0, longitude: 0, section: null, town: '', pile: '', km: '', metres: '' }

const nearestInOwnArea = (mapAxis: string) => RoadAPI.getNearestSection(mapAxis, getUserInfo().areaid)

/**
 * From a place to its nearest section and its pile. The page says when each step runs:
 *
 *   const road = useRoadPlace({ pileAt: pileOnSection })
 *   road.locate().then(found => found && road.findSection())
 *   page.open(routePicker, { selectedRoad: ({ roadSection }) => road.pickSection(roadSection) })
 *
 * `road.address`, `.mapAxis`, `.section` and `.pile` are reactive; `.town`, `.km` and `.metres` can be bound to inputs.
 * What the user has picked or typed is never replaced by a late answer, and a failed look-up changes nothing.
 */
export function useRoadPlace<S extends { townName?: string | null } = RoadSection>(rules: RoadPlaceRules<S>) {
  const { pileAt, boxesOf, refused, nearest = nearestInOwnArea as unknown as NonNullable<typeof rules.nearest> } = rules
  const page = usePage()
  const values = shallowReactive<RoadPlaceValues<S>>({ ...nowhere, ...rules.firstBoxes })
  const byUser = { place: false, section: false, town: false, pile: false }
  const latest = { place: latestOnly(), section: latestOnly(), pile: latestOnly() }

  const isPlaced = () => !!(values.longitude || values.latitude)
  const mapAxis = () => joinLngLat(values.longitude, values.latitude)
  const lookUp = <T>(step: keyof typeof latest, asked: Promise<T>) =>
    page.alive(latest[step](asked)).catch(fault => void console.warn('位置查询失败', step, fault))

  function setPlace(place: PickedPlace) {
    Object.assign(values, { longitude: place.longitude, latitude: place.latitude, address: addressOf(place) })
  }

  function setSection(section: S) {
    values.section = section
    if (!byUser.town) values.town = section.townName ?? ''
  }

  /** Takes the device's position and its address. Tells whether it came. */
  async function locate() {
    const found = await lookUp('place', getLocationInfo())
    if (found && !byUser.place) setPlace({ ...found.location, address: found.address.regeocode.formatted_address })
    return !!found
  }

  /** Takes the section nearest to the place, and then the pile on it. */
  async function findSection() {
    if (!isPlaced()) return
    if (!byUser.section) {
      const answer = await lookUp('section', nearest(mapAxis()))
      if (!answer || byUser.section) return
      if (!accepted(answer) || !answer.data) return refused?.(answer)
      setSection(answer.data)
    }
    await findPile()
  }

  /** Takes the pile of the place on the section, if both are known. */
  async function findPile() {
    const { section, longitude, latitude } = values
    if (!section || !isPlaced() || byUser.pile) return
    const answer = await lookUp('pile', pileAt({ longitude, latitude }, section))
    if (!answer || !accepted(answer) || byUser.pile) return
    const pile = recordPile(answer.data)
    Object.assign(values, { pile }, boxesOf ? boxesOf(answer.data) : pileBoxes(pile))
  }

  /** The user's own place; section and pile stay. */
  function pickPlace(place: PickedPlace) {
    byUser.place = true
    setPlace(place)
  }

  /** The user's own place, and section and pile anew for it. */
  function moveTo(place: PickedPlace) {
    pickPlace(place)
    latest.pile.drop()
    Object.assign(byUser, { section: false, town: false, pile: false })
    return findSection()
  }

  /** The user's own place, and the pile anew for it; the section stays. */
  function moveAlong(place: PickedPlace) {
    pickPlace(place)
    if (values.section) byUser.pile = false
    return findPile()
  }

  /** The user's own section; town and pile follow it. */
  function pickSection(section: S) {
    Object.assign(byUser, { section: true, town: false, pile: false })
    setSection(section)
    return findPile()
  }

  /** What a stored record says: no look-up replaces it, until the user picks anew. */
  function restore(stored: Partial<RoadPlaceValues<S>>) {
    Object.assign(byUser, { place: true, section: true, town: true, pile: true })
    Object.assign(values, stored)
  }

  /** Knows no place again; the look-ups under way count no more. */
  function clear() {
    Object.values(latest).forEach(guard => guard.drop())
    Object.assign(byUser, { place: false, section: false, town: false, pile: false })
    Object.assign(values, nowhere, rules.firstBoxes)
  }

  const shown = <K extends keyof RoadPlaceValues<S>>(key: K) => computed(() => values[key])
  const typed = (key: 'town' | 'km' | 'metres', owned: keyof typeof byUser) => computed({
    get: () => values[key],
    set(text) {
      byUser[owned] = true
      values[key] = text
    },
  })

  return reactive({
    address: shown('address'),
    longitude: shown('longitude'),
    latitude: shown('latitude'),
    mapAxis: computed(mapAxis),
    section: shown('section'),
    pile: shown('pile'),
    town: typed('town', 'town'),
    km: typed('km', 'pile'),
    metres: typed('metres', 'pile'),
    locate, findSection, findPile, pickPlace, moveTo, moveAlong, pickSection, restore, clear,
  })
}
