/*
 * Follows projects of the library through their stages in a browser: the plan, the early stage,
 * construction with monthly progress reports, and completion. Screen texts are checked together
 * with the requests that each save sends, since every tab of the form has its own operation.
 * Failures and delays are arranged with answerNext and holdNext before the step that triggers the
 * request, and request counts are read beforehand to prove that something was not sent.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { goBack, openPages } from '@/platform/pages'
import { answerNext, holdNext } from '@/testing/client'
import { answerChooser } from '@/testing/files'
import { button, card, cards, cell, says, shows, swipe, tab, top } from '@/testing/screen'
import { constructApi } from '../../constructApi'
import { answerQuestion, asks, backOn, enter, field, holds, onTab, openList, path, pick, reads, sent, tick, timesAsked } from '../../testing'

/**
 * kindOfMenu turns the code into the kind of library: 103081 to 103083 are the construction
 * classes 1 to 3, and 103091 is maintenance with class 0.
 */
const library = (code = 103081) => `buildProject/buildProjectList?menuUrl=${code}&title=项目库`
const planOf = async (id: number) => (await constructApi.getProjectDetail({ id })).data!
/** Road projects of the sandbox. */
const ids = { building: 1, planned: 2, early: 3, done: 4, withoutBudget: 6 }

async function findCard(id: number) {
  await openList(library())
  return card((await planOf(id)).projectName!)
}
/**
 * Reaches the form by way of the detail page, so a save has to go back two pages. Waiting for
 * `shown` makes sure that the stage has loaded before the edit starts.
 */
async function editFromDetail(id: number, stage: string, shown: string) {
  await (await findCard(id)).getByRole('heading').click()
  await shows('项目库详情')
  await tab(stage).click()
  await reads(shown)
  await button('编辑').click()
  await shows('编辑')
}
async function save() {
  await button('保存').click()
  await backOn('buildProjectList')
}

test('a maintenance project is added with its route, nature and total; the other tabs wait', async () => {
  await openList(library(103091))
  await button('新增').click()
  await shows('添加')
  await button('提交').click()
  await says('请输入项目名称')
  await enter('项目名称', '望岭段微表处')
  await expect.element(cell('监管类型')).not.toBeInTheDocument()
  await pick('项目性质', '修复性养护')
  await cell('所在路线').click()
  await shows('所在路线')
  await top().getByText('S218').click()
  await shows('添加')
  await holds('路线编码', 'S218')
  // 100.5, 20 and 3.25 add up to 123.75, written with the two decimals of the most precise amount.
  for (const [label, amount] of [['中央投资', '100.5'], ['省级投资', '20'], ['地方自筹', '3.25']]) await enter(label, amount)
  await holds('总投资', '123.75')
  await button('提交').click()
  await says('请选择计划完工时间')
  await pick('计划完工时间')

  await tab('项目前期库').click()
  await reads('请完善项目上一阶段数据')
  // While a project is being added, submitting sends the plan even though another tab is shown, as
  // that tab has no rows yet.
  await button('提交').click()
  await backOn('buildProjectList')
  // The maintenance library itself has class 0, so typeTwo 2 comes from the chosen nature. The one
  // pick of S218 fills both the name and the code of the route.
  expect(await sent('addProject')).toEqual({
    typeOne: 1, typeTwo: 2, areaid: 990123, projectName: '望岭段微表处', rdPathName: '省道218线', rdPathCode: 'S218', projectType: '新建',
    keynote: '否', putianType: '州级重点项目', money01: '123.75', money02: '100.5', money03: '20', money04: '3.25', planNext: 2,
    endPlan: expect.stringMatching(/^[\d-]{10} [\d:]{8}$/), files: [], planUrl: '',
  })
  await expect.element(card('望岭段微表处')).toHaveTextContent('项目性质：修复性养护')

  await swipe(card('望岭段微表处'), '编辑')
  await shows('编辑')
  await expect.element(cell('项目性质')).toHaveTextContent('修复性养护')
})

test('bridges have their own terms, and a city office sets the supervision', async () => {
  await openList(library(103082), 'city-1')
  await button('新增').click()
  await shows('添加')
  await reads(/项目类型新建桥梁.*延米.*监管类型/)
})

test('a project goes from its plan to 在建, reports its progress, and then has its monthly rows locked', async () => {
  await openList(library())
  const plan = await planOf(ids.planned)
  const row = () => card(plan.projectName!)
  await swipe(row(), '编辑')
  await shows('编辑')
  await tick('是否进入下一阶段', '是')
  await save()
  // This form was opened straight from the list, so the save goes back a single page and only the
  // list remains open.
  expect(openPages()).toHaveLength(1)
  // Apart from the answers about the next stage and the added keys, the stored plan must go back
  // unchanged.
  expect(await sent('updateProject')).toEqual({ ...plan, planId: plan.id, planNext: 1, monitorNum: '1', files: [] })
  await expect.element(row()).toHaveTextContent('前期')

  await editFromDetail(plan.id, '项目前期库', '预算投资-万元')
  await enter('估算投资', '100')
  // The difference of 10.01 is more than a tenth of 100, so the warning appears. It does not
  // block: the later save still sends the budget of 200, which strays from 110.01 as well.
  await enter('概算投资', '110.01')
  await says('概算投资超出估算投资上下浮动范围，请检查！')
  await enter('预算投资', '200')
  await says('预算投资超出概算投资上下浮动范围，请检查！')
  // The answer has to be ready before the click that opens the chooser. The third chooser belongs
  // to files3.
  answerChooser([new File(['预算'], '预算书.pdf')])
  await cell('选择文件').nth(2).click()
  // A count of 2 makes two company rows, and the one left blank is sent too, with empty texts.
  await enter('施工标段划分', '2')
  await enter('公司1', '云溪交通建设集团')
  await tick('是否进入下一阶段', '是')
  await save()
  expect(await sent('updateProjectEarly')).toMatchObject({
    typeOne: 2, typeTwo: 1, planId: plan.id, early08: '200', early16: 2, earlNext: 1, files3: [{ fileName: '预算书.pdf', base64Code: '6aKE566X' }],
    unitList1: [{ unitName: '云溪交通建设集团', uerName: '', userNum: '' }, { unitName: '', uerName: '', userNum: '' }], unitList2: [],
  })

  await expect.element(row()).toHaveTextContent('在建')
  await row().getByRole('heading').click()
  await shows('项目库详情')
  await tab('项目前期库').click()
  await reads('预算书.pdf')
  await button('进度上报').click()
  await shows('进度上报')
  await expect.element(top().getByText('无历史进度数据')).toBeVisible()
  await button('提交').click()
  await says('请选择进度月份')
  await pick('进度月份')
  await enter('形象进度', '路基完工')
  // With the budget of 200 entered above, 50 makes a progress of 25 per cent, which is sent as
  // schedule02.
  await enter('已完成投资', '50')
  await button('提交').click()
  await shows('项目库详情')
  expect(await sent('addProgressReport')).toEqual({
    planId: plan.id, createMonth: expect.stringMatching(/^\d{4}年\d\d月$/), schedule05: '路基完工', schedule01: '50', schedule02: '25',
  })

  await tab('在建项目库').click()
  await reads(/已完成投资50万元.*25%.*是否完工否$/)
  await button('编辑').click()
  await shows('编辑')
  // Once a report exists, the monthly figures come from the reports, so these rows can be read but
  // not typed in.
  for (const label of ['形象进度', '已完成投资', '已到位资金', '已拨款资金']) await expect.element(field(label)).toHaveAttribute('readonly')
  // Answering 是 makes the completion date required, so the first save is refused.
  await tick('是否完工', '是')
  await button('保存').click()
  await says('请选择完工日期')
  await pick('完工日期')
  await save()
  expect(await sent('updateProjectBuild')).toMatchObject({ planId: plan.id, buildy04: '50', buildy05: '25', buildy08: 1, buildy09: 2 })
  await expect.element(row()).toHaveTextContent('完工')
  // takesReports holds only for the construction stage, so a completed project loses the button.
  await expect.element(button('进度上报', row())).not.toBeInTheDocument()
})

test('only "确定" leaves an edited tab, which keeps its values and files; a save sends the shown tab', async () => {
  await editFromDetail(ids.building, '项目前期库', '可研批复.pdf')
  await enter('可研批复文号', '云发改99号')
  answerChooser([new File(['x'], '补充批复.pdf')])
  await cell('选择文件').first().click()
  // One construction unit remains with its stored id, while an emptied count leaves unitList2
  // empty.
  await enter('施工标段划分', '1')
  await enter('监理标段划分', '')
  // A count above 100 is refused before any rows are made; without that limit this entry would ask
  // for billions of them.
  await enter('标段划分', '13800000000')
  await says('标段数量不能超过100')

  // Cancelling and going back in the browser must both close only the question and stay on the
  // edited tab.
  for (const stay of [() => answerQuestion('取消'), () => history.back()]) {
    await tab('项目计划库').click()
    await expect.element(page.getByText('未保存当前编辑，是否继续切换?')).toBeVisible()
    await stay()
    await expect.element(page.getByRole('alertdialog')).not.toBeInTheDocument()
    await onTab('项目前期库')
  }
  await tab('项目计划库').click()
  await answerQuestion('确定')
  await onTab('项目计划库')
  // The confirmed switch discards nothing: the unsaved number is still there on return and is sent
  // by the save below.
  await tab('项目前期库').click()
  await holds('可研批复文号', '云发改99号')

  const plans = await timesAsked('updateProject')
  await save()
  // The new file travels in files1, next to the path of the file stored earlier in early03.
  expect(await sent('updateProjectEarly')).toMatchObject({
    id: 1001, early01: '云发改99号', files1: [{ fileName: '补充批复.pdf' }], early03: '/construct/1/可研批复.pdf',
    unitList1: [{ id: 11, earlId: 1001 }], unitList2: [], unitList3: [],
  })
  expect(await timesAsked('updateProject')).toBe(plans)
})

test('a tab without rows sends nothing; the plan is asked before a stage, and a failed stage again', async () => {
  const row = await findCard(ids.early)
  const [stages, saves] = [await timesAsked('getProjectEarlyDetail'), await timesAsked('updateProjectEarly') + await timesAsked('updateProjectBuild')]
  await answerNext({ path: path('getProjectDetail'), drop: true })
  await swipe(row, '编辑')
  await shows('编辑')
  await reads('加载失败')
  // The first request for the plan was dropped, so opening the next tab asks for it again. While
  // it is held, no stage may be requested, because the plan tells which stages the project has
  // reached.
  const plan = holdNext(path('getProjectDetail'))
  await tab('项目前期库').click()
  await plan.asked
  expect(await timesAsked('getProjectEarlyDetail')).toBe(stages)
  // Lets the stage itself fail once the plan is there. The tab then has no rows, and saving gives
  // the notice instead of sending an empty record over the stored one.
  await answerNext({ path: path('getProjectEarlyDetail'), body: { code: 500 } })
  await plan.release()
  await reads('请完善项目上一阶段数据')
  await button('保存').click()
  await says('请完善项目上一阶段数据')

  await tab('在建项目库').click()
  await reads('请完善项目上一阶段数据')
  await button('保存').click()
  expect(await sent('getProjectBuildDetail')).toEqual({ id: ids.early })
  // Returning to the tab repeats the failed request, which now brings the stored budget.
  await tab('项目前期库').click()
  await holds('预算投资', '500')
  expect(await timesAsked('updateProjectEarly') + await timesAsked('updateProjectBuild')).toBe(saves)
})

// Success without a record means that nobody has filled in the stage: the tab opens with empty
// rows. A failure, by contrast, leaves it without any, as in the test above.
test.each([{ code: 200 }, { code: 200, data: null }])('the first record of a stage can be made after %j', async (body) => {
  const row = await findCard(ids.early)
  await answerNext({ path: path('getProjectEarlyDetail'), body })
  await swipe(row, '编辑')
  await shows('编辑')
  await tab('项目前期库').click()
  await enter('可研批复文号', '云发改7号')
  await save()
  expect(await sent('updateProjectEarly')).toMatchObject({ early01: '云发改7号' })
})

test.each([
  ['those of a reported project stay locked', ids.building, true],
  ['those of another can then be typed', ids.withoutBudget, false],
])('until it is known whether reports hold the monthly figures, they are locked; %s', async (_, id, reported) => {
  const { data: stored } = await constructApi.getProjectBuildDetail({ id })
  // Both arrangements meet the same request: it is held first and fails when released. The figures
  // must be locked in either state, since an unknown answer could still mean that reports exist.
  await answerNext({ path: path('getLastProgress'), status: 502, body: 'Bad Gateway' })
  const asking = holdNext(path('getLastProgress'))
  await editFromDetail(id, '在建项目库', '形象进度')
  const locked = () => expect.element(field('已完成投资')).toHaveAttribute('readonly')
  await asking.asked
  await locked()
  await asking.release()
  await button('加载失败，点击重试').click()
  await expect.element(button('加载失败，点击重试')).not.toBeInTheDocument()
  if (reported) await locked()
  else await enter('已完成投资', '7')
  // The locked figure is the stored one, unchanged by the failed and the repeated look-up.
  await holds('已完成投资', reported ? String(stored!.buildy04) : '7')
})

test('without a budget the construction tab says so and its progress stays 0', async () => {
  await editFromDetail(ids.withoutBudget, '在建项目库', '开工时间-')
  await says('当前项目预算投资信息未完善，投资进度结果始终为0')
  // A missing budget counts as zero, for which `percentage` returns '0' instead of dividing.
  await enter('已完成投资', '1.5')
  await holds('投资进度(已完成投资/预算投资)', '0')
})

test('the detail shows the stages that a project has reached', async () => {
  await (await findCard(ids.early)).click()
  await shows('项目库详情')
  await reads(/项目性质公路工程.*建设规模2.4公里.*数据监控2计划文件项目计划书.pdf/)
  await tab('在建项目库').click()
  await reads('该项目处于项目前期阶段')
  // Reports are taken only during construction, so a project in the early stage offers no button
  // for them.
  await expect.element(button('进度上报')).not.toBeInTheDocument()
  await goBack()
  await card((await planOf(ids.done)).projectName!).click()
  await shows('项目库详情')
  await tab('在建项目库').click()
  await reads(/交工验收报告.pdf.*竣工文件-是否完工是完工时间\d{4}/)
})

test('the list filters by stage, type and key project, and deletes a row', async () => {
  await openList(library(103083))
  await button('筛选').click()
  // Makes one choice in each filter group and then confirms. 超期 is sent as schedule 5, and the
  // filters left alone go out as null.
  for (const name of ['超期', '改建', '否', '确定']) await button(name).click()
  await asks('getProjectPage').toEqual({
    pageNo: 1, pageSize: 10, typeOne: 2, typeTwo: 3, areaid: 990123, keyWord: '', schedule: 5, projectType: '改建', keynote: '否', startTime: null, endTime: null,
  })
  await expect.poll(() => cards().elements().length).toBe(1)
  await swipe(card('超期'), '删除')
  await answerQuestion('删除')
  await says('删除成功')
  await expect.element(top().getByText('暂无内容')).toBeVisible()
})
