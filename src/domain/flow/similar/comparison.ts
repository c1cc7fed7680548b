import type { SimilarEvent } from '../records'
import type { FormParams } from '@/components/form/types'
import { base64ToBlob } from '@/components/media/BlobFileToBase64'
import { mediaKind, type MediaEntry } from '@/components/media/entries'
import type { MediaUploadItem } from '@/components/media/useUploads'
import { numberIn } from '@/core/text/codes'
import { localFile } from '@/platform/files'

/** The sheet that lays a new event beside those that may be the same. */
export interface SimilarEventModel {
  show: boolean
  /** None for a new event. */
  eventId?: number | null
  mapAxis?: string
  stateType?: number
  primaryTitle: string
  /** Hears the ids of all listed events when the user confirms. */
  primaryFun?: (ids: SimilarEvent['id'][]) => void
  /** The new event, as its form would send it. */
  eventDatas: FormParams
  similarDatas: SimilarEvent[]
}

export const comparedRows: { title: string; field: keyof SimilarEvent; media?: 'image' | 'video' }[] = [
  { title: '行政区划', field: 'regionName' },
  { title: '道路名称', field: 'roadName' },
  { title: '道路类型', field: 'roadType' },
  { title: '路线编码', field: 'roadCode' },
  { title: '所在位置', field: 'location' },
  { title: '位置描述', field: 'locationDesc' },
  { title: '事件类型', field: 'eventTypeName' },
  { title: '现场图片', field: 'sceneImage', media: 'image' },
  { title: '现场视频', field: 'sceneVideo', media: 'video' },
  { title: '现场描述', field: 'sceneDesc' },
]

/** Who reported an event and when: each kind of report keeps them in fields of its own. */
export function reportedBy(event: SimilarEvent) {
  switch (numberIn(event.stateType)) {
    case 1: return { person: event.nickName || event.createByName, time: event.createTime }
    case 2: return { person: event.reporter, time: event.reportTime }
    case 3: return { person: event.issueByName, time: event.issueTime }
    default: return { person: event.createByName, time: event.createTime }
  }
}

function unsent({ fileName, base64Code }: MediaUploadItem) {
  const content = base64ToBlob(`data:;base64,${base64Code ?? ''}`)
  return content ? [localFile(new File([content], fileName))] : []
}

/** The photos or the videos of a field: stored paths joined by "," or ";", or the new event's files that are not sent yet. */
export function comparedMedia(value: string | MediaUploadItem[] | null | undefined, kind: 'image' | 'video'): MediaEntry[] {
  const entries = Array.isArray(value) ? value.flatMap(unsent) : (value ?? '').split(/[,;]/)
  return entries.filter(entry => mediaKind(entry) === kind)
}
