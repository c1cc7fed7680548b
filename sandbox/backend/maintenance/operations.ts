/*
 * Serves maintenance operations from a table that starts with 24 generated ones. Adding and
 * updating both end in save and differ in whose name and creation time they give it. Lists and
 * single records leave through shown, which derives the type's name and the coordinates on each
 * request. Event types form a tree, flattened once into types for lookups and filters.
 */
import { between, DAY, dayText, HOUR, readTime, startOfDay, timeText } from '../clock.ts'
import { eventTypes, type EventType } from '../events/eventTypes.ts'
import { drop, fail, having, ok, page, put, type Call, type Feature } from '../feature.ts'
import { keepUploads } from '../files/files.ts'
import { readPoint } from '../lines.ts'
import { peopleOf } from '../people/people.ts'
import { pileOfMetres } from '../piles.ts'
import { joined, missing, pictures, placeNumber, recordOf } from '../roadChiefs/common.ts'
import { sectionsIn } from '../roads/sections.ts'
import type { World } from '../world.ts'

interface Operation {
  id: number; locationDesc: string; mapAxis: string; eventTypeId: number; faultFile: string
  sectionName: string; sectionCode: string; pathCode: string; pathName: string; roadType: string; paramAreaid: number
  maintenancePerson: string; maintenanceDate: string; sceneDesc: string; maintenanceContent: string; emergencyMeasure: string; remark: string
  imagePaths: string; videoPaths: string; createUserName: string; createTime: string
}

/**
 * Puts a type before its descendants, so types[0] is the root, which the page falls back on when
 * no known eventTypeId is given.
 */
const withAllBelow = (type: EventType): EventType[] => [type, ...(type.child ?? []).flatMap(withAllBelow)]
const types = withAllBelow(eventTypes('109334'))
/**
 * Seeds take only types without children, the most exact ones.
 */
const lastTypes = types.filter(type => !type.child)

/**
 * For a given world n alone picks place, worker, type and texts; the dates move with the current
 * day.
 */
function seed(world: World, n: number): Operation {
  const id = 24 - n
  const { section, position, mapAxis, metres } = placeNumber(world, n + 11)
  const workers = peopleOf(world).filter(({ job }) => job === '养护员')
  const { name } = workers[n % workers.length]
  const type = lastTypes[n * 5 % lastTypes.length]
  // n = 0 falls on yesterday at 10:00 and n = 1 three days ago at 11:02:11, so a higher n, and
  // with it a lower id, is older.
  const time = startOfDay() - (n * 2 + 1) * DAY + (10 + n % 7) * HOUR + n * 131_000
  return {
    id, locationDesc: position, mapAxis, eventTypeId: type.id, faultFile: pileOfMetres(metres), roadType: '道路', paramAreaid: section.areaid,
    sectionName: `${section.startPosition}-${section.endPosition}`, sectionCode: section.code, pathCode: section.rdPathCode, pathName: section.rdPathName,
    maintenancePerson: name, maintenanceDate: dayText(time), createUserName: name, createTime: timeText(time),
    sceneDesc: '巡查发现该处影响通行，列入本周养护计划。', maintenanceContent: `完成${type.name}，投入人工${2 + n % 4}人。`,
    emergencyMeasure: n % 2 ? '' : '作业区前后设置锥桶和警示标志。', remark: '',
    imagePaths: pictures('maintenance', id, 2 + n % 2), videoPaths: n % 4 ? '' : `/maintenance/${id}.mp4`,
  }
}
const operationsOf = (world: World) => world.table('maintenanceOperations', () => Array.from({ length: 24 }, (_, n) => seed(world, n)))

function shown(operation: Operation) {
  // If mapAxis holds several points, readPoint takes just the first.
  const [longitude, latitude] = readPoint(operation.mapAxis)
  const eventTypeName = recordOf(types, operation.eventTypeId)?.name
  return { ...operation, eventTypeName, longitude, latitude, location: operation.locationDesc }
}

function save({ world, body: { imageList, videoList, ...fields } }: Call, own: Pick<Operation, 'createUserName' | 'createTime'>) {
  // The type is checked before keepUploads runs, so a refused form keeps no files.
  if (!recordOf(types, fields.eventTypeId)) return fail(400, '养护类型不存在')
  // createUserName and createTime come after the spread, so values in the body can't replace those
  // of own.
  put(operationsOf(world), {
    ...fields, createUserName: own.createUserName, createTime: own.createTime,
    imagePaths: joined(fields.imagePaths, keepUploads(world, imageList)),
    videoPaths: joined(fields.videoPaths, keepUploads(world, videoList)),
  })
  return ok()
}

export default {
  'road-event/maintenance/operation/getPageList': ({ world, input }) => {
    const codes = new Set(sectionsIn(world, input.paramAreaid).map(({ code }) => code))
    // A type stands for those below it too.
    const wanted = withAllBelow(recordOf(types, input.eventTypeId) ?? types[0])
    const found = operationsOf(world)
      .filter(({ sectionCode, eventTypeId }) => codes.has(sectionCode) && recordOf(wanted, eventTypeId))
      .filter(({ maintenanceDate }) => between(readTime(maintenanceDate) ?? 0, input.startTime, input.endTime))
    // The keyword is matched on stored fields, before shown adds eventTypeName and location.
    return page(having(found, input.keyword, 'sectionName', 'sectionCode', 'pathName', 'pathCode', 'maintenancePerson').map(shown), input)
  },
  'road-event/maintenance/operation/findById': ({ world, input }) => {
    const operation = recordOf(operationsOf(world), input.id)
    return operation ? ok(shown(operation)) : missing()
  },
  'road-event/maintenance/operation/add': call => save(call, { createUserName: call.user.loginData.displayName, createTime: timeText(Date.now()) }),
  'road-event/maintenance/operation/update': (call) => {
    const operation = recordOf(operationsOf(call.world), call.body.id)
    // The stored operation serves as own, which keeps its creator and creation time through the
    // edit.
    return operation ? save(call, operation) : missing()
  },
  'road-event/maintenance/operation/delete': ({ world, body }) => drop(operationsOf(world), body.ids) ? ok() : missing(),
} satisfies Feature
