/*
 * Keeps four kinds of reports that the construction and supervision units write on projects in
 * stage 3, and shows which are still to be filled in. `logKind` builds each kind: a table from
 * `register`, its request handlers, and the helpers `written` and `isFilled`. The `kinds` list
 * then feeds the merged handlers, the fill list and the counts. The role in the login gives the
 * user's unit, which decides the type of a new log.
 */
import { DAY, dayText } from '../clock.ts'
import { fail, ok, page, type Call, type Feature } from '../feature.ts'
import type { World } from '../world.ts'
import { inTurn, libraryIn, matching, missing, photos, register } from './registers.ts'
import type { Fields } from './shapes.ts'

/** The unit of the roles that write logs. */
const unitOf = ({ user }: Call) => ({ 10: '施工', 24: '监理' } as Record<number, string | undefined>)[user.loginData.userAuthType]
const projectsUnder = (world: World, areaid: number) => libraryIn(world, { areaid }).filter(({ schedule }) => schedule === 3)

/** The day, or the month, so many before this one. */
const dayBack = (back: number) => dayText(Date.now() - back * DAY)
function monthBack(back: number) {
  const [year, month] = dayBack(0).split('-').map(Number)
  // Starting from the first of the month lets `Date` carry over the year: in January 2025 one
  // month back is month -1, which gives 2024-12. Writing and reading in UTC keeps a time zone from
  // shifting the month.
  return new Date(Date.UTC(year, month - 1 - back)).toISOString().slice(0, 7)
}

function logKind(name: string, countedAs: string, flag: string, texts: (back: number) => Fields) {
  // The flag `month` switches a kind from days to months: `recordTime` then holds a month, and the
  // files lie in `monthUrl`.
  const [period, stored, timeBack] = flag === 'month' ? ['月报', 'monthUrl', monthBack] : ['日志', 'picUrl', dayBack]
  const logs = register(`unit${name}s`, {
    // Both units have reported on the first project for long; every second project has today's reports, and the last has none at all.
    seed: (_, world) => projectsUnder(world, 990123).slice(0, -1).flatMap(({ id: proId }, n) =>
      Array.from({ length: n ? 4 : 24 }, (__, i) => {
        // Two logs share a time, one from each unit: on the second project i = 0 to 3 gives 0, 0,
        // 1, 1 back, on the first 1, 1, 2, 2 and so on up to 12.
        const back = Math.floor(i / 2) + (n % 2 ? 0 : 1)
        const paths = [`/construct/log${proId}/${timeBack(back)}记录表.pdf`, photos(`log${proId}/${name}${i}`, 2)]
        // Ids stay unique while a project has at most 100 seeds: project 12 starts at 1200.
        return { id: proId * 100 + i, proId, logType: (i % 2 ? '监理' : '施工') + period, recordTime: timeBack(back), ...texts(back), [stored]: i % 3 === 2 ? '' : paths.join(';') }
      })),
    uploads: { [`${stored}File`]: stored },
    // An edit keeps the type of the unit that wrote the log, whoever makes it. A new log needs a
    // unit, which the add handler checks first; otherwise the type would begin with `undefined`.
    complete: (_, call, old) => ({ logType: old?.logType ?? unitOf(call) + period }),
  })
  // An empty `unit` is a prefix of every text and so lets both units through; `isFilled` relies on
  // this default for users without a unit.
  const written = (world: World, proId: unknown, unit = '') =>
    logs.rowsOf(world).filter(log => log.proId === Number(proId) && String(log.logType).startsWith(unit))

  const handlers: Feature = {
    [`road-construct/get${name}Page`]: ({ world, input }) => page(matching(written(world, input.proId), input, 'logType')
      .filter(({ recordTime }) => String(recordTime).startsWith(input.buildMonth ?? ''))
      .sort((a, b) => String(b.recordTime).localeCompare(String(a.recordTime))), input),
    [`road-construct/get${name}Detail`]: ({ world, input }) => {
      const log = logs.find(world, input.id)
      return log ? ok(log) : missing
    },
    [`road-construct/add${name}`]: call => unitOf(call) ? logs.add(call) : fail(500, '只有施工单位和监理单位可以填报'),
    [`road-construct/update${name}`]: logs.update,
  }
  /** By the user's own unit; for everybody else, by either. */
  const isFilled = (call: Call, proId: number) => written(call.world, proId, unitOf(call)).some(({ recordTime }) => recordTime === timeBack(0))
  return { countedAs, flag, written, isFilled, handlers }
}

const weather = (back: number) => ({ weather: inTurn(['晴', '多云', '小雨'], back), temperature: `${14 + back % 5}～${22 + back % 4}℃` })
const kinds = [
  logKind('SafetyLog', '安全日志', 'safe', back => ({
    ...weather(back), safeStatus: '作业人员均佩戴安全帽，半幅施工路段交通疏导正常，临时用电规范。', supStatus: '巡视两次，检查了脚手架和配电箱。',
    problemStatus: back % 2 ? '一处锥桶倒伏，已当场扶正。' : '未发现问题。',
  })),
  logKind('ProtectLog', '环保日志', 'protect', back => ({
    ...weather(back), protectStatus: '便道洒水三次，弃土场已覆盖，沉淀池运行正常。', otherStatus: '无', problemStatus: '要求雨前疏通临时排水沟。',
  })),
  logKind('QualityLog', '项目日志', 'log', back => ({
    ...weather(back), isWork: back % 3 === 2 ? '否' : '是', keyAreas: '左幅基层', areasType: inTurn(['路基;路面', '路面;桥梁、涵洞;总则', ''], back),
    workStatus: back % 3 === 2 ? '因雨停工，养护已铺基层。' : '摊铺水稳基层320米，压实度抽检合格。', userName: '陈建国、李文', personNum: '18',
    mechanics: '摊铺机1台，压路机2台，运输车6辆。', otherStatus: '无',
  })),
  logKind('MonthReport', '项目月报', 'month', () => ({})),
]

const fillRows = (call: Call) => projectsUnder(call.world, call.user.loginData.areaid).map(({ id, projectName, buildUnit }): Fields =>
  ({ id, projectName, buildUnit, ...Object.fromEntries(kinds.map(({ flag, isFilled }) => [flag, isFilled(call, id) ? '是' : '否'])) }))

export default {
  ...Object.assign({}, ...kinds.map(({ handlers }) => handlers)) as Feature,
  'road-construct/getFillProjectList': call => ok(fillRows(call)),
  'road-construct/getFillCounts': (call) => {
    // The monthly report is left out: a project counts in `total2` when one of its three daily
    // logs is missing.
    const rows = fillRows(call)
    return ok({ total1: rows.length, total2: rows.filter(({ safe, protect, log }) => [safe, protect, log].includes('否')).length })
  },
  'road-construct/getFillUnitType': call => ok(`${unitOf(call) ?? '其他'}单位`),
  'road-construct/getFillLogCounts': ({ world, input }) => ok(kinds.map(({ countedAs, written }) =>
    ({ type: countedAs, total1: written(world, input.proId, '施工').length, total2: written(world, input.proId, '监理').length }))),
} satisfies Feature
