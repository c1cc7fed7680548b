/*
 * Drives the pages for countryside records in a browser, from the list through form, progress and
 * detail, and checks both what the screen says and what is sent to the server. `openClient` or
 * `openWith` starts a page under a test account; `answerNext` then has to be called before the
 * click whose request it is to spoil. The steps inside a test build on each other, so a record
 * added early is the one edited and deleted later.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { topPage } from '@/platform/pages'
import { mayChangeArea, walkAreas } from '@/testing/areas'
import { answerNext, asked, lastBody, openClient } from '@/testing/client'
import { reply } from '@/testing/dialogs'
import { box, shownPage } from '@/testing/reports'
import { button, cards, cell, reads, root, says, settled, shows, swipe, top } from '@/testing/screen'
import { playShell } from '@/testing/shell'
import { openWith, search } from '@/testing/structures'
import { confirmWheel } from '@/testing/wheels'

const pages = '/packages/beautifulVill/pages/BeautifulVill'
/**
 * The names follow the order of the actions listed below them, so both lists have to change
 * together.
 */
const [LIST, ADD, UPDATE, PROGRESS, RECORD, DELETE] = ['getPage', 'add', 'update', 'addDetail', 'findById', 'delete']
  .map(action => `road-event/countryside/${action}`)
const DELETION = '删除不可恢复，是否确认删除？'

const first = () => cards().first()
/**
 * Polls the texts of all alerts on the top page, so a test can compare the whole set of complaints
 * and their order.
 */
const failures = () => expect.poll(() => top().getByRole('alert').elements().map(line => line.textContent))
/**
 * Waits until the top page has no mask left, that is, until its loading is over.
 */
const loaded = () => expect.poll(() => topPage()!.mask.value).toBeNull()
async function openList(account = 'county-1', query = '') {
  await openClient(account, `${pages}Record${query}`)
  await settled()
}
/**
 * Sending takes two steps, the button and then the question; a form that fails its checks never
 * gets to the question.
 */
async function submit() {
  await button('提交').click()
  await reply('是否提交？', '提交')
}

// The first request shows the defaults: unset filters go out as null, the word as an empty text. A
// city account can walk down to a county, whereas a county account cannot change its area.
test('the list asks by word, level, year and, above the counties, by area', async () => {
  await openList('city-1')
  expect(await lastBody(LIST))
    .toEqual({ pageNo: 1, pageSize: 10, paramAreaid: 990100, periodYear: null, dataType: null, keyWord: '', startTime: null, endTime: null, isExcel: 2 })
  await search('Y00')
  await expect.element(first().getByText('Y00', { exact: true })).toBeVisible()
  await button('筛选').click()
  const panel = page.getByRole('dialog', { name: '筛选' })
  // The second button opens the wheel for the year, whose preselected value is then confirmed.
  for (const name of ['省级', '请选择']) await button(name, panel).click()
  await confirmWheel()
  await button('确定', panel).click()
  await asked(LIST).toMatchObject({ keyWord: 'Y00', dataType: 2, periodYear: expect.stringMatching(/^\d{4}$/) })
  await walkAreas('临澜市', '平澜县')
  await asked(LIST).toMatchObject({ paramAreaid: 990124 })

  await openList()
  expect(mayChangeArea()).toBe(false)
})

test('a record is added, given progress, edited and deleted', async () => {
  await openList('county-1', '?title=乡村路')
  await button('新增').click()
  await shows('添加乡村路')
  await button('提交').click()
  // An empty form names every missing field at once.
  await failures().toEqual(['请选择路线', '请选择周期', '请输入建设规模', '请输入已完成规模'])
  await cell('线路简称').click()
  await shows('选择路线')
  await top().getByText('石塘至枫林公路').click()
  await expect.element(box('终点桩号米')).toHaveValue('401')
  await cell('周期(年度)').click()
  await confirmWheel()
  // The completed scale is given as 0, which has to pass as an answer and not as a missing one.
  // Emptying the start pile brings up its own complaint next.
  for (const [name, text] of [['建设规模', '4.35'], ['已完成规模', '0'], ['起点桩号公里', ''], ['起点桩号米', '']]) await box(name).first().fill(text)
  await button('提交').click()
  await says('请输入起点桩号')
  await box('起点桩号公里').fill('12')
  await box('起点桩号米').fill('50')
  // The first sending is lost on the network; the form must keep its input, so that a second one
  // succeeds without typing anything again.
  await answerNext({ path: ADD, drop: true })
  await submit()
  await says('网络异常')
  await submit()
  await shows('乡村路')
  await expect.element(first()).toHaveTextContent(/石塘至枫林公路.*4\.35km.*0km/)
  const added = await lastBody(ADD)
  // The metres are padded to three digits: 12 and 50 become '12.050', since '12.50' would mean 500
  // metres. The scales go out as numbers, the piles as text.
  expect(added).toEqual({
    id: null, rdPathName: '石塘至枫林公路', rdPathCode: 'X201', areaName: null, areaid: null, startPile: '12.050', endPile: '16.401',
    periodYear: expect.stringMatching(/^\d{4}$/), constructionScale: 4.35, completedScale: 0, dataType: 3,
  })

  await button('更新进展', first()).click()
  await reads('石塘至枫林公路-X201')
  await button('提交').click()
  await failures().toEqual(['请选择填报进度月份', '请输入截止目前为止总建设规模'])
  await cell('填报进度月份').click()
  await confirmWheel()
  await box('总建设规模').fill('1.2')
  await submit()
  await shows('乡村路')
  await expect.element(first()).toHaveTextContent('已完成规模1.2km')
  // The month must lie in the year chosen for the record, whatever year the wheel stood on.
  expect(await lastBody(PROGRESS)).toEqual({ countrysideId: 15, smileage: 1.2, remark: '', progressMonth: expect.stringContaining(`${added.periodYear}-`) })

  await first().click()
  // Read back for display, '12.050' shows its metres without the padding.
  await reads('起点桩号K12+50终点')
  await button('编辑').click()
  await shows('编辑美丽乡村')
  await expect.element(box('起点桩号米')).toHaveValue('50')
  await top().getByRole('radio', { name: '国家级' }).click()
  await submit()
  await shownPage('Info')
  await reads('国家级')
  // The update carries the whole record, including the area that was null when it was added and
  // the scale that the progress has raised to 1.2.
  expect(await lastBody(UPDATE)).toEqual({ ...added, id: 15, areaName: '云溪县', areaid: 990123, completedScale: 1.2, dataType: 1 })

  await button('删除').click()
  await reply(DELETION, '删除')
  await shows('乡村路')
  // With the added record gone, another one leads the list.
  await expect.element(first()).toHaveTextContent('云溪至东湾公路')
})

// The edit form shows the failure and still fills itself from the row it was opened with, here
// route Y001.
test('a refused deletion keeps its row, and an edit whose record cannot be read starts from the row', async () => {
  await openList()
  await answerNext({ path: DELETE, body: { code: 500, desc: '已有进展，不能删除' } })
  await swipe(first(), '删除')
  await reply(DELETION, '删除')
  await says('已有进展，不能删除')
  await answerNext({ path: RECORD, body: { code: 500, desc: '查询失败' } })
  await swipe(first(), '编辑')
  await says('查询失败')
  await reads('线路代码*Y001')
})

// The edit is saved but the detail's reading after it is dropped. The detail then offers a retry,
// and the next edit must start from the saved 7.7.
test('a detail that has missed the last edit offers the next one only once it has read that', async () => {
  await openList()
  await first().click()
  await shownPage('BeautifulVillInfo')
  await loaded()
  await button('编辑').click()
  await reads('线路代码*Y001')
  await box('建设规模').fill('7.7')
  await answerNext({ path: RECORD, drop: true })
  await submit()
  await shownPage('BeautifulVillInfo')
  await button('加载失败，点击重试').click()
  await reads('建设规模7.7km')
  await button('编辑').click()
  await expect.element(box('建设规模')).toHaveValue('7.7')
})

// The question depends on what the form holds, not on what was typed: an edit and a progress with
// an existing remark both ask, although the test changes nothing in them.
test('an untouched new form closes at once; a filled one asks first', async () => {
  await openList()
  await button('新增').click()
  await shows('添加美丽乡村')
  await button('取消').click()
  await shows('美丽乡村')
  await swipe(first(), '编辑')
  await reads('线路代码*Y001')
  await button('返回').click()
  await reply('是否取消上报，已填写信息将不会保存')
  await shows('美丽乡村')
  await button('更新进展', cards().nth(1)).click()
  await expect.element(box('备注')).toHaveValue('路基已完成，正在铺筑路面。')
  await button('取消').click()
  await reply('是否取消提交，已填写信息将不会保存')
  await shows('美丽乡村')
})

// With a record of 2019 the wheel offers that year alone, and confirming it untouched gives
// December.
test('the month of a progress stays inside the year of its record', async () => {
  await openWith('county-1', `${pages}Update`, { info: { id: 14, periodYear: '2019' } })
  await loaded()
  await cell('填报进度月份').click()
  await expect.poll(() => root().querySelector('.van-picker-column')?.textContent).toMatch(/^2019\D*$/)
  await confirmWheel()
  await reads('2019-12')
})

// The opener gets its result exactly once in both modes, while only `ohh5` also sends
// `WEB_BACKWARD`. The form is opened with an id alone, so the route code on screen shows that the
// record was read.
test.each([['ohh5', 1], ['androidh5', 0]])('in the mode %s a saved form asks the shell to step back %i times, and tells its opener', async (mode, steps) => {
  const onResult = vi.fn()
  await openWith('county-1', `${pages}Report?isAdd=false`, { info: { id: 13 } }, { onResult })
  await reads('线路代码*Y002')
  const { told } = playShell(mode)
  await submit()
  await expect.poll(() => onResult.mock.calls).toEqual([[{ status: true }]])
  expect(told('WEB_BACKWARD')).toHaveLength(steps)
})

test('the arrow of the list asks the shell in every shell mode', async () => {
  await openList()
  const { told } = playShell('iosh5')
  await button('返回').click()
  expect(told('WEB_BACKWARD')).toHaveLength(1)
})
