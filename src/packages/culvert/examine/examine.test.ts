/*
 * Checks the heading trees of the form and the detail view as they turn into head rows and cells,
 * and the lookup from a detail type to its badge.
 */
import { expect, test } from 'vitest'
import { columnsOf, detailHeadings, formHeadings, headRows, type Heading } from './columns'
import { badgeOf } from './kinds'

/**
 * Each head cell becomes title, colspan, x and rowspan: `涵洞基本情况6x1` is a title over six columns,
 * one row high.
 */
const spans = (headings: Heading[]) => headRows(headings).map(cells => cells.map(({ title, colspan, rowspan }) => `${title}${colspan}x${rowspan}`).join(' '))

test('the head has three rows, in which every column ends on the last', () => {
  expect(spans(formHeadings)).toEqual([
    '序号1x3 路线名称1x3 路线编码1x3 中心桩号1x3 涵洞基本情况6x1 发现问题描述1x3 涵洞技术状况评定1x3 养护方案1x3 养护建议2x1 维修时间1x3 备注1x3',
    '类型1x2 涵洞跨径(m)3x1 进口型式1x2 出口型式1x2 方式1x2 部件1x2',
    '长1x1 宽1x1 高1x1',
  ])
  expect(spans(detailHeadings)[0]).toContain('涵洞技术状况评定5x1 养护方案4x1')
})

test.each([
  [{ evaluate: '较差', conserveScheme: '加固', pile: '12.345' }, ['较差', '加固'], 'K12+345'],
  [{ evaluate: '一般', conserveScheme: '', pile: 12.345 }, [], 'K12+345'],
  [{ evaluate: '好', pile: null }, ['好'], ''],
])('the row %j has its check marks under %j', (fields, marked, pile) => {
  // Every detail column has a `text`, so the assertion holds; a typed or picked column would break
  // it.
  const cells = columnsOf(detailHeadings).map(({ title, text }) => [title, text!({ id: 1, examineId: 1, length: 0, ...fields }, 1)])
  expect(cells.filter(([, text]) => text === '✓').map(([title]) => title)).toEqual(marked)
  // A length of 0 is shown as 0, while the missing width gets the placeholder.
  expect(Object.fromEntries(cells)).toMatchObject({ 中心桩号: pile, 长: 0, 宽: '-' })
})

test.each([[101, '日间'], [302, '夜间'], ['303', '经常'], [501, undefined], [null, undefined]])('the kind %j has the badge %j', (kind, name) => {
  expect(badgeOf(kind)?.name).toBe(name)
})
