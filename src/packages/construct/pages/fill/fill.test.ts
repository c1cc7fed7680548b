/*
 * Follows quality logs and monthly reports through the fill pages, under accounts that see
 * different things. The first test adds a log, repeats the submit after a lost answer, edits the
 * log from its detail and checks that counts, stamp and lists catch up. The second covers an
 * account without entry buttons and the filter by month, the third the opening of a chosen file in
 * a dialog or through the host.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { goBack } from '@/platform/pages'
import { answerNext, holdNext } from '@/testing/client'
import { button, cards, cell, says, settled, shows, tab, top } from '@/testing/screen'
import { playShell } from '@/testing/shell'
import { addFile, addPhoto, asks, backOn, confirmWheel, fillIn, namesOf, openList, path, pick, sent, tick, timesAsked } from '../../testing'

const section = (name: string) => top().getByRole('region', { name })
const entry = (title: string, kind: string) => section(title).getByRole('button', { name: kind })
const stamp = () => cards().first().getByRole('figure', { name: '质量日志填报情况' })

async function openProject(account: string) {
  await openList('fill/fillList', account)
  await cards().first().click()
  await shows('日志填报')
}

test('a quality log changes count and stamp, and is edited from its detail', async () => {
  await openList('fill/fillList', 'county-10')
  await expect.element(stamp()).toHaveTextContent('未填报')
  await cards().first().click()
  await shows('日志填报')
  await entry('数据上报', '质量日志').click()
  await shows('添加质量日志')
  await pick('记录日期')
  await fillIn({ 天气: '晴', 气温: '21℃', 工作内容: '浇筑盖板', 其他说明: '无', 施工人员: '陈工' })
  await button('提交').click()
  // The submit stops at the first required row without a value, and the date, weather and
  // temperature above this one are filled.
  await says('请输入是否施工')
  await tick('是否施工', '是')
  // The second click on 总则 takes it off again, which leaves the `隧道;路基` expected below.
  for (const tag of ['隧道', '总则', '路基', '总则']) await button(tag).click()
  await addPhoto('slab.jpg')
  await addFile('记录.txt', '上传附件')
  // The first attempt loses its answer and ends in an error, but the form keeps its values, so the
  // second submit needs no typing.
  await answerNext({ path: path('addQualityLog'), drop: true })
  await button('提交').click()
  await says('提交异常')
  await button('提交').click()
  await shows('日志填报')
  // Optional rows left blank are sent as empty strings, and so is `picUrl`, because a new log has
  // no stored paths to keep.
  expect(await sent('addQualityLog')).toMatchObject({ proId: 1, isWork: '是', areasType: '隧道;路基', userName: '陈工', keyAreas: '', picUrl: '' })
  await expect.element(entry('历史数据', '质量日志')).toHaveTextContent('已上报 13 次')
  await goBack()
  await expect.element(stamp()).toHaveTextContent('已填报')

  await cards().first().click()
  await shows('日志填报')
  await entry('历史数据', '质量日志').click()
  await shows('质量日志')
  // The form named its staff row 施工人员, so this account belongs to a building unit, and such a user
  // gets no tab for the supervisors' logs.
  expect(tab('监理单位').elements()).toEqual([])
  await cards().filter({ hasText: '工作内容：浇筑盖板' }).click()
  await shows('质量日志详情')
  await expect.element(top()).toHaveTextContent(/类型隧道、路基.*记录.txt/)
  await button('编辑').click()
  await shows('编辑质量日志')
  await fillIn({ 工作内容: '拆模养护' })
  await addPhoto('cured.jpg')
  await addFile('复检.txt', '上传附件')
  // Both must be in place before the submit: the count, to measure the increase from, and the
  // hold, to keep the detail from being refreshed. While the answer is held the page still has the
  // old record, and a click on 编辑 has to be refused.
  const [asked, refresh] = [await timesAsked('getFillProjectList'), holdNext(path('getQualityLogDetail'))]
  await button('提交').click()
  await shows('质量日志详情')
  // The record in hand is the one from before the edit.
  await button('编辑').click()
  await says('记录已修改，请刷新后再操作')
  await refresh.release()
  await expect.element(top()).toHaveTextContent(/拆模养护.*记录.txt.*复检.txt/)

  // Among the kept paths files precede pictures, so 记录.txt comes before slab.jpg. Among the new
  // uploads it is the other way round, with cured.jpg before 复检.txt.
  const { picUrl, picUrlFile, areasType } = await sent('updateQualityLog')
  expect([picUrl, namesOf(picUrlFile), areasType]).toEqual([expect.stringMatching(/记录\.txt;.*slab\.jpg$/), ['cured.jpg', '复检.txt'], '隧道;路基'])
  // One edit has to cause exactly one more request for the project list.
  await expect.poll(() => timesAsked('getFillProjectList')).toBe(asked + 1)
  await goBack()
  await backOn('projectList')
  await expect.element(cards().first()).toHaveTextContent('拆模养护')
})

test('the road chiefs\' office only reads, by unit and month', async () => {
  await openProject('county-7')
  // This account belongs to neither kind of unit, so the history row shows both counts side by
  // side.
  await expect.element(entry('历史数据', '项目月报')).toHaveTextContent(/施工单位上报 12 次\s*监理单位上报 12 次/)
  await expect.element(section('数据上报')).not.toBeInTheDocument()
  await entry('历史数据', '项目月报').click()
  await shows('项目月报')
  await tab('监理单位').click()
  // The tab supplies the first half of `logType` and the kind of record the second. Without a
  // chosen month `buildMonth` is sent as null.
  await asks('getMonthReportPage').toEqual({ pageNo: 1, pageSize: 20, proId: 1, logType: '监理月报', buildMonth: null })
  await settled()
  await expect.element(cards().first()).toHaveTextContent(/^\d{4}-\d\d监理单位$/)

  await button('时间筛选').click()
  await confirmWheel()
  await asks('getMonthReportPage').toMatchObject({ buildMonth: expect.stringMatching(/^\d{4}-\d\d$/) })
  // Once a month is set, the filter button bears that month, for example `2026年03月`, and can no
  // longer be found as 时间筛选.
  await top().getByRole('button', { name: /^\d{4}年\d\d月$/ }).click()
  await button('全部', page.getByRole('dialog')).click()
  await asks('getMonthReportPage').toMatchObject({ buildMonth: null })
})

test('a file just chosen opens in the viewer of the browser, or of the plv host', async () => {
  await openProject('county-24')
  await entry('数据上报', '项目月报').click()
  await shows('添加项目月报')
  await addFile('月报.txt', '上传附件')
  await cell('月报.txt').first().click()
  await expect.element(page.getByRole('dialog', { name: '月报.txt' })).toHaveTextContent('压实度合格')
  // The viewer takes a step in the browser history, so going back closes the dialog and leaves the
  // form with its file, which is opened again below.
  history.back()
  await expect.element(page.getByRole('dialog', { name: '月报.txt' })).not.toBeInTheDocument()

  const showPDF = vi.fn()
  playShell('plv')
  Object.assign(window, { plvApp: { showPDF } })
  onTestFinished(() => { Reflect.deleteProperty(window, 'plvApp') })
  await cell('月报.txt').first().click()
  // The host gets the content as bare Base64. A data URL would fail the pattern, which admits no
  // colon or comma.
  await expect.poll(() => showPDF.mock.lastCall?.[0]).toMatchObject({ fileName: '月报.txt', fileData: expect.stringMatching(/^[\w+/=]+$/) })
})
