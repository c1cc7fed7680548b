/*
 * Holds the state of the daily report page and converts it to and from a queued record. Position,
 * pile and section live in `road`, the files in `photos` and `videos`, and the rest in `form`. The
 * form's own keys for place and media are therefore stale while the user edits; `toRecord` fills
 * them from their owners, and `refill` hands them back.
 */
import { reactive, shallowRef } from 'vue'
import { uploadOf } from '@/components/media/useMediaStrip'
import { RoadAPI } from '@/core/roads/RoadAPI'
import { getUserInfo } from '@/core/user'
import { hasAll, reportKind, useReportMedia } from '@/domain/flow/report/report'
import { pileOnRoute, useRoadPlace } from '@/domain/roads/useRoadPlace'
import type { OfflineEventRecord } from './offlineQueue'
import { emptyForm, requestOf } from './reportForm'
import { sectionObject, type ReportObject } from './reportObject'

/**
 * Keeps the server's answer and changes only its data into a `ReportObject`, the shape the
 * choosers give too. Empty data passes through unchanged.
 */
async function nearest(mapAxis: string) {
  const answer = await RoadAPI.getNearestSection(mapAxis, getUserInfo().areaid)
  return { ...answer, data: answer.data && sectionObject(answer.data) }
}

/** All that the daily report holds, and its way to and from a queued record. */
export function useDailyReport() {
  const kind = shallowRef(reportKind())
  const form = reactive(emptyForm())
  const road = useRoadPlace<ReportObject>({ nearest, pileAt: pileOnRoute })
  const { photos, videos } = useReportMedia(road)

  /** The media come from the request, which alone holds all of them. */
  function refill({ request, cache }: OfflineEventRecord) {
    // The number in the request decides the kind, not the text `type` in the cache.
    kind.value = reportKind(request.stateTypeInt)
    // The empty lists come last and so win over the cached ones. Otherwise the form would hold a
    // second set of media beside `photos` and `videos`.
    Object.assign(form, cache, { images: [], imageFiles: [], videos: [], videoFiles: [] })
    // Reads the form, so it must come after the cache has been copied into it.
    road.restore({
      address: form.address, longitude: form.location_lon, latitude: form.location_lat,
      town: form.townName, pile: form.pile, km: String(form.pile_k), metres: String(form.pile_m),
      section: {
        rdPathCode: request.rdPathCode ?? '', rdPathName: request.rdPathName ?? '',
        subCode: request.subCode ?? '', subName: request.subName ?? '', roadSection: form.roadSection,
      },
    })
    photos.set(request.imagePathFileList ?? [])
    videos.set(request.videoPathFileList ?? [])
  }

  // Pairs each needed value with the prompt for it. An empty list has length 0 and so counts as
  // missing, and for the pile either kilometres or metres will do.
  const isComplete = () => hasAll(
    [road.address, '请选择当前位置'],
    [form.eventTypeItems.length, '请选择事件类型'],
    [road.km || road.metres, '请输入桩号'],
    [form.userList.length, '请选择事件处理人'],
    [photos.items.length, '请选择图片'],
  )

  /** The report as it stands at this call, with its files read. */
  async function toRecord(): Promise<OfflineEventRecord> {
    const { section } = road
    const { type, stateTypeInt } = kind.value
    // Copied before the first await, so that a field replaced while the files are being read
    // doesn't slip into the record. `eventTypeCode` is one less than the kind: 2 is stored as 1.
    const filled = {
      ...form,
      address: road.address, location_lat: road.latitude, location_lon: road.longitude,
      roadSection: section?.roadSection ?? null, roadSectionName: section?.subName ?? '',
      townName: road.town, pile: road.pile, pile_k: road.km, pile_m: road.metres,
      type, eventTypeCode: stateTypeInt - 1,
      videos: videos.items.map(video => video.path),
    }
    const pictures = await photos.contents()
    const films = await videos.uploads()
    // Request and cache are built from the same copy and can't disagree. The photos go whole into
    // the request, while the cache gets their names and, for stamped ones only, a data URL; others
    // get null there.
    return {
      request: requestOf(filled, stateTypeInt, section, { photos: pictures.map(uploadOf), videos: films }),
      cache: {
        ...filled,
        images: pictures.map(({ fileName }) => fileName),
        imageFiles: pictures.map(({ fileName, base64Code, stampedType }) => ({
          file: { name: fileName }, base64: stampedType ? `data:${stampedType};base64,${base64Code}` : null,
        })),
        videoFiles: films.map(({ fileName }) => ({ name: fileName })),
      },
    }
  }

  return { kind, form, road, photos, videos, refill, isComplete, toRecord }
}
