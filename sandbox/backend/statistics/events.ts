import { having, ok, page, type Call, type Feature } from '../feature.ts'
import { isVlEdition } from '../people/accounts.ts'
import { eventsIn, eventTotals, type CountedEvent, type EventFilter, type EventKind } from './eventCounts.ts'
import { statisticsRow } from './eventRows.ts'
import { monthAsked } from './spans.ts'
import { patrollersOf, subAreasOf } from './staff.ts'

const PATROLLER = 3
const [AREAS, PROPORTIONS] = [1, 3]
const vlKinds: EventKind[] = ['event_pollute', 'event_manshui']

/** The general edition counts the two kinds that it doesn't know among the others. */
const kindFor = ({ user }: Call, { kind }: CountedEvent) => !isVlEdition(user.loginData) && vlKinds.includes(kind) ? 'event_others' : kind

/** The events of the asked month and shift. */
const asked = ({ world, input }: Call, filter: EventFilter) => eventsIn(world, { span: monthAsked(input), eventTypeCode: input.eventTypeCode, ...filter })
const counter = (call: Call, events: CountedEvent[]) => (kind: string) => events.filter(event => kindFor(call, event) === kind).length

function proportions(call: Call) {
  const events = asked(call, { areaid: call.input.areaid })
  const { solved, unsolved } = eventTotals(events)
  const count = counter(call, events)
  return ok({
    cityEventProportion: {
      cCount: solved, sCount: unsolved, eventFacilities: count('event_facilities'), eventProperty: count('event_property'),
      eventInsurance: count('event_insurance'), eventOthers: count('event_others'), eventPollute: count('event_pollute'), eventManshui: count('event_manshui'),
    },
  })
}

/** A patroller's row holds all that they have reported, wherever it was. */
function totals(call: Call, of: unknown) {
  const { world, input } = call
  const figures = (filter: EventFilter) => {
    const { total, solved } = eventTotals(asked(call, filter))
    return { fiCount: total, cCount: solved }
  }
  return ok({
    eventTotals: Number(of) === AREAS
      ? subAreasOf(world, input.areaid).map(({ areaid, name }) => ({ townid: areaid, townName: name, ...figures({ areaid }) }))
      : patrollersOf(world, input.areaid).map(({ id, name }) => ({ adminUserId: id, displayName: name, ...figures({ reporterId: id }) })),
  })
}

/** The caller's own events by kind, in this order; no rows for a month without any. */
const ownCounts = (kinds: string[]) => (call: Call) => {
  const events = asked(call, { reporterId: call.user.loginData.userId })
  return ok({ list: events.length ? kinds.map(kind => ({ eventParentCode: kind, eventCount: counter(call, events)(kind) })) : [] })
}

/** The events behind a figure. A patroller's chart names no user, so a patroller gets their own. */
function listed(call: Call) {
  const { input, user: { loginData } } = call
  const reporterId = Number(loginData.userAuthType) === PATROLLER ? loginData.userId : input.adminUserId
  const [handling] = input.eventIsHandleList ?? []
  const kinds: string[] = input.eventParentCodeS ?? []
  const rows = asked(call, { ...reporterId ? { reporterId } : { areaid: input.areaid }, solved: handling ? handling === 2 : undefined })
    .filter(event => !kinds.length || kinds.includes(kindFor(call, event)))
    .map(statisticsRow)
  return page(having(rows, input.searchContent, 'eventName', 'rdPathName', 'rdPathCode', 'applyUserName'), input)
}

const blocksTheRoad = /滑塌|塌方|倒伏|交通事故|路面积水|路面结冰/
const isOfPavement = /路面病害|坑槽|拥包|翻浆/

/** Every route of an area that ever had an event, the one with the most first. */
function byRoad({ world, input }: Call) {
  const events = eventsIn(world, { areaid: input.areaid }).filter(({ rdPathCode }) => rdPathCode)
  const rows = [...new Set(events.map(({ rdPathCode }) => rdPathCode))].map((code) => {
    const own = events.filter(({ rdPathCode }) => rdPathCode === code)
    const named = (words: RegExp) => own.filter(({ eventName }) => words.test(eventName)).length
    const { total, solved, unsolved } = eventTotals(own)
    return {
      roadPathCode: code, roadPathName: own[0].rdPathName, eventCount: total, cCount: solved, sCount: unsolved,
      eventFacilities: own.filter(({ kind }) => kind === 'event_insurance').length, eventEpi: named(blocksTheRoad), eventProperty: named(isOfPavement),
    }
  })
  return page(rows.sort((a, b) => b.eventCount - a.eventCount), input)
}

export default {
  'city/event': call => Number(call.input.totalTyple) === PROPORTIONS ? proportions(call) : totals(call, call.input.totalTyple),
  'road-event/statistical/getAreaidPieEventTypeFlow': proportions,
  'road-event/statistical/getAreaidEventTypeFlow': call => totals(call, call.input.typeStatue),
  // The fourth is a kind that is no longer given to any event.
  'statistics/event/count': ownCounts(['event_facilities', 'event_property', 'event_insurance', 'event_epi', 'event_others']),
  'road-event/statistical/getPatrolUserEventTypeFlow': ownCounts(['event_facilities', 'event_property', 'event_insurance', 'event_others', ...vlKinds]),
  'city/event/getCityEvents': listed,
  'city/event/getCityPathEvents': byRoad,
} satisfies Feature
