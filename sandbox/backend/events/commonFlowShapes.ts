import { dayText } from '../clock.ts'
import type { SectionRecord } from '../roads/sections.ts'
import type { County, Point } from '../world.ts'

export interface Actor { id: number; name: string }

export interface Step {
  fromUserId: number | null; fromUserName: string; toUserId: number | null; toUserName: string
  handleStatus: string; createTime: string
  opinion?: string; fileUrls?: string; videoPath?: string; suggest?: string; emergency?: string; remark?: string
}

export interface FlowEvent {
  id: number; eventCode: string; flowType: number | string; taskId: number | string | null
  stateTypeInt: number; stateType: string; eventObjectType: number; subCode: string; subName: string; keynote: string
  rdPathCode: string; rdPathName: string; faultFile: string
  areaName: string; reserve1: string; positionStr: string; mapAxis: string; annualMapAxis: string
  eventName: string; eventTypeCode: string; eventSign: number; describeStr: string; weather: string; termTime: number
  imagePath: string; videoPath: string; voicePath: string
  createUserId: number | null; createUserName: string; createTime: number; solve: number; detailList: Step[]
  /** The town and the villages that it lies in. */
  areaIds: number[]
  /** Whose turn it is; nobody's once it is archived. */
  handlerId: number | null
}

export interface RoadObject { code: string; name: string; sectionId: number; pile: number; point: Point }

/** What events are on, by `stateTypeInt`. A section stands for its middle. */
export const objectsOf = ({ sections, slopes, bridges, tunnels }: County): Record<number, RoadObject[]> => ({
  1: sections.map(({ id, code, startPosition, endPosition, startPile, endPile, line }) =>
    ({ code, name: `${startPosition}-${endPosition}`, sectionId: id, pile: (startPile + endPile) / 2, point: line[line.length >> 1] })),
  2: slopes,
  3: bridges,
  4: tunnels,
})

/** What the server itself knows of a new event: its number, its kind's names and its area. */
export const eventAt = (id: number, createTime: number, kind: number, section: SectionRecord) => ({
  id, createTime, eventCode: `SJ${dayText(createTime).replaceAll('-', '')}${String(id).padStart(4, '0')}`,
  stateTypeInt: kind, stateType: ['路段', '边坡', '桥梁', '隧道'][kind - 1] ?? '路段', eventObjectType: kind === 3 ? 2 : kind === 4 ? 3 : 1,
  areaName: section.areaName + section.townName, reserve1: section.townName, areaIds: [section.townId, ...section.villageIds],
  eventTypeCode: '108836', keynote: '否', weather: '多云', taskId: null, solve: 2, detailList: [] as Step[],
})
