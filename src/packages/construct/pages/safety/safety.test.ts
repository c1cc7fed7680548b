/*
 * Walks inspections through editing, adding, filtering and deleting, and compares the requests
 * with the stored records. The main concern is the translation between codes and texts, and the
 * tie between the nature of a project, the projects offered for it and the planId that is saved.
 * Each test opens the list anew and works through the same cards and forms as a user would.
 */
import { expect, test } from 'vitest'
import { answerNext, holdNext } from '@/testing/client'
import { button, cards, cell, says, shows, swipe, top } from '@/testing/screen'
import { aDay, add, answerQuestion, asks, backOn, enter, filterBy, firstRow, openList, path, pick, pickProject, pickToday, sent, timesAsked } from '../../testing'

test('an edit that touches nothing loses nothing; by swipe or from the detail, it ends on the list', async () => {
  await openList('safety/safetyList?title=质量检查')
  const before = await firstRow('getSafetyCheckPage')
  await swipe(cards().first(), '编辑')
  await shows('编辑')
  await cell('项目名称').click()
  await says('暂无数据')
  await button('保存').click()
  await backOn('safetyList')
  // The form shows code11 as a text but sends its code again, so it equals the stored one.
  // superviseType goes out as its text, and the two picture lists are empty because no photo was
  // added.
  expect(await sent('updateSafetyCheck')).toEqual({ ...before, code13: 1, superviseType: '指导服务', code15PicList: [], code17PicList: [] })
  expect(await firstRow('getSafetyCheckPage')).toEqual(before)

  await cards().first().click()
  await shows('质量检查详情')
  await expect.element(top()).toHaveTextContent(/项目类型新建检查类型日常检查.*是否已整改是.*监控类型指导服务具体地址.*整改图片整改时间/)
  await button('编辑').click()
  await shows('编辑')
  await pick('检查类型', '季度联查')
  await button('保存').click()
  await backOn('safetyList')
  await expect.element(cards().first()).toHaveTextContent('检查类型：季度联查')

  await add('添加')
  await cell('项目名称').click()
  await says('请选择项目性质')
  await pick('检查类型')
  await enter('发现问题', '护栏松动')
  await button('提交').click()
  await backOn('safetyList')
  // code11 is 1 for the first kind of inspection. The untouched yes/no row is found at no place
  // among its options, and −1 + 1 gives 0, which becomes null. With no stored record and no
  // project chosen, planId is null too.
  expect(await sent('addSafetyCheck')).toMatchObject({ areaid: 990123, areaName: '云溪县', planId: null, code11: 1, code12: '护栏松动', code13: null })
})

test('a new nature drops the former projects at once, also when its own fail to come', async () => {
  await openList('safety/safetyList')
  await swipe(cards().nth(1), '编辑')
  await shows('编辑')
  await pick('项目性质', '公路工程')
  await asks('getProjectsByNature').toMatchObject({ typeTwo: 1 })
  await pickProject()

  await answerNext({ path: path('getProjectsByNature'), drop: true })
  // Holding the lookup that is going to fail gives two moments to check: the row must be empty
  // while the request is still open, and stay so after it has failed.
  const lookup = holdNext(path('getProjectsByNature'))
  await pick('项目性质', '桥梁工程')
  await expect.element(cell('项目名称')).toHaveTextContent('请选择项目名称')
  await cell('项目名称').click()
  await says('暂无数据')
  await lookup.release()
  await cell('项目名称').click()
  await answerNext({ path: path('updateSafetyCheck'), body: { code: 500 } })
  await button('保存').click()
  await says('保存失败')
  // A new nature clears the remembered planId along with the name; otherwise the record would pair
  // a bridge nature with the id of a road project.
  expect(await sent('updateSafetyCheck')).toMatchObject({ projectValue: '桥梁工程', code2: '', planId: null })
})

test('a chosen project is sent with its id', async () => {
  await openList('safety/safetyList')
  await add('添加')
  await pick('项目性质', '桥梁工程')
  await pickProject()
  await pick('检查类型')
  await button('提交').click()
  await backOn('safetyList')
  // typeTwo comes from the chosen nature and areaid from the area row, so both must be set before
  // the projects are looked up.
  expect(await sent('getProjectsByNature')).toEqual({ areaid: 990123, typeTwo: 2 })
  expect(await sent('addSafetyCheck')).toMatchObject({ planId: 15, code2: expect.stringContaining('危桥改造') })
})

test('the filter sends codes and bare days; a deletion reloads', async () => {
  await openList('safety/safetyList')
  await filterBy(async (panel) => {
    await button('季度联查', panel).click()
    await button('指导服务', panel).click()
    await pickToday(panel, '结束时间')
  })
  // Here 指导服务 travels as code 2, while a saved inspection carries it as text. The start day was
  // not picked and goes out as null; the end day has no time of day.
  await asks('getSafetyCheckPage').toEqual({ pageNo: 1, pageSize: 10, keyWord: '', code11: 2, superviseType: 2, startTime: null, endTime: aDay() })
  await backOn('safetyList')
  const count = cards().elements().length
  await swipe(cards().first(), '删除')
  await answerQuestion('删除')
  await expect.poll(() => cards().elements().length).toBe(count - 1)
  expect(await timesAsked('deleteSafetyCheck')).toBe(1)
})
