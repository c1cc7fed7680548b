/*
 * Reads finished inspections and changes none. The two page routes share recordPage, which filters
 * the records and turns them into rows only at the end. The two detail routes go through
 * ofInspection, which finds the record first and then hands it to the route's own answer.
 */
import { between } from '../clock.ts'
import { oldEventRow, oldEventsOf } from '../events/oldEvents.ts'
import { fail, having, ok, page, type Call, type Feature } from '../feature.ts'
import { sectionsIn, sectionsOf } from '../roads/sections.ts'
import { inspectionsOf } from './history.ts'
import { passageRow } from './passages.ts'
import { inspectionRow, isOfKind, type Inspection } from './records.ts'

/** A patroller finds the own inspections, everybody else those on the roads of an area. */
function recordPage({ world, user: { loginData }, input }: Call) {
  const all = inspectionsOf(world)
  if (input.inspectIdH5) return page(all.filter(({ id }) => id === Number(input.inspectIdH5)).map(inspectionRow), input)
  const inArea = new Set(sectionsIn(world, input.areaid).map(({ id }) => id))
  // An inspection over several routes counts as soon as one of its sections lies in the area.
  const visible = ({ adminUserId, sectionIds }: Inspection) =>
    Number(loginData.userAuthType) === 3 ? adminUserId === loginData.userId : sectionIds.some(id => inArea.has(id))
  // The end decides the time range: an inspection begun before startTime but ended within the
  // range is found.
  const found = all.filter(inspection =>
    visible(inspection) && isOfKind(inspection, input.detailType) && between(inspection.endTime, input.startTime, input.endTime))
  return page(having(found, input.keyWord, 'rdPathCodeStr', 'rdPathNameStr', 'displayName').map(inspectionRow), input)
}

/**
 * A missing inspectMainId becomes NaN, which equals no id, so it ends in the same 400 as an
 * unknown one.
 */
const ofInspection = (answer: (inspection: Inspection, call: Call) => unknown) => (call: Call) => {
  const inspection = inspectionsOf(call.world).find(({ id }) => id === Number(call.input.inspectMainId))
  return inspection ? ok(answer(inspection, call)) : fail(400, '巡查记录不存在')
}

export default {
  'road/inspect/getRoadInspectPage': recordPage,
  'road/inspect/getUserRoadInspectPage': recordPage,
  'road/inspect/getChildInspectRecord': ofInspection(({ passages }, { world }) =>
    passages.flatMap(passage => sectionsOf(world).filter(({ id }) => id === passage.sectionId).map(section => passageRow(passage, section)))),
  'statistics/event/newInspectVariableRecord': ofInspection(({ eventIds }, { world }) =>
    oldEventsOf(world).filter(({ eventId }) => eventIds.includes(eventId)).map(oldEventRow)),
} satisfies Feature
