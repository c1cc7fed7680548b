/*
 * Drives the ledger, its add form and its detail in a browser, against a test client whose answers
 * can be dropped, replaced or held back. The tests open a page by its address, act through visible
 * labels, and then check the screen and the requests sent. A planted answer has to be set up
 * before the step that asks for it.
 */
import Decimal from 'decimal.js'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerNext, asked, holdNext, lastBody, openClient, timesCalled } from '@/testing/client'
import { confirmWheel } from '@/testing/office'
import { box, shownPage } from '@/testing/reports'
import { barButtons, button, card, cards, cell, confirm, reads, root, says, settled, shows, top } from '@/testing/screen'
import { openWith, search } from '@/testing/structures'
import { formatThousands } from './MoneyManagerUtils'

const [OWN, AREA, TOTALS, TYPES, ADD] = ['getUserRecord', 'getRecordPage', 'getStatistics', 'getTypeList', 'add'].map(action => `road/fund/${action}`)
const LEDGER = '/packages/moneyManager/page/MoneyManagerPage'
const FORM = '/packages/moneyManager/page/MoneyManagerAddPage'

const totals = () => top().getByRole('region', { name: '收支合计' })
const question = () => page.getByRole('alertdialog')
async function openLedger(query = '') {
  await openClient('county-1', LEDGER + query)
  await reads('日常养护')
  await settled()
  // The totals show "--" while they are being asked for. Without this wait a test could read the
  // placeholder as a figure.
  await expect.element(totals()).not.toHaveTextContent('--')
}
async function refused(save: string, text: string) {
  await button(save).click()
  await says(text)
}
async function pick(label: string, option?: string) {
  await cell(label).click()
  await confirmWheel(label, option)
}

test('an expense is booked once and to the fen, and list, total and detail show it', async () => {
  await openLedger()
  // The second paragraph holds the expense. Its commas are taken out because Decimal can't read
  // them when the new total is worked out below.
  const spent = totals().element().querySelectorAll('p')[1].textContent!.replaceAll(',', '')
  await button('添加支出').click()
  await shows('添加资金支出')
  await refused('添加支出', '请输入经办人')
  await box('经办人').fill('何青禾')
  await refused('添加支出', '请选择支出类型')
  await pick('支出类型', '小修工程')
  // The form offers types of its own kind only, so an income type must not be on the page.
  expect(root().textContent).not.toContain('省级补助')
  await refused('添加支出', '请选择下属单位')
  await cell('下属单位').click()
  const areas = page.getByRole('dialog', { name: '当前区域' })
  await button('石塘镇', areas).click()
  await button('确定', areas).click()
  await refused('添加支出', '请输入支付单位名称')
  await box('支付单位').fill('养护中心')
  await refused('添加支出', '请输入金额')
  await box('资金').fill('1234.50')
  await refused('添加支出', '请选择支出时间')
  await pick('支出时间')

  // A dropped answer must leave the form as it was: the save that succeeds later sends the values
  // typed before this one, with nothing filled in again.
  await answerNext({ path: ADD, drop: true })
  await refused('添加支出', '提交失败')
  // Going back from a filled form asks first. Declining keeps the form open, which the clicks
  // below depend on.
  history.back()
  await expect.element(question()).toHaveTextContent('是否取消提交？已填写的信息不会保存。')
  await button('取消', question()).click()

  // Counted after the failed try, so the difference of 1 covers just the three clicks below.
  const before = await timesCalled(ADD)
  // Clicks on the element itself follow each other without a wait, which puts the second one
  // inside the first save.
  const save = button('添加支出').element() as HTMLElement
  save.click()
  save.click()
  await says('操作成功')
  // Also between the success message and the return to the ledger, another click must not book
  // again.
  save.click()
  await shows('养护资金管理')
  expect(await timesCalled(ADD)).toBe(before + 1)
  // The amount goes out as the text that was typed, with its last zero. A precision of -6 lets the
  // time differ by less than 1,000,000 / 2 = 500,000 ms, a little over eight minutes.
  expect(await lastBody(ADD)).toEqual({
    type: 2, handler: '何青禾', typeCode: 'ZC02', childUnit: '石塘镇', paymentUnit: '养护中心', fund: '1234.50',
    tradingTime: expect.closeTo(Date.now(), -6), tradingProject: '', remark: '',
  })
  // Decimal adds without binary rounding, so the expected total is exact to the fen whatever stood
  // there before.
  await expect.element(totals()).toHaveTextContent(formatThousands(new Decimal(spent).plus('1234.50').toFixed(2)))
  await card('-1,234.50').click()
  await shows('资金支出详情')
  await reads(/支出资金\s*-1,234\.50.*支出类型\s*小修工程\s*下属单位\s*石塘镇.*支出项目\s*-/)
})

test('an income has no unit; only a form that differs from its start asks before it is left', async () => {
  // The form has to open even when its types can't be had; the user is told and the other fields
  // still work.
  await answerNext({ path: TYPES, drop: true })
  await openWith('county-1', FORM)
  await says('收支类型获取失败')
  await shows('添加资金收入')
  await box('经办人').fill('何')
  expect(root().textContent).not.toContain('下属单位')
  await refused('添加收入', '请选择收入类型')
  // Emptied again, the form equals its start, so 取消 leaves without a question.
  await box('经办人').fill('')
  await button('取消').click()
  await shownPage('first')

  await openWith('county-1', `${FORM}?type=2`)
  // A single optional field is enough to make the form differ, and leaving has to be confirmed.
  await box('备注').fill('待补')
  await button('返回').click()
  await confirm()
  await shownPage('first')
})

test('the ledger of an area takes its presets from the query, and a reset clears month and kind', async () => {
  // "No" counts as false, which makes this the ledger of an area: its rows come from `AREA`, and
  // it offers no button to add an expense.
  await openClient('county-1', `${LEDGER}?isManager=No&time=2024-02&type=2&areaid=990100&level=1&areaName=${encodeURIComponent('全市')}`)
  await shows('养护资金流水')
  // February 2024 has 29 days. Area, level and kind are texts in the address and numbers in the
  // request.
  const filter = { startTime: '2024-02-01 00:00:00', endTime: '2024-02-29 23:59:59', keyWord: '', areaid: 990100, level: 1, type: 2 }
  await asked(AREA).toEqual({ pageNo: 1, pageSize: 10, ...filter })
  await asked(TOTALS).toEqual({ ...filter, onlySelf: false })
  await reads('全市')
  expect(barButtons()).not.toContain('添加支出')

  await button('筛选').click()
  await button('重置').click()
  await button('确定', page.getByRole('dialog', { name: '筛选' })).click()
  await search('补助')
  // The reset takes away the days and the kind, while area and level stay those of the query.
  await asked(TOTALS).toEqual({ ...filter, startTime: null, endTime: null, type: null, keyWord: '补助', onlySelf: false })
})

test('totals come with the first page only, and fail apart from the rows', async () => {
  await openLedger()
  const before = await timesCalled(TOTALS)
  // Bringing the last card into view is what makes the list ask for its second page.
  cards().last().element().scrollIntoView()
  await asked(OWN).toMatchObject({ pageNo: 2 })
  expect(await timesCalled(TOTALS)).toBe(before)

  // Held back so that the placeholders stay long enough to be checked, and so that the next search
  // overtakes this answer.
  const late = await holdNext(TOTALS)
  await search('日常')
  await late.asked
  await expect.element(totals()).toHaveTextContent(/--.*--/)
  // Only the rows of this search fail; its totals still have to replace the placeholders.
  await answerNext({ path: OWN, body: { code: 500, msg: '账目正在结转' } })
  await search('小修')
  await says('账目正在结转')
  await expect.element(totals()).not.toHaveTextContent('--')
  // Let go only once the newer totals are shown, as it answers a search that has been replaced.
  await late.release()

  // The reverse case: the totals fail, and the rows of the same search must still appear.
  await answerNext({ path: TOTALS, drop: true })
  await search('补助')
  await expect.element(totals()).toHaveTextContent(/加载失败.*加载失败/)
  await expect.element(card('省级补助')).toBeVisible()
})

test('rows that come as "records" go on to their next page', async () => {
  await openLedger()
  // Ten rows fill a page and `total` says 11, so one more page is due. The rows have no type name,
  // and XX9 is shown as it is.
  const records = Array.from({ length: 10 }, (_, id) => ({ id, type: 1, typeCode: 'XX9', fund: '5' }))
  await answerNext({ path: OWN, body: { code: 200, data: { records, total: 11 } } })
  await search('旧')
  await reads('XX9')
  cards().last().element().scrollIntoView()
  await asked(OWN).toMatchObject({ pageNo: 2, keyWord: '旧' })
})

test('the detail without a row says so', async () => {
  await openWith('county-1', '/packages/moneyManager/page/MoneyManagerInfoPage?id=1', { senderModel: {} })
  await reads(/养护资金详情\s*资金明细\s*--.*暂无详情数据/)
})
