/*
 * Checks the functions behind the log pages without opening a page: splitting stored paths,
 * finding the first missing row, labelling the staff row and choosing the counts. The kinds come
 * from `kindNamed`, so each case also rests on its lookup by name.
 */
import { expect, test } from 'vitest'
import { mediaKind } from '@/components/media/entries'
import { kindNamed } from './logKinds'
import { countsShown, missingIn, storedOf } from './logs'

test('pictures are told from files by their ending, and are shown as pictures', () => {
  const pictures = ['/a.JPG', '/b.png?v=2', '/c.svg', '/d.avif', '/e.bmp', '/f.webp', '/g.apng']
  // The case of an ending and a query after it make no difference, but `png` elsewhere in the path
  // does not count: `/x/png.pdf` is a file.
  expect(storedOf(kindNamed('安全日志'), { picUrl: ['/x/png.pdf', ...pictures].join(';') })).toEqual({ pictures, files: ['/x/png.pdf'] })
  expect(new Set(pictures.map(mediaKind))).toEqual(new Set(['image']))
  // A monthly report reads `monthUrl` alone, so the picture in `picUrl` must not turn up.
  expect(storedOf(kindNamed('项目月报'), { picUrl: '/a.jpg', monthUrl: '' })).toEqual({ pictures: [], files: [] })
})

const day = { recordTime: '2026-03-09', weather: '晴', temperature: '20' }
test.each([
  ['项目月报', {}, '请选择记录月份'],
  ['安全日志', {}, '请选择记录日期'],
  ['环保日志', { ...day, protectStatus: '正常' }, '请输入其他说明'],
  ['质量日志', day, '请输入是否施工'],
  ['质量日志', { ...day, isWork: '否', workStatus: '停工', otherStatus: '无' }, undefined],
])('%s with %j lacks: %s', (type, record, said) => expect(missingIn(kindNamed(type).rows('施工单位'), record)).toBe(said))

test.each([['施工单位', '施工人员'], ['监理单位', '监理人员'], ['', '施工人员/监理人员']])('the staff of "%s" is %s', (unit, label) =>
  expect(kindNamed('质量日志').rows(unit).find(({ key }) => key === 'userName')?.label).toBe(label))

/**
 * Quality logs are counted under 项目日志, so the 8 and 9 of the entry with the matching name must not
 * appear. `total1` is the building unit's count, `total2` the supervisors'.
 */
const counts = [{ type: '质量日志', total1: 8, total2: 9 }, { type: '项目日志', total1: 3, total2: 5 }]
test.each([
  ['施工单位', counts, ['已上报3']],
  ['监理单位', counts, ['已上报5']],
  ['其他单位', counts, ['施工单位上报3', '监理单位上报5']],
  [undefined, counts, ['0']],
  ['施工单位', undefined, ['0']],
])('the quality logs as %s counts them', (unit, known, shown) =>
  expect(countsShown(kindNamed('质量日志'), unit, known).map(({ words, count }) => words + count)).toEqual(shown))
