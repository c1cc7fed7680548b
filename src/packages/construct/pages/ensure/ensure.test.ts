/*
 * Drives the list, form and detail pages in a browser and compares what is shown with what was
 * sent. The table runs one round of adding, reading, editing and deleting for four values of
 * `ensureType`; a separate test edits a stored record by swipe. The steps of a round depend on
 * each other, since the edit and the deletion act on the record added at its start.
 */
import { expect, test } from 'vitest'
import { button, card, cards, shows, swipe, top } from '@/testing/screen'
import { add, addPhoto, answerQuestion, backOn, enter, fillIn, namesOf, openList, sent } from '../../testing'

const area = { areaName: '云溪县', areaid: 990123 }

// Type 7 has no kind of its own, so it has to reach the Lead endpoints just as type 1 does. For
// type 3 the title takes `code2` and the project name moves on to `code3`.
test.each([
  ['1', 'Lead', { 牵头人: '林主任' }, { code2: '北湾桥', code3: '林主任', code4: '', code6: '' }, '牵头人：林主任', /项目名称北湾桥牵头人林主任说明备注-时间-图片-/],
  ['2', 'Fund', { 争取资金额度: '0.35' }, { code2: '北湾桥', code4: '0.35', code15: '' }, '行政区划：云溪县', /部级补助争取资金额度0.35亿元到位时间-省级补助争取资金额度-亿元/],
  ['3', 'Titled', { 标题: '推进会' }, { code2: '推进会', code3: '北湾桥', code7: '' }, '行政区划：云溪县', /标题推进会项目名称北湾桥/],
  ['7', 'Lead', { 牵头人: '赵主任' }, { code2: '北湾桥', code3: '赵主任' }, '行政区划：云溪县', /牵头人赵主任/],
])('kind %s is added, read, edited from its detail and deleted as %s', async (type, operation, typed, fields, line, read) => {
  await openList(`ensure/leadList?ensureType=${type}&title=保障`)
  await add('添加')
  await fillIn({ 项目名称: '北湾桥', ...typed })
  await button('提交').click()
  await backOn('leadList')
  expect(await sent(`addEnsure${operation}`)).toMatchObject({ ...area, ...fields })
  await expect.element(card('北湾桥')).toHaveTextContent(line)

  await card('北湾桥').click()
  await shows('保障详情')
  await expect.element(top()).toHaveTextContent(read)
  await button('编辑').click()
  await shows('编辑')
  await enter('项目名称', '南湾新桥')
  await button('保存').click()
  await backOn('leadList')
  expect(await sent(`updateEnsure${operation}`)).toMatchObject({ id: 14, ...area })

  await card('南湾新桥').click()
  await shows('保障详情')
  await button('删除').click()
  await answerQuestion('删除')
  await backOn('leadList')
  expect(await sent(`deleteEnsure${operation}`)).toEqual({ id: 14 })
  await expect.element(card('南湾新桥')).not.toBeInTheDocument()
})

test('an edit by swipe keeps the stored photos and the area, and ends on the list', async () => {
  await openList('ensure/leadList?ensureType=3')
  await swipe(cards().first(), '编辑')
  await shows('编辑')
  await addPhoto('meeting.jpg')
  await button('保存').click()
  await backOn('leadList')
  const { picList, code7, areaid } = await sent('updateEnsureTitled')
  // The new photo travels as a file in `picList`, while the two stored paths go back in `code7`,
  // joined by a semicolon.
  expect([namesOf(picList), code7]).toEqual([['meeting.jpg'], '/construct/ensure0/1.jpg;/construct/ensure0/2.jpg'])
  expect(areaid).not.toBe(area.areaid)
})
