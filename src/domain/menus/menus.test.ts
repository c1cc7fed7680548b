/*
 * Mounts the header, the forecast and the floating button each on a page of its own and checks
 * what they show. `mountOnPage` gives back `props`, whose changes reach the component, and a
 * `page` whose `show` and `hide` are called by hand. Time is faked only as far as a test needs it,
 * and the real timers return after each test, so that no faked clock leaks into the next.
 */
import { afterEach, describe, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { nextTick } from 'vue'
import type { MenuNode, WeatherCast } from '@/core/menus'
import { registerInterceptor } from '@/core/request'
import { answerNext, holdNext } from '@/testing/client'
import { mountOnPage } from '@/testing/mountOnPage'
import KvWeatherForecast from './KvWeatherForecast.vue'
import NxFloatBtn from './NxFloatBtn.vue'
import VHomeTop from './VHomeTop.vue'

registerInterceptor()
afterEach(() => void vi.useRealTimers())

describe('the header', () => {
  // While one entry gives way to the next, both may stand in the box; the leaving one is passed
  // over.
  const hint = () => document.querySelector('.box span:not(.turn-leave-active)')!.textContent
  const entries = (...names: string[]): MenuNode[] => names.map((menuName, id) => ({ id, menuName }))
  async function later(ms: number) {
    vi.advanceTimersByTime(ms)
    await nextTick()
  }

  test('proposes one entry after another while its page is shown', async () => {
    vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
    const { page: host, props } = mountOnPage(VHomeTop, { searchHints: [] as MenuNode[] })
    await later(9000)
    expect(hint()).toBe('')
    props.searchHints = entries('甲', '乙')
    await nextTick()
    await vi.waitFor(() => expect(hint()).toBe('甲'))
    await later(4000)
    await vi.waitFor(() => expect(hint()).toBe('乙'))
    host.call('hide')
    await later(12000)
    expect(hint()).toBe('乙')
    host.call('show')
    await later(4000)
    await vi.waitFor(() => expect(hint()).toBe('甲'))
    // A later list waits for the next time that the page is shown.
    props.searchHints = entries('丙')
    // At one turn in 4000 ms, these 8000 ms lead the old list from 甲 through 乙 back to 甲. The line
    // below therefore shows that 丙 is not taken up yet, not that the hint stood still.
    await later(8000)
    expect(hint()).toBe('甲')
    host.call('show')
    await later(4000)
    await vi.waitFor(() => expect(hint()).toBe('丙'))
  })

  test('turns white over 125 pixels; its weather can be opened only when there is some', async () => {
    const forecasts: { areaName: string }[] = []
    // Held before the header is mounted, so that the click on the area below surely comes before
    // there is any weather.
    const weather = holdNext('gaode/getWeather')
    await answerNext({ path: 'gaode/getWeather', body: { code: 200, data: { weatherData: { province: '澜江省', city: '云溪县', casts: [{ daytemp: '30', nighttemp: '9' }] } } } })
    const { props } = mountOnPage(VHomeTop, { scrollTop: 0, onShowWeatherForecast: (forecast: { areaName: string }) => forecasts.push(forecast) })
    const header = document.querySelector<HTMLElement>('.v-home-top')!
    expect(getComputedStyle(header).backgroundColor).toBe('rgba(255, 255, 255, 0)')
    props.scrollTop = 500
    await vi.waitFor(() => expect(getComputedStyle(header).backgroundColor).toBe('rgb(255, 255, 255)'))
    document.querySelector<HTMLElement>('.area')!.click()
    expect(forecasts).toEqual([])
    await weather.release()
    await expect.element(page.getByText('9°-30°')).toBeVisible()
    await page.getByText('9°-30°').click()
    expect(forecasts).toMatchObject([{ areaName: '澜江省 云溪县' }])
  })
})

test('the forecast shows one day large, by night with the night\'s picture', async () => {
  const day = { daytemp: '30', nighttemp: '21', daypower: '1-3', nightpower: '1-3' }
  const weathers: WeatherCast[] = [
    { ...day, date: '2026-12-26', week: '6', dayweather: '晴', nightweather: '晴' },
    { ...day, date: '2026-12-27', week: '7', dayweather: '大雨-暴雨', nightweather: '飞沙走石', nightpower: '4' },
  ]
  // Noon, for the day's picture; months count from 0, so 11 is December. Only `Date` is faked, and
  // timers run on.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 11, 26, 12) })
  const { page: host, root } = mountOnPage(KvWeatherForecast, { weathers, areaName: '澜江省 云溪县' })
  const fact = (name: string) => [...root.querySelectorAll('dt')].find(title => title.textContent === name)!.nextElementSibling!.textContent
  const picture = () => root.querySelector('img')!.src.split('/').pop()
  expect([fact('气候'), fact('风力'), picture()]).toEqual(['晴', '1-3', 'weather2_qin.png'])
  await page.getByRole('button', { name: /^星期日/ }).click()
  // Day and night are joined by "-" where they differ, as '1-3' and '4' give '1-3-4'; the first
  // day has the same for both and shows it once.
  expect([fact('气候'), fact('风力'), picture()]).toEqual(['大雨-暴雨-飞沙走石', '1-3-4', 'weather2_baoyu.png'])
  vi.setSystemTime(new Date(2026, 11, 26, 21))
  host.call('show')
  // At 21 o'clock the night's word counts. 飞沙走石 has no picture of its own in `weatherPictures`, so
  // the default one appears.
  await vi.waitFor(() => expect(picture()).toBe('weather_taiyan.png'))
})

test('the floating button rests at the nearer side; a drag is no tap', async () => {
  const tapped = vi.fn()
  const { root } = mountOnPage(NxFloatBtn, { width: 40, height: 50, initialTop: 300, onClick: tapped }, { default: () => '助手' })
  const floating = root.querySelector<HTMLElement>('.nx-float-btn')!
  const place = () => [floating.style.left, floating.style.top].map(Number.parseFloat).map(Math.round)
  await nextTick()
  expect(place()).toEqual([330, 300])
  await userEvent.dragAndDrop(floating, root, { targetPosition: { x: 100, y: 150 } })
  // Dropped by its middle at 100, 150, the button of 40 by 50 would have its corner at 80, 125.
  // The height stays, and the left edge moves on to 10, at the nearer side.
  expect(place()).toEqual([10, 125])
  expect(tapped).not.toHaveBeenCalled()
  await userEvent.click(floating)
  expect(tapped).toHaveBeenCalledOnce()
})
