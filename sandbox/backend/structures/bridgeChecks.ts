/*
 * Lists a user's bridges with the state of their checks and takes in new checks. A saved check
 * goes into the `bridgeChecks` table, and the next listing weighs it together with the records
 * from `examinesAt`. Either source can therefore make a bridge count as checked.
 */
import { dayText, readTime } from '../clock.ts'
import { having, put, type Call, type Feature } from '../feature.ts'
import { periodsOf, ruleOf } from '../inspections/periods.ts'
import { pileOfKilometres } from '../piles.ts'
import type { World } from '../world.ts'
import { bridgesOf } from './archives.ts'
import { ownBridges } from './assignedBridges.ts'
import { templateParts } from './bridgeParts.ts'
import { examinesAt } from './examineRecords.ts'
import { keepContents } from './storedMedia.ts'

// The second bridge service: its rows stand at the top of an answer, it counts pages by `pageNum` and speaks in `msg`.

interface Check { id: number; bridgeCode: string; examineTime: string }
const checksOf = (world: World) => world.table<Check[]>('bridgeChecks', () => [])

/**
 * A paged answer must pass `total` itself, or the length of the page would stand for that of the
 * whole list.
 */
const rowsAnswer = (rows: unknown[], total = rows.length) => ({ code: 200, msg: '查询成功', rows, total })

/** A bridge that nobody has checked in this period or the one before is overdue since the end of that one. */
function assignedRows(call: Call) {
  const { world } = call
  return ownBridges(call).map(({ id, name, code, centerPile, mapAxis, townCode, townName, rdPathCode, rdPathName, spanType }) => {
    // Relies on at least two periods, the present one being last.
    const [before, present] = periodsOf(world, code).slice(-2)
    const times = [
      ...checksOf(world).filter(check => check.bridgeCode === code).map(check => check.examineTime),
      ...examinesAt(world, code).map(examine => examine.createTime),
    ]
    // With no checks at all the maximum is -Infinity, which lies before both periods: the bridge
    // is open and takes the end of the earlier one.
    const last = Math.max(...times.map(time => readTime(time)!))
    const isDone = last >= present.start
    // A check in the earlier period moves the due date to the end of the present one.
    const endTime = dayText((last < before.start ? before : present).end)
    // Day texts run from year to day, so comparing them as text compares the dates; an open bridge
    // already counts as expired on its end day. An id of 42 gives the `sysCode` QL000042.
    return {
      id, bridgeName: name, code, pile: pileOfKilometres(centerPile), mapAxis, regionId: Number(townCode), regionName: townName,
      roadCode: rdPathCode, roadName: rdPathName, sysCode: `QL${String(id).padStart(6, '0')}`, spanType,
      isInspect: isDone ? 1 : 2, isInspectFormat: isDone ? '已巡查' : '未巡查', inspectFrequencyFormat: ruleOf(code).timeTypeName,
      endTime, isExpire: !isDone && endTime <= dayText(Date.now()) ? 1 : 0,
    }
  })
}

export default {
  'inspect/assignSection/getRoadPageUser': (call) => {
    const { pageNum = 1, pageSize = 10, keyWord, isInspect } = call.input
    const rows = having(assignedRows(call), keyWord, 'bridgeName', 'code').filter(row => !isInspect || row.isInspect === Number(isInspect))
    // The filters run before the cut, so `total` covers all matches. Page 2 of size 10 takes rows
    // 10 to 19, counted from 0.
    return rowsAnswer(rows.slice((pageNum - 1) * pageSize, pageNum * pageSize), rows.length)
  },
  'inspect/rdBridgeStructure/list': () => rowsAnswer(templateParts.map(({ templateId, partName }) => ({ id: templateId, name: partName }))),
  'inspect/rdBridgeExamineRecord': ({ world, body }) => {
    // Comes before anything is kept, so a check for an unknown bridge leaves neither a row nor
    // media behind.
    if (!bridgesOf(world).some(({ code }) => code === body.bridgeCode)) return { code: 500, msg: '桥梁不存在' }
    const details: { pictureOssId?: string }[] = body.examineRecordDetailList ?? []
    // The body is spread first, so that the ids returned by `keepContents` replace the ones sent
    // in.
    const data = put(checksOf(world), {
      ...body,
      videoOssId: keepContents(world, body.videoOssId, 'site.mp4'),
      examineRecordDetailList: details.map(detail => ({ ...detail, pictureOssId: keepContents(world, detail.pictureOssId, 'photo.jpg') })),
    })
    return { code: 200, msg: '操作成功', data }
  },
} satisfies Feature
