/*
 * Holds the state of one disease report and sends it. `begin` must run before `send`: it copies
 * the edition's prefill into the form and the place, then starts the lookups of the address and,
 * where the edition wants it, of the section's name. Those lookups and the user's own picks write
 * to the same `place`, which `send` reads together with the form and the videos. The event type is
 * asked for as soon as the composable is set up.
 */
import { shallowReactive, shallowRef } from 'vue'
import { useMediaStrip } from '@/components/media/useMediaStrip'
import { getLocationAddress, joinLngLat, parseLngLat, type MapPoint } from '@/core/map/MapUtils'
import { RoadAPI, type RoadSection } from '@/core/roads/RoadAPI'
import { getUserInfo } from '@/core/user'
import { bareTexts, emptyReportForm, reportBody } from '@/domain/flow/old/report'
import { ObjectKind } from '@/domain/flow/records'
import { endsText } from '@/domain/roads/sectionName'
import type { PickedPlace } from '@/domain/roads/useRoadPlace'
import { EventAPI, type EventTypeNode } from '@/packages/events/EventAPI'
import { latestOnly } from '@/platform/latest'
import { accepted, type Answer } from '@/platform/lock'
import type { DiseaseGather } from './aiDosease'
import type { Edition, Prefill } from './editions'
import { reportPileBoxes } from './rules'

/** The tree of the diseases' types. */
const eventTypeCode = '108835'
/**
 * A failed lookup is logged and gives undefined, so the form stays usable and callers need only
 * test for a value.
 */
const orNothing = <T>(asked: Promise<T>) => asked.catch(fault => void console.warn('病害上报查询失败', fault))

/** All that the report of a disease holds, filled from the disease, and its sending. */
export function useDiseaseReport(edition: Edition) {
  const disease = shallowRef<Prefill & { key: number; point: MapPoint | null }>()
  const form = shallowReactive(emptyReportForm())
  const place = shallowReactive({
    address: '', mapAxis: joinLngLat(0, 0), section: null as { code?: string | null } | null, sectionText: '', town: '', km: '', metres: '',
  })
  const videos = useMediaStrip({ kind: 'video' })

  function begin(given: DiseaseGather) {
    const prefill = edition.prefill(given)
    const point = parseLngLat(given.mapAxis)
    disease.value = { ...prefill, key: edition.keyOf(given), point }
    form.description = prefill.description
    // Set before the lookups start, so that their answers land on top of the prefilled values.
    Object.assign(place, { section: { code: prefill.sectionCode }, sectionText: prefill.routeName ?? '', town: given.areaName ?? '' }, reportPileBoxes(prefill.pile))
    if (point) void takePoint(point)
    if (edition.findsSection && prefill.sectionCode) void nameSection(prefill.sectionCode)
  }

  const latestAddress = latestOnly()
  // The coordinates stand at once; the address follows, or is emptied when the lookup fails. Mind
  // the two orders: `joinLngLat` takes the longitude first, `getLocationAddress` the latitude.
  async function takePoint({ longitude, latitude }: MapPoint) {
    place.mapAxis = joinLngLat(longitude, latitude)
    const found = await latestAddress(orNothing(getLocationAddress(latitude, longitude)))
    place.address = found?.regeocode?.formatted_address ?? ''
  }

  function pickPlace({ address, longitude, latitude }: PickedPlace) {
    latestAddress.drop()
    place.mapAxis = joinLngLat(longitude, latitude)
    // A place picked without a network has no address.
    place.address = address || place.mapAxis
  }

  // Only the text shown changes, the section keeps the code from the disease. The first hit is
  // taken, and without one the route name from the prefill stays.
  async function nameSection(keyWord: string) {
    const { areaid, level } = getUserInfo()
    const answer = await orNothing(RoadAPI.getRoadSectionPage({ keyWord, pageNo: 1, pageSize: 20, areaid, level }))
    const found = accepted(answer) && answer?.data?.list?.[0]
    if (found) place.sectionText = endsText(found)
  }

  // Replaces section and town together but leaves the pile boxes as they are.
  const pickSection = (section: RoadSection) => Object.assign(place, { section, sectionText: endsText(section), town: section.townName ?? '' })

  /** The user chooses no type: it is the first of the tree. */
  let type: EventTypeNode | undefined
  // Takes the first child of the first node; a type once found is kept.
  async function findType() {
    const answer = await orNothing(EventAPI.getStreamEventTypeList(eventTypeCode, ObjectKind.Disease))
    if (accepted(answer)) type ??= answer?.data?.[0]?.child?.[0]
  }
  void findType()

  async function send(): Promise<Answer> {
    // A second try, for when the early request has failed or is still under way. Without a type
    // nothing is sent, and the caller gets an answer of code 500 made here.
    if (!type) await findType()
    if (!type) return { code: 500, desc: '获取事件类型失败' }
    const { key, images } = disease.value!
    // The picture list stays empty because the disease's images travel as `gatherImageList`.
    const body = reportBody({ form, place, type, eventTypeCode, audio: [], picture: [], video: await bareTexts(videos) })
    return EventAPI.reportEvent({ ...body, diseaseGatherId: key, gatherImageList: images, stateTypeInt: ObjectKind.Disease })
  }

  return { disease, form, place, videos, begin, pickPlace, pickSection, send }
}
