/*
 * Puts a stand-alone host object on `window`, sets the login mode and records which callback of
 * `getCurrentLocation` runs, and with what. The table goes through the host apps and the shell;
 * the later tests take the browser's geolocation, an absent host and a host that answers
 * repeatedly. The mode lives in the store and the hosts on `window`, so both are cleared around
 * each test: a leftover could decide the next one.
 */
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { useApplication } from '@/core/session'
import { getCurrentLocation } from '.'

const globals = ['QRVL_DVR_SDK', 'vombra', 'plvApp', '_dsbridge']
beforeEach(() => setActivePinia(createPinia()))
afterEach(() => {
  globals.forEach(name => delete (window as any)[name])
  vi.restoreAllMocks()
})

/** What the callbacks of one call hear. */
const locate = (mode: string) => {
  useApplication().mode = mode
  return new Promise<unknown[]>((done, broken) => {
    try {
      getCurrentLocation({ success: (...found) => done(['success', ...found]), fail: fault => done(['fail', fault]) })
    } catch (fault) {
      // An absent script object throws out of `getCurrentLocation` before a callback runs; passed
      // on here, it becomes a rejection that a test can await.
      broken(fault)
    }
  })
}
const plugIn = (answer: unknown) => ({ customPlugin: vi.fn(({ success }: any) => success(answer)) })
const shell = (answer: string) => ({
  call: (method: string, text: string) => {
    // The answer travels through the `window` function that the caller named in `_dscbstub`, not
    // through the returned string.
    if (method === 'handlerFuncAsync') (window as any)[JSON.parse(text)._dscbstub](answer)
    return ''
  },
})

it.each<[string, string, string, unknown, unknown[]]>([
  ['dvr', 'the host', 'QRVL_DVR_SDK', { exclusiveInvoke: async () => ({ lon: 118.1, lat: 26.1 }) }, ['success', { lon: 118.1, lat: 26.1 }, 118.1, 26.1]],
  ['dvr', 'a host that refuses', 'QRVL_DVR_SDK', { exclusiveInvoke: () => Promise.reject('no') }, ['fail', 'no']],
  ['snv', 'the host', 'vombra', plugIn({ longitude: 118.2, latitude: 26.2 }), ['success', { longitude: 118.2, latitude: 26.2 }, 118.2, 26.2]],
  ['mrc', 'the host', 'vombra', plugIn({ flag: true, data: { Longitude: 118.3, Latitude: 26.3 } }), ['success', { Longitude: 118.3, Latitude: 26.3 }, 118.3, 26.3]],
  ['mrc', 'a host without a fix', 'vombra', plugIn({ flag: false, data: null }), ['fail', {}]],
  ['plv', 'the host', 'plvApp', { getLocation: (ok: any) => ok({ success: true, isAuth: true, longitude: 118.4, latitude: 26.4 }) }, ['success', expect.anything(), 118.4, 26.4]],
  ['plv', 'a host without permission', 'plvApp', { getLocation: (ok: any) => ok({ success: true, isAuth: false }) }, ['fail', {}]],
  ['ohh5', 'the shell', '_dsbridge', shell('{"type":"LOCATION_DATA","data":{"longitude":118.5,"latitude":26.5}}'), ['success', expect.anything(), 118.5, 26.5]],
  ['ohh5', 'a shell with another answer', '_dsbridge', shell('{"type":"ERROR","data":"off"}'), ['fail', 'off']],
])('in mode %s asks %s', async (mode, _, name, host, heard) => {
  Object.assign(window, { [name]: host })
  expect(await locate(mode)).toEqual(heard)
})

it('converts what the browser tells, once', async () => {
  vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation(found => found({ coords: { longitude: 116.391, latitude: 39.907, accuracy: 5 } } as any))
  const [outcome, , longitude, latitude] = await locate('manual')
  expect(outcome).toBe('success')
  // Half a kilometre east and a hundred metres north of the satellite's own figures.
  expect(longitude).toBeCloseTo(116.3972, 3)
  // Three digits allow an error of 0.0005 degrees, while the conversion moves this latitude by
  // 0.0014 and the longitude by 0.0062. Figures left as they were, or converted twice, would fail.
  expect(latitude).toBeCloseTo(39.9084, 3)
})

it('tells of a refused browser position, and of a host that isn\'t there', async () => {
  vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation((_, failed) => failed?.({ code: 1 } as any))
  expect(await locate('manual')).toEqual(['fail', { code: 1 }])
  await expect(locate('plv')).rejects.toThrow()
})

it('answers once, whatever the host does', () => {
  // Called without `locate`, whose promise would hide a second answer. The empty record still
  // counts as a success, because `snv` hands on whatever comes.
  const [success, fail] = [vi.fn(), vi.fn()]
  Object.assign(window, { vombra: { customPlugin: (call: any) => { call.success({}); call.success({}); call.fail({}) } } })
  useApplication().mode = 'snv'
  getCurrentLocation({ success, fail })
  expect([success.mock.calls.length, fail.mock.calls.length]).toEqual([1, 0])
})
