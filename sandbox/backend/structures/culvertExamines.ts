/*
 * Answers the requests about culvert inspection records: a paged list or a workbook, the culverts
 * of an area, the rows of one record, saving and updating. The records are built in the world
 * table "culvertExamines" by recordsOf, which the handlers share, so a saved record turns up in
 * later lists. Each seeded record carries one rated row per culvert of its town, and these rows
 * draw their ids from one counter. The list leaves the rows out; a caller fetches them by record
 * id.
 */
import { areasOf, areaWithin } from '../areas/areas.ts'
import { dayText } from '../clock.ts'
import { fail, having, ok, page, put, type Call, type Feature } from '../feature.ts'
import { workbook } from '../files/workbook.ts'
import type { World } from '../world.ts'
import { culvertsOf, inArea } from './archives.ts'
import { newestFirst, OFTEN } from './examineRecords.ts'
import { patrollersAt } from './visitRecords.ts'

type Culvert = ReturnType<typeof culvertsOf>[number]

/**
 * The spelling "higth" is part of the answer's shape. The end walls follow from the id: culvert 21
 * is divisible by 3 and by 7, so it gets 跌水井 at the inlet and null at the outlet. examineRecordId
 * stays null here and is filled in when the rows of a record are listed.
 */
const culvertRow = ({ id, rdPathName, rdPathCode, centerPile, spanType, length, clearWidth, clearHeight, diseaseDesc }: Culvert) => ({
  id, examineRecordId: null as number | null, rdPathName, rdPathCode, pile: centerPile, type: spanType, length, width: clearWidth, higth: clearHeight,
  intoType: id % 3 ? '八字墙' : '跌水井', outType: id % 7 ? '八字墙' : null, problemDescription: diseaseDesc,
})

/** The ids of the rows of all records are one series, which begins above those of the culverts. */
const nextRowId = (world: World) => ++world.table('culvertRowIds', () => ({ last: 1000 })).last

/**
 * The spread brings the culvert's own id along, so the new row id has to come after it; examineId
 * keeps the link back to the culvert.
 */
function ratedRow(world: World, culvert: Culvert, month: string) {
  // Damage to the barrel (涵身) rates worst, damage elsewhere gets a cleaning, and an empty site
  // means sound. Only the sound case leaves maintainWay empty, and adviceMaintainNumber counts the
  // rows where it is filled.
  const rating = culvert.diseaseSite === '涵身'
    ? { evaluate: '较差', conserveScheme: '加固', maintainWay: '加固', maintainPart: '涵身顶部', maintainTime: `${month}-25`, remark: '已设警示标志' }
    : culvert.diseaseSite
      ? { evaluate: '较好', conserveScheme: '日常养护', maintainWay: '清理', maintainPart: '进水口', maintainTime: '', remark: '' }
      : { evaluate: '好', conserveScheme: '日常养护', maintainWay: '', maintainPart: '', maintainTime: '', remark: '' }
  return { ...culvertRow(culvert), ...rating, id: nextRowId(world), examineId: culvert.id }
}
type Row = ReturnType<typeof ratedRow>

/**
 * Gives a month as "YYYY-MM". Date.UTC counts months from 0 and rolls negative ones into the year
 * before: in January 2025, two months ago is month -2 of 2025, which gives "2024-11". The day
 * defaults to the first, so month lengths do not matter.
 */
function monthsAgo(months: number) {
  const [year, month] = dayText(Date.now()).split('-').map(Number)
  return new Date(Date.UTC(year, month - 1 - months)).toISOString().slice(0, 7)
}

/** 柳湾镇 has not inspected its culverts yet. */
const IDLE_TOWN = 990123104

/** Each town's records of the last two months, of all three kinds. */
const recordsOf = (world: World) => world.table('culvertExamines', () => areasOf(world)
  .filter(({ areaid, pAreaid }) => pAreaid === 990123 && areaid !== IDLE_TOWN)
  .flatMap(({ areaid, name }) => [1, 2].flatMap(months => [101, 102, OFTEN].map((detailType) => {
    // The first culvert decides who inspects the whole town, so a seeded town needs at least one
    // culvert, and that culvert's section at least one patroller.
    const culverts = inArea(world, culvertsOf(world), areaid)
    const examineTime = monthsAgo(months)
    // The culverts are rated anew for each month and kind, so the same culvert has a different row
    // id in each record.
    const detailEntities = culverts.map(culvert => ratedRow(world, culvert, examineTime))
    const patrollers = patrollersAt(world, culverts[0])
    // With two patrollers, last month's recorder is the second and that of the month before the
    // first; with one, it is the same person both times.
    const recorder = patrollers[months % patrollers.length]
    return {
      examineTime, townName: name, areaid: String(areaid), maintainUnit: `${name}养护站`, examineNumber: String(culverts.length),
      adviceMaintainNumber: String(detailEntities.filter(row => row.maintainWay).length), classMaster: '陆青越', examinePerson: patrollers[0].name,
      recordPerson: recorder.name, recordPersonId: recorder.id, mainType: detailType === OFTEN ? 2 : 1, detailType, detailEntities,
    }
  })))
  .map((record, at) => ({ ...record, id: at + 1 })))
type CulvertRecord = ReturnType<typeof recordsOf>[number]

const recordOf = (world: World, id: unknown) => recordsOf(world).find(record => record.id === Number(id))
/**
 * The set drops repeated routes and keeps the order in which they first appear.
 */
const routesOf = ({ detailEntities }: CulvertRecord) => [...new Set(detailEntities.map(row => row.rdPathName))].join('、')

/**
 * detailType is required: when it is missing, Number gives NaN, which equals no record's kind. The
 * sort works on the new array that filter returns, so the stored order stays as it is.
 */
function found({ world, input: { areaid, keyWord, detailType } }: Call) {
  const within = areaWithin(world, areaid)
  return having(recordsOf(world), keyWord, 'recordPerson')
    .filter(record => within.has(Number(record.areaid)) && record.detailType === Number(detailType))
    .sort(newestFirst)
}

const records = 'road/culvertExamineRecord'

export default {
  [`${records}/getCulvertExamineRecordPage`]: (call) => {
    if (call.input.isExcel !== 1) {
      return page(found(call).map(record => ({ ...record, rdPathName: routesOf(record), detailEntities: null })), call.input)
    }
    // One line per culvert. The row is spread after the record, so where both have a field, such
    // as id, the row's value wins.
    return workbook('涵洞检查记录表', found(call).flatMap(record => record.detailEntities.map(row => ({ ...record, ...row }))), {
      日期: row => row.examineTime, 行政区划: row => row.townName, 养护单位: row => row.maintainUnit, 路线名称: row => row.rdPathName,
      中心桩号: row => row.pile, 类型: row => row.type, 发现问题描述: row => row.problemDescription, 涵洞技术状况评定: row => row.evaluate,
      养护方案: row => row.conserveScheme, 维修时间: row => row.maintainTime, 备注: row => row.remark, 记录人: row => row.recordPerson,
    })
  },
  [`${records}/getCulvertDetail`]: ({ world, input }) => ok(inArea(world, culvertsOf(world), input.areaid).map(culvertRow)),
  [`${records}/getCulvertDetailList`]: ({ world, input }) => {
    const record = recordOf(world, input.examineRecordId)
    return record ? ok(record.detailEntities.map(row => ({ ...row, examineRecordId: record.id }))) : fail(400, '记录不存在')
  },

  [`${records}/input`]: ({ world, body }) => {
    // An id in the body is blanked, and the rows get fresh ids from the shared series whatever ids
    // they came with.
    put(recordsOf(world), { ...body, id: undefined, detailEntities: body.detailEntities.map((row: Row) => ({ ...row, id: nextRowId(world) })) })
    return ok(null, '保存成功')
  },
  [`${records}/updateCulvertExamineRecord`]: ({ world, body }) => {
    // Checked before put, so an unknown id is answered with 400 and stores nothing.
    if (!recordOf(world, body.id)) return fail(400, '记录不存在')
    put(recordsOf(world), body)
    return ok(null, '修改成功')
  },
} satisfies Feature
