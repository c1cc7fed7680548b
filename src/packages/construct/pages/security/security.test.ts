/*
 * Follows supervision visits from the list and the detail page through dispatching, adding,
 * editing, deleting and filtering. Checks run on three sides: which actions are offered, which
 * message appears and what exactly was sent. The shape of the requests matters, since several keys
 * hold something other than their names suggest, and dispatching and deleting pass their ids
 * differently.
 */
import { expect, test } from 'vitest'
import { answerNext } from '@/testing/client'
import { barButtons, button, cards, offered, says, shows, swipe, top } from '@/testing/screen'
import {
  aDay, add, addPhoto, answerQuestion, asks, backOn, confirmWheel, enter, filterBy, firstRow, namesOf, openList, path, pick, pickToday, sent,
} from '../../testing'

test('a visit is dispatched from list and detail; the picker starts at the person chosen last', async () => {
  await openList('security/securityList')
  expect(await offered(cards().nth(2))).toEqual(['编辑', '删除'])
  await cards().nth(2).click()
  await shows('督导服务详情')
  await expect.poll(barButtons).toEqual(['删除', '编辑'])
  await button('返回').click()
  await backOn('securityList')
  // The first dispatch is made to fail so that the second can show that the choice of person
  // outlives the failure.
  await answerNext({ path: path('dispatchSupervisionVisit'), drop: true })
  await swipe(cards().first(), '派发')
  await confirmWheel('卢舟望')
  await says('派发异常')
  await swipe(cards().first(), '派发')
  // Confirmed without naming anyone: the wheel must already stand at 卢舟望.
  await confirmWheel()
  await says('已派发给卢舟望')
  // Despite its plural name, ids is a bare number here, whereas the deletion below sends an array.
  expect(await sent('dispatchSupervisionVisit')).toEqual({ ids: 14, userId: 102 })
  // Once dispatched, the visit no longer offers 派发, and the list shows this without being opened
  // again.
  await expect.poll(() => offered(cards().first())).toEqual(['编辑', '删除'])

  await cards().nth(1).click()
  await shows('督导服务详情')
  await expect.poll(barButtons).toEqual(['删除', '派发', '编辑'])
  await button('派发').click()
  await confirmWheel()
  await says('已派发给丁静雨')
  await button('删除').click()
  await answerQuestion('删除')
  await backOn('securityList')
  expect(await sent('deleteSupervisionVisit')).toEqual({ ids: [13] })
})

test('without a list of persons there is nobody to dispatch to', async () => {
  // The answer counts as a success but carries a text where a list is expected; the picker must
  // treat that as empty.
  await answerNext({ path: path('getDispatchPersons'), body: { code: 200, data: '暂无人员' } })
  await openList('security/securityList')
  await cards().nth(3).click()
  await shows('督导服务详情')
  await button('派发').click()
  await says('暂无数据')
})

test('a new visit has its defaults and needs a level; an edit keeps every field and ends on the list', async () => {
  await openList('security/securityList')
  await add('添加')
  await button('提交').click()
  await says('请选择督导层级')
  await pick('督导层级', '市级')
  await enter('市级行业指导督促部门', '市公路中心')
  await addPhoto('fence.jpg')
  await button('提交').click()
  await backOn('securityList')
  const visit = await sent('saveSupervisionVisit')
  // The kind of hazard, the domain and 否 come from the presets of the rows. picUrls holds the
  // department typed above, and userName, which is for stored photos, is still empty because the
  // new photo travels in imageList.
  expect(visit).toMatchObject({ prepare1: '市级', correctSubject: '一般隐患', prepare2: '其他', dataMonth: '否', picUrls: '市公路中心', userName: '' })
  expect(namesOf(visit.imageList)).toEqual(['fence.jpg'])

  const saved = await firstRow('getSupervisionVisitPage')
  expect(saved.userName).toMatch(/fence\.jpg$/)
  await swipe(cards().first(), '编辑')
  await shows('编辑')
  await button('保存').click()
  await backOn('securityList')
  // imageList carries only newly added photos, so it is empty, while the photo saved before stays
  // in userName.
  expect(await sent('saveSupervisionVisit')).toEqual({ ...saved, imageList: [] })

  await cards().first().click()
  await shows('督导服务详情')
  await expect.element(top()).toHaveTextContent(/市级行业指导督促部门市公路中心.*创建人丁静雨/)
  await button('编辑').click()
  await shows('编辑')
  await enter('督导服务对象', '北湾项目部')
  await button('保存').click()
  await backOn('securityList')
  await expect.element(cards().first()).toHaveTextContent('北湾项目部')
})

test('the filter sends texts, one code and two spans of whole days', async () => {
  await openList('security/securityList')
  await filterBy(async (panel) => {
    for (const option of ['重大隐患', '省级', '否', '上级检查']) await button(option, panel).click()
    // Both end days are picked but only one start day, which leaves startTime2 null and shows that
    // the two spans are filled independently.
    for (const box of ['结束时间', '结束时间', '开始时间'] as const) await pickToday(panel, box)
  })
  // superviseType is the only choice sent as a code. A start day is widened to its first second
  // and an end day to its last, so the end day itself is included.
  await asks('getSupervisionVisitPage').toEqual({
    pageNo: 1, pageSize: 10, keyWord: '', correctSubject: '重大隐患', prepare1: '省级', dataMonth: '否', superviseType: 3,
    startTime1: aDay(' 00:00:00'), endTime1: aDay(' 23:59:59'), startTime2: null, endTime2: aDay(' 23:59:59'),
  })
})
