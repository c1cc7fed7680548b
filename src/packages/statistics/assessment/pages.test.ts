/*
 * Runs the assessment pages against a played server and shell. A test signs an account in, queues
 * the answers, acts as the user would, and then compares the rows, the messages and the requests
 * sent. Answers have to be queued before the step that asks for them, and their number has to
 * match the requests that follow. Where a test must prove that nothing was asked, it compares the
 * number of calls with one taken before.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { openPage, openPages, relaunch, topPage } from '@/platform/pages'
import { walkAreas } from '@/testing/areas'
import { answerNext, asked, calls, holdNext, openClient } from '@/testing/client'
import { button, reads, root, says, shows, tab, top } from '@/testing/screen'
import { playShell } from '@/testing/shell'
import { answerWith, chooseMonth, cutOff, refuse, rows, tapFirst, tapRow, texts } from '../statistics.fixture'

const CHECK = '/packages/statistics/pages/check'
const AREAS = '/packages/statistics/pages/checkArea/CheckAreaScoreAreaList'
const [LIST, SELF, MAXIMA] = ['user/app/score/getList', 'user/app/score/getSelf', 'customManage/getUserCustom'].map(path => `road-examine/ex/${path}`)
const [AREA_LIST, AREA] = ['getAreaScoreList', 'getAreaScoreApp'].map(path => `custom/area/${path}`)
const now = dayjs()
const earlier = now.subtract(1, 'month')
/**
 * The persons' requests take the month as a number, such as 202403; those for areas take
 * "2024-03".
 */
const asNumber = (month: dayjs.Dayjs) => Number(month.format('YYYYMM'))
const count = async (path: string) => (await calls(path)).length

/**
 * The nameless row has the highest score and must still take no place. 乙 and 丙 tie at 80. The
 * chiefs' figures are expected from 丁, neither from the nameless row before it nor from 甲, who has
 * the best score.
 */
const persons = [
  { userId: 9, score: 99, masterScore: 1 },
  { userId: 1, displayName: '丁', score: 7.2, loginScore: 7.2, masterScore: 88.5, areaidMasterScore: 90, townMasterScore: 80.1 },
  { userId: 2, displayName: '甲', score: 91.5, masterScore: 2 }, { userId: 3, displayName: '乙', score: 80 },
  { userId: 4, displayName: '丙', score: 80 }, { userId: 5, displayName: '戊', score: 0 },
]

/**
 * The client starts on a neutral page, and the tested one opens on top of it. That is why tests
 * skip the first open page, or expect one page to be left.
 */
async function open(account: string, url: string) {
  await openClient(account, '/t/Nothing')
  await openPage(url)
}

test.each([
  ['county-3', 'CheckScoreDetail'], ['city-3', 'CheckScoreDetail'], ['county-1', 'CheckScoreRank'], ['town-1', 'CheckScoreRank'],
])('%s is sent on from the area list to %s', async (account, name) => {
  await open(account, `${CHECK}/CheckScoreAreaList`)
  // The comparison covers all pages above the first, so the area list must have been replaced and
  // not merely covered.
  await expect.poll(() => openPages().slice(1)).toEqual([{ route: `${CHECK.slice(1)}/${name}`, query: { type: 'SKIP_OPEN' } }])
})

test('a city lists its counties, each with its ranking; a village has none', async () => {
  await open('village-11', `${CHECK}/CheckScoreAreaList`)
  await reads('暂无内容')
  // The `title` in the query replaces the page's usual heading.
  await open('city-1', `${CHECK}/CheckScoreAreaList?title=分数`)
  await shows('分数')
  await answerWith(LIST, persons)
  await tapRow('云溪县')
  await reads(/云溪县.*88\.50分/)
  await asked(LIST).toEqual({ yearMonth: asNumber(now), areaid: 990123, level: 2 })
})

test('the ranking follows its tabs and its area, and keeps no figure after a failure', async () => {
  const query = { yearMonth: asNumber(now), areaid: 990123, level: 2 }
  // Four answers for four requests: the opening, the first tap on 养护员, the change of month and the
  // return to 路长.
  await answerWith(LIST, persons, 4)
  await open('county-1', `${CHECK}/CheckScoreRank`)
  await rows().toEqual(['总路长|90.00分', '乡镇路长|80.10分', '村路长|0.00分'])
  await asked(LIST).toEqual(query)

  await tab('养护员').click()
  // A text is the place, the score and the name run together: "191.5分甲" is place 1 with 91.5分. The
  // second place stands left of the first.
  await texts('.place').toEqual(['280分乙', '191.5分甲', '380分丙'])
  await rows().toEqual(['4|丁|7.20分', '5|戊|0.00分'])
  await asked(LIST).toEqual({ ...query, authTypeDetail: 303 })
  await tapRow('戊')
  await says('暂无分数详情')

  // A second tap on the chosen tab clears it without a request. The one call that follows comes
  // from the month, and its body has no group code.
  const before = await count(LIST)
  await tab('养护员').click()
  await texts('.place').toEqual(['2- 分', '1- 分', '3- 分'])
  await chooseMonth(earlier.format('YYYY-MM'))
  await rows().toHaveLength(2)
  expect((await calls(LIST)).slice(before).map(({ body }) => body)).toEqual([{ ...query, yearMonth: asNumber(earlier) }])

  await tab('路长').click()
  await reads('88.50分')
  await asked(LIST).toMatchObject({ userAuthType: 7 })
  // A failure must turn the figures into dashes. The empty but successful answer further down
  // gives zeros instead, along with the server's own message.
  await cutOff(LIST)
  await walkAreas('云溪县')
  await says('有点问题，暂无数据~')
  await rows().toEqual(['总路长|-', '乡镇路长|-', '村路长|-'])
  expect(root().textContent).toContain('-总分')
  await answerNext({ path: LIST, body: { code: 200, desc: '没有人员', data: [] } })
  await top().getByText('石塘镇', { exact: true }).click()
  await says('没有人员')
  await asked(LIST).toMatchObject({ level: 3 })
  await rows().toEqual(['总路长|0.00分', '乡镇路长|0.00分', '村路长|0.00分'])
})

test('an answer that comes after its tab was cleared shows nobody', async () => {
  await answerWith(LIST, persons, 2)
  await open('county-1', `${CHECK}/CheckScoreRank`)
  await reads('88.50分')
  const late = holdNext(LIST)
  await tab('道班人员').click()
  // The request has to be out before the second tap clears the tab; otherwise no answer could come
  // late.
  await late.asked
  ;(tab('道班人员').element() as HTMLElement).click()
  await late.release()
  await reads('暂无内容')
  // The dropped answer must still take the loading mask away.
  expect(root().querySelector('.mask')).toBeNull()
})

test('a person opens with the ranking\'s month, which can\'t be changed', async () => {
  await answerWith(LIST, persons, 3)
  await open('county-1', `${CHECK}/CheckScoreRank`)
  await reads('88.50分')
  await tab('养护员').click()
  await rows().toHaveLength(2)
  const month = holdNext(LIST)
  await chooseMonth(earlier.format('YYYY-MM'))
  await month.release()
  // The person's page shows the figures handed over by the ranking, so the count of own-score
  // requests must not grow.
  const own = await count(SELF)
  await answerWith(MAXIMA, [{ score: 12 }])
  await tapRow('丁')
  await reads(/丁排名：第四.*7\.2分总分.*使用 APP 得分 \(12分\)7\.2分/)
  await expect.element(button(earlier.format('YYYY-MM'))).toBeDisabled()
  // The request is a GET, so its numbers arrive as text.
  await asked(MAXIMA).toEqual({ yearMonth: String(asNumber(earlier)), userId: '1' })
  expect(await count(SELF)).toBe(own)

  // Opening the second item closes the first: a single region is left, the one for the bridges.
  await tapFirst('.item', '巡查得分')
  await tapFirst('.item', '桥梁得分')
  await texts('[role=region]').toEqual(['日间0分夜间0分经常0分'])
})

test('the own score has no figures before it has come, keeps its first maxima, and its figures when a month fails', async () => {
  await cutOff(SELF)
  await open('county-3', `${CHECK}/CheckScoreDetail?type=SKIP_OPEN`)
  await says('有点问题，暂无数据~')
  await reads(/-总分.*使用 APP 得分 \(15分\)-.*涵洞得分 \(5分\)-/)
  await answerWith(SELF, null)
  await chooseMonth(earlier.format('YYYY-MM'))
  // An answer of null counts as a success without scores and shows zeros, not dashes. The class
  // before the 0 rules out a longer number that merely ends in 0, such as 10.
  await reads(/[^.\d]0分总分.*使用 APP 得分 \(15分\)0分/)

  await answerWith(SELF, { displayName: '卢舟望', score: 61.5, equipmentScore: 4 })
  // The machines' entry is second in a list of two, so the item appears with its usual maximum of
  // 10.
  await answerWith(MAXIMA, [{}, { name: '机械管养得分' }])
  await open('county-3', `${CHECK}/CheckScoreDetail?type=SKIP_OPEN`)
  await reads(/卢舟望.*61\.5分.*机械管养得分 \(10分\)4分/)
  expect(root().textContent).not.toContain('排名')
  // The maxima are not asked for again with another month, hence the same count at the end.
  const maxima = await count(MAXIMA)
  await refuse(SELF)
  await chooseMonth(earlier.format('YYYY-MM'))
  await says('暂无数据:统计服务繁忙')
  await asked(SELF).toEqual({ yearMonth: String(asNumber(earlier)) })
  await reads('61.5分')
  expect(await count(MAXIMA)).toBe(maxima)
})

test('an area keeps its place in another month, and loses it with a month that has no data', async () => {
  // The scores rise from 70 to 73, yet 甲镇 is expected first: areas are numbered in the order of
  // the answer, not by score.
  await answerWith(AREA_LIST, ['甲', '乙', '丙', '丁'].map((name, at) => ({ areaid: at + 1, areaName: `${name}镇`, totalScore: 70 + at, flow: 8 })))
  await open('county-1', AREAS)
  await rows().toEqual(['1|甲镇|70分', '2|乙镇|71分', '3|丙镇|72分', '4|丁镇|73分'])
  await asked(AREA_LIST).toEqual({ yearMonth: now.format('YYYY-MM'), areaid: 990123, pageNo: 1, pageSize: 20 })
  expect(top().getByRole('img', { name: /第.名/ }).elements()).toHaveLength(3)
  await tapRow('丁镇')
  await reads(/丁镇 排名：第四.*73分.*事件上报部分 \(10分\)8分/)
  // The detail takes its first figures from the tapped row; only another month makes a request.
  expect(await count(AREA)).toBe(0)

  await answerWith(AREA, { totalScore: 55 })
  await chooseMonth(earlier.format('YYYY-MM'))
  await reads(/丁镇 排名：第四.*55分/)
  await asked(AREA).toEqual({ yearMonth: earlier.format('YYYY-MM'), areaid: 4 })
  // Data of null clears the place as well: the pattern below wants the month right after the name,
  // where 排名 stood before.
  await answerNext({ path: AREA, body: { code: 200, desc: '未生成', data: null } })
  await chooseMonth(now.format('YYYY-MM'))
  await says('暂无数据:未生成')
  await reads(/丁镇\s+[\d-]+ ?0分总分.*事件上报部分 \(10分\)0分/)
})

// Only a refusal with a description has it added to the message. Null data and a dropped
// connection share the general text.
test.each([
  [{ body: { code: 500, desc: '繁忙' } }, '发生了点问题:繁忙'], [{ body: { code: 200, data: null } }, '发生了点异常'], [{ drop: true }, '发生了点异常'],
])('the area ranking tells a failure: %j', async (answer, text) => {
  await answerNext({ path: AREA_LIST, ...answer })
  await open('county-1', AREAS)
  await reads('暂无内容')
  await says(text)
})

test('the area ranking is loaded anew whenever it is shown; its rows lead on meanwhile, and go with a failure', async () => {
  const scored = (totalScore: number) => answerWith(AREA_LIST, [{ areaid: 1, areaName: '甲镇', totalScore }])
  await scored(70)
  await open('county-1', AREAS)
  await rows().toEqual(['1|甲镇|70分'])
  await tapRow('甲镇')
  await shows('区域分数详情')
  await scored(71)
  await topPage()!.back()
  await rows().toEqual(['1|甲镇|71分'])

  await tapRow('甲镇')
  await shows('区域分数详情')
  // The new request is held back, so the row tapped next is the old one, which must still open its
  // detail.
  const late = holdNext(AREA_LIST)
  await topPage()!.back()
  await late.asked
  await top().getByText('甲镇').click()
  await shows('区域分数详情')
  await cutOff(AREA_LIST)
  await topPage()!.back()
  await says('发生了点异常')
  await reads('暂无内容')
})

test('a patroller is turned away from the area ranking, and nothing is asked for', async () => {
  const before = await count(AREA_LIST)
  await open('county-3', AREAS)
  await says('当前账号无法查看')
  await expect.poll(() => openPages().length).toBe(1)

  const shell = playShell()
  // Relaunched, the list has no page beneath it to return to, so the shell is told to close the
  // web view instead, and not before the message has had its time.
  await relaunch(AREAS)
  expect(shell.told('CLOSE_WEBVIEW')).toHaveLength(0)
  await expect.poll(() => shell.told('CLOSE_WEBVIEW')).toHaveLength(1)
  expect([await count(AREA_LIST), shell.told('CLOSE_PAGE').length]).toEqual([before, 0])
})

test('only the user\'s back press closes the shell\'s page, and one press closes one', async () => {
  const own = `${CHECK}/CheckScoreDetail?type=SKIP_OPEN`
  await open('county-3', own)
  const shell = playShell()
  const closed = () => ['CLOSE_PAGE', 'CLOSE_WEBVIEW', 'WEB_BACKWARD'].map(type => shell.told(type).length)
  // Going back from code, or by the user from a page without `SKIP_OPEN`, must tell the shell
  // nothing.
  await topPage()!.back()
  await openPage(`${CHECK}/CheckScoreDetail`)
  await topPage()!.back(1, 'user')
  expect(closed()).toEqual([0, 0, 0])

  await openPage(`${CHECK}/CheckScoreRank?type=SKIP_OPEN`)
  await topPage()!.back(1, 'user')
  // One press both closes the shell's page and takes this page off the stack.
  expect([closed(), openPages().length]).toEqual([[1, 0, 0], 1])

  // Now it is the only page, and the count goes from 1 to 2, with no second message for the same
  // press.
  await relaunch(own)
  await shows('分数详情')
  await button('返回').click()
  await expect.poll(closed).toEqual([2, 0, 0])
})
