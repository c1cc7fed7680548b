/*
 * Defines the state of the report form and turns it into the request for the server. `emptyForm`
 * builds new objects and lists at each call, so two forms never share a list. `requestOf` joins a
 * filled form with the chosen object and the uploaded media, which must be ready before the call.
 */
import { joinLngLat } from '@/core/map/MapUtils'
import type { RoadSection } from '@/core/roads/RoadAPI'
import { formatNow, TIME_FORMAT } from '@/core/text/TimeUtil'
import type { ChosenHandler } from '@/domain/eventPickers/handlers'
import { FlowType, type FlowUpload } from '@/domain/flow/records'
import { reportPile } from '@/domain/flow/report/report'
import type { ReportObject } from './reportObject'
import type { DailyReport } from './offlineQueue'
import type { ChosenType } from './typeChoice'

/** The text of a row in which nothing is chosen yet. */
const UNCHOSEN = '点击选择'

/** The form as a queued report stores it. Every key belongs to that format, also those that nothing reads. */
export const emptyForm = () => ({
  address: '',
  location_lat: 0,
  location_lon: 0,
  type: '路线',
  typePickerItems: ['路线', '桥梁', '隧道', '边坡'],
  roadSection: null as RoadSection | null,
  roadSectionName: '',
  townName: '',
  pile: '',
  pile_k: '',
  pile_m: '',
  term: UNCHOSEN,
  termDate: new Date().toISOString(),
  termstr: null as string | null,
  urgent: 2,
  eventTypeName: UNCHOSEN,
  eventTypeItems: [] as ChosenType[],
  eventHanldePeople: UNCHOSEN,
  groupId: '' as number | string,
  userList: [] as ChosenHandler[],
  describe: '',
  audios: [] as never[],
  /** The photos' names. */
  images: [] as string[],
  /** `base64`: the stamped photo as a data URL. */
  imageFiles: [] as { file: { name: string }; base64: string | null }[],
  videos: [] as string[],
  videoFiles: [] as { name: string }[],
  eventId: 0,
  eventLevel: 0,
  eventTypeCode: 0,
  patrol: null,
})

/**
 * Inferred from the initial values, so a key added there belongs to the type at once. That is why
 * the empty lists and nulls above carry casts: a bare null would allow nothing but null later.
 */
export type FlowReportForm = ReturnType<typeof emptyForm>

/**
 * The media are passed separately because the form holds only names, paths and previews of them.
 * Without an object its four codes and names are sent as empty strings, not left out.
 */
export function requestOf(
  form: FlowReportForm, stateTypeInt: number, object: ReportObject | null, media: { photos: FlowUpload[]; videos: FlowUpload[] },
): DailyReport {
  // `createTimeStr` is taken anew at each call, and the sending code finds the queued record by
  // it, so one record must keep one request. Of the chosen handlers only the first is sent; with
  // none, `toUserId` is undefined.
  return {
    flowType: FlowType.Daily,
    positionStr: form.address,
    mapAxis: joinLngLat(form.location_lon, form.location_lat),
    rdPathCode: object?.rdPathCode ?? '',
    rdPathName: object?.rdPathName ?? '',
    stateTypeInt,
    subCode: object?.subCode ?? '',
    subName: object?.subName ?? '',
    eventTypes: form.eventTypeItems.map(({ id, name }) => ({ eventTypeId: id, eventTypeName: name })),
    voicePathFileList: [],
    videoPathFileList: media.videos,
    imagePathFileList: media.photos,
    townName: form.townName,
    describeStr: form.describe,
    toUserId: form.userList[0]?.treeId,
    eventSign: form.urgent,
    cleanTime: form.termstr,
    faultFile: reportPile({ km: form.pile_k, metres: form.pile_m }),
    createTimeStr: formatNow(TIME_FORMAT),
  }
}
