/*
 * Runs the outline search against a fake script and a slowed fetch, and counts the rings it ends
 * with. The delays decide whether the web service is asked at all.
 */
import { expect, test, vi } from 'vitest'
import { searchOutline } from './outline'

const ring = [{ lng: 1, lat: 2 }, { lng: 3, lat: 4 }]
const refused = ['error', 'INVALID_USER_SCODE'] as const

test.each([
  ['the script answers in time', 0, ['complete', { districtList: [{ boundaries: [ring] }] }], 1],
  ['the script refuses in time: nobody else is asked', 0, refused, 0],
  ['the script refuses while the web service is still looking', 20, refused, 2],
] as const)('the outline of an area when %s', async (_, after, answer, rings) => {
  vi.spyOn(console, 'log').mockImplementation(() => {})
  const script = { DistrictSearch: class { search(_name: string, tell: (...given: any[]) => void) { setTimeout(() => tell(...answer), after) } } }
  const real = globalThis.fetch
  // The extra 100 ms put the service's answer after the script's refusal at 20 ms, so that refusal
  // must not end the search while one answer is outstanding.
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (...given) => {
    await new Promise(done => setTimeout(done, 100))
    return real(...given)
  })
  // The pause before the web service is asked is over at once, unless the script was faster.
  const later = (run: () => void) => {
    const timer = setTimeout(run, 5)
    return () => clearTimeout(timer)
  }
  expect(await searchOutline(script as any, '临澜市', later)).toHaveLength(rings)
  vi.restoreAllMocks()
})
