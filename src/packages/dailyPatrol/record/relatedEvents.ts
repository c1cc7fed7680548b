/*
 * Turns raw patrol events into rows for display and gathers them by road section. `eventGroups`
 * maps each `PatrolEvent` through `relatedEvent`, which settles the fields that come under several
 * names, then groups the rows by `groupKey`. Grouping has to come after that mapping, because the
 * key reads only the settled names. `eventIdsIn` stands apart and reads an id list in any of its
 * forms.
 */
import { commaList, numberIn, sameCode } from '@/core/text/codes'
import { momentText } from '@/core/text/TimeUtil'
import type { CommonFlowNode } from '@/domain/flow/records'
import { firstPresent, groupBy, joinPresent } from '../figures'
import type { IdList, PatrolEvent } from '../records'

/**
 * Unreadable entries are dropped: '12, 15,a,' gives [12, 15]. The test against undefined, not
 * truthiness, keeps an id of 0.
 */
export const eventIdsIn = (list?: IdList) => commaList(list).map(numberIn).filter(id => id !== undefined)

/** By `stateTypeInt`, from 1 on. */
const categories = [{ name: '路段', colorType: 'cp' }, { name: '边坡', colorType: 'yellow' }, { name: '桥梁', colorType: 'green' }, { name: '隧道', colorType: 'grey' }]

function tagsOf(event: PatrolEvent) {
  // A present `stateType` outranks the number. `stateTypeInt` 2 reads index 1, 边坡; 5 or nothing
  // finds no entry and becomes 事件, which then takes the colour 'cp' below.
  const category = firstPresent(event.stateType, categories[Number(event.stateTypeInt) - 1]?.name) ?? '事件'
  return [
    categories.find(({ name }) => name === category) ?? { name: category, colorType: 'cp' },
    ...sameCode(event.eventSign, 1) ? [{ name: '紧急', colorType: 'red' }] : [],
    ...['是', '1'].includes(String(firstPresent(event.keynote, event.isKeynote))) ? [{ name: '重点', colorType: 'yellow' }] : [],
  ]
}

const handOverText = (step?: CommonFlowNode) =>
  step ? joinPresent(' ', step.handleStatus, step.fromUserName, step.toUserName && `至 ${step.toUserName}`) : '暂无流转记录'

export const relatedEvent = (event: PatrolEvent) => ({
  uid: firstPresent(event.id, event.eventId),
  eventName: firstPresent(event.eventName, event.eventTypeName, event.eventTypeId),
  roadName: firstPresent(event.rdPathName, event.roadName),
  roadCode: firstPresent(event.rdPathCode, event.roadCode),
  sectionName: firstPresent(event.subName, event.sectionName),
  sectionCode: firstPresent(event.subCode, event.sectionCode),
  position: firstPresent(event.positionStr, event.annualLocation, event.areaName, '暂无位置'),
  faultFile: firstPresent(event.faultFile, event.pileNo),
  createTime: momentText(event.createTime),
  archived: sameCode(event.solve, 1),
  tags: tagsOf(event),
  handOver: handOverText(event.detailList?.at(-1)),
})
export type RelatedEvent = ReturnType<typeof relatedEvent>

/**
 * Codes go before names, so a row with only a road name doesn't join rows of that road that carry
 * its code.
 */
const groupKey = ({ roadCode, roadName, sectionCode, sectionName }: RelatedEvent) =>
  `${roadCode ?? roadName ?? 'no-route'}-${sectionCode ?? sectionName ?? 'no-section'}`

export const eventGroups = (rows: PatrolEvent[]) => groupBy(rows.map(relatedEvent), groupKey).map(([key, events]) => {
  // The heading comes from the group's first event, so later events with other names for the same
  // codes don't change it.
  const [{ roadName = '未关联路线', roadCode, sectionName, sectionCode }] = events
  return { key, roadName, roadCode, sectionName, sectionCode, events }
})
export type RelatedEventGroup = ReturnType<typeof eventGroups>[number]
