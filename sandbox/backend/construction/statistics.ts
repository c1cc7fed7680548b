/*
 * Counts a library's projects up to the end of a month, as totals and by area, nature and stage.
 * The handlers share `counted`, which picks the projects and reduces them to nature, stage and
 * investment, and then only tally its result.
 */
import { areasOf } from '../areas/areas.ts'
import { readTime } from '../clock.ts'
import { ok, type Call, type Feature } from '../feature.ts'
import { projectsIn, stageOf } from './records.ts'

/** The projects that a library had at the end of the asked month. */
function counted({ world, input }: Call, areaid = input.areaid) {
  const [year, month] = String(input.endTime).split('-').map(Number)
  // The limit is the start of the following month, or now if that comes first: `2024-05` asks for
  // `2024-6`.
  const until = Math.min(readTime(`${year}-${month + 1}`) ?? Infinity, Date.now())
  // Only the overdue test in `stageOf` looks at `until`; the other stages follow what is saved
  // now. A `money01` that is no number counts as 0, so it can't turn the sum into NaN.
  return projectsIn(world, { areaid, typeOne: input.typeOne })
    .filter(({ createTime }) => createTime <= until)
    .map(project => ({ nature: project.typeTwo, stage: stageOf(project, until), investment: Number(project.fields.money01) || 0 }))
}

const rounded = (value: number) => Number(value.toFixed(2))
const share = (part: number, whole: number) => whole ? rounded(part / whole * 100) : 0

export default {
  'road-construct/getProjectStatTotals': (call) => {
    const projects = counted(call)
    const inStage = (wanted: number) => projects.filter(({ stage }) => stage === wanted).length
    const total2 = rounded(projects.reduce((sum, { investment }) => sum + investment, 0))
    return ok({ total1: projects.length, total2, total3: inStage(3), total4: share(inStage(5), projects.length) })
  },

  'road-construct/getProjectStatByArea': call => ok(areasOf(call.world)
    .filter(({ pAreaid }) => pAreaid === Number(call.input.areaid))
    .map(({ areaid, name }) => ({ areaName: name, num: counted(call, areaid).length }))
    .sort((a, b) => b.num - a.num)),

  'road-construct/getProjectStatByNature': (call) => {
    // A project without a nature is part of the whole but of none of the four counts, so the
    // shares can add up to less than 100.
    const projects = counted(call)
    return ok(Object.fromEntries([1, 2, 3, 4].flatMap((n) => {
      const count = projects.filter(({ nature }) => nature === n).length
      return [[`total${n}`, count], [`total${n}Rat`, share(count, projects.length)]]
    })))
  },

  'road-construct/getProjectStatByStage': (call) => {
    const projects = counted(call)
    return ok(Object.fromEntries([1, 2, 3, 4, 5].map(n => [`total${n}`, projects.filter(({ stage }) => stage === n).length])))
  },
} satisfies Feature
