/*
 * Supplies a map with the patrollers who are out and with events. Both answers are computed anew
 * on each request from people, sections and events, and limited to the sections of the requested
 * area; nothing is stored.
 */
import { areasOf } from '../areas/areas.ts'
import { between } from '../clock.ts'
import { oldEventRow, oldEventsOf } from '../events/oldEvents.ts'
import { ok, type Call, type Feature } from '../feature.ts'
import { axis } from '../lines.ts'
import { peopleOf } from '../people/people.ts'
import { lineOf, sectionsIn, sectionsOf } from '../roads/sections.ts'

/** Every third patroller is out, somewhere on one of their own sections. */
function online({ world, input }: Call) {
  // Holds the section records themselves, so the test below compares by identity and needs
  // sectionsIn and sectionsOf to return the same objects.
  const inArea = new Set(sectionsIn(world, input.areaid))
  const out = peopleOf(world).filter(({ job }) => job === '巡查员').filter((_, i) => i % 3 === 0)
  return ok(out.flatMap(({ id, name, phone, areaid }) => {
    const own = sectionsOf(world).filter(({ adminUserIds }) => adminUserIds.includes(id))
    // Id 7 with three sections gets index 1. Without sections the index is NaN, section is
    // undefined and the patroller is left out below.
    const section = own[id % own.length]
    if (!inArea.has(section)) return []
    const line = lineOf(section)
    const areaName = areasOf(world).find(area => area.areaid === areaid)?.name
    return { id, displayName: name, mobile: phone, areaid, areaName, axis: axis(line[Math.floor(line.length / 3)]) }
  }))
}

/** One page of the old flow's events as a bare list: 1 asks for the open ones, 2 for the finished. */
function events({ world, input: { areaid, eventIsHandleList = [], searchStartTime, searchEndTime, pageNo = 1, pageSize = 10 } }: Call) {
  const sections = new Set(sectionsIn(world, areaid).map(({ id }) => id))
  const found = oldEventsOf(world).filter(({ sectionId, eventState, createTime }) =>
    sections.has(sectionId) && eventIsHandleList.includes(eventState === 5 ? 2 : 1) && between(createTime, searchStartTime, searchEndTime))
  // Page 2 of size 10 takes entries 10 to 19; past the end the list is empty.
  return ok(found.slice((pageNo - 1) * pageSize, pageNo * pageSize).map(oldEventRow))
}

export default {
  'inspector/axis/getAxisSet': online,
  'statistics/event/totalAllEvent': events,
} satisfies Feature
