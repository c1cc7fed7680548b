/*
 * Keeps a monthly ranking of roads in one table and handles two ways of removing an entry. A user
 * of the office role can delete it outright; otherwise `applyDelete` marks it and
 * `examineDeleteApply` drops it or clears the mark. `deleteApply` is the state that ties those two
 * steps together.
 */
import { DAY, dayText } from '../clock.ts'
import { drop, fail, having, ok, page, put, type Feature } from '../feature.ts'
import { keepUploads } from '../files/files.ts'
import { peopleOf } from '../people/people.ts'
import type { World } from '../world.ts'
import { fits, missing, onlyFor, pictures, placeNumber, recordOf } from './common.ts'

interface Entry {
  /**
   * `pile` is in metres: a section from kilometre 12 to 14 gives 13000.
   */
  id: number; type: number; name: string; code: string; pile: number; position: string; mapAxis: string
  yearmonth: string; remark: string; urls: string; displayName: string; deleteApply: number
}

const remarks = ['路面整洁，边沟通畅，绿化养护到位。', '路肩堆放杂物，多次提醒未清理。', '', '标志被树木遮挡，边沟淤塞。']
const OFFICE = [7]

function seed(world: World, i: number): Entry {
  // Higher ids are newer: i = 0 is of today with id 24, and i = 23 is 115 days old with id 1.
  const id = 24 - i
  const { section, position, mapAxis, metres } = placeNumber(world, id + 30)
  // Entry i = 5 has neither map position nor pictures, and entries 1, 7, 13 and 19 start with a
  // deletion request waiting.
  return {
    id, type: i % 2 + 1, name: section.rdPathName, code: section.rdPathCode, pile: metres, position, mapAxis: i === 5 ? '' : mapAxis,
    yearmonth: dayText(Date.now() - i * 5 * DAY).slice(0, 7), remark: remarks[i % 4], urls: pictures('ranking', id, i === 5 ? 0 : i % 3 + 1),
    displayName: peopleOf(world).find(({ areaid }) => areaid === section.townId)!.name, deleteApply: i % 6 === 1 ? 1 : 0,
  }
}
const entriesOf = (world: World) => world.table('ranking', () => Array.from({ length: 24 }, (_, i) => seed(world, i)))

export default {
  'road/path/redBlackRanking/getPage': ({ world, input }) => {
    const entries = entriesOf(world).filter(({ type, yearmonth }) => fits(input.type, type) && fits(input.yearmonth, yearmonth))
    return page(having(entries, input.keyWord, 'name', 'code'), input)
  },
  'road/path/redBlackRanking/add': ({ world, user, body: { files, ...fields } }) => {
    // Name and request state follow the spread, so the form cannot set them.
    put(entriesOf(world), { ...fields, id: undefined, urls: keepUploads(world, files), displayName: user.loginData.displayName, deleteApply: 0 })
    return ok()
  },
  'road/path/redBlackRanking/delete': onlyFor(OFFICE, ({ world, query }) => drop(entriesOf(world), query.id) ? ok() : missing()),
  'road/path/redBlackRanking/applyDelete': ({ world, query }) => {
    const entry = recordOf(entriesOf(world), query.id)
    if (!entry) return missing()
    // `recordOf` returns the row itself, not a copy, so this assignment is the whole write.
    entry.deleteApply = 1
    return ok()
  },
  'road/path/redBlackRanking/examineDeleteApply': onlyFor(OFFICE, ({ world, body }) => {
    const entry = recordOf(entriesOf(world), body.id)
    // An unknown id gives undefined here and so gets the same answer as an entry without a
    // request.
    if (entry?.deleteApply !== 1) return fail(400, '没有待审核的删除申请')
    // Only the number 1 approves. Any other value clears the mark, after which a new request can
    // be made.
    if (body.examineState === 1) drop(entriesOf(world), entry.id)
    else entry.deleteApply = 0
    return ok()
  }),
} satisfies Feature
