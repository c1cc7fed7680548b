import { beforeEach, expect, test, vi } from 'vitest'
import { liveMaps } from '@/platform/map'
import { openPages } from '@/platform/pages'
import { storage } from '@/platform/storage'
import { settings } from '@/settings'
import { answerNext, calls, holdNext, openClient } from '@/testing/client'
import { playPosition } from '@/testing/position'
import { pull } from '@/testing/pull'
import { barButtons, button, card, cards, reads, root, shows, tab, top } from '@/testing/screen'
import { playShell } from '@/testing/shell'

const REPORT = 'sky/808-1078/device/report/12'
const FIGURES = 'sky/808-1078/device/report/getStatistics/12'
const info = (deviceId: string) => `sky/808-1078/device/reportInfo/${deviceId}`
const ADDRESS = 'geocode/regeo'

/** Far enough apart for a marker each; the last has no place. */
const report = {
  totalNum: 3, onlineNum: 1, offlineNum: 2,
  deviceList: [{
    label: '望岭乡',
    children: [
      { deviceId: 'YH2301', label: '巡查车', className: 'second-level-online', longitude: 118.5, latitude: 24.8 },
      { deviceId: 'YH2303', label: '洒水车', className: 'second-level-offline', longitude: 118.55, latitude: 24.86 },
      { deviceId: 'YH2312', label: '新车', className: 'second-level-offline', longitude: null, latitude: null },
    ],
  }],
}
const markers = () => [...root().querySelectorAll<HTMLElement>('.map-picture[src*=car_upright]')]
const box = (name: string) => top().getByRole('checkbox', { name })
const ticks = () => top().getByRole('checkbox').elements().map(tick => tick.ariaChecked === 'true')
const names = () => cards().elements().map(row => row.querySelector('h3')!.textContent)
const open = () => openClient('county-1', '/packages/maintainVehicle/pages/vehiclePage')

async function openThree() {
  await answerNext({ path: REPORT, body: { code: 200, data: report } })
  await open()
  await expect.poll(markers).toHaveLength(2)
}
async function openList() {
  await open()
  await reads('全部(12辆)')
  await button('列表').click()
}

beforeEach(() => { playPosition().longitude = undefined })

test('the first visit waits for the department; the figures are those of the last day', async () => {
  storage.remove('yh_deptId')
  await answerNext({ path: FIGURES, body: { code: 200, data: [{ duration: 9, speed: 9 }, { duration: 0, traveltime: 1.5, stoptime: '2', speed: '' }] } })
  await open()
  await reads('全部(12辆)使用中(8辆)熄火(4辆)')
  await reads('车辆在线时长0小时车辆行驶时长1.5小时车辆静止时长2小时车辆平均速度-km/h')
  expect(await calls('sky/808-1078/device/report/')).toEqual([])
})

test('ticks choose the markers, tabs and the search word the rows', async () => {
  await openThree()
  await box('使用中').click()
  await expect.poll(() => [ticks(), markers().length]).toEqual([[false, false, true], 1])
  await button('列表').click()
  await expect.element(tab('熄火')).toHaveAttribute('aria-selected', 'true')
  expect(names()).toEqual(['洒水车', '新车'])
  await expect.element(card('新车')).toHaveTextContent('熄火望岭乡设备ID：YH2312经度：-纬度：-')

  await top().getByPlaceholder('请输入车牌ID/车牌号码搜索').fill('yh230')
  await expect.poll(names).toEqual(['洒水车'])
  await tab('全部').click()
  await expect.poll(names).toEqual(['巡查车', '洒水车'])
  await top().getByPlaceholder('请输入车牌ID/车牌号码搜索').fill('洒')
  await expect.poll(names).toEqual(['洒水车'])
  await button('地图').click()
  await expect.poll(markers).toHaveLength(2)
  await box('全部').click()
  await expect.poll(() => [ticks(), markers().length]).toEqual([[false, false, false], 0])

  await button('列表').click()
  await expect.element(tab('全部')).toHaveAttribute('aria-selected', 'true')
  await top().getByPlaceholder('请输入车牌ID/车牌号码搜索').fill('')
  await expect.poll(names).toHaveLength(12)
})

test('a failed load offers another try, and keeps what was there', async () => {
  const figuresOwed = async () => (await calls(REPORT)).length - (await calls(FIGURES)).length
  await answerNext({ path: REPORT, body: { code: 500, msg: '繁忙' } })
  await open()
  await button('重试').click()
  await reads('全部(12辆)')
  await button('列表').click()
  for (const path of [REPORT, FIGURES]) {
    // The page doesn't wait for its figures: those of the load before would take the arranged failure.
    await expect.poll(figuresOwed).toBe(0)
    await answerNext({ path, drop: true })
    await expect.poll(() => root().querySelector<HTMLElement>('.van-pull-refresh__track')!.style.transform).toBe('')
    await pull(root(), 200)
    await reads('加载失败，点击重试')
    expect(names()).toHaveLength(12)
    await button('加载失败，点击重试').click()
    await expect.element(top().getByText('加载中...')).not.toBeInTheDocument()
  }
})

test('a marker shows its card, which is refreshed by a tap and goes when the map moves', async () => {
  await openThree()
  const address = holdNext(ADDRESS)
  markers()[0].click()
  await reads(/澜A·6021Y\s*刷新\s*使用中013990123001望岭乡当前位置：-点火时间：20/)
  await address.release()
  await reads('当前位置：澜江省')

  await answerNext({ path: info('YH2301'), body: { code: 200, data: { plateNo: '新牌', mobileNo: '1', deviceStatus: 0, location: ',' } } })
  await button('刷新').click()
  await reads(/新牌\s*刷新\s*熄火1望岭乡当前位置：-点火时间：-/)

  root().querySelector('[aria-label=地图]')!.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
  liveMaps()[0].map.setCenter([118.52, 24.82], true)
  await expect.poll(() => [cards().elements().length, markers().length]).toEqual([0, 2])
})

test('a row opens its detail once the address is there; an overtaken tap opens nothing', async () => {
  await openList()
  const overtaken = holdNext(info('YH2302'))
  await card('YH2302').click()
  await overtaken.asked
  const address = holdNext(ADDRESS)
  await card('YH2301').click()
  await address.asked
  await overtaken.release()
  expect(openPages()).toHaveLength(1)
  await address.release()
  await shows('养护车辆详情')
  await reads(/当前位置澜江省.*行政区划望岭乡车牌号码澜A·6021Y车辆ID12车辆状态使用中设备型号VT-400协议版本JT\/T 808-2019点火时间\S+ 00:00:00熄火时间\S+ 23:59:59/)
  await expect.element(top().getByAltText('车辆位置')).toBeVisible()
  expect(barButtons()).toEqual(['历史轨迹', '监控视频', '视频回放'])
  await button('历史轨迹').click()
  await shows('历史轨迹')
})

test('a vehicle without a position opens at once; one whose address can\'t be had stays closed', async () => {
  await openList()
  const send = window.fetch
  const offline = vi.spyOn(window, 'fetch').mockImplementation((url, options) => String(url).includes(ADDRESS) ? Promise.reject(new Error('断网')) : send(url, options))
  await card('YH2301').click()
  await expect.poll(() => offline.mock.calls.some(([url]) => String(url).includes(ADDRESS))).toBe(true)
  await expect.element(card('YH2301')).toHaveAttribute('aria-busy', 'false')
  expect(openPages()).toHaveLength(1)
  await card('YH2312').click()
  await shows('养护车辆详情')
  await reads('当前位置-')
  expect(top().getByAltText('车辆位置').query()).toBeNull()
  offline.mockRestore()
})

test('who has turned to the map meanwhile gets the card; in "iosh5" its videos go to the shell', async () => {
  await openList()
  const address = holdNext(ADDRESS)
  await card('YH2301').click()
  await address.asked
  await button('地图').click()
  await expect.poll(() => root().querySelector('.map-picture')).toBeTruthy()
  await address.release()
  await reads('当前位置：澜江省')

  const shell = playShell('iosh5')
  const message = { titles: ['摄像头1', '摄像头2', '摄像头3', '摄像头4'], token: 'Bearer vehicle-token', clientId: '013990123001', index: 0 }
  const lookup = holdNext('dictionary/getSectionType')
  await button('监控视频').click()
  await button('监控视频').click()
  await lookup.release()
  await expect.poll(() => shell.told('MOBITOR1')).toHaveLength(1)
  await button('视频回放').click()
  await expect.poll(() => shell.told('MOBITOR2')).toEqual([{ ...message, title: '监控回放' }])
  expect(shell.told('MOBITOR1')).toEqual([{ ...message, title: '监控视频', baseURL: settings.backend }])
  expect(openPages()).toHaveLength(1)
})
