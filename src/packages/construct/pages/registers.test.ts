/*
 * Drives the list pages and forms of the construct package through the screen and checks both what
 * is shown and what was sent. The tables run one scenario over several routes: paging and search,
 * bare days in the filter, and leaving a form while its save is still under way. Requests are held
 * or given their answer before the click that sends them, and request counts are compared with a
 * baseline taken earlier in the same test.
 */
import { expect, test } from 'vitest'
import { getUserInfo } from '@/core/user'
import { answerNext, holdNext } from '@/testing/client'
import { reply } from '@/testing/dialogs'
import { button, cards, root, says, settled, shows, top } from '@/testing/screen'
import { playShell } from '@/testing/shell'
import { constructApi } from '../constructApi'
import { add, aDay, asks, backOn, fillIn, filterBy, openList, path, pick, pickToday, sent, timesAsked } from '../testing'

const count = () => cards().elements().length
/**
 * Looks up the scroller afresh on each call and jumps to its present end, so repeated calls keep
 * up as more rows make the content higher.
 */
function scrollToEnd() {
  const scroller = root().querySelector('.scroller')!
  scroller.scrollTop = scroller.scrollHeight
}

test.each([
  ['build/buildList', 'getProjectPage', 'keyWord01'],
  ['buildProject/buildProjectList', 'getProjectPage', 'keyWord'],
  ['buildProject/progressList', 'getProgressPage', 'keyWord'],
  ['maintain/maintainList', 'getMaintainWorkPage', 'keyWord'],
  ['safety/safetyList', 'getSafetyCheckPage', 'keyWord'],
  ['security/securityList', 'getSupervisionVisitPage', 'keyWord'],
  ['concealment/concealmentList', 'getConcealmentPage', 'keyWord'],
  ['ensure/leadList?ensureType=2', 'getEnsureFundPage', 'keyWord'],
  ['keynote/keynoteList', 'getKeynotePage', 'keyWord'],
])('%s goes on to its second page, and a search word starts at the first again', async (route, operation, word) => {
  await openList(route)
  // Scrolling is part of the polled expression, so each try scrolls again if the first came too
  // early. With ten rows to a page, more than 10 cards proves that a second page was added.
  await expect.poll(() => (scrollToEnd(), count())).toBeGreaterThan(10)

  const name = cards().last().getByRole('heading').element().textContent!
  const all = count()
  await top().getByRole('searchbox').fill(name)
  // The search key is keyWord01 for build/buildList and keyWord for the other routes. pageNo has
  // to fall back to 1, as the scrolling had already moved the list on.
  await asks(operation).toMatchObject({ pageNo: 1, [word]: name })
  await settled()
  await expect.poll(count).toBeLessThan(all)
  for (const row of cards().elements()) expect(row.textContent).toContain(name)
})

test('the projects under construction come all at once', async () => {
  const { data: all } = await constructApi.getConstructList()
  // Taken after the direct call above, so that call cannot count towards the one request allowed
  // to the page.
  const before = await timesAsked('getConstructList')
  await openList('construct/constructList')
  await expect.poll(() => (scrollToEnd(), count())).toBe(all.length)
  await settled()
  expect(await timesAsked('getConstructList')).toBe(before + 1)
})

test.each([
  ['buildProject/buildProjectList', 'getProjectPage'],
  ['buildProject/progressList', 'getProgressPage'],
])('%s sends its span as bare days', async (route, operation) => {
  await openList(route)
  await filterBy(async (panel) => {
    await pickToday(panel, '开始时间')
    await pickToday(panel, '结束时间')
  })
  await asks(operation).toMatchObject({ pageNo: 1, startTime: aDay(), endTime: aDay() })
})

test('the shell is handed the address of a stored file', async () => {
  await openList('buildProject/buildProjectList?title=项目库')
  // Repeats the very query the list sent, so that list[0] is the record behind the first card.
  const { data } = await constructApi.getProjectPage(await sent('getProjectPage'))
  await cards().first().getByRole('heading').click()
  await shows('项目库详情')
  const shell = playShell()
  await top().getByText('项目计划书.pdf').click()
  // planUrl can hold several paths parted by semicolons: from "a;b" the shell gets the system
  // domain followed by "a".
  await expect.poll(() => shell.told('OPEN_FILE')).toEqual([{ filePath: `${getUserInfo().systemDomain}${data.list[0].planUrl!.split(';')[0]}` }])
})

test.each([
  ['safety/safetyList', 'getSafetyCheckPage', 'updateSafetyCheck', '质量安全详情'],
  ['ensure/leadList', 'getEnsureLeadPage', 'updateEnsureLead', '领导监督详情'],
])('%s: a detail whose edit form is left during the save closes, and the list reloads', async (route, operation, update, title) => {
  await openList(route)
  const before = await timesAsked(operation)
  await cards().first().click()
  await shows(title)
  await button('编辑').click()
  await shows('编辑')
  // The hold must stand before the save is clicked, or the answer could arrive before the form is
  // left.
  const saving = holdNext(path(update))
  await button('保存').click()
  await saving.asked
  history.back()
  await reply('正在提交')
  await backOn(route.split('/')[1])
  // Exactly one more request than before: leaving the form has to reload the list, and only once.
  await expect.poll(() => timesAsked(operation)).toBe(before + 1)
})

test.each([
  ['build/buildList', 'addProject', '保存', async () => {
    await add('添加项目')
    await fillIn({ 项目名称: '东湾村道改建', 建设单位: '云溪镇人民政府' })
  }],
  ['buildProject/buildProjectList', 'addProject', '提交', async () => {
    await add('添加')
    await fillIn({ 项目名称: '望岭段微表处' })
    await pick('计划完工时间')
  }],
  ['buildProject/buildProjectList', 'addProgressReport', '提交', async () => {
    await button('进度上报').first().click()
    await shows('进度上报')
    await pick('进度月份')
    await fillIn({ 形象进度: '护栏安装完毕', 已完成投资: '240' })
  }],
])('%s: %s goes on when its form is left, and its failure is told', async (route, operation, label, fill) => {
  await openList(route)
  await fill()
  const saving = holdNext(path(operation))
  // The same request is both held and given a failure: the hold decides when it is answered, this
  // decides with what.
  await answerNext({ path: path(operation), body: { code: 500, desc: '服务繁忙' } })
  await button(label).click()
  await saving.asked
  history.back()
  await reply('正在提交')
  await backOn(route.split('/')[1])
  // Released only once the list is back, so the failure arrives when the form that sent it is gone
  // and the message must still appear.
  await saving.release()
  await says('服务繁忙，内容未能保存')
})
