/*
 * Runs the outline source against a scripted map service and checks what it asks, how long it
 * pauses and what it remembers. Pauses and keywords go into one list, so their order is checked
 * too, and no real time passes.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { playShell } from '@/testing/shell'
import { signIn } from '@/testing/signIn'
import { districtOutlines } from './districtOutlines'

const district = { polyline: '0,0;1,0;1,1' }
/**
 * The first district of `found` has no polyline, so the search must pass over it to the second.
 */
const answers = { found: { status: '1', districts: [{}, district] }, none: { status: '1', districts: [{}] }, busy: { status: '0' }, lost: undefined }

/** A view's outlines, from a map service that answers like this in turn. `steps` are its pauses and the keywords that it asks by. */
function play(...script: (keyof typeof answers)[]) {
  const steps: (number | string | null)[] = []
  const asked = vi.spyOn(window, 'fetch').mockImplementation(async (url) => {
    steps.push(new URL(String(url)).searchParams.get('keywords'))
    // Each query uses up one answer; a query beyond the script fails like `lost`.
    const answer = answers[script.shift()!]
    return answer ? Response.json(answer) : Promise.reject(new TypeError('offline'))
  })
  return { steps, asked, outlineOf: districtOutlines(async (ms) => { steps.push(ms) }) }
}

beforeEach(() => signIn('county-1'))
afterEach(() => { vi.restoreAllMocks() })

// In the fourth row the id finds nothing and the name is refused, so all starts over with the id
// after 1000 ms. In the last row both retries are spent when `busy` comes, so the search goes on
// to the name instead.
test.each([
  [['found'], [200, '12']],
  [['none', 'found'], [200, '12', '甲县']],
  [['busy', 'lost', 'found'], [200, '12', 1000, '12', 2000, '12']],
  [['none', 'busy', 'found'], [200, '12', '甲县', 1000, '12']],
  [['lost', 'lost', 'busy', 'found'], [200, '12', 1000, '12', 2000, '12', '甲县']],
] as const)('answers %j', async (script, steps) => {
  const service = play(...script)
  expect(await service.outlineOf(12, '甲县')).toEqual(district)
  expect(service.steps).toEqual(steps)
})

test('a view asks once for what it finds and again for what it didn\'t; the next view asks anew', async () => {
  const { outlineOf, asked } = play('none', 'none', 'found', 'found')
  // Both keywords find nothing, which takes two answers. The failure must not stay in memory, or
  // the next call would get it again.
  await expect(outlineOf(12, '甲县')).rejects.toThrow('查询失败: areaId=12, areaName=甲县')
  await Promise.all([outlineOf(12, '甲县'), outlineOf(12, '甲县')])
  await outlineOf(12, '甲县')
  // Two queries for the failure, one shared by the two simultaneous calls, none for the call after
  // them.
  expect(asked).toHaveBeenCalledTimes(3)
  expect([...new URL(String(asked.mock.calls[0][0])).searchParams.keys()]).toEqual(['key', 'keywords', 'subdistrict', 'extensions'])
  await districtOutlines(async () => {})(12, '甲县')
  expect(asked).toHaveBeenCalledTimes(4)
})

test('the shell keeps an outline for seven days', async () => {
  const { store } = playShell()
  const key = 'areabround甲县12'
  // A broken entry must count as none, and be overwritten.
  store[key] = '{cut off'
  const now = vi.spyOn(Date, 'now').mockReturnValue(1000)
  const { outlineOf, asked } = play('found', 'found')
  await outlineOf(12, '甲县')
  expect(JSON.parse(store[key])).toEqual({ key, data: district, cacheTime: 1000 })

  // Seven days are 604,800,000 ms: one millisecond less still uses the entry, the full age asks
  // again.
  for (const [age, queries] of [[604_799_999, 1], [604_800_000, 2]]) {
    now.mockReturnValue(1000 + age)
    // A new source each time, so that only the shell's store can spare the query.
    expect(await districtOutlines(async () => {})(12, '甲县')).toEqual(district)
    expect(asked).toHaveBeenCalledTimes(queries)
  }
})
