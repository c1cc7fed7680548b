/*
 * Builds three similar sets of records, each with its own register and page, add, update and
 * delete calls, from one factory. What differs between them is passed in: the field searched by
 * key word, the upload mapping and the seed values. Fields have numbers instead of names, so the
 * position of a value in its array decides which field it fills.
 */
import { DAY, dayText } from '../clock.ts'
import { having, page, type Feature } from '../feature.ts'
import { inArea, inTurn, libraryIn, photos, register, seeds } from './registers.ts'
import type { Fields } from './shapes.ts'

const remarks = ['现场查看施工进度，要求倒排工期，汛期前完成主体工程。', '协调征地和杆线迁移，明确由属地乡镇月底前办结。', null]

/** The four operations of one kind. `values` gives a seed's numbered fields, from `code2` on. */
function kind(name: string, nameKey: string, uploads: Record<string, string>, values: (project: unknown, leader: string, i: number, time: number) => unknown[]): Feature {
  // The name goes into both the register's key and the four routes, so it must differ between
  // kinds.
  const records = register(`ensure${name}`, {
    seed: ({ people }, world) => seeds(13, 9, (i, time): Fields => {
      const { areaid, areaName, projectName } = inTurn(libraryIn(world, { areaid: 990123 }), i * 2)
      return { areaid, areaName, ...Object.fromEntries(values(projectName, people[i].name, i, time).map((value, n) => [`code${n + 2}`, value])) }
    }),
    uploads,
  })
  return {
    [`road-construct/getEnsure${name}Page`]: ({ world, input }) => page(having(inArea(world, records.rowsOf(world), input.areaid), input.keyWord, nameKey), input),
    [`road-construct/addEnsure${name}`]: records.add,
    [`road-construct/updateEnsure${name}`]: records.update,
    [`road-construct/deleteEnsure${name}`]: records.remove,
  }
}

/**
 * As used for `Lead`, these fill `code2` to `code6`, with the pictures in `code6`. `Titled` puts a
 * title in front, which moves the searched project name to `code3` and the pictures to `code7`.
 */
const led = (project: unknown, leader: string, i: number, time: number) => [project, leader, inTurn(remarks, i), dayText(time), photos(`ensure${i}`, 2 - i % 3)]
/**
 * Six pairs of amount and day, which fill `code4` to `code15` of `Fund`. An absent source still
 * gives two nulls, so that later pairs keep their numbers: for i = 0 these are sources 2 and 5.
 */
const raised = (i: number, time: number) =>
  [0, 1, 2, 3, 4, 5].flatMap(source => (source + i) % 3 === 2 ? [null, null] : [`0.0${source + 1}${i % 9 + 1}`, dayText(time - source * 20 * DAY)])

export default {
  ...kind('Lead', 'code2', { picList: 'code6' }, led),
  ...kind('Fund', 'code2', {}, (project, _, i, time) => [project, dayText(time).slice(0, 4), ...raised(i, time)]),
  ...kind('Titled', 'code3', { picList: 'code7' }, (project, leader, i, time) => [`第${13 - i}次项目推进会`, ...led(project, leader, i, time)]),
} satisfies Feature
