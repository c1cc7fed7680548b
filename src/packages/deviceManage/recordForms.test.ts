/*
 * Checks the forms that file and edit records: what they send, what they say on failure, and what
 * they leave behind when abandoned. Refusals, lost connections and slow answers are arranged
 * before the tap that sends the request, since they apply to the next call of a path. Forms that
 * look up the user's place are tested with a held position, which the test releases or fails at a
 * chosen moment.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { goBack, openPage, topPage } from '@/platform/pages'
import { answerNext, asked, calls, holdNext, lastBody, openClient, timesCalled } from '@/testing/client'
import { reply } from '@/testing/dialogs'
import { addPhoto, barButtons, button, card, cell, equipment, material, pickAsset, said, says, settled, shows, swipe, top } from './testing'

/**
 * Goes through the list, so that the form has a page to return to once it is filed.
 */
async function openForm(list: string, title: string) {
  await openClient('county-3', list)
  await button('新增').click()
  await shows(title)
}

/** The device answers for its position when the test says so. */
function holdPosition() {
  // The empty implementation leaves the form waiting. Its two callbacks are kept in the spy's
  // first call, so find and fail work only after a form has asked.
  const spy = vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation(() => {})
  onTestFinished(() => spy.mockRestore())
  return {
    asked: () => spy.mock.calls.length,
    find: () => spy.mock.calls[0][0]({ coords: { longitude: 118.571, latitude: 24.821 } } as GeolocationPosition),
    fail: () => spy.mock.calls[0][1]!({ message: '未授权定位' } as GeolocationPositionError),
  }
}

test('a transfer is filed without its other marked cells, and keeps its mask until it leaves', async () => {
  const path = 'vl/Material/operate/addMaterialOperate'
  await openForm(`${material}allot/deviceManageAllotTable`, '添加调拨管理')
  const form = topPage()!
  await pickAsset('WZ-2017-001')
  await expect.element(cell('调拨地点')).toHaveTextContent('云溪')
  await cell('调入道班').click()
  await shows('选择道班')
  // Radios hold a single squad: the second tap replaces the first, and 柳湾道班 is the one sent.
  for (const name of ['石塘道班', '柳湾道班']) await top().getByRole('radio', { name }).click()
  await button('确定').click()
  await shows('添加调拨管理')
  await addPhoto()

  // With an empty desc the form falls back on its own words.
  await answerNext({ path, body: { code: 500, desc: '' } })
  await button('提交').click()
  await says('添加失败')
  // The mask has to go after a refusal, or the form could not be sent again.
  expect(form.mask.value).toBeNull()

  // Hooked before the second tap, because the mask can only be read at the very moment the page
  // unloads.
  const maskAtLeaving = new Promise(done => form.hook('unload', () => done(form.mask.value?.text)))
  await button('提交').click()
  expect(await maskAtLeaving).toBe('正在提交中...')
  // 提交 sends isApp 2, which the list then shows as 未上报. The squad is sent by name and by id.
  expect(await lastBody(path)).toMatchObject({ operate: 3, isApp: 2, location01: null, caption: null, arriveUserName: '柳湾道班', arriveUserId: 7004 })
  await expect.element(card('WZ-2017-001')).toHaveTextContent('未上报统一编码WZ-2017-001调拨原因-')
})

test('material upkeep is picked and filed through the equipment service, and shows in its list', async () => {
  await openForm(`${material}upkeep/deviceManageUpkeepTable`, '添加保养管理')
  expect(barButtons()).toEqual(['提交'])
  // The form belongs to the equipment pages even when opened from the materials, so its picker
  // offers machines.
  await pickAsset('SB-2017-001')
  for (const [label, chosen] of [['年份', /\d{4}/], ['保养日期(月份)', /1$/]] as const) {
    await cell(label).click()
    await top().getByRole('dialog').last().getByRole('button', { name: /确[定认]/ }).click()
    await expect.element(cell(label)).toHaveTextContent(chosen)
    // Waits for the picker to close, or last() in the next round could find the old dialog.
    await expect.element(top().getByRole('dialog')).not.toBeInTheDocument()
  }
  await top().getByLabelText('保养项目').fill('换季保养')
  await top().getByLabelText('异常现象处理').fill('无异常')
  await expect.element(top().getByText('3/200')).toBeVisible()
  await addPhoto()
  await button('提交').click()
  await shows('保养管理')
  await expect.element(card('换季保养')).toBeVisible()
  // The month goes out as plain text without a leading zero.
  expect(await lastBody('vl/equipment/operate/addEquipmentOperate')).toMatchObject({ operate: 1, isApp: 2, belongYear: expect.stringMatching(/^\d{4}$/), belongMonth: '1' })
})

test('an edit that failed and was abandoned leaves the row of the list alone', async () => {
  const path = 'vl/equipment/operate/upDateEquipmentOperate'
  await openClient('county-3', `${equipment}scrap/deviceManageScrapTable`)
  await swipe(card('未上报'), '编辑')
  await shows('编辑报废管理')
  await top().getByLabelText('报废原因').fill('改到一半')
  await button('删除').first().click()
  // A dropped connection is reported as 编辑异常, unlike a refusal by the server, which is a 失败.
  await answerNext({ path, drop: true })
  await button('保存').click()
  await says('编辑异常')
  const { picUrls, picUrl, picFiles } = await lastBody(path)
  // Removing a picture shortens picUrl alone: picUrls still carries both, and picUrl is the second
  // of them.
  expect([picUrls.length, picUrl, picFiles]).toEqual([2, picUrls[1], []])

  // With the last picture gone the form stops at its own check, so the count at the end stays at
  // one request.
  await button('删除').click()
  await button('保存').click()
  await says('请上传设备图片')
  await goBack()
  await settled()
  expect(card('改到一半').elements()).toEqual([])
  expect(await calls(path)).toHaveLength(1)
})

test('the result of a repair keeps the pictures that were not removed', async () => {
  const path = 'vl/equipment/operate/toWX'
  await openClient('county-3', '/pages/other/Other')
  ;(await openPage(`${equipment}maintain/deviceManageMaintainWx`)).emit('senderModel', { id: 1, equipName: '轮式装载机', wxPicUrl: '/a.jpg;/b.jpg' })
  await shows('维修情况')
  await button('删除').first().click()
  await answerNext({ path, drop: true })
  await button('提交').click()
  // Saved pictures are one string parted by semicolons, so removing the first of "/a.jpg;/b.jpg"
  // leaves "/b.jpg".
  await asked(path).toMatchObject({ wxPicUrl: '/b.jpg', wxPicFiles: [] })
})

test('who leaves in the middle of sending a result gives it up, or it could undo a newer one', async () => {
  await openClient('county-3', `${equipment}maintain/deviceManageMaintainTable`)
  await button('维修情况').first().click()
  await shows('维修情况')
  await addPhoto()
  const result = holdNext('vl/equipment/operate/toWX')
  await button('提交').click()
  // The request must be under way before the user goes back, otherwise there is nothing to give
  // up.
  await result.asked
  const loads = await timesCalled('vl/equipment/operate/getOperatePage')
  history.back()
  await reply('正在提交')
  await shows('维修管理')
  // The list is read once more although the held answer was never released, since the result may
  // have reached the server.
  await expect.poll(() => timesCalled('vl/equipment/operate/getOperatePage')).toBe(loads + 1)
})

// The saved place 修 gives way to the address that is found, while 镇修理厂 is kept.
test.each([
  ['修', '云溪县'],
  ['镇修理厂', '镇修理厂'],
])('a late position leaves the place "%s" as "%s"', async (location01, shown) => {
  const position = holdPosition()
  await openClient('county-3', '/pages/other/Other')
  ;(await openPage(`${equipment}maintain/deviceManageMaintainAdd`)).emit('senderModel', { id: 1, location01 })
  await shows('编辑维修管理')
  position.find()
  // A second form asks later, and so gets its address later.
  const edited = cell('维修地点').element()
  // Lifts the hold, so that the second form gets a position without the test's help.
  vi.mocked(navigator.geolocation.getCurrentPosition).mockRestore()
  await openPage(`${equipment}allot/deviceManageAllotAdd`)
  await shows('添加调拨管理')
  await expect.element(cell('调拨地点')).toHaveTextContent('云溪县')
  // The second form lies on top by now, so the first is read through the element kept earlier.
  await expect.poll(() => edited.textContent).toContain(shown)
})

// Of these three forms only the transfer of materials reports the failure; the others stay silent.
test.each([
  [`${material}allot/deviceManageAllotAdd`, '未授权定位'],
  [`${equipment}allot/deviceManageAllotAdd`, undefined],
  [`${material}maintain/deviceManageMaintainAdd`, undefined],
])('without a position %s says %s', async (route, text) => {
  const position = holdPosition()
  await openClient('county-3', route)
  await topPage()!.greeted
  // Discards what was said while opening, so that the last line sees only what the failure caused.
  said()
  position.fail()
  // Nothing but promises lies between the device's answer and the message.
  await new Promise(done => setTimeout(done))
  expect(said()).toBe(text)
})

test('a scrapping starts without a place', async () => {
  const position = holdPosition()
  await openClient('county-3', `${equipment}scrap/deviceManageScrapAdd`)
  await expect.element(cell('报废地点')).toHaveTextContent('请选择')
  // Checked once the cell is on screen, when a form that wanted a position would have asked for
  // it.
  expect(position.asked()).toBe(0)
})
