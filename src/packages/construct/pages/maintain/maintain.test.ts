/*
 * Adds a maintenance work through its form and reads it back in list and detail, then checks the
 * request behind the filtered list. The requests are compared with `toEqual`, so a surplus field
 * fails the test just as a missing one does.
 */
import { expect, test } from 'vitest'
import { button, card, cards, says, shows, top } from '@/testing/screen'
import { aDay, add, addPhoto, asks, backOn, fillIn, filterBy, namesOf, openList, pick, pickPlace, pickRoute, pickToday, sent } from '../../testing'

test('a work is sent with codes and place, and read with texts and photos', async () => {
  await openList('maintain/maintainList')
  await add('添加养护工程')
  await fillIn({ 名称: '北湾段灌缝', 起始点: 'K1', 终止点: 'K3', 施工名称: '云溪路桥', 结算金额: '8.5' })
  await pick('项目类型', '修复养护')
  await pickRoute('所属路线')
  await pickPlace('当前位置')
  // Index 1 means the second photo row, so the picture lands in `afterFiles` and `beforeFiles`
  // stays empty.
  await addPhoto('after.jpg', 1)
  await button('提交').click()
  // The distance is the one required row still empty, and its placeholder serves as the message.
  await says('请输入里程')
  await fillIn({ 里程总数: '2' })
  await button('提交').click()
  await backOn('maintainList')

  // One choice can fill several fields: the route gives a name and a code, the place gives
  // `position` and `mapAxis`. The type 修复养护 is sent as its code, 2.
  const { afterFiles, ...work } = await sent('addMaintainWork')
  expect(namesOf(afterFiles)).toEqual(['after.jpg'])
  expect(work).toEqual({
    name: '北湾段灌缝', oneMapType: 2, rdPathName: '省道218线', rdPathCode: 'S218', selectArea: 990123, position: '石塘镇北湾村', mapAxis: '118.5,24.8',
    startPile: 'K1', endPile: 'K3', pathAxis: '', contractor: '云溪路桥', distance: '2', settleAmount: '8.5', beforeFiles: [],
  })
  await expect.element(card('北湾段灌缝')).toHaveTextContent(/云溪县\s*上报人：丁静雨\d\d-\d\d-\d\d \d\d:\d\d:\d\d$/)
  await card('北湾段灌缝').click()
  await shows('工程详情')
  await expect.element(top()).toHaveTextContent(/项目类型修复养护.*里程2KM结算金额8.5万元养护前图片-养护后图片/)
  await expect.element(button('查看图片')).toBeVisible()
})

test('the list takes the title of its menu entry, and a last day alone limits only the end', async () => {
  await openList('maintain/maintainList?title=大中修')
  await shows('大中修')
  await filterBy(panel => pickToday(panel, '结束时间'))
  await asks('getMaintainWorkPage')
    .toEqual({ pageNo: 1, pageSize: 10, areaid: 990123, level: 2, keyWord: '', startTime: null, endTime: aDay(' 23:59:59') })
  await expect.element(cards().nth(9)).toBeInTheDocument()
})
