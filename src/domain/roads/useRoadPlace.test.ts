/*
 * Plays the look-ups behind useRoadPlace by hand, so that a test decides in which order position,
 * nearest section and pile arrive, and what the user does in between. Mounting the host component
 * starts the same chain each time: locate, then findSection, which goes on to the pile. A test
 * lets one step through by answering its held promise, then checks the reactive road or what the
 * look-ups were asked.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { defineComponent } from 'vue'
import { getLocationInfo, type LocationInfo } from '@/core/map/getLocationInfo'
import type { ApiResponse } from '@/core/request'
import type { Pile } from '@/core/roads/RoadAPI'
import { mountOnPage } from '@/testing/mountOnPage'
import { useRoadPlace } from './useRoadPlace'

vi.mock('@/core/map/getLocationInfo', () => ({ getLocationInfo: vi.fn() }))

interface Section { code: string; townName: string }
const near: Section = { code: 'X1', townName: '石塘镇' }
const own: Section = { code: 'Y2', townName: '东溪乡' }
const here = { longitude: 118.5, latitude: 24.8 }
const ok = <T>(data: T) => ({ code: 200, data })

/** A look-up that the test answers when it likes. */
function held<T>() {
  const waiting: ((answer: T) => void)[] = []
  const ask = vi.fn((..._given: unknown[]) => new Promise<T>(done => waiting.push(done)))
  // Settles the call of that number, counted from 0, so a later call can be answered before an
  // earlier one.
  async function answer(value: T, call = 0) {
    await vi.waitFor(() => expect(waiting[call]).toBeDefined())
    waiting[call](value)
    // A timer fires after the pending promise callbacks, so the next step of the chain has run
    // when this returns.
    await new Promise(done => setTimeout(done))
  }
  return { ask, answer }
}

let position: ReturnType<typeof held<LocationInfo>>
let sections: ReturnType<typeof held<ApiResponse<Section | null>>>
let piles: ReturnType<typeof held<ApiResponse<Pile | null>>>
let road: ReturnType<typeof useRoadPlace<Section>>
const located = () => position.answer({ location: here, address: { regeocode: { formatted_address: '云溪县城' } } } as LocationInfo)

beforeEach(() => {
  [position, sections, piles] = [held(), held(), held()]
  vi.mocked(getLocationInfo).mockImplementation(position.ask)
  return mountOnPage(defineComponent(() => {
    road = useRoadPlace<Section>({ nearest: sections.ask, pileAt: piles.ask })
    void road.locate().then(road.findSection)
    return () => null
  })).unmount
})

// K12 has no second number, so its metres become 0, and 12.3 is split into 12 and 300; without an
// accepted pile both boxes stay empty.
test.each([
  [ok('K12+345'), '12', '345'],
  [ok(12.3), '12', '300'],
  [ok('K12'), '12', '0'],
  [ok('0.5'), '0', '500'],
  [ok(null), '', ''],
  [{ code: 400, data: 'K1+1' }, '', ''],
])('the position leads to section, town and pile: %j', async (pile, km, metres) => {
  await located()
  await sections.answer(ok(near))
  await piles.answer(pile)
  expect(sections.ask).toHaveBeenCalledWith('118.5,24.8')
  expect(piles.ask).toHaveBeenCalledWith(here, near)
  expect(road).toMatchObject({ address: '云溪县城', mapAxis: '118.5,24.8', section: near, town: '石塘镇', km, metres })
})

test('what the user has picked and typed stays when the answers come late', async () => {
  road.pickPlace({ address: '', longitude: 118.6, latitude: 24.9 })
  await located()
  road.town = '手写镇'
  await sections.answer(ok(near))
  // Typed after the pile was asked for: one flag covers both boxes, so K3+7 fills neither and km
  // stays empty.
  road.metres = '050'
  await piles.answer(ok('K3+7'))
  expect(road).toMatchObject({ address: '118.6,24.9', section: near, town: '手写镇', km: '', metres: '050' })
})

test('a picked section outlasts the nearest one, and replaces a typed pile by its own', async () => {
  await located()
  road.km = '99'
  // Clears the flag that typing 99 had set, so the pile asked for here may fill both boxes.
  void road.pickSection(own)
  await sections.answer(ok(near))
  await piles.answer(ok('K3+7'))
  expect(road).toMatchObject({ section: own, town: '东溪乡', km: '3', metres: '7' })
})

test('the pile of a section picked before any position waits for one; only the newest pile counts', async () => {
  await road.pickSection(own)
  expect(piles.ask).not.toHaveBeenCalled()
  await located()
  expect(piles.ask).toHaveBeenCalledWith(here, own)
  void road.moveTo({ address: '桥头', longitude: 118.7, latitude: 24.7 })
  await sections.answer(ok(near))
  // Call 0 asked about own at the first position, call 1 comes from moveTo; the late K3+7 must not
  // replace K8+1.
  await piles.answer(ok('K8+1'), 1)
  await piles.answer(ok('K3+7'), 0)
  expect(road).toMatchObject({ address: '桥头', section: near, pile: 'K8+1' })
})

test('a stored place stays as it is', async () => {
  const stored = { address: '旧址', longitude: 118.1, latitude: 24.1, section: own, town: '东溪乡', km: '5', metres: '050' }
  road.restore(stored)
  await located()
  expect(road).toMatchObject(stored)
  expect([sections.ask.mock.calls, piles.ask.mock.calls]).toEqual([[], []])
})
