/*
 * Counts the points of each area by the water status reported for a task, and lists the points
 * behind those counts. Both answers go through statesIn, so they agree on which reports count.
 */
import { areasOf } from '../areas/areas.ts'
import { dayText } from '../clock.ts'
import { ok, type Call, type Feature } from '../feature.ts'
import { floodPointsIn } from './points.ts'
import { reportsOfTask, stateOf, Step } from './taskRecords.ts'

/** The points of an area as their newest report of the day has them; a rejected one doesn't count. */
function statesIn({ world, input }: Call, areaid: unknown) {
  // Rejected reports must go before the search below, or they would hide an accepted one for the
  // same point. Without a day, reports of all days count.
  const reports = reportsOfTask(world, input.taskId)
    .filter(report => stateOf(report) !== Step.Rejected && (!input.dataTime || dayText(report.time) === input.dataTime))
  return floodPointsIn(world, areaid).map(({ id, townName, bridgeName, submersibleType }) => {
    // A point without a report stays in the list with no status, so it counts in the total but not
    // as reported.
    const { submersibleStatus, sourceType } = reports.find(report => report.submersibleId === id) ?? {}
    return { id, areaName: townName, bridgeName, submersibleType, submersibleStatus, sourceType }
  })
}

export default {
  'rca/submersible/special/SubmersibleExportTotal': (call) => {
    const own = Number(call.input.areaid)
    const below = areasOf(call.world).filter(({ pAreaid }) => pAreaid === own)
    // An area with nothing below it stands for itself.
    const areas = below.length ? below : areasOf(call.world).filter(({ areaid }) => areaid === own)
    return ok(areas.flatMap(({ areaid, name }) => {
      const points = statesIn(call, areaid)
      // Five points with the statuses 1, 1, 3 and two without give 2, 0 and 1: three of five
      // reported.
      const [aqTotal, jjmsTotal, ymsTotal] = [1, 2, 3].map(status => points.filter(point => point.submersibleStatus === status).length)
      const remark = `共 ${points.length} 处漫水点，已填报 ${aqTotal + jjmsTotal + ymsTotal} 处`
      return points.length ? [{ id: areaid, areaid, areaName: name, remark, countTotal: points.length, ymsTotal, jjmsTotal, aqTotal }] : []
    }))
  },

  'rca/submersibleOne/getCityWaterDetailByTime': call =>
    ok(statesIn(call, call.input.areaid).filter(point => !call.input.status || point.submersibleStatus === call.input.status)),
} satisfies Feature
