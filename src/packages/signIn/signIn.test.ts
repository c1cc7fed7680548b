/*
 * Drives the sign-in pages in a browser, with a client whose answers can be replaced, held back or
 * dropped by path. A test arranges an answer before the step that asks for it, then reads the
 * visible text and the body last sent. An answer or a hold that is set after its click may come
 * too late. Counts that depend on the server's data are read first and compared by difference,
 * while the other tests bring figures of their own.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { dayText } from '@/components/date/month'
import { goBack, topPage } from '@/platform/pages'
import { answerNext, asked, calls, holdNext, lastBody, openClient } from '@/testing/client'
import { answerChooser, pictureFile } from '@/testing/files'
import { playPosition } from '@/testing/position'
import { button, cell, reads, root, says, shows, tab, top } from '@/testing/screen'
import { confirmWheel } from '@/testing/wheels'
import { longDay, moved, spanOf } from './days'

const SIGN = 'new/user/sign'
const [COUNTS, HISTORY, DAY_LIST, STATIS, PEOPLE, RANKING] =
  ['getSignCountMesg', 'getHistory', 'getSignDayList', 'getSignStatis', 'getSignDetail', 'getSignRanking'].map(name => `${SIGN}/${name}`)
const [SECTION, PILE] = ['road/section/getNearestSection', 'road-pool/sectionPile/getSectionPileByCode']

const open = (account: string, name: string) => openClient(account, `/packages/signIn/pages/${name}`)
const answerWith = (path: string, data: unknown) => answerNext({ path, body: { code: 200, data } })
/**
 * Takes the first group of the pattern from the page's whole text. Without a match it gives NaN,
 * which passes no comparison, so a poll goes on until the number is there.
 */
const figure = (pattern: RegExp) => Number(pattern.exec(root().textContent!)?.[1])
const overlay = () => page.getByRole('dialog', { name: '确定要巡查吗？' })
/**
 * Whitespace is dropped, so a ranking row reads as one text: "1甲99次" is rank 1, the name 甲9 and 9
 * times.
 */
const names = () => top().getByRole('listitem').elements().map(row => row.textContent!.replace(/\s/g, ''))

async function beginSigning() {
  await button('巡查').first().click()
  await expect.element(overlay()).toBeVisible()
}
/**
 * Waiting until the overlay has gone keeps the next opening from finding the old one.
 */
async function cancelSigning() {
  await button('取消', overlay()).click()
  await expect.element(overlay()).not.toBeInTheDocument()
}

test('a patroller signs in with a photo; the calendar, the county and the province follow', async () => {
  await open('county-1', 'signStatistics')
  await reads('当前还有')
  // Taken before the sign-in, to be compared with the county's number after it.
  const missing = figure(/当前还有(\d+)人/)

  await open('county-3', 'signIn')
  await reads('本日无巡查记录')
  // The total reads "-" until its answer is there, so the two figures below are read once it is a
  // number.
  await expect.poll(() => figure(/(\d+)累计巡查/)).toBeGreaterThan(0)
  const [inMonth, inAll] = [figure(/(\d+)本月巡查/), figure(/(\d+)累计巡查/)]
  // The pile comes as a decimal: 12.3 is shown as K12+300, the whole part and then the
  // thousandths.
  await answerWith(PILE, 12.3)
  await beginSigning()
  await expect.element(overlay()).toHaveTextContent('K12+300')
  answerChooser([await pictureFile('here.jpg')])
  await button('添加', overlay()).click()
  await expect.element(button('查看图片', overlay())).toBeVisible()

  // A dropped request shows the general message, an answer with an error code its own `desc`. The
  // overlay must outlast both, since the next click is made in it again.
  for (const [next, text] of [[{ drop: true }, '巡查失败'], [{ body: { code: 500, desc: '距离太远' } }, '距离太远']] as const) {
    await answerNext({ path: SIGN, ...next })
    await button('巡查', overlay()).click()
    await says(text)
  }
  const sending = holdNext(SIGN)
  // The bare element is clicked because a locator would wait for the button to be ready. The
  // second click thus falls while the first request is still held.
  const send = button('巡查', overlay()).element() as HTMLElement
  send.click()
  await sending.asked
  send.click()
  await sending.release()
  await says('巡查成功')
  await reads('本日已巡查1次')
  // Two failures and one success make three; the second click of the pair has sent nothing.
  expect(await calls(SIGN)).toHaveLength(3)
  // The image goes as bare base64: the pattern is anchored at the start, so a "data:" prefix would
  // fail it.
  expect(await lastBody(SIGN)).toEqual({
    address: expect.stringContaining('云溪县'), mapAxis: expect.stringMatching(/^118\.5\d+,24\.8\d+$/),
    rdPathName: expect.stringContaining('公路'), rdPathCode: expect.stringMatching(/^[A-Z]\d+$/), pile: 'K12+300',
    imageList: [{ fileName: 'here.jpg', filePath: '/here.jpg', base64Code: expect.stringMatching(/^\/9j\//) }],
  })
  await reads(`${inMonth + 1}本月巡查${inAll + 1}累计巡查`)
  await expect.element(button(`${dayText()} 有记录`)).toBeVisible()

  // Another sign-in within the minute is sent but refused. Its empty `imageList` shows that the
  // photo of the first is not carried over.
  await beginSigning()
  await expect.element(overlay()).toHaveTextContent('云溪县')
  await button('巡查', overlay()).click()
  await says('一分钟内请勿重复巡查')
  expect((await lastBody(SIGN)).imageList).toEqual([])

  await open('county-1', 'signStatistics')
  // If one person was missing before, nobody is now, and the page words that differently.
  await reads(missing > 1 ? `当前还有${missing - 1}人` : '已巡查/应巡查当前全部已巡查')

  await open('province-1', 'signStatistics')
  // Goes down from the ranking through city and county to the person who signed in above.
  for (const name of ['巡查次数排行', '临澜市', '云溪县', '卢舟望']) await page.getByRole('button', { name }).click()
  await reads('所在桩号:K12+300')
  await expect.element(button('查看图片')).toBeVisible()
})

// Two openings of the overlay are compared: the first finds a place but its pile answer is held,
// the second has no position.
test('an opening knows nothing of the one before: no place, and no late answer', async () => {
  const position = playPosition()
  await open('county-3', 'signIn')
  const pile = holdNext(PILE)
  await beginSigning()
  await pile.asked
  await expect.element(overlay()).toHaveTextContent('云溪县')
  await cancelSigning()

  position.longitude = undefined
  await beginSigning()
  // The pile asked for by the first opening arrives during the second, and must not fill its rows,
  // which all read "-" below.
  await pile.release()
  const sent = (await calls(SIGN)).length
  await button('巡查', overlay()).click()
  await says('请先定位')
  await expect.element(overlay()).toHaveTextContent('所在路线：-所在桩号：-当前位置：-经纬度：-')
  // Without a position the button shows a message and sends nothing, so the count is the same as
  // before the click.
  expect(await calls(SIGN)).toHaveLength(sent)
  await goBack(1, 'user')
  await expect.element(overlay()).not.toBeInTheDocument()

  position.longitude = 118.571
  // Here the position is known but the section query is refused, and the reason given by the
  // server is shown.
  await answerNext({ path: SECTION, body: { code: 500, desc: '附近没有路段' } })
  await beginSigning()
  await says('附近没有路段')
})

test('months and days load what they need, and only the newest day is shown', async () => {
  await answerWith(COUNTS, { monthSignDays: 77, allSignDays: 500 })
  await open('county-3', 'signIn')
  await reads('77本月巡查500累计巡查')
  const countsAsked = (await calls(COUNTS)).length
  // Keeps the year and month and sets the first day: on 2026-03-09 the month before is
  // "2026-02-09", its first eight characters are "2026-02-", and `first` is "2026-02-01". `second`
  // and `third` are the two days after it.
  const first = `${moved(dayText(), -1, 'month').slice(0, 8)}01`
  const [second, third] = [1, 2].map(by => moved(first, by, 'day'))

  // Four sign-ins on two days: a past month counts the entries for its sign-ins, 4, and the
  // different days for its days, 2. The 77 belongs to the present month.
  await answerWith(HISTORY, [second, second, second, third].map(signDay => ({ signDay })))
  await answerWith(DAY_LIST, [])
  await button('上个月').click()
  await reads(`4本月巡查500累计巡查${longDay(first)}已巡查2天未巡查`)
  expect(await lastBody(HISTORY)).toEqual({ adminUserId: 102, userId: 102, ...spanOf(first, 'month') })

  await answerWith(DAY_LIST, [{ address: '过时的地点' }])
  // The answer for the third day is held while the second day is chosen and loaded. Released
  // afterwards, it must not replace what is shown.
  const slow = holdNext(DAY_LIST)
  await cell(third).click()
  await slow.asked
  await answerWith(DAY_LIST, [{ address: '北桥' }, { address: '南桥' }, {}])
  await cell(second).click()
  // All three records are counted, but the rows show the first one: 北桥, with "-" for the route it
  // lacks.
  await reads(/本日已巡查3次.*所在路线:-.*巡查地点:北桥/)
  await slow.release()
  await reads('北桥')
  await expect.element(button('已巡查')).toBeDisabled()

  // The load for the third day fails, and the records of the second must go all the same, since
  // they belong to another day.
  await answerNext({ path: DAY_LIST, drop: true })
  await cell(third).click()
  await reads('加载失败，点击重试')
  expect(root().textContent).not.toContain('北桥')

  // Back in the present month the 77 returns without a new request: the counts do not depend on
  // the month shown, so changing it loads the history and the day.
  await button('下个月').click()
  await reads(`77本月巡查500累计巡查${longDay(dayText())}`)
  await lastBody(HISTORY)
  await expect.element(button('巡查')).toBeEnabled()
  expect(await calls(COUNTS)).toHaveLength(countsAsked)

  // An answer without data knows of no sign-in.
  await answerWith(COUNTS, null)
  await answerWith(HISTORY, null)
  await open('county-3', 'signIn')
  await reads(`0本月巡查0累计巡查${longDay(dayText())}已巡查0天`)
})

// The page opens as one's own calendar first, and the event that the ranking would send then turns
// it to person 103.
test('another person\'s view has no button and none of one\'s own answers; its detail plays videos and previews photos', async () => {
  await answerWith(COUNTS, { monthSignDays: 1, allSignDays: 999 })
  // One's own counts are held until the other person's are shown. Their late 999 must not replace
  // the 40.
  const own = holdNext(COUNTS)
  const calendar = await open('county-1', 'signIn')
  await own.asked
  await reads('本日无巡查记录')
  // Files are joined by ";": one video, whose ending is in capitals, and two photos.
  const record = { displayName: '林澜望', createTime: '2025-05-31 08:00:00', imageFile: '/a.MP4;/b.jpg;/c.jpg' }
  await answerWith(COUNTS, { monthSignDays: 2, allSignDays: 40 })
  // Answered twice because the calendar and the detail page each load the day.
  await answerNext({ path: DAY_LIST, times: 2, body: { code: 200, data: [record, { ...record, imageFile: null }] } })
  calendar.emit('rank', { userId: 103, date: '2025-05-31' })
  await reads('40累计巡查')
  await own.release()
  await reads(/40累计巡查2025年05月31日已巡查0天2025年5月/)
  expect((await lastBody(COUNTS)).userId).toBe('103')

  await button('查看更多').click()
  await shows('巡查详情')
  await reads('林林澜望2025-05-31')
  expect(await lastBody(DAY_LIST)).toMatchObject({ signDay: '2025-05-31', userId: '103' })
  expect(top().getByRole('article').elements()).toHaveLength(2)
  await button('播放视频').click()
  await shows('视频播放')
  await goBack()
  // The last picture button opens the second photo. "2 / 2" shows that the video is not counted
  // among the pictures.
  await button('查看图片').last().click()
  await expect.element(page.getByText('2 / 2')).toBeVisible()
  await goBack()
})

// The made-up names carry their count, so a row shows at once whether name, number and rank belong
// together.
test('the ranking keeps its order from month to month, and never leads beyond the present', async () => {
  const people = (...counts: number[]) => ({ level: 2, dataList: counts.map(n => ({ signAdminUserId: n, displayName: `甲${n}`, signCount: n })) })
  await open('county-1', 'signStatistics')
  await answerWith(RANKING, people(9, 5, 0))
  await cell('巡查次数排行').click()
  await expect.poll(names).toEqual(['1甲99次', '2甲55次', '3甲00次'])
  expect(button('下个月').elements()).toEqual([])
  await button('次数降序').click()
  await answerWith(RANKING, people(8, 2))
  await button('上个月').click()
  // The answer came as 8, 2, yet the rows stand as 2, 8: the ascending order chosen in the other
  // month still holds, and ranks follow the rows as shown.
  await expect.poll(names).toEqual(['1甲22次', '2甲88次'])
  await expect.element(button('次数升序')).toBeVisible()
  expect(await lastBody(RANKING)).toEqual({ ...spanOf(moved(dayText(), -1, 'month'), 'month'), areaid: 990123 })

  // An accepted answer without data counts as a failure here, unlike in the calendar. The month
  // still moves to the present, so there is no way further on.
  await answerWith(RANKING, null)
  await button('下个月').click()
  await reads('加载失败')
  expect(button('下个月').elements()).toEqual([])
})

test('the overview counts a day, and its lists are searched without changing their counts', async () => {
  // More may have signed in than were due: 16 of 15 still reads as all done.
  await answerWith(STATIS, { hadSignCount: 16, ougthSignCount: 15 })
  await open('county-1', 'signStatistics')
  await reads('16/15已巡查/应巡查当前全部已巡查')
  expect(button('后一天').elements()).toEqual([])
  const yesterday = moved(dayText(), -1, 'day')
  // 12 of 15 leaves 3 people missing and fills the bar to 12 / 15 = 80 percent.
  await answerWith(STATIS, { hadSignCount: 12, ougthSignCount: 15 })
  await button('前一天').click()
  await reads('当前还有3人')
  await expect.element(top().getByRole('progressbar')).toHaveAttribute('aria-valuenow', '80')
  await expect.element(button('后一天')).toBeVisible()

  const signed = (displayName: string) => ({ displayName, signTime: new Date(2026, 2, 9, 8, 30).getTime(), signCount: 2, address: '北桥' })
  await answerWith(PEOPLE, { hadSignList: [signed('陈静'), signed('林宁')], notSignList: [{ displayName: '周明' }, { displayName: 'amy' }] })
  await button('未巡查').click()
  await expect.poll(names).toEqual(['Z周明', 'Aamy'])
  expect(await lastBody(PEOPLE)).toEqual({ areaid: 990123, ...spanOf(yesterday, 'day') })
  const search = () => top().getByPlaceholder('请输入巡查人员')
  await search().fill('周')
  await expect.poll(names).toEqual(['Z周明'])
  await tab('已巡查').click()
  await search().fill('宁')
  await expect.poll(names).toEqual(['L林宁2026-03-0908:30:00巡查次数：2次巡查地点：北桥'])
  // One row is left by the search, but the heading keeps counting both people of the list.
  await reads(`${longDay(yesterday)} 巡查2人`)
  // The clear icon gets a touchstart instead of a click. Afterwards the other tab, last searched
  // for 周, lists both its people again.
  root().querySelector('.van-field__clear')!.dispatchEvent(new TouchEvent('touchstart', { bubbles: true, cancelable: true }))
  await tab('未巡查').click()
  await expect.poll(names).toHaveLength(2)
  // Changing tabs and searching work on the lists already loaded, hence a single request.
  expect(await calls(PEOPLE)).toHaveLength(1)
})

test('the menu page opens its entries', async () => {
  await open('county-1', 'signMenuPage')
  await shows('无标题')
  await button('巡查管理').click()
  await shows('巡查管理')
  // The menu code is a text in the route, but the message carries it as a number.
  expect(await new Promise(done => topPage()!.opener.once('menuItem', done))).toMatchObject({ menuUrl: 102502, iconUrl: null, development: true })
})

test('the wheels choose the overview\'s day and the ranking\'s month', async () => {
  const year = new Date().getFullYear()
  await open('county-1', 'signStatistics')
  await button(longDay(dayText())).click()
  await confirmWheel(`${year - 1}年`)
  // Moving by twelve months, not replacing the year, also fits 29 February, which becomes the
  // 28th.
  const day = moved(dayText(), -12, 'month')
  await asked(STATIS).toMatchObject(spanOf(day, 'day'))
  await expect.element(button('后一天')).toBeVisible()

  await cell('巡查次数排行').click()
  await shows('巡查次数排行')
  await cell(`${year - 1}年`).first().click()
  await confirmWheel(`${year - 2}年`)
  // The ranking starts in the month of the overview's day, a year back, so its wheel ends two
  // years back.
  await asked(RANKING).toMatchObject(spanOf(moved(day, -12, 'month'), 'month'))
})
