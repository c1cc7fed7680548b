/*
 * Takes the record form and its detail through whole visits in a browser: a new record, an edit of
 * a stored one, and both inside a played shell. The tests plant answers for chosen requests, work
 * the form through its labels and compare the body sent with what was typed or stored. How a visit
 * ends is checked too, by the pages left open or by what the shell was told.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { goBack, openPage, openPages } from '@/platform/pages'
import { settings } from '@/settings'
import { answerNext, calls, lastBody, openClient } from '@/testing/client'
import { button, reads, says, shows, tab, top } from '@/testing/screen'
import { playShell } from '@/testing/shell'

const [FIND, SAVE] = ['findById', 'insertUpdate'].map(name => `road-interior-template/ncgl/102/${name}`)
const [FORM, DETAIL] = ['ncgl102Add', 'ncgl102detail'].map(name => `/packages/ncgl/pages/${name}`)
const box = (name: string) => top().getByRole('textbox', { name })

/**
 * Leaves two pages open, so that a count of 2 after a save shows that the form was closed and
 * nothing below it.
 */
async function twoPages() {
  await openClient('county-3', '/pages/setting/about/About')
  await openPage('/pages/other/Other')
}

test('a new record needs its start, keeps what was typed through failures, and ends on its opener', async () => {
  await twoPages()
  const success = vi.fn()
  await openPage(`${FORM}?roadInfos=X214`, { success })
  await shows('添加')
  await button('提交').click()
  await says('请选择开始时间')
  expect(await calls(SAVE)).toEqual([])

  await top().getByRole('button', { name: '开始时间' }).click()
  await page.getByRole('dialog').getByRole('button', { name: /确/ }).click()
  await box('天气情况').fill('晴')
  // Typed and cleared again, the remark has to go out as an empty text, not as null.
  await box('备注').fill('无')
  await box('备注').clear()
  // X214 has four characters, hence 4 of the 200 a long text may have.
  await reads('4/200')
  // Both failures and the success meet the same form. Nothing is typed in between, so the last
  // body proves that the entries were kept.
  const outcomes = [[{ drop: true }, '编辑异常'], [{ body: { code: 500 } }, '编辑失败'], [{ body: { code: 200, data: 7 } }, '编辑成功']] as const
  for (const [next, text] of outcomes) {
    await answerNext({ path: SAVE, ...next })
    await button('提交').click()
    await says(text)
  }
  // A new record has its times to the minute. The end was not picked here: it starts as the
  // current time.
  const minute = expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d$/)
  expect(await lastBody(SAVE)).toEqual({
    id: null, userId: null, fillTime: null, creatTime: null, status: 1, areaid: 990123, areaName: '云溪县', maintainUnit: '云溪县交通局',
    patrolPerson: null, maintainPerson: null, superintendent: null, weather: '晴', userName: '卢舟望', startTime: minute, endTime: minute,
    pile: 'X214', patrolCondition: '', checkCondition: '', turnMatter: '', remark: '',
  })
  // The opener hears of the success once, and nothing of the two failures before it.
  await expect.poll(() => success).toHaveBeenCalledOnce()
  expect(openPages()).toHaveLength(2)
})

test('the times of a patrol come as milliseconds', async () => {
  // Month 2 is March. The 59 seconds must be cut off, not rounded up: 08:30:59 reads 08:30, and
  // `(?!:)` below refuses any seconds after it.
  const at = (hour: number) => new Date(2026, 2, 9, hour, 30, 59).getTime()
  await openClient('county-3', `${FORM}?roadInfos=X214&startTime=${at(8)}&endTime=${at(9)}`)
  await reads(/2026-03-09 08:30(?!:).*2026-03-09 09:30(?!:)/)
})

test('an edit sends the rest of the record as it came, and ends on the inspections', async () => {
  // Status, user and area differ from what a new record would get, so a value filled in afresh
  // would be noticed. `patrolCondition` is null, and `turnMatter` and `remark` are absent, to
  // cover both ways a long text can be empty.
  const stored = {
    id: 5, userId: 9, status: 3, areaid: 1, areaName: '别县', maintainUnit: '别县交通局', fillTime: '2026-03-09', creatTime: '2026-03-10',
    patrolPerson: '林宁', maintainPerson: null, superintendent: '', weather: '晴', userName: '周明',
    startTime: '2026-03-09 08:30:15', endTime: '2026-03-09 09:00:45', pile: 'X214', patrolCondition: null, checkCondition: '已清理',
  }
  await openClient('county-3', '/packages/inspection/pages/DailyInspection?menuUrl=108813')
  // The row's `ncglId102` of 5 is the id of the stored record, which is planted next as the answer
  // to `FIND`.
  await answerNext({ path: 'road/inspect/getRoadInspectPage', times: 1, body: { code: 200, data: { list: [{ id: 1, detailType: 201, ncglId102: 5 }] } } })
  await tab('全部').click()
  await answerNext({ path: FIND, body: { code: 200, data: stored } })
  await button('内页编辑').click()
  await reads('林宁养护员-开始时间2026-03-09 08:30:15')
  await button('编辑').click()
  await shows('编辑')
  await box('天气情况').fill('小雨')
  await answerNext({ path: SAVE, body: { code: 200, data: 5 } })
  await button('提交').click()
  // The save closes the form and the detail beneath it, leaving the inspections alone.
  await expect.poll(() => openPages().length).toBe(1)
  // Apart from the weather, only long texts change, from null or absent to an empty text. The
  // short `maintainPerson` stays null, and the times keep their seconds.
  expect(await lastBody(SAVE)).toEqual({ ...stored, weather: '小雨', patrolCondition: '', turnMatter: '', remark: '' })
})

test('inside the shell a save is reported, and the detail shows it; nothing is edited without a record', async () => {
  await twoPages()
  const shell = playShell()
  await openPage(`${FORM}?roadInfos=X214&startTime=${Date.now()}`)
  await shows('添加')
  await button('提交').click()
  await expect.poll(() => shell.told('WEB_BACKWARD')).toHaveLength(1)
  // The shell is told the uid of the saved record, and the detail below is opened with it.
  const [{ uid }] = shell.told(settings.shell.record.type)
  // Inside the shell the form reports its end by WEB_BACKWARD and stays open, so the test has to
  // leave it itself.
  await goBack()

  // With the first answer dropped there is no record, hence no 编辑 until the retry has brought one.
  await answerNext({ path: FIND, drop: true })
  await openPage(`${DETAIL}?uid=${uid}`)
  await reads('养护员-开始时间-')
  expect(button('编辑').elements()).toEqual([])
  await button('加载失败，点击重试').click()
  await button('编辑').click()
  await shows('编辑')
  await box('站长').fill('程亭')
  await button('提交').click()
  await expect.poll(() => shell.told('WEB_BACKWARD')).toHaveLength(2)
  // Counted after the finished save: the form is still open, and one more click on 提交 must not
  // send again.
  const saves = (await calls(SAVE)).length
  await button('提交').click()
  await goBack()
  await reads('站长程亭')
  expect(await calls(SAVE)).toHaveLength(saves)
  // The edit reports the same uid as the save that made the record, and the extra click reports
  // nothing.
  expect(shell.told(settings.shell.record.type)).toEqual([{ uid }, { uid }])
})
