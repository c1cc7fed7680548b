/*
 * Keeps the state behind the photo form. Typed values live in `form`, while place, pile and route
 * live in `road`, and `draft` joins them for sending. An edit starts from the record that the
 * opener hands over, which fills both halves. A new report starts from the user's own area. A
 * route chosen on another page comes back over the application's bus and changes `road` alone.
 */
import { computed, reactive, shallowRef } from 'vue'
import { getAreaById, getAreaPathText, type P2VArea } from '@/core/areas'
import type { RoadPath, RoadSection } from '@/core/roads/RoadAPI'
import { useApplication } from '@/core/session'
import { getUserInfo } from '@/core/user'
import { draftOf } from '@/domain/reports/draft'
import type { HandedReport } from '@/domain/reports/records'
import { useRoadPlace } from '@/domain/roads/useRoadPlace'
import { appBus, useBus } from '@/platform/bus'
import { usePage } from '@/platform/pages'
import type { OccasionPhotoRecord } from '../OccasionPhotoApi'
import { pileAlongLine, type RouteLine } from '../pieces/pileAlongLine'
import { computedBoxes, pileDigits, type HeldSection, type PhotoDraft } from './rules'

/** The area list, if it has come; the form's area picker asks for it. */
const knownAreas = (): P2VArea[] => useApplication().p2vList?.data ?? []

/** What the form holds: `form` is typed or chosen, `road` follows the place and the route, `draft` is both together. */
export function usePhotoDraft(edits: boolean) {
  const page = usePage()
  const user = getUserInfo()
  console.log(knownAreas().length ? '有区域缓存' : '无区域缓存')

  // Read once at set-up; an empty path, as when no area list has come, falls back to the user's
  // own area name.
  const areaName = getAreaPathText(knownAreas(), user.areaid) || user.areaName
  const form = reactive<PhotoDraft>({ ...draftOf({ areaid: user.areaid, areaName }), checkName: '', deadline: '' })
  const road = useRoadPlace<RouteLine & HeldSection>({ pileAt: pileAlongLine.pileAt, boxesOf: computedBoxes })

  const handed = shallowRef<HandedReport<OccasionPhotoRecord>>()
  function fill(message: HandedReport<OccasionPhotoRecord>) {
    const { checkName, reworkDeline, gradeName } = message.road
    const stored = draftOf(message.road, pileDigits)
    const { positionName: address, longitude, latitude, km, metres, pathName, pathCode } = stored
    Object.assign(form, stored, { checkName: checkName ?? '', deadline: reworkDeline ?? '' })
    // The stored section has no `type`, so `photoToSave` leaves `grade` out until a route is
    // picked. The stored grade is kept as a name for display.
    road.restore({ address, longitude, latitude, km, metres, section: { rdPathName: pathName, rdPathCode: pathCode, namedGrade: gradeName ?? '' } })
    handed.value = message
  }
  if (edits) page.opener.once('OccasionPhotoEdit', fill)

  function pickRoute() {
    // Looked up at the tap, so an area chosen since set-up counts. An area that isn't in the list
    // takes the user's level.
    const level = getAreaById(knownAreas(), form.areaid)?.level ?? user.level
    void page.open(`/pages/general/ChooseRoad?areaid=${form.areaid}&level=${level}&useChooseRoadAreaid=true`)
  }
  // Without the section's line, so that the pile stays.
  useBus(appBus, 'SectionItem', ({ section, road: route }: { section: RoadSection | null; road: RoadPath }) => {
    // Without a section the held route stays as it was.
    if (!section) return
    void road.pickSection({ rdPathName: section.rdPathName, rdPathCode: section.rdPathCode, type: section.type, namedGrade: route.adminGrade ?? '' })
  })

  // The values of `road` come after `...form` and win, because `form` still holds the place and
  // pile that `fill` copied into it.
  const draft = computed((): PhotoDraft => {
    const { address, longitude, latitude, km, metres, section } = road
    return {
      ...form, positionName: address, longitude, latitude, km, metres,
      pathName: section?.rdPathName ?? '', pathCode: section?.rdPathCode ?? '', grade: section?.type,
    }
  })
  return { form, road, draft, handed, pickRoute }
}
