/*
 * Keeps the county's programme of rural road works, with the progress reports inside their
 * records. The seed draws it from the county's routes; afterwards `save` and the report handler
 * change the stored records, and `told` prepares them for an answer. `onRecord` finds the record
 * for the handlers that need one and answers by itself when there is none.
 */
import { areasOf, areaWithin } from '../areas/areas.ts'
import { between, DAY, dayText, timeText } from '../clock.ts'
import { drop, fail, having, ok, page, put, type Answer, type Call, type Feature } from '../feature.ts'
import { fits, missing, recordOf } from '../roadChiefs/common.ts'
import type { World } from '../world.ts'

interface Progress { countrysideId: number; progressMonth: string; smileage: number; remark: string }
interface Countryside {
  id: number; rdPathName: string; rdPathCode: string; areaid: number; startPile: string; endPile: string
  periodYear: string; constructionScale: number; completedScale: number; dataType: number; createTime: number
  /** The newest report first. */
  progress: Progress[]
}

const COUNTY = 990123

const recordsOf = (world: World) => world.table('countryside', ({ routes }) => {
  const rural = routes.filter(({ code }) => /^[YC]/.test(code)).slice(0, 14)
  return rural.map(({ name, code, startPile, endPile, length }, at): Countryside => {
    const [id, createTime] = [rural.length - at, Date.now() - (2 + at * 45) * DAY]
    // The works get further with age: the first has nothing done, the fifth half its length, and
    // from the ninth on all of it. A length of 12.4 at place 2 gives 3.1.
    const completedScale = Number((length * Math.min(1, at / 8)).toFixed(3))
    // The period's year and the report's month come from the same date, so a seeded report lies
    // within its period.
    const month = dayText(createTime).slice(0, 7)
    return {
      id, rdPathName: name, rdPathCode: code, areaid: COUNTY, startPile: startPile.toFixed(3), endPile: endPile.toFixed(3),
      periodYear: month.slice(0, 4), constructionScale: length, completedScale, dataType: at % 3 + 1, createTime,
      progress: at ? [{ countrysideId: id, progressMonth: month, smileage: completedScale, remark: at < 8 ? '路基已完成，正在铺筑路面。' : '已完工。' }] : [],
    }
  })
})

/**
 * Leaves out `progress`, whose newest entry `findByDetailId` gives instead, and turns `createTime`
 * into text. `dataType` counts from 1, so 2 is 省级.
 */
const told = (world: World, { progress, createTime, ...record }: Countryside) => ({
  ...record,
  areaName: areasOf(world).find(({ areaid }) => areaid === record.areaid)?.name ?? null,
  dataName: ['国家级', '省级', '否'][record.dataType - 1],
  createTime: timeText(createTime),
})

const onRecord = (answer: (record: Countryside, call: Call) => Answer, key = 'id') => (call: Call) => {
  const record = recordOf(recordsOf(call.world), call.input[key])
  return record ? answer(record, call) : missing()
}

/**
 * Picks eight fields by name, so that id, area, creation time and reports come from `record` and
 * not from the form. An edit doesn't merge these eight: one that the form leaves out is passed on
 * as undefined.
 */
function save(record: Partial<Countryside>, { world, body }: Call) {
  const { rdPathName, rdPathCode, startPile, endPile, periodYear, constructionScale, completedScale, dataType } = body
  if (!rdPathCode || !periodYear) return fail(400, '路线和周期不能为空')
  put(recordsOf(world), { ...record, rdPathName, rdPathCode, startPile, endPile, periodYear, constructionScale, completedScale, dataType })
  return ok()
}

export default {
  'road-event/countryside/getPage': ({ world, input }) => {
    // The programme is kept by county: a town or village, whose id begins with its county's, sees the county's.
    const within = areaWithin(world, String(input.paramAreaid ?? COUNTY).slice(0, 6))
    const records = having(recordsOf(world), input.keyWord, 'rdPathName', 'rdPathCode').filter(record =>
      within.has(record.areaid) && fits(input.periodYear, record.periodYear) && fits(input.dataType, record.dataType)
      && between(record.createTime, input.startTime, input.endTime))
    return page(records.map(record => told(world, record)), input)
  },
  'road-event/countryside/findById': onRecord((record, { world }) => ok(told(world, record))),
  // All routes lie in the one county, and a record takes its route's.
  'road-event/countryside/add': call => save({ areaid: COUNTY, createTime: Date.now(), progress: [] }, call),
  'road-event/countryside/update': onRecord(save),
  'road-event/countryside/delete': onRecord(({ id }, { world }) => ok(drop(recordsOf(world), id))),
  'road-event/countryside/findByDetailId': onRecord(({ progress }) => ok(progress[0])),
  'road-event/countryside/addDetail': onRecord((record, { body: { progressMonth, smileage, remark } }) => {
    // A period of 2024 takes 2024-05 and refuses 2023-12.
    if (!String(progressMonth).startsWith(`${record.periodYear}-`)) return fail(400, '填报月份不在周期内')
    // Goes to the front, since `findByDetailId` reads the newest report from place 0.
    record.progress.unshift({ countrysideId: record.id, progressMonth, smileage, remark })
    // `smileage` is the total so far: it replaces the completed length and isn't added to it.
    record.completedScale = Number(smileage)
    return ok()
  }, 'countrysideId'),
} satisfies Feature
