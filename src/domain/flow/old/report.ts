import type { MediaStripState } from '@/components/media/useMediaStrip'
import { userListOf, type HandlerChoice } from '@/domain/eventPickers/handlers'
import type { Answer } from '@/platform/lock'
import { EventLevel, type OldFlowReport } from './records'

/** This flow takes its media as bare Base64 texts, without names. */
export const bareTexts = async (strip: Pick<MediaStripState, 'uploads'>) => (await strip.uploads()).map(file => file.base64Code)

/** What both reports of the old flow ask beside place, type and media. */
export interface ReportForm { urgent: number; deadline: string | null; handler?: HandlerChoice; description: string }
export const emptyReportForm = (): ReportForm => ({ urgent: 2, deadline: null, description: '' })

interface Report extends Pick<OldFlowReport, 'audio' | 'picture' | 'video' | 'eventTypeCode'> {
  form: ReportForm
  place: { address: string; mapAxis: string; section?: { code?: string | null } | null; km: string; metres: string }
  type: { id: number; code: string; name: string }
}

/** The parts of the pile go as they were typed, also empty ones. */
export const reportBody = ({ form, place, type, audio, picture, video, eventTypeCode }: Report): OldFlowReport => ({
  rdMaintId: 0,
  flowKey: 'b',
  audio,
  picture,
  video,
  eventLevel: EventLevel.Patroller,
  roadSectionCode: place.section?.code || undefined,
  mapAxis: place.mapAxis,
  perstion: place.address,
  eventSign: form.urgent,
  groupId: form.handler?.groupId ?? '',
  userList: userListOf(form.handler?.data),
  eventCode: type.code,
  eventName: type.name,
  eventTypeId: type.id,
  cleanTime: form.deadline,
  faultFile: `K${place.km}+${place.metres}`,
  eventTypeCode,
  eventObjectType: 1,
  reason: form.description,
})

/** How a report tells its outcome. */
export const reportTexts = { done: ({ desc }: Answer) => desc || '上报成功', refused: ({ desc }: Answer) => desc || '上报失败' }
