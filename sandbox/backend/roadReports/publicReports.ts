/*
 * Takes in reports from the public and lets them be listed, viewed, changed and closed out. The
 * common work is done by `records.ts`, with this table's own event type, grade and contact fields
 * added through `writesOf`. An event type can arrive under a dictionary id or a tree id, and
 * `kindFor` brings both to one entry before storing or filtering.
 */
import { areasOf } from '../areas/areas.ts'
import { eventTypes } from '../events/eventTypes.ts'
import { fail, ok, page, type Call, type Feature, type Handler } from '../feature.ts'
import { invented } from '../people/people.ts'
import { fits, missing, recordOf } from '../roadChiefs/common.ts'
import type { World } from '../world.ts'
import { derived, gradeFor, gradeList, matching, rightsOf, seedReport, writesOf, type Problem, type Report } from './records.ts'

/** Both editions share one table: what the county edition files, the main one handles. */
interface PublicReport extends Report { eventType: number | null; contactName: string }

/** The dictionary holds the branches of the type tree, under ids of its own. */
const tree = eventTypes()
const kinds = tree.child!.map(({ name }, i) => ({ id: 31 + i, dictName: name }))
/**
 * Works by position, since `kinds` is made from the same branches: 32 and the id of the tree's
 * second branch both give the second kind. Ids deeper in the tree give undefined.
 */
const kindFor = (eventType: unknown) => kinds.find(({ id }, i) => [id, tree.child![i].id].includes(Number(eventType)))

/**
 * Seed i takes problem and kind with the same index, so this order follows the first five branches
 * of the tree.
 */
const problems: Problem[] = [
  ['路面破损', '群众反映路面碎裂，电动车经过容易摔倒。', '已挖补破损板块，恢复通行。'],
  ['边坡落石', '连续降雨后有碎石滚落到路面。', '已清理落石并设置警示标志。'],
  ['路口凸面镜损坏', '急弯处凸面镜破碎，看不到对向来车。', '已更换凸面镜。'],
  ['占道晒粮', '半幅路面被用来晒稻谷，夜间没有警示。', '已劝离并清扫路面。'],
  ['路面积水', '下穿路段一下雨就积水，行人无法通过。', '已疏通排水口。'],
]

const reportsOf = (world: World) => world.table('publicReports', () => Array.from({ length: 24 }, (_, i): PublicReport => {
  const report = seedReport(world, 'public', 24 - i, i, problems[i % 5])
  // This table keeps the grade as a name where `seedReport` gives a code; `gradeFor` understands
  // both.
  return { ...report, grade: gradeFor(report.grade)!.name, eventType: kinds[i % 5].id, contactName: invented(700 + i).name }
}))

/** From the county down. */
function areaText(world: World, areaid: number): string {
  // Climbs through the parents until level 2, so a town reads as county-town. An unknown id gives
  // an empty string.
  const area = areasOf(world).find(other => other.areaid === areaid)
  return area && area.level > 2 ? `${areaText(world, area.pAreaid)}-${area.name}` : area?.name ?? ''
}

function rowOf(report: PublicReport, { world, user }: Call) {
  const { edit, remove, closeOut } = rightsOf(report, user)
  const kind = kindFor(report.eventType)?.dictName ?? ''
  // The kind goes out under two names and the files under `dealFileUrls` as well as `dealFile`. A
  // report without a known kind gets an empty text.
  return {
    ...report, ...derived(report), areaNameDetail: areaText(world, report.areaid), rdEventName: kind, eventTypeName: kind,
    dealFileUrls: report.dealFile, updateStatus: edit, delStatus: remove, dealOperateStatus: closeOut,
  }
}

/**
 * These values are laid over the form's own, so a grade sent as a code is stored by name and a
 * tree id as a dictionary id. An unknown grade becomes empty and an unknown event type null.
 */
const writes = writesOf(reportsOf, ({ grade, eventType, contactName = '' }) =>
  ({ grade: gradeFor(grade)?.name ?? '', eventType: kindFor(eventType)?.id ?? null, contactName }))

/**
 * Answers 400 before the handler runs if the parameter is absent or empty; the delete route looks
 * for it under another key.
 */
const identified = (handler: Handler, key = 'openid'): Handler => call => call.input[key] ? handler(call) : fail(400, `${key}不能为空`)

export default {
  'data/event/type/getTypeTree2': () => ok([tree]),
  'road-pool/eventReport/getDictRandom': ({ input }) => ok(input.dictType === 'event_report' ? kinds : []),
  'road-pool/eventReport/getDictGrade': gradeList,
  'road-pool/eventReport/getDefaultDomain': ({ backend }) => ok(`${backend}files`),
  'road-pool/eventReport/getPage': identified((call) => {
    // An id that no kind has is left as it is and so matches nothing; turned into undefined, it
    // would make `fits` keep every report.
    const wanted = kindFor(call.input.eventType)?.id ?? call.input.eventType
    const reports = matching(reportsOf(call.world), call).filter(({ eventType }) => fits(wanted, eventType))
    return page(reports.map(report => rowOf(report, call)), call.input)
  }),
  'road-pool/eventReport/getDetail': identified((call) => {
    const report = recordOf(reportsOf(call.world), call.input.id)
    return report ? ok(rowOf(report, call)) : missing()
  }),
  'road-pool/eventReport/add': identified(writes.add),
  'road-pool/eventReport/update': identified(writes.update),
  'road-pool/eventReport/delete': identified(writes.remove, 'currentOpenid'),
  'road-pool/eventReport/dealFeedback': writes.closeOut,
} satisfies Feature
