/*
 * Drives the quarterly examination pages in a browser against the test client: road list, detail,
 * form and summary, and the separate examination list. Each test opens its own client, goes
 * through the pages by their visible texts and checks what was sent. Answers and holds are set up
 * before the tap that sends the request, since they apply to the next one on that path. The tests
 * lean on a page order of list, detail, then form or summary in one place, which is why open pages
 * are counted.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { periodValue } from '@/components/date/period'
import { openPages, topPage } from '@/platform/pages'
import { answerNext, asked, calls, holdNext, openClient } from '@/testing/client'
import { reply } from '@/testing/dialogs'
import { barButtons, button, card, cards, cell, reads, root, says, settled, shows, top } from '@/testing/screen'
import { confirmWheel } from '@/testing/wheels'
import type { QuarterExamRecord } from './QuarterlyExamineApi'

const PAGES = '/packages/quarterlyExamine/pages/QuarterlyExamine'
/**
 * Both lists post to getPage, so the tests tell them apart by the fields of the body.
 */
const [PAGE, DETAIL, SAVE] = ['getPage', 'getDetail', 'saveScore'].map(name => `road-inspect/road/quarter/${name}`)
const scoreField = (at = 0) => top().getByRole('textbox', { name: '得分' }).nth(at)
const today = dayjs().format('YYYY-MM-DD')

/**
 * Three items worth 15, 6 and 4 points. The text "0" is a score of 0, while the number 0 of the
 * last criterion means not scored, so this record can't be handed in as it stands.
 */
const small: Partial<QuarterExamRecord> = {
  quarter: { id: 77, quarter: '本季', rdPathName: '试验路' }, mainUnit: '一工区', assessStatus: '考核中', assessTime: null,
  details: [
    { listings: '路面', items: [{ standard: '整洁', subtract: 10, score: '8' }, { standard: '无坑槽', subtract: 5, score: '0' }] },
    { listings: '路基', items: [{ standard: '平整', subtract: 6, score: '6' }] },
    { listings: '绿化', items: [{ standard: '修剪', subtract: 4, score: 0 }] },
  ],
}

/**
 * Waits for the list to settle before it queues the answer, then for the total line, which shows
 * that the detail page is up. Without an answer the test client replies with its own data.
 */
async function openDetail(answer?: object) {
  await openClient('county-1', `${PAGES}RoadList`)
  await settled()
  if (answer) await answerNext({ path: DETAIL, ...answer })
  await card('X201').click()
  await reads('合计')
}
const openWith = (data: Partial<QuarterExamRecord>) => openDetail({ body: { code: 200, data } })

async function tapTo(name: string, title: string) {
  await button(name).click()
  await shows(title)
}

test('the road list asks by type, word and quarter, and counts its routes', async () => {
  await openClient('county-1', `${PAGES}RoadList?title=评路`)
  await shows('评路')
  await reads('路线:70条')
  expect((await calls(PAGE)).map(({ body }) => body))
    .toEqual([{ pageNo: 1, pageSize: 20, areaid: 990123, typeList: [101, 102, 103], keyWord: '', quarter: periodValue(2, Date.now()) }])
  // A road that waits for its examination has no score on its card.
  expect(card('待考核').element().textContent).not.toContain('分')
  // Tapped in the order 103, 101, yet sent as 101, 103: the list follows the order of the tags.
  await button('村道').click()
  await button('县道').click()
  await top().getByPlaceholder('路线名称编码').fill('X203')
  await asked(PAGE).toMatchObject({ typeList: [101, 103], keyWord: 'X203' })
  await reads('路线:1条')

  // A failed reload after a change of quarter leaves the old count on show next to the error.
  await answerNext({ path: PAGE, body: { code: 500 } })
  // Picks a quarter that surely differs from the current one, as otherwise the wheel would change
  // nothing.
  const other = periodValue(2, Date.now()).endsWith('Q2') ? 'Q3' : 'Q2'
  await cell('年Q').click()
  await confirmWheel(other)
  await asked(PAGE).toMatchObject({ quarter: `${dayjs().year()}-${other}` })
  await reads(/路线:1条.*加载失败/)
})

test('the examination list is one answer, narrowed by states or to the to-dos', async () => {
  // Row 0 has the number 0 as its total, which must show as "-" and not as 0.
  const rows = Array.from({ length: 20 }, (_, id) => ({ id, quarter: `第${id}季`, assessStatus: '已考核', checkStatus: '待核对', totalScore: id }))
  await answerNext({ path: PAGE, body: { code: 200, rows } })
  await openClient('county-1', `${PAGES}List`)
  await reads(/第0季 -已考核待核对.*?得分 -分/)
  // Twenty rows would fill a page of the road list, but here the answer is the whole list, so
  // there is no foot.
  expect(root().querySelector('.foot')).toBeNull()
  await asked(PAGE).toEqual({ regionId: 990123, assessStatus: '', checkStatus: '', belongYear: dayjs().format('YYYY'), isPending: '' })
  // Tapped in reverse; the states still go out in their fixed order, joined by a comma.
  await button('考核中').click()
  await button('待考核').click()
  await asked(PAGE).toMatchObject({ checkStatus: '待考核,考核中' })
  // The to-dos replace the choice of states: the buttons vanish and checkStatus is emptied.
  // Switching back shows them again with nothing pressed.
  await top().getByText('我的待办').click()
  await asked(PAGE).toMatchObject({ checkStatus: '', isPending: 1 })
  expect(button('考核中').query()).toBeNull()
  await top().getByText('我的待办').click()
  await expect.element(button('考核中')).toHaveAttribute('aria-pressed', 'false')
  await button(`${dayjs().year()}年`).click()
  await confirmWheel(`${dayjs().year() - 1}年`)
  await asked(PAGE).toMatchObject({ isPending: '', belongYear: String(dayjs().year() - 1) })
})

test('an examination of an earlier day can only be read', async () => {
  await openWith({ ...small, assessTime: dayjs().subtract(1, 'day').format('YYYY-MM-DD 09:00:00') })
  // Each criterion reads standard score, score, deduction, details. "108--" is 10 and 8 with two
  // blanks, "50--" keeps the text "0", and "4---" shows the number 0 as a blank.
  await reads(/考核季度: 本季考核时间: [\d-]{10}单位:一工区.*1路面整洁108--无坑槽50--2路基.*修剪4---合计/)
  expect([barButtons(), root().querySelector('input')]).toEqual([[], null])
  await button('路面').click()
  await reads('扣分标准▪整洁▪无坑槽')
})

// The server's msg goes before its desc; a lost connection has a text of its own.
test.each([[{ body: { code: 500, msg: '记录已锁定', desc: '别的' } }, '记录已锁定'], [{ drop: true }, '请求异常']])(
  'a detail that fails keeps its row, and its form is empty: %j', async (answer, text) => {
    await openDetail(answer)
    await says(text)
    // The unit has to be filled in before the examination can start, even when there are no items
    // to score.
    await top().getByPlaceholder('请填写单位').fill('一工区')
    await tapTo('开始考核', '考核评分')
    await reads('暂无内容')
    expect(barButtons()).toEqual([])
  },
)

test('scores are typed key by key, travel to the summary and back, and are dropped by going back', async () => {
  await openWith(small)
  await tapTo('继续考核', '考核评分')
  await reads('1.路面 (15分)')
  // The first item has no button for a previous one.
  expect(barButtons()).toEqual(['去提交', '下一项'])
  await scoreField().clear()
  // Key by key the field passes through "7." and "7.0"; if either were shortened on the way, 7.05
  // could not be typed.
  await userEvent.type(scoreField(), '7.05')
  await expect.element(scoreField()).toHaveValue('7.05')
  await scoreField(1).fill('5')
  // The second 5 makes 55 out of a standard score of 5, so the field is set back to 5 with a
  // message.
  await userEvent.keyboard('5')
  await says('不能超过标准分: 5 分')
  await expect.element(scoreField(1)).toHaveValue('5')
  await scoreField(1).fill('4.50')
  // Moving on to the notes ends the typing in the score field, which turns 4.50 into 4.5.
  await top().getByPlaceholder('请输入说明').first().fill('K1 有碎石')
  await expect.element(scoreField(1)).toHaveValue('4.5')

  await button('下一项').click()
  await cell('/3').click()
  await button('3').click()
  await button('取消').click()
  // The cancelled choice of 3 must be forgotten: confirming the reopened picker stays at item 2.
  await cell('/3').click()
  await button('确定').click()
  await reads('2.路基')
  await tapTo('去提交', '考核汇总')
  // 7.05 + 4.5 = 11.55. The last criterion still holds the number 0, shown as "-", and that blocks
  // the hand-in.
  await reads(new RegExp(`试验路考核中.*${today}1.路面 \\(15分\\)11.55分.*修剪-分`))
  await button('提交考核').click()
  await says('还有分数未填写')

  await cards().nth(2).click()
  await reads('3 /3')
  // List, detail and form make three pages: the form took the summary's place and was not stacked
  // on it.
  expect([barButtons(), openPages().length]).toEqual([['上一项', '去提交'], 3])
  await cell('/3').click()
  await button('1').click()
  await button('确定').click()
  await expect.element(top().getByPlaceholder('请输入说明').first()).toHaveValue('K1 有碎石')
  await tapTo('去提交', '考核汇总')
  // Before item 3 was opened its criterion read "-"; now it reads 0, which counts as a score.
  await reads(/整洁7.05分.*修剪0分/)
  // Going back discards the working copy, so the detail shows the old 8 and no deduction.
  await topPage()!.back(1, 'user')
  await reads(/考核时间: -.*整洁108--/)
})

test('a record that is examined already is saved without a question, and once', async () => {
  // Only the first item is kept, because all its criteria have scores and the hand-in gets past
  // that check.
  await openWith({ ...small, assessStatus: '已考核', assessTime: today, details: small.details!.slice(0, 1) })
  await tapTo('考核变更', '考核评分')
  await tapTo('去提交', '考核汇总')
  await answerNext({ path: SAVE, drop: true })
  // The held request stays open during both clicks, so the second one meets a save under way; a
  // single call must result.
  const saving = holdNext(SAVE)
  const handIn = button('提交考核').element() as HTMLElement
  handIn.click()
  handIn.click()
  await saving.release()
  await says('提交异常')
  expect((await calls(SAVE)).map(({ body }) => body.quarterId)).toEqual([77])
})

test('when the summary is left while it saves, the detail with the old scores closes', async () => {
  const examined = { ...small, assessStatus: '已考核', assessTime: today, details: small.details!.slice(0, 1) }
  await openWith(examined)
  await tapTo('考核变更', '考核评分')
  await tapTo('去提交', '考核汇总')
  await answerNext({ path: SAVE, body: { code: 200 } })
  const saving = holdNext(SAVE)
  await button('提交考核').click()
  await saving.asked
  // Leaving during a save brings up a dialog. Once that is answered, the detail must close too,
  // leaving just the list, since its scores are out of date.
  history.back()
  await reply('正在提交')
  await expect.poll(() => openPages().length).toBe(1)
})

test('a refused hand-in keeps its tag and asks no second time; an accepted one ends on the reloaded list', async () => {
  await openDetail()
  await button('开始考核').click()
  await says('请先填写单位')
  await top().getByPlaceholder('请填写单位').fill('石塘一工区')
  await tapTo('开始考核', '考核评分')
  for (let item = 1; item <= 5; item++) {
    await reads(`${item} /5`)
    // All criteria get 4.1, whatever their number in the item.
    for (const field of top().getByRole('textbox', { name: '得分' }).all()) await field.fill('4.1')
    await button(item < 5 ? '下一项' : '去提交').click()
  }
  await shows('考核汇总')
  // With no msg in the answer, the desc is what the user gets to read.
  await answerNext({ path: SAVE, body: { code: 500, desc: '考核已锁定' } })
  await button('提交考核').click()
  await reply(`提交后只能在今天（${dayjs().format('MM月DD日')}）可以修改，其它时间无法修改`, '提交')
  await says('考核已锁定')
  // The examined state is put on the sent copy alone, so after a refusal the record still has its
  // old tag.
  await reads('待考核')

  // A look at an item replaces the summary with a new one. The consent belongs to the record and
  // survives this, so the second hand-in goes straight to the server.
  await cards().first().click()
  await shows('考核评分')
  await tapTo('去提交', '考核汇总')
  await button('提交考核').click()
  await says('提交成功')
  await shows('路线考核')
  // Twelve criteria at 4.1 each give 49.2.
  await reads(/X201已考核路线名称[^X]*石塘一工区[^X]*49\.2分/)
  const { body } = (await calls(SAVE)).at(-1)!
  expect(body).toMatchObject({ assessStatus: '已考核', assessTime: today, rdPathCode: 'X201', quarterId: body.quarter.id, groups: body.details })
  // The standard score is 10 here: 10 - 4.1 = 5.9.
  expect(body.details[0].items[0]).toMatchObject({ score: '4.1', deduction: '5.9' })

  await openClient('county-1', `${PAGES}List`)
  await expect.element(card('石塘一工区')).toHaveTextContent('49.2分')
})
