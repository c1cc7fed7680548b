/*
 * Browser tests that fill in the shared visit form as a bridge patrol, a general sign-in and a
 * tunnel patrol, through real clicks on the rendered page. Most tests open the form with the
 * messages an opener would send, act on it, and then compare the last request body or the opener's
 * callback with what a user should have caused. Scripted answers and spies on StructureApi stand
 * in for failures and late replies. Request counts are read before and after an action, because
 * the test client may have seen earlier calls to the same path.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { StructureApi } from '@/core/structures/StructureApi'
import { getUserInfo } from '@/core/user'
import { topPage } from '@/platform/pages'
import { answerNext, asked, lastBody, timesCalled } from '@/testing/client'
import { box, button, shownPage } from '@/testing/reports'
import { says } from '@/testing/screen'
import { playShell } from '@/testing/shell'
import {
  addPhotos, chooseRow, describeSite, exactly, inspects, onTop, openWith, pickPlace, submitForm, titled, topText,
} from '@/testing/structures'

const bridgeForm = '/packages/bridge/pages/daily/BridgeDailyPatrolAdd'
const signInForm = '/packages/bridgeTunnelSignIn/pages/record/BTSiginAdd'
const tunnelForm = '/packages/tunnel/pages/signIn/TunnelSignInAdd'
const ADD = inspects('addBridgeTunnelInspect')
const UPDATE = inspects('updateBridgeTunnelInspect')
const NEAR_BRIDGE = 'road/bridge/getNearBridge'
const NEAREST = '云溪二号桥'
/**
 * This tunnel lies at longitude 118.707374 and latitude 24.821955, written longitude first. The
 * distance test below depends on these numbers.
 */
const tunnel = { id: 5, name: '白鹭隧道', code: 'X208990123U0005', townName: '白鹭镇', mapAxis: '118.707374,24.821955', centerPile: 1.599 }

/**
 * The star is the mark of a required field, so this matches the name row and not the same name
 * elsewhere on the page.
 */
const named = (text: string) => topText().toContain(`名称*${text}`)
/**
 * The texts come in page order, so the lists expected below also fix the order of the messages:
 * place, category, structure, remark.
 */
const faults = () => expect.poll(() => onTop('[role=alert]').map(fault => fault.textContent))

async function pickCategory(name: string) {
  await button('类别').click()
  await page.getByRole('button', { name, exact: true }).click()
  // The picker must have settled on the option before it is confirmed, or the button could take
  // the option that was selected before.
  await expect.poll(() => document.querySelector('.van-picker-column__item--selected')?.textContent).toBe(name)
  await button(/^确[定认]$/).click()
}

/** Holds back the answers of the look-up until the test lets them go. */
function holdNearestBridge() {
  // The real method is taken before the spy replaces it; read inside the mock, it would be the
  // mock itself and call itself without end.
  const real = StructureApi.getNearBridge
  let release!: () => void
  const released = new Promise<void>((done) => { release = done })
  // The call is recorded at once, but the real request goes out only after the release. Later
  // calls find the promise already resolved and pass straight through.
  const spy = vi.spyOn(StructureApi, 'getNearBridge').mockImplementation(point => released.then(() => real(point)))
  onTestFinished(() => spy.mockRestore())
  return {
    asked: () => expect.poll(() => spy.mock.calls.length).toBeGreaterThan(0),
    async answer() {
      release()
      await spy.mock.results[0].value
      // One more frame lets the form render the late answer. Without it, a check that nothing
      // changed could pass before the answer had any chance to change something.
      await new Promise(requestAnimationFrame)
    },
  }
}

// Three sends are made from one filled form: the backend refuses the first, the network fails the
// second and the third succeeds. The user must not have to enter anything again in between.
test('a bridge patrol takes the nearest bridge, is checked in order, survives failures and is sent as bare pictures', async () => {
  const onResult = vi.fn()
  await openWith('county-3', bridgeForm, { menuItem: { menuName: '桥梁夜间巡查' }, info: null }, { onResult })
  await titled('添加桥梁夜间巡查')
  await named(NEAREST)
  await exactly('提交').click()
  // Only the remark is missing, since the place and the nearest bridge have been filled in. The
  // missing photos are not mentioned until the fields are complete.
  await faults().toEqual(['请输入现场描述'])
  await box('现场描述').fill('未见异常')
  await exactly('提交').click()
  await says('至少选择两张图片')
  await addPhotos(2)
  // Two photos are both the least and the most that the form takes, so the button to add one
  // disappears with the second.
  await expect.element(button('添加图片')).not.toBeInTheDocument()

  await answerNext({ path: ADD, body: { code: 500, desc: '今日已巡查' } })
  await submitForm()
  await says('今日已巡查')
  // Only one call is rejected; after it the spy falls back to the real method, which lets the
  // third attempt reach the test client.
  const cut = vi.spyOn(StructureApi, 'saveBridgeTunnelInspect').mockRejectedValueOnce(new TypeError('Failed to fetch'))
  onTestFinished(() => cut.mockRestore())
  await submitForm()
  await says('网络异常')
  await submitForm()
  // Comparing the whole list of calls proves that the two failed attempts did not tell the opener
  // anything.
  await expect.poll(() => onResult.mock.calls).toEqual([[{ status: true }]])
  await shownPage('first')
  // A JPEG in base64 begins with /9j/. Anchoring the pattern at the start rules out a data URL
  // prefix.
  const jpeg = expect.stringMatching(/^\/9j\//)
  expect(await lastBody(ADD)).toEqual({
    address: expect.stringContaining('云溪镇'), objectCode: 'Y001990123L0036', bridgeTunnelName: NEAREST, rdPathCode: 'Y001', checkObjectType: '桥梁',
    gps: expect.stringMatching(/^118\.57\d+,24\.81\d+$/), remark: '未见异常', imgurls: [jpeg, jpeg], updateImageUrls: '', imgurlsStr: '',
    townCode: '990123101', townName: '云溪镇',
  })
})

// Opened with neither a message nor isAdd, the form stays empty and can be left without a
// question. With isAdd=1 it looks up the nearest bridge by itself, and leaving then has to be
// confirmed.
test('without input the form does not locate, names all that is missing, and asks before leaving only once it has changed', async () => {
  const before = await timesCalled(NEAR_BRIDGE)
  await openWith('county-3', bridgeForm)
  await exactly('提交').click()
  await faults().toEqual(['请选择当前位置', '请选择桥梁', '请输入现场描述'])
  expect(await timesCalled(NEAR_BRIDGE)).toBe(before)
  await exactly('取消').click()
  await shownPage('first')

  await openWith('county-3', `${bridgeForm}?isAdd=1`)
  await named(NEAREST)
  await button('返回').click()
  await expect.element(page.getByText('是否取消上报，已填写信息将不会保存')).toBeVisible()
  await exactly('确定').click()
  await shownPage('first')
})

// The order matters: the look-up must be under way before another bridge is chosen, and its answer
// must arrive after that choice. A newly picked place starts a fresh look-up, whose result does
// replace the chosen bridge.
test('a late nearest bridge leaves the chosen one alone; a place picked after that brings its own', async () => {
  const near = holdNearestBridge()
  await openWith('county-3', bridgeForm, { info: null })
  await near.asked()
  await button('编码').click()
  await chooseRow('西墩一号桥')
  await named('西墩一号桥')
  await near.answer()
  await named('西墩一号桥')
  await pickPlace(118.544, 24.8177)
  await named('北桥大桥')
})

test('an edit keeps address, bridge and the photo that stays, which goes back as a whole address', async () => {
  await openWith('county-1', '/first')
  const query = { pageNo: 1, pageSize: 1, checkObjectType: '桥梁', startTime: null, endTime: null, keyWord: '北桥大桥' }
  const stored = async () => (await StructureApi.getBridgeTunnelInspectPage(query)).data.list[0]
  const record = await stored()
  // Only the second stored photo is kept, which leaves room for exactly one new photo under the
  // limit of two.
  const kept = record.imgurlsStr!.split(';')[1]
  const before = await timesCalled(NEAR_BRIDGE)
  await openWith('county-1', bridgeForm, { info: { ...record, imgurlsStr: kept } })
  await titled('编辑桥梁日常巡查')
  await addPhotos(1)
  await submitForm()
  await shownPage('first')
  const address = getUserInfo().systemDomain + kept
  // The new photo travels alone in imgurls, while the kept one goes back with the domain in front
  // in both text fields. Spreading the record checks that its other fields return unchanged.
  expect(await lastBody(UPDATE)).toEqual({ ...record, imgurls: [expect.any(String)], updateImageUrls: address, imgurlsStr: address })
  expect(await timesCalled(NEAR_BRIDGE)).toBe(before)
  // Read back, the kept photo is a path without the domain again, followed by the path of the
  // upload.
  expect((await stored()).imgurlsStr!.split(';')).toEqual([kept, expect.stringMatching(/^\/upload\//)])
})

test('a sign-in needs its category first, and never keeps a structure of the other kind', async () => {
  await openWith('county-3', `${signInForm}?title=桥隧记录&isAdd=true`)
  await titled('添加桥隧记录')
  await topText().toContain('云溪镇')
  await button('名称').click()
  await says('请先选择类别')
  await pickCategory('桥梁')
  await named(NEAREST)
  // An empty answer means that no tunnel is near. The name must then fall back to 请选择 instead of
  // keeping the bridge found before.
  await answerNext({ path: 'road/tunnel/getNearTunnel', body: { code: 200, data: [] } })
  await pickCategory('隧道')
  await named('请选择')
  await button('名称').click()
  await topText().toContain('所有隧道')
  await chooseRow('白鹭隧道')
  await named('白鹭隧道')
})

// The stored category is not taken over into the form, so it has to be picked again. Picking 隧道
// drops the stored bridge, and the messages follow without another press of the submit button.
test('a stored sign-in is edited without its category, and its bridge does not become a tunnel', async () => {
  const info = { id: 1, checkObjectType: '桥梁', bridgeTunnelName: '北桥大桥', objectCode: 'L1', address: '桥头', gps: '100,20', remark: '好' }
  await openWith('county-3', signInForm, { info })
  await titled('编辑桥隧记录')
  await exactly('提交').click()
  await faults().toEqual(['请选择类别'])
  await pickCategory('隧道')
  await faults().toEqual(['请选择名称'])
})

test('at a fixed structure only the place changes; from afar it is refused; the shell steps back once and the opener is told', async () => {
  // A tap on the arrow before the shell has stepped back.
  const onResult = vi.fn(() => (button('返回').element() as HTMLElement).click())
  await openWith('county-3', `${signInForm}?title=隧道巡查&isAdd=true&type=隧道&isFixed=true`, { selectInfo: tunnel }, { onResult })
  await topText().toContain('云溪镇')
  for (const row of ['类别', '名称', '编码']) await expect.element(button(row)).not.toBeInTheDocument()
  await describeSite()
  await exactly('提交').click()
  // The located place is at about longitude 118.57, some 13 km west of the tunnel, which is beyond
  // the reach of this form.
  await says('当前位置距离隧道过远')

  await button('当前位置').click()
  await expect.poll(() => onTop('img[src$="select_tunnel.png"]').length).toBe(1)
  // Nearer to another tunnel than to its own, and still within reach.
  await topPage()!.answer('mapLocation', { address: '洞口', longitude: 118.7, latitude: 24.86 })
  // The place 118.7, 24.86 is about 0.7 km west and 4.2 km north of the tunnel, so roughly 4.3 km
  // away and accepted. The shell is played only from here on, to catch what the form tells it
  // after sending.
  const shell = playShell('ohh5')
  await submitForm()
  await expect.poll(() => onResult.mock.calls.length).toBe(1)
  // The callback presses the back arrow while the form is already leaving, and still the shell may
  // be told only once; a second step would close the opener's page as well.
  expect(shell.told('WEB_BACKWARD')).toHaveLength(1)
  // The page is still standing after the send, so the disabled button is what prevents a second
  // record.
  await expect.element(exactly('提交')).toBeDisabled()
  expect(await lastBody(ADD)).toMatchObject({ objectCode: tunnel.code, checkObjectType: '隧道', gps: '118.7,24.86', address: '洞口' })
})

// The menu code 108873 becomes detailType 201, which has to appear both in the chooser's query and
// in the saved record. Unlike the sign-in at a fixed structure, this form returns to the first
// page itself and sends the shell no WEB_BACKWARD.
test('a tunnel patrol carries the kind of its menu, has no limit, and goes back by itself also in the shell', async () => {
  const onResult = vi.fn()
  await openWith('county-3', tunnelForm, { info: null, menuItem: { menuName: '隧道经常检查', menuUrl: '108873' } }, { onResult })
  await named('南山隧道')
  await button('名称').click()
  await asked(inspects('getBridgeOrTunnelByIsInspect')).toMatchObject({ keyWord: '', checkObjectType: '隧道', detailType: 201 })
  await chooseRow('古田隧道')
  await describeSite()
  const shell = playShell('ohh5')
  await submitForm()
  await expect.poll(() => onResult.mock.calls.length).toBe(1)
  await shownPage('first')
  expect(shell.told('WEB_BACKWARD')).toEqual([])
  expect(await lastBody(ADD)).toMatchObject({ detailType: 201, bridgeTunnelName: '古田隧道', checkObjectType: '隧道' })
})
