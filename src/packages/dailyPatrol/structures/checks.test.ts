/*
 * Drives the structure check pages in a real browser against a simulated service, from choosing
 * place and structure to the saved record and its detail. `answerNext` replaces coming answers for
 * one path and has to be set before the click or page load that asks. `calls`, `timesCalled` and
 * `lastBody` then show what was really sent.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerNext, calls, holdNext, lastBody, openClient, timesCalled } from '@/testing/client'
import { button, shownPage } from '@/testing/reports'
import { says } from '@/testing/screen'

const PAGES = '/packages/dailyPatrol/page/bridge'
const [SUBMIT, COMPLETION, ITEMS] = ['submit', 'dashboard/userCompleteInfo', 'dict/list'].map(action => `road-inspect/patrol/${action}`)
const time = expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/)
/**
 * A locator is evaluated at each use, so this one constant follows the picker through reloads and
 * filters.
 */
const rows = page.getByRole('radio')

/**
 * Ends by waiting for the form to be shown again, so callers can press its buttons at once. It
 * expects the form to be open.
 */
async function choosePlace() {
  await button('巡查位置').click()
  await shownPage('currentLocation')
  await button('定位').click()
  await expect.element(page.getByText('云溪县').first()).toBeVisible()
  await button('确定').click()
  await shownPage('BridgeCheckAdd')
}

test('a check asks for place and structure, sends every item though its group stayed folded, and stays after a failure', async () => {
  await openClient('county-3', `${PAGES}/PatrolDaily?inspectType=5`)
  await expect.element(page.getByRole('heading', { name: '桥梁日常巡查' })).toBeVisible()
  await expect.element(button(/^全部\(\d+\)$/)).toBeVisible()
  await button('开始巡查').click()
  // Saving too early checks the order of the demands: first the place, then the structure, whose
  // message names the culvert because the address has `inspectType=5`.
  await button('保存').click()
  await says('请选择巡查位置')
  await choosePlace()
  await button('保存').click()
  await says('请选择涵洞名称')

  await button('涵洞名称').click()
  await rows.filter({ hasText: 'G371990123H0001' }).click()
  await button('确定').click()
  // Only one answer is replaced, so the second press of 保存 succeeds with the form's contents still
  // in place.
  await answerNext({ path: SUBMIT, body: { code: 500 } })
  await button('保存').click()
  await says('保存失败')
  await button('保存').click()
  await shownPage('bridge/PatrolDaily')

  const { body } = (await calls(SUBMIT)).at(-1)!
  // The whole body is compared, so an extra or missing field fails. `mapAxis` has the longitude
  // first, and the four items carry the codes 501 to 504 with the default 0 although 巡查内容 was
  // never unfolded.
  expect(body).toEqual({
    location: body.address, address: expect.stringContaining('云溪县'), mapAxis: `${body.longitude},${body.latitude}`,
    longitude: expect.any(Number), latitude: expect.any(Number), inspectType: 5, adminUserId: 102, channel: 'h5', status: 1,
    startTime: time, endTime: time, name: 'G371线西墩涵洞', code: 'G371990123H0001', files: [],
    checkItems: ['进出水口', '涵身', '涵底铺砌', '涵顶路面'].map((itemName, i) => ({ itemCode: `50${i + 1}`, itemName, isAbnormal: 0, description: null })),
  })
})

test('an abnormal item is sent with its description', async () => {
  await openClient('county-3', `${PAGES}/BridgeCheckAdd`)
  await choosePlace()
  await button('桥梁名称').click()
  await rows.first().click()
  await button('确定').click()
  await button('巡查内容 展开').click()
  // `nth(1)` is the second exact 异常 on the page, that of the second item; the first item must stay
  // at 0.
  await page.getByText('异常', { exact: true }).nth(1).click()
  await page.getByRole('textbox', { name: '异常描述' }).fill('橡胶条脱落')
  await button('保存').click()
  await says('提交成功')
  expect((await lastBody(SUBMIT)).checkItems.slice(0, 2)).toMatchObject([{ isAbnormal: 0 }, { isAbnormal: 1, description: '橡胶条脱落' }])
})

async function fillCheck() {
  await openClient('county-3', `${PAGES}/BridgeCheckAdd`)
  await choosePlace()
  await button('桥梁名称').click()
  await rows.first().click()
  await button('确定').click()
}

// Both faults leave open whether items exist, so saving is blocked, unlike the refusals in the
// next table.
test.each([
  ['no answer', { drop: true }],
  ["a gateway's page", { status: 502, body: '<html>' }],
])('after %s to the question for its items a check isn\'t sent until they have come', async (_, fault) => {
  await answerNext({ path: ITEMS, ...fault })
  await fillCheck()
  // Counted before the first attempt, because both blocked attempts below must leave this number
  // unchanged.
  const before = await timesCalled(SUBMIT)
  await button('保存').click()
  await says('巡查内容加载失败，请点击重试')
  const items = holdNext(ITEMS)
  await page.getByRole('button', { name: '加载失败，点击重试' }).click()
  // Waits until the retry has been asked, so that the count taken next includes it. A press on
  // 加载中... must then add no second request.
  await items.asked
  const asked = await timesCalled(ITEMS)
  await page.getByText('加载中...').click()
  await button('保存').click()
  await says('巡查内容尚未加载，请稍后重试')
  await items.release()
  expect([await timesCalled(SUBMIT), await timesCalled(ITEMS)]).toEqual([before, asked])
  await button('保存').click()
  await says('提交成功')
  expect((await lastBody(SUBMIT)).checkItems).toContainEqual(expect.objectContaining({ itemName: '伸缩缝', isAbnormal: 0 }))
})

// Here the server has answered that it gives no items. The check may be saved with an empty
// `checkItems`, while the retry button stays on offer.
test.each([
  ['refuses to name the items', { body: { code: 500 } }],
  ['has no such service, as a page says', { status: 404, body: '<html>' }],
  ['has no such service, as a record without a code says', { status: 404, body: { status: 404, error: 'Not Found' } }],
])('where the server %s, they can be asked for again, but a check may go without', async (_, refusal) => {
  await answerNext({ path: ITEMS, ...refusal })
  await fillCheck()
  await expect.element(button('巡查内容 加载失败，点击重试')).toBeVisible()
  await button('保存').click()
  await says('提交成功')
  expect((await lastBody(SUBMIT)).checkItems).toEqual([])
})

test('the picker filters by tag without asking, only marks the search word, and forgets its tick with each load', async () => {
  // The statuses 1, 2 and 0 tell a checked tunnel from two that both read 未巡查, of which the tag
  // lets only status 2 through.
  const objectSections = [1, 2, 0].map(doneStatus => ({ id: doneStatus, objectName: `隧道${doneStatus}`, doneStatus }))
  // Two answers are prepared, as the search loads the list a second time.
  await answerNext({ path: COMPLETION, times: 2, body: { code: 200, data: { objectSections } } })
  await answerNext({ path: 'road-inspect/patrol/judgeDetailType', times: 2, body: { code: 500, data: 102 } })
  await openClient('county-3', `${PAGES}/BridgeCheckSelect?inspectType=6`)
  await rows.filter({ hasText: '隧道1已巡查' }).click()
  await button('未巡查').click()
  await expect.element(rows).toHaveTextContent('隧道2未巡查')
  // The ticked tunnel 1 is hidden by the filter, and confirming now asks for a choice, so the
  // hidden tick no longer counts.
  await button('确定').click()
  await says('请选择桥梁')

  await button('全部').click()
  await rows.filter({ hasText: '隧道0未巡查' }).click()
  await expect.element(rows.last()).toBeChecked()
  await page.getByPlaceholder('请输入隧道名称/隧道编码搜索').fill('道2')
  await expect.element(page.getByText('道2', { exact: true })).toHaveStyle({ color: '#64a45f' })
  await expect.element(rows.last()).not.toBeChecked()
  expect(rows.elements()).toHaveLength(3)
  // `detailType` is the `data` of the answer prepared above, used although its `code` is 500.
  expect(await lastBody(COMPLETION)).toEqual({ userId: 102, inspectType: 6, detailType: 102 })
})

// The first child is shown where there is one, otherwise the record itself. If the request fails,
// the row tapped in the list stays on show beside the server's message.
test.each([
  [{ code: 200, data: { name: '总表', children: [{ name: '子表' }] } }, '子表'],
  [{ code: 200, data: { name: '总表', children: [] } }, '总表'],
  [{ code: 404, desc: '记录不存在' }, '列表行'],
])('the detail of the answer %j shows %s', async (body, name) => {
  await answerNext({ path: 'road-inspect/patrol/list', body: { code: 200, data: { list: [{ id: 7, name: '列表行', code: 'L1' }] } } })
  await openClient('county-3', `${PAGES}/PatrolDaily?inspectType=4`)
  await page.getByRole('tab', { name: '巡查记录' }).click()
  await answerNext({ path: 'road-inspect/patrol', body })
  await page.getByText('列表行').click()
  await shownPage('BridgeCheckInfo')
  if ('desc' in body) await says(body.desc)
  await expect.element(page.getByRole('heading', { name })).toBeVisible()
})
