/*
 * Drives the list, form and detail of the vehicle checks in a browser and looks at both the screen
 * and the last request sent. Much of it is about timing: answers of the register and the position
 * of the device are held back and let go at a chosen moment, to show that a late one doesn't
 * overwrite newer input. The rest covers the body of a save, the rights of a patroller and a
 * failing delete.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { topPage } from '@/platform/pages'
import { barButtons, button, card, cell, offered, says, shows, swipe, tab } from '@/testing/screen'
import {
  answer, asks, box, choose, COUNTY, drop, fill, foot, hold, lastSent, open, pickArea, sees, standsOn, start, tabTitles, told,
} from '../testing'

/** The device tells its position only when the test says so. */
function latePosition() {
  // The mock never calls back by itself. `arrive` calls the success callback of the first request,
  // so the page must have asked before it is used.
  const asked = vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation(() => {})
  onTestFinished(() => asked.mockRestore())
  const arrive = () => asked.mock.calls[0][0]({ coords: { longitude: 118.571, latitude: 24.821 } } as GeolocationPosition)
  return { asked, arrive }
}

/**
 * The tab takes the focus off the box, and the page looks the plate up when the box is left.
 */
async function enterPlate(label: string, plate: string) {
  await box(label).fill(plate)
  await userEvent.tab()
}

test('a check takes its driver from the register and its place from the device', async () => {
  const position = latePosition()
  await start('SiteCheckList')
  await asks('inspect/getPage', { pageNo: 1, pageSize: 10, paramAreaid: COUNTY, keyWord: '', inspectType: 1 })
  expect(tabTitles()).toEqual([])
  await open('SiteCheckAddEdit')
  // The driver's name is empty here, so the owner's name has to take its place in the form.
  await answer('tricycle/getDetailByCode', [{ driverName: '', belongName: '周大山', driverPhone: '0001' }])
  await enterPlate('车辆编号或车牌号', '澜A1')
  await expect.element(box('驾驶人')).toHaveValue('周大山')
  await expect.element(foot('提交')).toBeDisabled()
  position.arrive()
  await expect.element(cell('当前位置')).toHaveTextContent('云溪县')

  await choose('风险研判', '高')
  await choose('是否疑似异常', '是')
  await fill({ 问题说明: '超员' })
  // Going back to '否' hides the description just typed; the body below must carry it as an empty
  // string.
  await choose('是否疑似异常', '否')
  await cell('所属地').click()
  await pickArea('云溪县', '石塘镇', '确定')
  await sees('澜江省-临澜市-云溪县-石塘镇')
  await foot('提交').click()
  await told('提交成功')
  // The area is the town picked above, no longer the county. `inspectNum` 1 and `carryNum` 0 were
  // never typed: they are what blank fields send.
  expect(await lastSent('inspect/add')).toEqual({
    paramAreaid: 990123102, inspectType: 1, plateNum: '澜A1', risk: '高', isExce: '否', exceType: '', exceRemark: '', inspectNum: 1,
    driverName: '周大山', driverPhone: '0001', passenger: '', carryNum: 0,
    location: expect.stringContaining('云溪县'), mapAxis: expect.stringMatching(/^118\.\d+,24\.\d+$/),
  })
  await standsOn('SiteCheckList')
  await expect.element(card('周大山')).toHaveTextContent('高')
})

test('a late answer of the register leaves alone what was typed since, and that for an earlier plate is dropped', async () => {
  await start('SiteCheckAddEdit')
  await answer('tricycle/getDetailByCode', [{ driverName: '甲', driverPhone: '0001' }])
  const first = hold('tricycle/getDetailByCode')
  await enterPlate('车辆编号或车牌号', '澜A1')
  await first.asked
  // The plate changes while the lookup of 澜A1 is still under way, so its answer no longer belongs
  // to what the box shows.
  await box('车辆编号或车牌号').fill('澜A2')
  await first.release()
  await expect.element(box('驾驶人')).toHaveValue('')

  await answer('tricycle/getDetailByCode', [{ driverName: '乙', driverPhone: '0002' }])
  const second = hold('tricycle/getDetailByCode')
  // Filling this box also takes the focus off the plate, which sends the lookup of 澜A2 without a
  // tab.
  await fill({ 驾驶人: '自己填的' })
  await second.release()
  // The contact is checked first because its arrival proves that the answer was applied. Otherwise
  // the name below could pass simply because nothing had come yet.
  await expect.element(box('联系方式')).toHaveValue('0002')
  await expect.element(box('驾驶人')).toHaveValue('自己填的')
})

test('a minibus of the register leaves the contact alone; an unknown one is told', async () => {
  await start('CarSiteCheckAddEdit')
  await fill({ 驾驶人: '待换', 联系方式: '0009' })
  // The register doesn't know this plate: the user is told so, and the driver typed before stays.
  await enterPlate('车牌号', '澜A00000')
  await told('该车辆未在库里，请后续手动登记信息')
  await expect.element(box('驾驶人')).toHaveValue('待换')
  await enterPlate('车牌号', '澜A6239M')
  await expect.element(box('驾驶人')).not.toHaveValue('待换')
  await expect.element(box('联系方式')).toHaveValue('0009')
})

test('a position that comes after a place was picked is dropped', async () => {
  const position = latePosition()
  await start('SiteCheckAddEdit')
  // Waits for the page to ask for the position; before that, `arrive` would find no callback to
  // call.
  await expect.poll(() => position.asked.mock.calls.length).toBe(1)
  await cell('当前位置').click()
  await shows('选择位置')
  await topPage()!.answer('mapLocation', { address: '村口', longitude: 118.6, latitude: 24.9 })

  // The spy lets requests through and only records them, so the test can tell when the address of
  // the late position has been looked up.
  const lookUps = vi.spyOn(window, 'fetch')
  onTestFinished(() => lookUps.mockRestore())
  position.arrive()
  // `calls` and `settledResults` share their index, so this waits until the very address request
  // is fulfilled. Checking earlier would prove nothing about a late position.
  await expect.poll(() => lookUps.mock.calls.some(([url], at) => String(url).includes('regeo') && lookUps.mock.settledResults[at].type === 'fulfilled')).toBe(true)
  // One more round trip through the register gives the page time to handle the late address before
  // the form is sent.
  await answer('tricycle/getDetailByCode', [{ driverName: '甲' }])
  await enterPlate('车辆编号或车牌号', '澜A1')
  await expect.element(box('驾驶人')).toHaveValue('甲')
  await choose('风险研判')
  await foot('提交').click()
  await told('提交成功')
  expect(await lastSent('inspect/add')).toMatchObject({ location: '村口', mapAxis: '118.6,24.9' })
})

test('a patroller changes his own checks only, and an edit never asks for the position', async () => {
  const position = latePosition()
  await start('CarSiteCheckList', 'county-3')
  await expect.poll(tabTitles).toEqual(['在库面包车车辆 (13)', '非在库面包车车辆 (13)'])
  await tab('非在库').click()
  // The second tab has index 1 and is sent as `library` 2.
  await asks('inspect/getPage', { pageNo: 1, pageSize: 10, paramAreaid: COUNTY, keyWord: '', inspectType: 2, library: 2 })
  // The area is a number in the posted query above but text here, since the counts are fetched
  // with a GET.
  expect(await lastSent('inspect/getTotal')).toEqual({ paramAreaid: String(COUNTY) })
  // Both rows are on the same list, yet only the check that the patroller made himself offers
  // actions.
  expect([await offered(card('卢舟望')), await offered(card('丁静雨'))]).toEqual([['删除', '编辑'], []])
  await card('丁静雨').click()
  await shows('核查详情')
  expect(barButtons()).toEqual([])
  await button('返回').click()
  await standsOn('CarSiteCheckList')

  await card('卢舟望').click()
  await shows('核查详情')
  expect(barButtons()).toEqual(['删除', '编辑'])
  await foot('编辑').click()
  await shows('面包车现场核查')
  await foot('修改').click()
  await told('提交成功')
  await standsOn('CarSiteCheckList')
  // `createUserName` is no field of the form, so finding it in the body shows that the stored
  // record was sent along. The position is the stored one too.
  expect(await lastSent('inspect/update')).toMatchObject({ createUserName: '卢舟望', mapAxis: expect.stringMatching(/^118\./) })
  expect(position.asked).not.toHaveBeenCalled()

  // The request itself breaks here, so the words are those of a failure, '删除异常', and not those of
  // a refusal with a reason.
  await drop('inspect/delete')
  await swipe(card('卢舟望'), '删除')
  await told('删除不可恢复，是否确认删除？', '删除')
  await says('删除异常')
})
