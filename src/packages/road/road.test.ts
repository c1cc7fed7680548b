/*
 * Drives the road archive in a browser against the test client: the list of routes, the page of
 * one section, its error report and the collection of its line. Most tests first fetch a real
 * section through the API and hand it to the section page as a message, as the list would.
 * Position, seconds and shell are played, so that fixes, elapsed time and calls to the shell can
 * be checked exactly. Answers and holds are set up ahead of the request they are meant for.
 */
import { describe, expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { RoadAPI, type RoadSection } from '@/core/roads/RoadAPI'
import { getUserInfo } from '@/core/user'
import { topPage } from '@/platform/pages'
import { answerNext, asked, holdNext, lastBody, openClient, timesCalled } from '@/testing/client'
import { playPosition } from '@/testing/position'
import { button, card, cards, cell, reads, root, says, settled, shows, top } from '@/testing/screen'
import { playShell } from '@/testing/shell'
import { openWith } from '@/testing/structures'
import { playSeconds } from '../inspection/inspection.fixture'
import { numberIn } from './patrollers'

const LIST = 'road-inspect/road/path/fileRoadTownList'
const INFO = '/packages/road/roadInfo'
const COLLECT = 'road/section/collect/add'

/**
 * The client has to be open before the API is asked. Takes the second section of the page and lays
 * the changes over it.
 */
async function someSection(changes: Partial<RoadSection> = {}) {
  await openClient('county-1', '/packages/road/road')
  const { data } = await RoadAPI.getRoadSectionPage({ pageNo: 1, pageSize: 2 })
  return { ...data.list[1], ...changes }
}
/**
 * Reads each row as "title|value", so that one text checks both.
 */
const rows = () => [...root().querySelectorAll('dl > div')].map(row => [...row.children].map(part => part.textContent).join('|'))

describe('the list of routes', () => {
  test('begins with the county roads, follows grades and word, and leads to a section without asking for it', async () => {
    await openClient('county-1', '/packages/road/road')
    await asked(LIST).toEqual({ pageNo: 1, pageSize: 10, isPage: 1, typeList: [3], hadAll: 0, keyWord: '', areaList: [990123], isRefresh: 2, level: 2 })
    await button('国道').click()
    // The types go out in the order of tapping, not sorted.
    await asked(LIST).toMatchObject({ typeList: [3, 1] })
    await top().getByRole('searchbox').fill('G')
    top().getByRole('searchbox').element().blur()
    await asked(LIST).toMatchObject({ keyWord: 'G', typeList: [3, 1] })
    await settled()
    await card('G').getByRole('button').first().click()
    await reads('行政等级国道')
    await expect.element(button('路线二维码')).toBeVisible()
    // The list hands its section over, so opening the page costs no request for the record.
    expect(await timesCalled('road-way/intell/getSectionInfoById')).toBe(0)
  })

  test.each([
    ['none come', { drop: true }],
    ['none is the county road', { body: { code: 200, data: [{ type: 4, name: '乡道' }] } }],
  ])('is not filtered by grade when %s', async (_, answer) => {
    // Queued before the client opens, because the list asks for the grades as it starts.
    await answerNext({ path: 'section/type/getSectionType', ...answer })
    await openClient('county-1', '/packages/road/road')
    await settled()
    // With no county road among the grades there is nothing to begin with, so an empty list goes
    // out and all grades come, the G routes first.
    expect((await lastBody(LIST)).typeList).toEqual([])
    expect(cards().first().element().textContent).toMatch(/^G/)
  })
})

describe('the archive of a section', () => {
  test('has 18 rows, and 91 however often it is expanded', async () => {
    // 1500 metres show as 1.5 km, and an empty displayName counts as nobody. The piles 0 and 12.3
    // are there for the pile texts below.
    const section = await someSection({ distance: 1500, startPile: 0, endPile: 12.3, displayName: '' })
    await openWith('county-1', INFO, { senderModel: section })
    await reads(/路段里程 ?1\.5公里巡查员信息 ?0人/)
    expect(rows()).toHaveLength(18)
    // Opened, closed and opened again: the count of 91 would be higher if expanding added to the
    // rows already there.
    for (const name of ['更多信息', '收起信息', '更多信息']) await button(name).click()
    expect(rows()).toHaveLength(91)
    expect(rows()).toEqual(expect.arrayContaining(['起点桩号|K0', '终点桩号|K12+300', '村路长办|-', '涵洞(道)|0', '垭口|-']))
  })

  test('takes the section code before the route, and the route before a message', async () => {
    const { code, rdPathCode, ...section } = await someSection()
    // A message with a wrong code, so that a page which used it would show 别的路段.
    const other = { ...section, code: '别的路段' }
    const inRoute = 'road/section/getRoadSectionByPathCodeList'
    // The route and code given here match nothing; the right section can come from code_id alone,
    // and the route isn't even asked for.
    await openWith('county-1', `${INFO}?code_id=${code}&rdPathCode=Z1&code=Z1`, { senderModel: other })
    await reads(`路段编号${code}`)
    expect(await timesCalled(inRoute)).toBe(0)
    // Without code_id the sections of the route are fetched, and code picks one of them.
    await openWith('county-1', `${INFO}?rdPathCode=${rdPathCode}&code=${code}`, { senderModel: other })
    await reads(`路段编号${code}`)
    expect(await lastBody(inRoute)).toEqual([rdPathCode])
  })

  test('leaves when there is no such section, and stays when its record is refused', async () => {
    const { code } = await someSection()
    // An unknown section closes the page and leads home, whereas a refused record below leaves it
    // open with a way to retry.
    await openWith('county-1', `${INFO}?code_id=Z999`)
    await says('未找到路段信息')
    await reads('首页')
    await answerNext({ path: 'road-way/intell/getSectionInfoById', body: { code: 500 } })
    await openWith('county-1', `${INFO}?code_id=${code}`)
    await says('获取详情失败')
    await cell('重试').click()
    await reads(`路段编号${code}`)
  })

  // The number counts only when something follows it: a bracketed number alone yields none.
  test.each([['丁宁 000123 巡查员', '000123'], ['丁宁(000123)', undefined], ['丁宁（000123 镇）', '000123'], ['丁宁', undefined]])(
    'dials of "%s": %s', (entry, number) => expect(numberIn(entry)).toBe(number))

  test('calls a patroller and navigates to the start through the shell', async () => {
    await openWith('county-1', INFO, { senderModel: await someSection({ displayName: '甲 0001 县、乙 0002 镇', startAxis: '118.5,24.8', startPosition: '桥头' }) })
    const { told } = playShell()
    await cell('巡查员信息').click()
    await page.getByText('乙 0002 镇').click()
    await expect.poll(() => told('TO_CALLPHONE')).toMatchObject([{ phoneNumber: '0002' }])
    await button('导航').click()
    // The stored text "118.5,24.8" is longitude first and reaches the shell as two numbers.
    expect(told('TO_NAVIGATION')).toEqual([{ lng: 118.5, lat: 24.8, title: '桥头' }])
  })

  test('reports what is wrong, and keeps the entries for another try', async () => {
    const section = await someSection()
    await openWith('county-1', INFO, { senderModel: section })
    await button('基本信息报错').click()
    for (const name of ['不是列养路段', '路段不存在', '其他巡查员负责']) await button(name).click()
    await top().getByRole('checkbox').click()
    await top().getByPlaceholder('填写正确的巡查员及路线名称').fill('已改道')
    // The code is 200, but data 0 still means that the report was not taken.
    await answerNext({ path: 'road/correct/add', body: { code: 200, desc: '操作成功', data: 0 } })
    await button('上报').click()
    await says('上报失败')
    // Nothing is filled in again: the second report must send the entries of the first.
    await button('基本信息报错').click()
    await button('上报').click()
    await says('上报成功')
    // Compared as entries because toEqual ignores the order of an object's keys, while the order
    // of a list counts.
    expect(Object.entries(await lastBody('road/correct/add'))).toEqual(Object.entries({
      isNomaint: 2, isOtherTown: 2, isOtherUser: 1, isOffset: 1, remark: '已改道', isOtherSecErr: 1,
      adminUserId: getUserInfo().userId, rdSectionCode: section.code, rdSectionId: section.id,
    }))
  })
})

describe('the collection of a line', () => {
  const question = () => page.getByRole('alertdialog')
  // Waits until the dialog is gone, so that a later step can't mistake it for the next question.
  const answer = async (name: string) => {
    await button(name, question()).click()
    await expect.element(question()).not.toBeInTheDocument()
  }
  async function begin() {
    const section = await someSection()
    // Position and clock are replaced before the page opens, so that it never meets the real ones.
    const [place, pass] = [playPosition(), playSeconds()]
    await openWith('county-1', INFO, { senderModel: section })
    await button('轨迹采集').click()
    await shows('轨迹采集')
    await button('开始采集').click()
    await answer('确定起点')
    return { section, place, pass }
  }
  async function end() {
    await button('结束采集').click()
    await answer('确定并结束')
  }
  // Plays one trip to the background and back: the property and the event are both needed, as the
  // browser sends neither here.
  function hideOnce() {
    const hidden = vi.spyOn(document, 'hidden', 'get')
    onTestFinished(() => hidden.mockRestore())
    for (const now of [true, false]) {
      hidden.mockReturnValue(now)
      document.dispatchEvent(new Event('visibilitychange'))
    }
  }

  test('takes a fix every five seconds, pauses when hidden, and is posted once, latitude first', async () => {
    const { section, place, pass } = await begin()
    await pass(5)
    // A hundredth of a degree of latitude is about 1.11 km, the distance expected once the next
    // fix is in.
    place.latitude += 0.01
    await pass(1)
    await reads(/1\.11\d公里里程00:00:06/)
    hideOnce()
    await expect.element(question()).toHaveTextContent('确认是否在终点完成采集')
    await answer('取消')
    // After the question is cancelled the collection stays paused: ten more seconds leave the
    // clock at 6.
    await pass(10)
    await reads('00:00:06')

    const before = await timesCalled(COLLECT)
    // Holding the post gives time to hide the page while it is under way. That must not lead to a
    // second post, hence the count of one more than before.
    const held = await holdNext(COLLECT)
    await end()
    await held.asked
    hideOnce()
    await held.release()
    await says('采集成功')
    await shows('道路档案')
    expect(await timesCalled(COLLECT)).toBe(before + 1)
    expect(await lastBody(COLLECT)).toEqual({
      adminUserId: section.adminUserId, rdPathCode: section.rdPathCode, rdSectionId: section.id,
      mapAxis: expect.stringMatching(/^24\.8[\d]+,118\.5[\d]+;24\.8[\d]+,118\.5[\d]+$/),
    })
  })

  test('moves the dot of the own position along with the map', async () => {
    const { place, pass } = await begin()
    const dot = () => root().querySelector('[aria-label=我的位置]')?.getBoundingClientRect()
    await pass(5)
    await expect.poll(dot).toBeDefined()
    place.latitude += 0.05
    await pass(1)
    await reads(/5\.5\d\d公里里程/)
    // The map is found by its place, as the element just before the block that holds the heading;
    // a change of layout breaks this line.
    const map = root().querySelector('h2')!.parentElement!.previousElementSibling!.getBoundingClientRect()
    // A move of over 5 km would carry the dot off its spot if the map stood still. It has to end
    // within 30 pixels of the map's middle height.
    await expect.poll(() => Math.abs(dot()!.top - (map.top + map.bottom) / 2)).toBeLessThan(30)
  })

  test('is not posted without a point, and keeps its points after a failed post', async () => {
    const { place, pass } = await begin()
    const before = await timesCalled(COLLECT)
    // Half a position is no fix, so the line stays empty and ending it sends nothing.
    place.longitude = undefined
    await pass(3)
    await end()
    await says('未采集到位置，请检查定位权限')
    expect(await timesCalled(COLLECT)).toBe(before)

    place.longitude = 118.571
    await answerNext({ path: COLLECT, drop: true })
    // The dropped answer meets the first round, and the second succeeds.
    for (const [seconds, outcome] of [[3, '采集异常'], [5, '采集成功']] as const) {
      await button('开始采集').click()
      await answer('确定起点')
      await pass(seconds)
      await end()
      await says(outcome)
    }
    // One point comes from each round: the point of the failed post was kept and sent with the
    // later one.
    expect((await lastBody(COLLECT)).mapAxis.split(';')).toHaveLength(2)
  })

  test('asks before a walked line is given up', async () => {
    const { pass } = await begin()
    await pass(6)
    // The browser's back and the page's own button must both ask. Cancelling stays on the page,
    // confirming returns to the archive.
    history.back()
    await expect.element(question()).toHaveTextContent('采集尚未提交，是否放弃？')
    await answer('取消')
    expect(topPage()!.title.value).toBe('轨迹采集')
    await button('返回').click()
    await answer('确定')
    await shows('道路档案')
  })
})
