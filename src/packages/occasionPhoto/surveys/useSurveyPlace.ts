/*
 * Keeps the place of a survey record while its form is open: the point and address, the section
 * with its route, and one pile or both ends of a stretch. The user's position, a stored record, a
 * pick on the map and a section sent over the bus all feed `road`, `start` and `stored`, from
 * which the computed `place` is put together. Facts of the stored record count only as long as
 * `road` has no section. The list of routes starts loading at once, and `routeId` resolves the id
 * from it later.
 */
import { computed, reactive, shallowRef } from 'vue'
import type { RoadPath, RoadSection } from '@/core/roads/RoadAPI'
import { getUserCountyId, getUserInfo } from '@/core/user'
import type { RoadPoint } from '@/domain/points/records'
import { WELL_LIDS, type SurveyKind } from '@/domain/points/surveyKinds'
import { useRouteIds } from '@/domain/points/useRouteIds'
import { pointOf, storedAxis } from '@/domain/roadChief/points'
import { endsText } from '@/domain/roads/sectionName'
import { pileOnSection, useRoadPlace, type PickedPlace } from '@/domain/roads/useRoadPlace'
import { appBus, useBus } from '@/platform/bus'
import { usePage } from '@/platform/pages'
import { boxesOf, type PileBoxes, type SurveyPlace } from './draft'
import { SpecialRepairApi } from './SpecialRepairApi'

type Route = RoadPath & { id?: number }

/**
 * A stored record without a readable pile is shown as 0+0, while the start of a new one is empty.
 */
const storedBoxes = (pile?: string | null) => boxesOf(pile) ?? { km: '0', metres: '0' }
/**
 * Answers like a successful look-up that found nothing, so a stretch sends no request for a pile.
 */
const noPile = async () => ({ code: 200, data: null })

/** Lids lie on the user's own roads, the others anywhere in the county. */
function roadPickerUrl(ownRoads: boolean) {
  const { areaid, level } = getUserInfo()
  return `/pages/general/ChooseRoad?${ownRoads
    ? `areaid=${areaid}&level=${level}&inspect=1&useRoadChildren=true`
    : `areaid=${getUserCountyId()}&level=${level}&inspect=0&useChooseRoadAreaid=true`}`
}

/** Place, road and piles in the form of a survey. A stretch takes its piles from the ends of its section, and asks for none. */
export function useSurveyPlace(kind: SurveyKind | undefined) {
  const page = usePage()
  const isLid = kind?.fromType === WELL_LIDS
  const road = useRoadPlace<RoadSection>({ pileAt: kind?.stretch ? noPile : pileOnSection, boxesOf })
  // Used beside `road`, whose own boxes hold the end of a stretch or the single pile of the other
  // kinds.
  const start = reactive<PileBoxes>({ km: '', metres: '' })
  const stored = shallowRef<RoadPoint>()
  const pickedRoute = shallowRef<Route>()
  const routes = useRouteIds(SpecialRepairApi.getRoadPathList)
  void routes.load()

  function takeEnds({ keepTyped = false } = {}) {
    if (!kind?.stretch || !road.section) return
    for (const [boxes, pile] of [[start, road.section.startPile], [road, road.section.endPile]] as const) {
      // A pile of 0 or none leaves the boxes alone. With `keepTyped`, one filled box is enough to
      // protect the pair.
      if (Number(pile) && !(keepTyped && (boxes.km || boxes.metres))) Object.assign(boxes, boxesOf(pile))
    }
  }

  async function locate() {
    if (await road.locate()) await road.findSection()
    // A section may be picked while the position is still being looked up; its ends are then in
    // place already and must not be taken a second time.
    if (!pickedRoute.value) takeEnds({ keepTyped: true })
  }

  function restore(record: RoadPoint) {
    stored.value = record
    road.restore({ ...pointOf(record.mapAxis), address: record.address ?? '', ...storedBoxes(kind?.stretch ? record.endMileage : record.mileage) })
    Object.assign(start, storedBoxes(record.startMileage))
  }

  function pickPlace(picked: PickedPlace) {
    void road.moveAlong(picked)
    takeEnds()
  }

  useBus(appBus, 'SectionItem', (picked: { section: RoadSection | null; road: Route }) => {
    if (!picked.section) return
    // An end at the pile 0 isn't taken, and must not keep the pile of the section before.
    const before = roadFacts().rdSectionCode
    // A first pick, or the same section again, empties nothing. Stored ends of 1+200 and 2+0 with
    // a new section from 0 to 4.5 leave an empty start and an end of 4+500.
    if (kind?.stretch && before && before !== picked.section.code) for (const boxes of [start, road]) Object.assign(boxes, { km: '', metres: '' })
    pickedRoute.value = picked.road
    void road.pickSection(picked.section)
    takeEnds()
  })

  function roadFacts(): SurveyPlace['road'] {
    const { section } = road
    if (!section) {
      const { rdPathCode, rdPathName, rdSectionCode, townName, townCode, rdTechnicalGrade } = stored.value ?? {}
      return { rdPathCode, rdPathName, rdSectionCode, townName, townCode, rdTechnicalGrade }
    }
    // Nothing is mixed in from the stored record here, or an old town or grade could be saved with
    // a new section. A section without route code or name borrows them from the picked road.
    return {
      rdPathCode: section.rdPathCode || pickedRoute.value?.code, rdPathName: section.rdPathName || pickedRoute.value?.name,
      rdSectionCode: section.code, townName: section.townName, townCode: section.townCode, rdTechnicalGrade: section.techGrade || '无',
    }
  }

  // With both coordinates empty or 0 the record has no point, and `mapAxis` is empty.
  const place = computed<SurveyPlace>(() => ({
    address: road.address,
    mapAxis: road.longitude || road.latitude ? storedAxis(road) : '',
    road: roadFacts(),
    pile: { km: road.km, metres: road.metres },
    start: { ...start },
  }))

  const sectionText = computed(() => {
    const { rdPathName } = place.value.road
    if (!road.section) return rdPathName
    const ends = endsText(road.section)
    return isLid ? ends : `${rdPathName ?? ''} ${ends}`
  })

  /** Never the id of a section, nor that of the route which the record has left: both would name another route. */
  async function routeId() {
    const { rdPathCode } = place.value.road
    const found = road.section ? await routes.idOf(rdPathCode) ?? pickedRoute.value?.id : undefined
    // A stored id is reused only while the route code is unchanged: id 7 of X1 is not sent once
    // the record lies on Z9.
    return found ?? (stored.value?.rdPathCode === rdPathCode ? stored.value?.rdPathId : undefined)
  }

  return { road, start, place, sectionText, locate, restore, pickPlace, pickRoad: () => page.open(roadPickerUrl(isLid)), routeId }
}
