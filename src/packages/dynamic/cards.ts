/*
 * Turns the records behind a situation map's markers and roads into one common shape of card.
 * markerCard picks a builder by the marker's type, and roadCard takes a section from either of its
 * two sources. Each card carries its record along with the goal of the navigation and the page
 * that shows the details.
 */
import type { StatusTag } from '@/components/rows/tags'
import { recordPile } from '@/core/piles/PileUtil'
import type { RoadSection } from '@/core/roads/RoadAPI'
import type { BridgeOrTunnel } from '@/core/structures/records'
import { timeText } from '@/core/text/TimeUtil'
import { isResolved, oldEventCard } from '@/domain/flow/old/card'
import type { OldFlowEvent } from '@/domain/flow/old/records'
import type { RoadPoint } from '@/domain/points/records'
import type { ClusterPoint } from '@/map/cluster/TypedPoints'
import { pointCardPicture } from '@/map/pointPictures'
import type { SectionProperties } from '@/map/situation/proxy'
import { clusterImages, patrolledThisMonth, picture } from './markers'

type Text = string | null | undefined

/** What the card at the foot of a situation map shows of a record, and where its two buttons lead. */
export interface Card {
  kind: 'event' | 'bridge' | 'tunnel' | 'point' | 'road'
  /**
   * The same object that the builder was given, not a copy.
   */
  record: object
  picture: string
  title: Text
  /**
   * Missing for a road, and for a point without a type name.
   */
  tag?: StatusTag
  rows: [title: string, value: Text][]
  /** Of the navigation. */
  goal: { place: Text; title: Text }
  /** The page that gets the record under `message`. */
  detail: { url: string; message: string }
}

/**
 * Leaves out empty parts together with their separator: a code 'X1' without a name gives 'X1', and
 * no parts at all give ''.
 */
const joined = (between: string, ...parts: Text[]) => parts.filter(Boolean).join(between)

/**
 * Picture and tag both go by isResolved, so they can't disagree.
 */
const eventCard = (event: OldFlowEvent): Card => ({
  kind: 'event', record: event, picture: clusterImages[isResolved(event) ? 'event_5' : 'event'], title: oldEventCard(event).eventName,
  tag: isResolved(event) ? { name: '已完成', colorType: 'green' } : { name: '未完成', colorType: 'red' },
  rows: [
    ['所在路线', joined(' ', event.rdPathCode, event.rdPathName)], ['路线桩号', event.faultFile],
    ['事件位置', event.perstion], ['上报时间', timeText(event.createTime)],
  ],
  goal: { place: event.mapAxis, title: event.perstion },
  detail: { url: '/packages/events/eventDetail/eventDetail', message: 'senderModel' },
})

/**
 * The first call fixes kind, word and detail page, the second builds the card of one record. A
 * bridge patrolled this month gets the picture bridge_1, any other one bridge.
 */
const structureCard = (kind: 'bridge' | 'tunnel', word: string, detail: Card['detail']) => (structure: BridgeOrTunnel): Card => ({
  kind, record: structure, picture: clusterImages[patrolledThisMonth(structure) ? `${kind}_1` : kind], title: structure.name,
  tag: patrolledThisMonth(structure) ? { name: '本月已巡查', colorType: 'cp' } : { name: '本月未巡查', colorType: 'grey' },
  rows: [
    [`${word}编码`, structure.code], ['所在路线', joined(' ', structure.rdPathCode, structure.rdPathName)],
    ['中心桩号', recordPile(structure.centerPile)], ['所在乡镇', structure.townName],
  ],
  goal: { place: structure.mapAxis, title: structure.name },
  detail,
})

/**
 * An empty name gives way to the type name. The navigation is titled with the address instead.
 */
const pointCard = (point: RoadPoint): Card => ({
  kind: 'point', record: point, picture: pointCardPicture(point.typeCode), title: point.name || point.pointTypeName,
  tag: point.pointTypeName ? { name: point.pointTypeName, colorType: 'cp' } : undefined,
  rows: [['所在路线', joined(' ', point.rdPathCode, point.rdPathName)], ['路线桩号', point.mileage], ['详细地址', point.address]],
  goal: { place: point.mapAxis, title: point.address },
  detail: { url: '/packages/dynamic/pages/PointInfoDetail', message: 'pointInfo' },
})

/**
 * markerCard looks for these keys within a marker's type, in this order, and takes the first that
 * fits: 'bridge_1' gets the bridge's card. A new key must not be part of another marker's type.
 */
const byMarker = {
  event: eventCard,
  bridge: structureCard('bridge', '桥梁', { url: '/packages/bridge/pages/file/BridgeFileInfo', message: 'bridgeInfo' }),
  tunnel: structureCard('tunnel', '隧道', { url: '/packages/tunnel/pages/file/TunnelFileInfo', message: 'tunnelInfo' }),
  point: pointCard,
}

/** A patroller has none. */
export const markerCard = ({ type, data }: ClusterPoint) => Object.entries(byMarker).find(([kind]) => type.includes(kind))?.[1](data)

/** A section as the archive has it, or as the map server does. */
export type AnySection = Partial<Omit<SectionProperties, 'areaid'>>
  & Partial<Pick<RoadSection, 'rdPathCode' | 'rdPathName' | 'townName' | 'startPosition' | 'endPosition' | 'startPile' | 'endPile' | 'startAxis'>>

/** `named`: the archive is told in its query which section to load, for a record that may not be its own. */
export function roadCard(section: AnySection, named: boolean): Card {
  // The archive's field goes first and the map server's stands in for null or undefined, but not
  // for an empty string.
  const route = section.rdPathCode ?? section.rd_path_code
  const start = section.startPosition ?? section.start_position
  // A pile of 0 is the start of a route and not a missing value, so it is written as K0 before
  // recordPile sees it.
  const piles = [section.startPile ?? section.start_pile, section.endPile ?? section.end_pile].map(pile => pile === 0 ? 'K0' : recordPile(pile))
  // A code such as C1#2 would end the query at its '#' if it weren't encoded. A missing route or
  // code leaves its parameter empty.
  const query = named ? `?rdPathCode=${encodeURIComponent(route ?? '')}&code=${encodeURIComponent(section.code ?? '')}` : ''
  return {
    kind: 'road', record: section, picture: picture('icon_road.png'), title: joined(' ', route, section.rdPathName ?? section.rd_path_name),
    rows: [
      ['路段编码', section.code], ['起止地点', joined(' - ', start, section.endPosition ?? section.end_position)],
      ['起止桩号', joined(' - ', ...piles)], ['所在乡镇', section.townName ?? section.town_name],
    ],
    goal: { place: section.startAxis ?? section.start_axis, title: start },
    detail: { url: `/packages/road/roadInfo${query}`, message: 'senderModel' },
  }
}
