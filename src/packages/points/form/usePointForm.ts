import { computed, shallowRef } from 'vue'
import { formatLngLatWithUnits, parseLngLat, type MapPoint } from '@/core/map/MapUtils'
import type { RoadSection } from '@/core/roads/RoadAPI'
import { getUserInfo } from '@/core/user'
import type { PointType, RoadPoint } from '@/domain/points/records'
import { endsText } from '@/domain/roads/sectionName'
import { pileOnSection, useRoadPlace, type PickedPlace } from '@/domain/roads/useRoadPlace'
import { usePage } from '@/platform/pages'
import { boxesOf, formRecord, mileageOf, NO_PILE } from './record'

/** The number 0 is the route's origin here, and not a missing pile. */
async function pileAt(point: MapPoint, section: RoadSection) {
  const answer = await pileOnSection(point, section)
  return answer.data === 0 ? { ...answer, data: '0' } : answer
}

/** What the form of a point holds: a new one where the user stands, or the one that the opener has sent. */
export function usePointForm() {
  const page = usePage()
  const road = useRoadPlace({ pileAt, boxesOf, firstBoxes: NO_PILE })
  const stored = shallowRef<RoadPoint>()
  const name = shallowRef('')
  const type = shallowRef<PointType>()
  const moved = shallowRef(false)

  page.opener.on('senderModel', (point?: RoadPoint | null) => {
    if (!point) return
    stored.value = point
    page.title.value = '编辑信息点'
    name.value = point.name ?? ''
    road.restore({
      ...parseLngLat(point.mapAxis), ...boxesOf(point.mileage),
      address: point.address ?? '', town: point.townName ?? '', pile: point.mileage ?? '', section: null,
    })
  })
  void page.greeted.then(async () => !stored.value && await road.locate() && road.findSection())

  function pickPlace(place: PickedPlace) {
    moved.value = true
    void road.moveAlong(place)
  }

  /** A stored place keeps its text until another is picked. */
  const storedAxis = computed(() => stored.value && !moved.value ? stored.value.mapAxis ?? '' : undefined)
  const ownAxis = computed(() => road.address ? road.mapAxis : undefined)

  const texts = computed(() => {
    const { section } = road
    return {
      type: stored.value?.pointTypeName ?? type.value?.name,
      section: section
        ? `${section.rdPathName ?? ''} ${endsText(section)}`
        : stored.value?.rdSectionCode || stored.value?.rdPathCode,
      coordinates: storedAxis.value ?? formatLngLatWithUnits(ownAxis.value, 6, false),
    }
  })

  /** Without its photos, and without the route id of a section that was found or picked here. */
  function record() {
    const { section } = road
    const typeCode = stored.value?.typeCode ?? type.value?.code
    return formRecord({
      ...stored.value ?? { adminUserId: getUserInfo().userId },
      ...section && { rdSectionCode: section.code, rdPathCode: section.rdPathCode, rdPathName: section.rdPathName, townCode: section.townCode, rdPathId: null },
      name: name.value, typeCode, code: typeCode, townName: road.town || null, address: road.address,
      mapAxis: storedAxis.value ?? ownAxis.value, mileage: mileageOf(road) || null,
    })
  }

  return { road, stored, name, type, texts, pickPlace, record }
}
