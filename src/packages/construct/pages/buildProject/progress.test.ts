/*
 * Checks the progress report form and the list of reports. The form looks up the project's budget
 * and its last report on its own, so the tests delay or drop those answers to see that the
 * percentage is still right when the report is sent. The first project's budget of 300 is the
 * basis of the expected figures.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerNext, holdNext } from '@/testing/client'
import { reply } from '@/testing/dialogs'
import { button, cards, says, shows, top } from '@/testing/screen'
import { asks, backOn, confirmWheel, enter, holds, openList, path, pick, sent } from '../../testing'

const share = '投资进度(已完成投资/预算投资)'
const latest = () => top().getByRole('region', { name: '最近一次进度数据' })

/** The first road project has a budget of 300. */
async function fillReport(done: string) {
  await button('进度上报').first().click()
  await shows('进度上报')
  await pick('进度月份')
  await enter('形象进度', '护栏安装完毕')
  await enter('已完成投资', done)
}

test('a budget that comes after the amount was left still gives the progress', async () => {
  await openList('buildProject/buildProjectList')
  const budget = holdNext(path('getProjectEarlyDetail'))
  await fillReport('200.0')
  await expect.element(latest()).toHaveTextContent('已完成投资180投资进度60已到位投资200')
  // Without a budget the share stays '0'; its arrival must recalculate it although the amount is
  // no longer being edited. 200.0 of 300 is 66.66…, written as 66.7 with the one decimal of 200.0.
  await holds(share, '0')
  await budget.release()
  await holds(share, '66.7')
})

test.each(['stays', 'leaves'])('a report that is sent before the budget has come waits for it, also when its user %s', async (user) => {
  await openList('buildProject/buildProjectList')
  const budget = holdNext(path('getProjectEarlyDetail'))
  await fillReport('240')
  await button('提交').click()
  await expect.element(top().getByText('正在提交中...')).toBeVisible()
  // Leaving the page takes an answer to the dialog, but must not cancel the waiting report.
  if (user === 'leaves') {
    history.back()
    await reply('正在提交')
    await backOn('buildProjectList')
  }
  await budget.release()
  await says('上报成功')
  await backOn('buildProjectList')
  // 240 of 300 is 80, which proves that the report went out only after the budget had come.
  expect(await sent('addProgressReport')).toMatchObject({ planId: 1, schedule01: '240', schedule02: '80' })
})

test('a missing budget is told; failed look-ups do not stop the report, and a failed one keeps its values', async () => {
  await openList('buildProject/buildProjectList')
  // Here the look-up succeeds but holds no budget, which is told to the user; the failed look-up
  // below is a separate case.
  await answerNext({ path: path('getProjectEarlyDetail'), body: { code: 200, data: { early08: null } } })
  await button('进度上报').first().click()
  await says('当前项目预算投资信息未完善，投资进度结果始终为0')

  await openList('buildProject/buildProjectList')
  // Each operation fails once. The second submit therefore succeeds with the values kept in the
  // form, and sends '0' as the share because the budget is still unknown.
  for (const operation of ['getProjectEarlyDetail', 'getLastProgress', 'addProgressReport']) await answerNext({ path: path(operation), drop: true })
  await fillReport('250')
  await expect.element(latest()).toHaveTextContent('无历史进度数据')
  await button('提交').click()
  await says('提交异常')
  await button('提交').click()
  await backOn('buildProjectList')
  expect(await sent('addProgressReport')).toMatchObject({ schedule01: '250', schedule02: '0' })
})

test('the reports are listed by nature and month, and each shows the one before it', async () => {
  await openList('buildProject/progressList?menuUrl=103092')
  expect(await sent('getProjectNatureOptions')).toEqual({ typeOne: 1 })
  await cards().first().click()
  await shows('进度详情')
  await expect.element(top()).toHaveTextContent(/面层施工完成.*万元.*最近一次进度数据/)
  // The opened report is the newer one, so the region must show its predecessor and not the report
  // itself.
  await expect.element(latest()).toHaveTextContent(/基层铺筑过半.*万元投资进度\d+%/)

  await openList('buildProject/progressList')
  await button('筛选').click()
  await button('请选择').click()
  await confirmWheel()
  await button('桥梁工程').click()
  await button('确定', page.getByRole('dialog', { name: '筛选' })).click()
  // The month filter is sent as year and month with a hyphen, unlike the createMonth of a new
  // report, which is written with 年 and 月.
  await asks('getProgressPage').toEqual({
    pageNo: 1, pageSize: 10, typeOne: 2, typeTwo: 2, areaid: 990123, keyWord: '', startTime: null, endTime: null, createMonth: expect.stringMatching(/^\d{4}-\d\d$/),
  })
})
