/*
 * Answers list, map, add, update and delete requests for roadside points, with a second group of
 * routes narrowed to one type code. Both groups work on the single table behind `pointsOf`. Reads
 * pass through `filtered` and then a view that adds the derived fields, while writes build their
 * record in `sentRecord` and hand it to `put`.
 */
import { between } from '../clock.ts'
import { drop, fail, having, ok, page, put, type Call, type Feature } from '../feature.ts'
import { keepUploads } from '../files/files.ts'
import { joined, missing, onlyFor, recordOf } from '../roadChiefs/common.ts'
import { sectionsIn } from '../roads/sections.ts'
import { lidView, pointsOf, pointTypes, pointView, typeOf, WELL_LID, type PointRecord } from './records.ts'

/** One value or a list of them; a filter that is not sent, or empty, keeps every row. */
function among(wanted: unknown, value: unknown) {
  // Text conversion comes before the emptiness test, so a wanted status of 0 becomes '0' and still
  // filters; the other way round it would be dropped and keep every row.
  const values = [wanted ?? []].flat().map(String).filter(Boolean)
  return !values.length || values.includes(String(value))
}

/** Without an area, those of the user's county. */
function filtered({ world, input, user }: Call, typeCodes: unknown = input.pointTypeCodeList) {
  const sections = new Set(sectionsIn(world, input.areaid || user.loginData.countyId || user.loginData.areaid).map(({ code }) => code))
  return having(pointsOf(world), input.objectName, 'objectName').filter(point =>
    sections.has(point.rdSectionCode) && among(typeCodes, point.typeCode) && between(point.createTime, input.startTime, input.endTime)
    && ['status', 'type', 'objectType'].every(key => among(input[key], point[key])))
}

/**
 * An undefined `typeCodes` triggers the default parameter of `filtered`, so the type list of the
 * request applies; a given code overrides that list.
 */
const points = (call: Call, typeCodes?: string) => filtered(call, typeCodes).map(point => pointView(call.world, point))

/** The record of a form, whose photos are those that it keeps under `photoKey` and its new ones. */
function sentRecord({ world, body }: Call, photoKey: string): Partial<PointRecord> {
  // `imgurl` is how `lidView` names the photos, so it is taken out here to keep a second copy of
  // `picUrl` off the record.
  const { base64List, imgurl: _, ...record } = body
  return { ...record, typeCode: String(body.typeCode), picUrl: joined(body[photoKey], keepUploads(world, base64List)) }
}

function add(call: Call) {
  const { world, body, user } = call
  // `pointView` reads the id and name of the type without a check, so a stored point of unknown
  // type would make it throw.
  if (!typeOf(body.typeCode)) return fail(400, '信息点类型不存在')
  const { userId, countyId } = user.loginData
  // The fields after the spread win over anything of the same name in the form. Status 0 is the
  // one `pointView` words as 待审批.
  put(pointsOf(world), { ...sentRecord(call, 'picUrl'), id: undefined, status: 0, createTime: Date.now(), adminUserId: userId, areaid: countyId })
  return ok(null, '添加成功')
}

const update = (photoKey: string) => (call: Call) => {
  if (!recordOf(pointsOf(call.world), call.body.id)) return missing()
  put(pointsOf(call.world), sentRecord(call, photoKey))
  return ok(null, '修改成功')
}

/**
 * The path with the trailing slash also searches the address. Both page routes search finished
 * views, so a keyword can hit a fallback name; the well-lid page searches the stored road name
 * before `lidView` runs.
 */
export default {
  'point/type/getPointTypes': () => ok(pointTypes),
  'road/point/': call => page(having(points(call), call.input.keyWord, 'name', 'address'), call.input),
  'road/point': call => page(having(points(call), call.input.keyWord, 'name'), call.input),
  // For a map, no type means no points.
  'road/point/getRoadPoints': call => ok(call.input.pointTypeCodeList?.length ? points(call) : []),
  'road/point/add': add,
  'road/point/update': update('picUrl'),
  'road/point/delete': onlyFor([1, 101, 102], ({ world, input }) => drop(pointsOf(world), input.id) ? ok(null, '删除成功') : missing()),

  'RoadPointWellLidController/getRoadPointWellLidList': call => ok(points(call, WELL_LID)),
  'RoadPointWellLidController/getRoadPointWellLidPage': call =>
    page(having(filtered(call, WELL_LID), call.input.keyWord, 'rdPathName').map(lid => lidView(call.world, lid)), call.input),
  'RoadPointWellLidController/addRoadPointWellLid': add,
  'RoadPointWellLidController/updRoadPointWellLid': update('imgurl'),
} satisfies Feature
