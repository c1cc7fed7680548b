/*
 * Turns the detail of one event into what its page displays: the object concerned, the state, a
 * title, the rows of facts and the media. These are independent lookups on the same record, and
 * fields that are missing lead to a fallback or an empty value instead of an error.
 */
import type { StatusTag } from '@/components/rows/tags'
import type { EventRow } from '@/domain/flow/detail'
import type { StatisticsEventDetail as Detail } from '../records'

const objects: Record<string, { word: string; color: string }> = {
  1: { word: '路线', color: '#977cfa' },
  2: { word: '桥梁', color: '#eeb53b' },
  3: { word: '隧道', color: '#315DFB' },
}
export const objectOf = ({ eventObjectType }: Detail) => objects[String(eventObjectType)] ?? { word: '', color: '#315DFB' }

const states: Record<string, StatusTag | undefined> = {
  0: { name: '待审批', colorType: 'yellow' },
  1: { name: '通过', colorType: 'green' },
  2: { name: '拒绝', colorType: 'red' },
}
/**
 * An unknown or missing status gives undefined, so the caller must cope with having no tag;
 * `objectOf` by contrast falls back to an empty word with a colour.
 */
export const stateOf = ({ status }: Detail) => states[String(status)]

export const titleOf = ({ applyUserName }: Detail) => applyUserName ? `${applyUserName}的上报事件` : '-'

/**
 * The section is told as soon as one end is known: a start of "K1" alone gives "K1 - ". With
 * neither end the value stays empty.
 */
export const factsOf = (event: Detail): EventRow[] => [
  { title: '类别', value: objectOf(event).word, color: objectOf(event).color },
  { title: '事件类别', value: event.eventName },
  { title: '所在路线', value: event.rdPathName },
  { title: '路线编号', value: event.rdPathCode },
  { title: '路线桩号', value: event.faultFile },
  { title: '所在路段', value: (event.startPosition || event.endPosition) && `${event.startPosition ?? ''} - ${event.endPosition ?? ''}` },
  { title: '所属乡镇', value: event.rdSectionTown },
]

/** The joined paths decide whether there are media; a list of them, where there is one too, which they are. */
export function mediaOf({ picturePathAll, picturePath, picture }: Detail) {
  // Empty parts are dropped, so "a,,b" gives two paths, and a lone comma counts as no media.
  const paths = (picturePathAll || picturePath)?.split(',').filter(Boolean) ?? []
  return paths.length && picture?.length ? picture : paths
}
