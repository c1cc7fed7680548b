/*
 * Drives the ledger pages in a browser, from the list to the form and the detail and back, and
 * checks both what the screen shows and what the requests carried. A test that needs a failure or
 * a slow answer arranges it with answerNext or holdNext before the step that sends the request.
 * Where nothing may be sent, timesAsked is read beforehand and compared later.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerNext, holdNext } from '@/testing/client'
import { button, card, cards, cell, says, shows, swipe, tab, top } from '@/testing/screen'
import { constructApi } from '../../constructApi'
import { answerQuestion, asks, backOn, confirmWheel, enter, holds, onTab, openList, path, pick, reads, sent, timesAsked } from '../../testing'

const sections = () => top().getByRole('button', { name: /标段信息/ })
const [threeSections, tenSections] = [{ id: 220, name: 'X201石塘至枫林公路路面' }, { id: 222, name: 'X203柳湾至沙溪公路水毁' }]

test('a project with three sections is added, read and edited', async () => {
  await openList('build/buildList?menuUrl=103012&title=乡村道台账')
  await button('新增').click()
  await shows('添加项目')
  await enter('项目名称', '东湾村道改建')
  await tab('标段信息').click()
  await button('保存').click()
  await says('请输入建设单位')
  await onTab('项目基础信息')
  await enter('建设单位', '云溪镇人民政府')

  await tab('标段信息').click()
  await enter('设计费', '10.25')
  await enter('已支付', '3')
  await holds('未支付', '7.25')
  await enter('标段划分', '03')
  await enter('施工中标价', '120')
  // 已支付 occurs at the design fee first, so index 1 is the construction row of the open section.
  // Folding section one below keeps that index valid for section three.
  await enter('已支付', '30', 1)
  await enter('监理费', '2')
  await pick('招标方式', '单一来源采购')
  await cell('一标段信息').click()
  await cell('三标段信息').click()
  await enter('施工中标价', '3')
  await enter('已支付', '1.0', 1)
  await holds('支付比例', '33.3')

  const saving = holdNext(path('addProject'))
  await button('保存').click()
  await expect.element(top().getByText('正在提交中...')).toBeVisible()
  await saving.release()
  await backOn('buildList')
  const added = await sent('addProject')
  expect(added).toMatchObject({ typeOne: 3, typeTwo: 2, areaid: 990123, isEnd: '否', designMoney03: '7.25', lotNum: '3' })
  expect(added).not.toHaveProperty('areaName')
  // The untouched second section still goes out with its preset, and worked-out rows are sent like
  // typed ones: 120 less 30 is 90, and 30 of 120 is 25 per cent.
  expect(added.lotList).toEqual([
    { base04: '否', base05: '单一来源采购', build05: '120', build07: '30', build08: '90', build09: '25', supervision03: '2', supervision05: '2' },
    { base04: '否' },
    { base04: '否', build05: '3', build07: '1.0', build08: '2.0', build09: '33.3' },
  ])

  await card('东湾村道改建').click()
  await shows('项目详情')
  await reads('计划投资金额-万元')
  await tab('标段信息').click()
  await reads(/施工标段信息.*未支付90万元支付比例25%.*二标段信息\s*展开/)
  await button('编辑').click()
  await shows('编辑项目')
  await enter('项目名称', '东湾村道拓宽')
  await tab('标段信息').click()
  await enter('已支付', '60', 1)
  await button('保存').click()
  await shows('项目详情')
  await reads('未支付60万元支付比例50%')

  await answerNext({ path: path('deleteProject'), drop: true })
  await button('删除').click()
  await answerQuestion('删除')
  await says('删除异常')
  await top().getByRole('button', { name: '删除' }).click()
  await answerQuestion('删除')
  await backOn('buildList')
  await expect.element(card('东湾村道')).not.toBeInTheDocument()
})

test('the count of sections stays between 1 and 10, and sections that go take their data along', async () => {
  await openList('build/buildList')
  await swipe(card(threeSections.name), '编辑')
  await shows('编辑项目')
  await tab('标段信息').click()
  // A refused entry puts the count back to 3 when the field is left, without touching the
  // sections.
  for (const typed of ['11', '0', '三', '']) {
    await enter('标段划分', typed)
    await holds('标段划分', '3')
  }
  await says('标段数量需介于1-10之间')
  // Only the leading whole number counts, and going down to 2 discards section three.
  await enter('标段划分', '2.7')
  await holds('标段划分', '2')
  await enter('标段划分', '10')
  await expect.element(sections().last()).toHaveTextContent('十标段信息')
  // Section one starts open and is folded here, so the price read below belongs to section three,
  // which was made anew and is empty.
  await cell('一标段信息').click()
  await cell('三标段信息').click()
  await holds('施工中标价', '')
})

test('the contract period is taken only after both of its days, and starts anew after a cancel', async () => {
  await openList('build/buildList')
  await button('新增').click()
  await shows('添加项目')
  await tab('标段信息').click()
  const period = cell('合同开（竣）时间')
  // Confirms the first day, then ends the second picker with the given word. Meeting the title of
  // the first picker again on the next call proves that a cancelled period does not resume
  // halfway.
  async function endWith(word: string) {
    await period.click()
    await expect.element(top().getByText('请选择合同开工时间')).toBeVisible()
    await button('确定').click()
    await expect.element(top().getByText('请选择合同竣工时间')).toBeVisible()
    await button(word).click()
    await expect.element(button(word)).not.toBeInTheDocument()
  }
  await endWith('取消')
  await expect.element(period).not.toHaveTextContent(/\d/)
  await endWith('确定')
  await expect.element(period).toHaveTextContent(/\d{4}-\d\d-\d\d,\d{4}-\d\d-\d\d$/)
})

test('an edit waits for the stored sections, and sends all that it did not change as it was', async () => {
  await openList('build/buildList')
  // Read before the failure is arranged, or this request would use it up.
  const { data: stored } = await constructApi.getProjectDetail({ id: tenSections.id })
  const saves = await timesAsked('updateProject')
  await answerNext({ path: path('getProjectDetail'), drop: true })
  await swipe(card(tenSections.name), '编辑')
  await shows('编辑项目')
  await button('保存').click()
  // Given no sections, tenderForm makes one empty section, and saving that would replace the
  // stored ones. The form therefore turns to the tab that failed to load and sends nothing.
  await onTab('标段信息')

  const detail = holdNext(path('getProjectDetail'))
  await button('重试').click()
  await reads('加载中')
  // The remark is typed while the detail is still on its way, and must survive its arrival.
  await tab('项目基础信息').click()
  await enter('备注', '等候批复')
  await button('保存').click()
  await onTab('标段信息')
  await detail.release()
  await holds('标段划分', '10')
  expect(await timesAsked('updateProject')).toBe(saves)

  // A refused save keeps the form and its values, so the second press can succeed.
  await answerNext({ path: path('updateProject'), body: { code: 500 } })
  await button('保存').click()
  await says('提交失败')
  await button('保存').click()
  await backOn('buildList')
  // Compares the whole project, so a field lost or altered on its way through the form fails here.
  expect(await sent('updateProject')).toEqual({ ...stored, remark: '等候批复' })
})

test('a detail that could not be refreshed does not undo the last edit with the next one', async () => {
  await openList('build/buildList')
  await card(threeSections.name).click()
  await shows('项目详情')
  await tab('标段信息').click()
  await reads('三标段信息')
  await button('编辑').click()
  await shows('编辑项目')
  await enter('已支出金额', '261.5')
  // Drops the refresh that follows the save. The next edit must then start from the saved values,
  // not from the older detail.
  await answerNext({ path: path('getProjectDetail'), drop: true })
  await button('保存').click()
  await shows('项目详情')
  await reads('加载失败')
  await button('编辑').click()
  await shows('编辑项目')
  await holds('已支出金额', '261.5')
})

test('the list asks by word, year and completion; "重置" keeps the word; an answer without rows is a failure', async () => {
  await openList('build/buildList')
  await top().getByRole('searchbox').fill('路面')
  await expect.poll(() => cards().elements().length).toBe(4)
  await button('筛选').click()
  await button('请选择').click()
  await confirmWheel()
  await button('是').click()
  const panel = page.getByRole('dialog', { name: '筛选' })
  await button('确定', panel).click()
  await asks('getProjectPage').toEqual({
    pageNo: 1, pageSize: 10, typeOne: 3, typeTwo: 1, areaid: 990123, keyWord01: '路面', buildYear: expect.stringMatching(/^\d{4}$/), isEnd: '是',
  })

  // Code 200 with null data is not taken for an empty list: the page has to report a failure.
  await answerNext({ path: path('getProjectPage'), body: { code: 200, data: null } })
  await button('筛选').click()
  await button('重置').click()
  await button('确定', panel).click()
  await asks('getProjectPage').toMatchObject({ keyWord01: '路面', buildYear: null, isEnd: null })
  await expect.element(top().getByText('加载失败')).toBeVisible()
})
