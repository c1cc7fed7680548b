/*
 * Checks how requests to the vehicle platform are built and how their answers come back, by
 * looking at what leaves through `fetch` or the shell. A platform call asks the dictionary for the
 * address first and for the token second, so the order of the queued dictionary answers decides
 * which of the two they serve. The tests share one client and one settings object; requests are
 * therefore counted against a number taken beforehand, and the settings are put back after each
 * test.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest'
import { storage } from '@/platform/storage'
import { settings } from '@/settings'
import { answerNext, calls, closePages, openClient } from '@/testing/client'
import { playShell } from '@/testing/shell'
import { departmentLookup } from './platform'
import { vehicleApi } from './vehicleApi'

const DICTIONARY = 'dictionary/getSectionType'
/**
 * `null` gives an empty dictionary, on which the address falls back to
 * `settings.vehiclePlatform.url`.
 */
const dictionarySays = (value: string | null) => answerNext({ path: DICTIONARY, body: { code: 200, data: value === null ? [] : [{ value }] } })
/**
 * A copy, since a test below writes into the settings object itself.
 */
const platform = { ...settings.vehiclePlatform }

/** Address and options of the last request that a call sends. */
async function sent(call: () => Promise<unknown>) {
  // The spy lets requests through, so the call still gets its answer. The dictionary is asked by
  // `fetch` too, but earlier, which is why the last call is taken.
  const spy = vi.spyOn(window, 'fetch')
  await call()
  const [url, options] = spy.mock.lastCall!
  spy.mockRestore()
  return { url: String(url), ...options }
}

beforeAll(async () => {
  await closePages()
  await openClient('county-1', '/t/Nothing')
})
afterEach(() => {
  vi.restoreAllMocks()
  Object.assign(settings.vehiclePlatform, platform)
})

test('each operation has its address, with the token and without our session', async () => {
  const alarms = 'sky/808-1078/Interface/getSecurityRecorde?deptId=12&type=2'
  // Some ids hold characters that would break an address: "1/2?x" must stay one path segment,
  // 1%2F2%3Fx. A missing day goes out as an empty `startTime=`, not as the word null.
  const cases: [() => Promise<unknown>, string][] = [
    [() => vehicleApi.getVehicleReport('1/2?x'), 'sky/808-1078/device/report/1%2F2%3Fx'],
    [() => vehicleApi.getVehicleStatistics(''), 'sky/808-1078/device/report/getStatistics/'],
    [() => vehicleApi.getVehicleReportInfo('YH#1'), 'sky/808-1078/device/reportInfo/YH%231'],
    [
      () => vehicleApi.getHistoricalTrack('1&a=2', '2026-03-01 08:00:00', '2026-03-01 09:00:59'),
      'sky/808-1078/Interface/getHistoricalTrack?clientId=1%26a%3D2&startTime=2026-03-01%2008%3A00%3A00&endTime=2026-03-01%2009%3A00%3A59',
    ],
    [() => vehicleApi.startRealtimePlay('7', 2, 1), 'sky/realTime/startRealtimePlay?clientId=7&channelNo=2&streamType=1'],
    [() => vehicleApi.startSpeak('7', 3), 'sky/realTime/startSpeak?clientId=7&channelNo=3'],
    [
      () => vehicleApi.startBackPlay('7', 4, '260301080000', '260301090000'),
      'sky/back/startBackPlay?clientId=7&channelNo=4&streamType=1&mediaType=0&startTime=260301080000&endTime=260301090000',
    ],
    [() => vehicleApi.mv_getSecurityRecorde('12', 2, null, 1, 10, ''), `${alarms}&startTime=&endTime=&page=1&size=10&clientId=`],
    [
      () => vehicleApi.mv_getSecurityRecorde('12', 2, '2026-03-01', 2, 10, '7'),
      `${alarms}&startTime=2026-03-01%2000%3A00%3A00&endTime=2026-03-01%2023%3A59%3A59&page=2&size=10&clientId=7`,
    ],
  ]
  const logged = vi.spyOn(console, 'log')
  for (const [call, path] of cases) {
    const { url, headers } = await sent(call)
    // Headers are compared whole, so one more than the platform's token fails here.
    expect([url, headers]).toEqual([settings.backend + path, { Authorization: 'Bearer vehicle-token' }])
  }
  // Shows that the spy did see the log; otherwise the next check would pass on an empty one.
  expect(JSON.stringify(logged.mock.calls)).toContain('mv_get.....')
  expect(JSON.stringify(logged.mock.calls)).not.toContain('vehicle-token')
})

test('a proxied base is asked at our own server, any other at its address', async () => {
  const path = 'sky/808-1078/device/reportInfo/YH2301'
  // The first base lacks its last slash and gets one. Its empty domain must match nothing, though
  // every string includes "". In a proxied address "/sky/" stands before a path that begins with
  // "sky/" itself, hence "/sky/sky/…".
  const cases: [base: string | null, domain: string, url: string][] = [
    [settings.backend.slice(0, -1), '', settings.backend + path],
    [null, '', `/sky/${path}`],
    ['https://relay.roads.example/', 'roads', `/sky/${path}`],
  ]
  for (const [base, proxiedDomain, url] of cases) {
    settings.vehiclePlatform.proxiedDomain = proxiedDomain
    await dictionarySays(base)
    const request = await sent(async () => expect((await vehicleApi.getVehicleReportInfo('YH2301')).data?.mobileNo).toBe('013990123001'))
    expect(request.url).toBe(url)
  }
})

test('every answer of the platform reaches the caller, and a 401 signs nobody in', async () => {
  const logins = (await calls('admin/login')).length
  await dictionarySays(settings.backend)
  // The address lookup takes the answer above, the token lookup this lost one. The token is then
  // empty, which brings the 401.
  await answerNext({ path: DICTIONARY, drop: true })
  expect(await vehicleApi.getVehicleReport('12')).toEqual({ code: 401, msg: '认证失败，无法访问系统资源' })
  expect(await calls('admin/login')).toHaveLength(logins)

  const path = 'sky/808-1078/device/report/12'
  await answerNext({ path, status: 500, body: { code: 500, msg: '繁忙' } })
  expect(await vehicleApi.getVehicleReport('12')).toEqual({ code: 500, msg: '繁忙' })
  await answerNext({ path, status: 502, body: '<html>' })
  expect(await vehicleApi.getVehicleReport('12')).toMatchObject({ code: 502, unreadable: true })
  await answerNext({ path, drop: true })
  await expect(vehicleApi.getVehicleReport('12')).rejects.toThrow()
})

test('in "iosh5" the shell sends the request, to the whole address also of a proxied base', async () => {
  const result = { code: 200, data: { list: [] } }
  let success = true
  // `success` is read at each request, so changing it below changes the shell's next answer.
  const shell = playShell('iosh5', { REQUEST: () => ({ success, result }) })
  await dictionarySays(null)
  const last = await sent(async () => expect(await vehicleApi.mv_getSecurityRecorde('12', 1, null, 1, 10, '')).toEqual(result))
  // The last `fetch` is still a dictionary lookup: the platform's request went through the shell
  // alone.
  expect(last.url).toContain(DICTIONARY)
  expect(shell.told('REQUEST')).toEqual([{
    success: true, url: `${platform.url}sky/808-1078/Interface/getSecurityRecorde`, method: 'GET', token: 'Bearer vehicle-token', result: {},
    params: { deptId: '12', type: 1, startTime: null, endTime: null, page: 1, size: 10, clientId: '' },
  }])
  success = false
  // The shell's `success` decides, not the `code` of 200 inside the result.
  await expect(vehicleApi.startSpeak('7', 1)).rejects.toEqual(result)
})

test('the department is waited for, and asked for again only while none is known', async () => {
  storage.remove('yh_deptId')
  const before = (await calls(DICTIONARY)).length
  const department = departmentLookup()
  await answerNext({ path: DICTIONARY, drop: true })
  // The first lookup is lost and forgotten, the second finds "12", the third reuses it: two
  // requests for three calls.
  expect([await department(), await department(), await department()]).toEqual(['', '12', '12'])
  expect(await calls(DICTIONARY)).toHaveLength(before + 2)
})
