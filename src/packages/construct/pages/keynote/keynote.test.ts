/*
 * Drives the form of a key project through editing, adding and a change of area, and checks the
 * requests it sends. Some rows are filled by lookups, so the tests also delay or drop an answer to
 * see what the form does meanwhile.
 */
import { expect, test } from 'vitest'
import { answerNext, holdNext } from '@/testing/client'
import { button, cards, cell, says, shows, swipe, top } from '@/testing/screen'
import { add, addFile, backOn, firstRow, holds, namesOf, openList, path, pick, pickPlace, pickProject, sent } from '../../testing'

test('an edit without a new place keeps everything but sends no lon and lat', async () => {
  await openList('keynote/keynoteList')
  // All that is left in `before` has to come back unchanged, except that the form turns `areaid`
  // into text.
  const { lon, lat, ...before } = await firstRow('getKeynotePage')
  expect([lon, lat]).toEqual([expect.any(Number), expect.any(Number)])
  await swipe(cards().first(), '编辑')
  await shows('编辑')
  await cell('项目名称').click()
  await says('暂无数据')
  await button('保存').click()
  await backOn('keynoteList')
  const request = await sent('updateKeynote')
  expect(request).toMatchObject({ ...before, areaid: String(before.areaid), picture01: [], files06: [] })
  // `toMatchObject` ignores additional keys, so the absence of these two is checked by name.
  expect(Object.keys(request).filter(key => key === 'lon' || key === 'lat')).toEqual([])
})

test('a new key project takes the first type and is filled from the library', async () => {
  await openList('keynote/keynoteList')
  await add('添加')
  await expect.element(cell('类型')).toHaveTextContent('州级重点项目')
  // The type has filled itself from the server's list and the area from the user, so the first
  // complaint concerns the next required row without a value.
  await button('提交').click()
  await says('请选择项目性质')
  await pick('项目性质', '桥梁工程')
  await pickProject()

  // With this answer held back, the names fetched for 桥梁工程 must already be gone. Otherwise a
  // project of the former nature could be chosen.
  const lookup = holdNext(path('getKeynoteProjectList'))
  await pick('项目性质', '公路工程')
  await cell('项目名称').click()
  await says('暂无数据')
  await lookup.release()
  await pickProject()
  expect(await sent('getKeynoteProjectList')).toEqual({ typeTwo: 1, areaid: '990123' })
  await holds('总投资', '320.5')
  await pickPlace('选择地址')
  await addFile('许可.txt')
  await button('提交').click()
  await backOn('keynoteList')

  // `buildYear`, `investPlan` and `startTime` come from the chosen library project. The picked
  // place gives the joined `mapAxis` as well as the two separate numbers.
  const request = await sent('addKeynote')
  expect(request).toMatchObject({
    areaName: '云溪县', areaid: '990123', buildYear: '12', investPlan: '300', startTime: expect.stringMatching(/^\d{4}-\d\d$/),
    address: '石塘镇北湾村', mapAxis: '118.5,24.8', lon: 118.5, lat: 24.8, projectPermit: '',
  })
  expect(namesOf(request.files01)).toEqual(['许可.txt'])
  await cards().first().click()
  await shows('重点项目详情')
  await expect.element(top()).toHaveTextContent(/总投资320.5万元.*工程许可报告许可.txt/)
})

test('without the server\'s types the built-in ones stay; another area changes the code', async () => {
  await openList('keynote/keynoteList')
  // Without the list a new form gets no default type, so the submit complains about that row
  // first.
  await answerNext({ path: path('getKeynoteTypeList'), drop: true })
  await add('添加')
  await button('提交').click()
  await says('请选择类型')
  await pick('类型', '促竣工')
  await cell('项目属地').click()
  await top().getByRole('dialog').getByText('云溪县').last().click()
  await top().getByText('云溪镇').click()
  await button('确定').last().click()
  // Choosing 云溪镇 within 云溪县 moves the code from 990123 to 990123101.
  await holds('区域编码', '990123101')
})
