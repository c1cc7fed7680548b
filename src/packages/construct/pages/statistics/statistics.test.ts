/*
 * Opens the statistics page as a county and as a city user and checks which figures stand on the
 * screen while answers are held, fail or arrive late. The last test of the page reads pixels from
 * the canvas, and the bar lengths are checked directly on stageBars without a page.
 */
import { expect, test } from 'vitest'
import { answerNext, holdNext, openClient } from '@/testing/client'
import { button, cell, root, tab, top } from '@/testing/screen'
import { confirmWheel, path, sent, timesAsked } from '../../testing'
import { stageBars } from './figures'

const route = '/packages/construct/pages/statistics/statistics'
/**
 * Anchored at both ends, so that 35 is not also found in 135.
 */
const counts = (text: string) => expect.element(top().getByRole('definition').first()).toHaveTextContent(new RegExp(`^${text}$`))
const ring = (name: string | RegExp) => top().getByRole('img', { name })

test('a county sees no ranking; a failed query keeps the figures of the same choice', async () => {
  await openClient('county-1', route)
  await counts('35')
  await expect.element(ring(/公路工程 40% 14，桥梁工程/)).toBeVisible()
  // The ranking is not merely hidden: for a county it is never requested.
  expect(await timesAsked('getProjectStatByArea')).toBe(0)

  await answerNext({ path: path('getProjectStatTotals'), body: { code: 500 } })
  const totals = holdNext(path('getProjectStatTotals'))
  await tab('建设工程').click()
  await totals.release()
  // The query is the same as before, so neither asking again nor the failed answer may empty the
  // figures.
  await counts('35')
})

test('another area or tab is asked at once and never shows the figures of the former choice', async () => {
  await openClient('city-1', route)
  await counts('44')
  await expect.element(top().getByRole('listitem').first()).toHaveTextContent('云溪县35')

  const county = holdNext(path('getProjectStatTotals'))
  await button('临澜市').click()
  await top().getByRole('dialog').getByText('临澜市').click()
  await top().getByRole('dialog').getByText('云溪县').click()
  await county.asked
  // The answer for the county is still held, and a dash must replace the city's 44 instead of
  // leaving it under the new area.
  await counts('-')
  await tab('养护工程').click()
  await counts('23')
  await county.release()
  // The county's answer for the former tab has come after the newer one and must be dropped.
  await counts('23')
  await expect.element(ring(/预防性养护/)).toBeVisible()
  await expect.element(top().getByText('地区项目数量')).toBeVisible()

  const asked = await timesAsked('getProjectStatByStage')
  await cell('年').click()
  await confirmWheel()
  await expect.poll(() => timesAsked('getProjectStatByStage')).toBe(asked + 1)
  const { startTime, ...rest } = await sent('getProjectStatByStage')
  expect(startTime).toMatch(/^\d{4}-\d\d$/)
  // Confirming the wheel once sets one month as both start and end of the span.
  expect(rest).toEqual({ areaid: 990123, typeOne: 1, endTime: startTime })
})

test('a touched sector gets its halo', async () => {
  await openClient('county-1', route)
  await expect.element(ring(/公路工程/)).toBeVisible()
  const canvas = root().querySelector('canvas')!
  const { width, height } = canvas.getBoundingClientRect()
  // The ring takes its size from the height of the canvas's parent, with the same factor 0.38 as
  // ringOf.
  const radius = 0.38 * canvas.parentElement!.clientHeight
  // Just outside the ring at four o'clock, where the first sector lies.
  const halo = () => {
    // 0.866 and 0.5 are cosine and sine of 30°, which is four o'clock. The ring ends at 1.19 radii
    // and the halo at 1.29, so 1.24 lies in the halo alone.
    const [x, y] = [width / 2 + 1.24 * radius * 0.866, height / 2 + 1.24 * radius * 0.5]
    // Image data is addressed in device pixels, hence the factor; the fourth byte is the opacity.
    return canvas.getContext('2d')!.getImageData(x * devicePixelRatio, y * devicePixelRatio, 1, 1).data[3]
  }
  expect(halo()).toBe(0)
  // Touches the ring at three o'clock. The first sector has 40 %, or 144° from the top, so it
  // covers both this point at 90° and the measured one at 120°.
  await ring(/公路工程/).click({ position: { x: width / 2 + radius, y: height / 2 } })
  // The halo's colour ends in hex 66, which is 102.
  expect(halo()).toBe(102)
})

test.each([
  [{ total1: 4, total2: 2, total3: 0, total4: 8, total5: 1 }, [50, 25, 0, 100, 12.5]],
  [{ total1: 0, total2: 0 }, [0, 0, 0, 0, 0]],
])('the bars of %j', (stages, lengths) => expect(stageBars(stages).map(({ length }) => length)).toEqual(lengths))
