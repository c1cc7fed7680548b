/*
 * Drives the alarm list and its detail in a browser against a test client whose next answers can
 * be set beforehand. The first test follows the query the list sends as filters and search change,
 * and what is shown when a request is refused. The second feeds two records, one on the globe and
 * one off it, through to the detail page. Prepared answers must be queued before the action that
 * triggers the request.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { goBack } from '@/platform/pages'
import { storage } from '@/platform/storage'
import { settings } from '@/settings'
import { answerNext, calls, openClient } from '@/testing/client'
import { button, card, cards, reads, says, settled, shows, top } from '@/testing/screen'
import { moves, video } from '@/testing/streams'

const ALARMS = 'sky/808-1078/Interface/getSecurityRecorde'
const open = (query: string) => openClient('county-1', `/packages/maintainVehicle/pages/driveAlarm?${query}`)
/**
 * Looks at first pages only, since a list that loads further pages would otherwise hide the query
 * that a filter change caused.
 */
const firstPageAsked = async () => (await calls(ALARMS)).filter(({ query }) => query.page === '1').at(-1)?.query

test('asks for today and the department on a first visit; then for every day, and for one terminal', async () => {
  // Makes sure that the department expected below isn't one remembered from an earlier visit.
  storage.remove('yh_deptId')
  await open('title=状态报警&menuUrl=111103')
  await shows('状态报警')
  const today = dayjs().format('YYYY-MM-DD')
  const asked = { deptId: '12', type: '2', startTime: `${today} 00:00:00`, endTime: `${today} 23:59:59`, page: '1', size: '10', clientId: '' }
  await expect.poll(firstPageAsked).toEqual(asked)

  await button('筛选').click()
  await button('重置', page as never).click()
  await button('确定', page as never).click()
  // Resetting empties both times instead of returning to today; the department and the type stay.
  await expect.poll(firstPageAsked).toEqual({ ...asked, startTime: '', endTime: '' })
  await settled()
  await top().getByPlaceholder('请输入设备号搜索').fill('013990123002')
  // The set folds the many cards of one terminal into a single entry, and polling waits until
  // cards of other terminals are gone.
  await expect.poll(() => new Set(cards().elements().map(row => row.querySelector('h3')!.textContent))).toEqual(new Set(['013990123002']))

  await answerNext({ path: ALARMS, body: { code: 500, msg: '查询超时' } })
  await top().getByPlaceholder('请输入设备号搜索').fill('')
  await says('查询超时')
  await reads('暂无内容')
})

test('the detail shows place, address and files; an alarm off the globe has neither marker nor address', async () => {
  const files = `${settings.backend}files/alarms`
  const alarm = { alarmtype: '车道偏离报警', alarmlevel: 2, speed: 452, datetime: '2026-03-01 08:00:00', projectValue: '云溪镇' }
  // The first place scales to 24.821 and 118.571. The second scales to a latitude of 248210 and is
  // rejected.
  const list = [
    { ...alarm, mobileNo: '001', latitude: 2482.1, longitude: 118_571, urls: `[${files}/1.jpg, ${files}/2.jpg, ${files}/3.flv?sign=1, ${files}/4.doc]` },
    { ...alarm, mobileNo: '002', latitude: 24_821_000, longitude: 118_571_000, urls: '[]' },
  ]
  await answerNext({ path: ALARMS, body: { code: 200, data: { list } } })
  await open('title=辅助报警&menuUrl=111102&type=2')
  await expect.element(card('001')).toHaveTextContent('001车道偏离报警2级45.2km/h报警时间2026-03-01 08:00:00')

  await card('001').click()
  await shows('辅助报警详情')
  await reads(/报警位置澜江省.*行政区划云溪镇设备号001报警类型驾驶员辅助报警报警名称车道偏离报警报警等级2级报警速度45.2km\/h/)
  await expect.element(top().getByAltText('车辆位置')).toBeVisible()
  // Two of the four files are pictures; the .flv is offered as a video despite its query, and the
  // .doc is dropped.
  expect(button('查看图片').elements()).toHaveLength(2)
  await button('播放视频').click()
  await expect.poll(() => video()?.videoWidth).toBe(480)
  void video()!.play()
  await moves()

  await goBack(2)
  await card('002').click()
  // Rows with an empty value show a dash, both for the address that was never asked for and for
  // the missing files.
  await reads(/报警位置-.*设备号002.*抓拍图片-抓拍视频-/)
  expect(top().getByAltText('车辆位置').query()).toBeNull()
})
