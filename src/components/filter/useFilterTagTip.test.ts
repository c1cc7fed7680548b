/*
 * Checks how `changeTagObj` rewrites the tags of a range in place when a start or end day is set
 * or cleared; the rows give the tags before, the position and the tags after.
 */
import { expect, test } from 'vitest'
import { useFilterTagTip, type FilterTagTexts } from './useFilterTagTip'

const both = { ab: '2024-03-01至2024-03-15' }

// Position 4 is even, an end: "2024-03-01至2024-03-15" falls back to "2024-03-01之后". Position 1 is
// odd, a start, and leaves "2024-03-15之前".
test.each<[string, FilterTagTexts, number | undefined, FilterTagTexts]>([
  ['a start alone', { a: '2024-03-01之后' }, undefined, { a: '2024-03-01之后' }],
  ['start and end', { a: '2024-03-01之后', b: '2024-03-15之前' }, undefined, both],
  ['one day', { a: '2024-03-01之后', b: '2024-03-01之前' }, undefined, { ab: '2024-03-01' }],
  ['reversed days', { a: '2024-03-20之后', b: '2024-03-01之前' }, undefined, { ab: '2024-03-20至2024-03-01' }],
  ['the end cleared', both, 4, { a: '2024-03-01之后' }],
  ['the start cleared', both, 1, { b: '2024-03-15之前' }],
  ['the end of one day cleared', { ab: '2024-03-01' }, 2, { a: '2024-03-01之后' }],
  ['the start of one day cleared', { ab: '2024-03-01' }, 3, { b: '2024-03-01之前' }],
  ['a new start', { ...both, a: '2024-03-05之后' }, undefined, { ab: '2024-03-05至2024-03-15' }],
  ['a new end', { ...both, b: '2024-03-20之前' }, 0, { ab: '2024-03-01至2024-03-20' }],
  ['a new start on the end', { ...both, a: '2024-03-15之后' }, undefined, { ab: '2024-03-15' }],
  ['a lone day cleared', {}, 1, {}],
  ['nothing new', both, undefined, both],
])('%s; another range stays', (_, before, position, after) => {
  const other = { c: '2023-01-01之后', d: '2023-02-01之前' }
  // A copy, since several rows share `both` and the function changes the record it is given.
  const tags = { ...before, ...other }
  useFilterTagTip().changeTagObj(tags, 'a', 'b', position)
  expect(tags).toEqual({ ...after, ...other })
})
