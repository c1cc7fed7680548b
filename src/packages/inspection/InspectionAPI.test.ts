/*
 * Checks that the inspection calls agree with one another, so that a route's completion, its
 * passages, the class table and the home page never contradict each other. `routes` and `records`
 * read the current state through the API before and after an action. Each test signs in first, and
 * the two that save an inspection depend on the order of their calls, because they compare the
 * state after the save with what they read before it.
 */
import dayjs from 'dayjs'
import { beforeEach, expect, test } from 'vitest'
import { parseLngLatList } from '@/core/map/MapUtils'
import { HomeApi } from '@/core/menus'
import { getUserInfo } from '@/core/user'
import { signIn } from '@/testing/signIn'
import { InspectionAPI } from './InspectionAPI'

beforeEach(() => signIn('county-3'))

const routes = async (detailType?: number) => (await InspectionAPI.getUserLineStatus({ detailType })).data!.flatMap(group => group.list!)
/**
 * The second test compares whole sets of ids, so all records must fit on this one page. `more` is
 * spread last and can override the paging.
 */
const records = async (more = {}) => (await InspectionAPI.getRoadInspectPage({ pageNo: 1, pageSize: 500, ...more })).data.list
const stamp = (time: number | string) => dayjs(time).format('YYYY-MM-DD HH:mm:ss')

test('completion, passages, class table and the count on the home page tell the same story', async () => {
  const all = await routes()
  const docs = Object.values((await InspectionAPI.getAppInspectDoc()).data!).flatMap(list => list!)
  expect(new Set(docs.map(doc => doc.docVoList!.at(-1)!.statu))).toEqual(new Set([1, 2, 3]))
  for (const { code, hadCount, childSection } of all) {
    // The last entry of `docVoList` is the period that the route's own counts are compared with. A
    // route that the class table lacks makes this line throw.
    const period = docs.find(doc => doc.rdPathCode === code)!.docVoList!.at(-1)!
    expect(period.inspectedCount).toBe(hadCount)
    const [startTime, endTime] = period.dateSec!.split('//')
    for (const { sectionId, standard, endTime: deadline } of childSection!) {
      const { data } = await InspectionAPI.getSectionInspectRecord({ sectionId, userId: getUserInfo().userId, startTime, endTime })
      expect([data!.some(passage => passage.standard === 1), stamp(deadline!)]).toEqual([standard === 1, endTime])
    }
  }
  const open = all.filter(route => route.hadCount < route.needCount).length
  expect((await HomeApi.getUserTaskInfo()).data).toMatchObject({ route: `${open}-条` })
})

test('every record is found under day, night or frequent, and under one of them only', async () => {
  const all = await records()
  expect(new Set(all.map(record => record.detailType))).toEqual(new Set([101, 102, 201, 501, null]))
  // Records of kind 501 or null must turn up under one of these three kinds too.
  const found = await Promise.all([101, 102, 201].map(detailType => records({ detailType })))
  // Duplicates stay in the joined list, so a record found under two kinds fails the test: [1, 1,
  // 2] is not [1, 2].
  expect(found.flat().map(({ id }) => id).sort()).toEqual(all.map(({ id }) => id).sort())
})

test('uploads open an inspection and add their metres and events; saving makes its record and moves the completion', async () => {
  const [route] = await routes(102)
  expect(route.childSection![0].standard).toBe(0)
  const now = Math.round(Date.now() / 1000)
  const distances: number[] = []
  for (const [i, { longitude, latitude }] of parseLngLatList(route.childSection![0].mapAxis).slice(0, 3).entries()) {
    // The samples lie at now - 60, now - 30 and now, which gives the record its duration of 60.
    // Event 30001 goes along with two of them, yet is listed once after the save.
    const sample = { position: `${longitude},${latitude}`, rdPathCode: route.code, timeStr: String(now - 60 + i * 30), detailType: 102 }
    distances.push((await InspectionAPI.inspectH5Cache({ ...sample, reportEventIds: i ? [30001] : [] })).data!)
  }
  expect(distances[0]).toBe(0)
  expect(distances[2]).toBeGreaterThan(distances[1])
  expect((await InspectionAPI.getInspectComplate()).data).toEqual({ rdPathCode: route.code, rdRoadName: route.name, detailType: 102 })

  expect((await InspectionAPI.saveInspectH5()).code).toBe(200)
  const [record] = await records()
  expect(record).toMatchObject({ detailType: 102, rdPathCodeStr: route.code, distance: distances[2], duration: 60 })
  expect((await InspectionAPI.getChildInspectRecord(record.id)).data).toMatchObject([{ rdSectionCode: route.childSection![0].code, standard: 1 }])
  expect((await InspectionAPI.newInspectVariableRecord(record.id)).data).toMatchObject([{ eventId: 30001 }])
  expect((await routes(102))[0].hadCount).toBe(route.hadCount + 1)

  expect((await InspectionAPI.getInspectComplate()).data).toBeNull()
  // With nothing left to save the call still resolves and carries 400 as its code, while
  // cancelling nothing answers 200.
  expect([(await InspectionAPI.saveInspectH5()).code, (await InspectionAPI.cancelInspectH5()).code]).toEqual([400, 200])
})

test('several routes are saved also without a registered start', async () => {
  const chosen = (await routes()).filter(route => route.hadCount < route.needCount).slice(-2)
  const codeList = chosen.map(({ code }) => code)
  await InspectionAPI.saveInspect({ codeList, startTime: '2026.3.7', reportEventIds: [] })
  expect((await records())[0]).toMatchObject({ rdPathCodeStr: codeList.join(';'), rdPathCode: codeList.join('、') })
  // The length of 2 also fails if fewer than two open routes were there to choose.
  expect((await routes()).filter(({ code, hadCount, needCount }) => codeList.includes(code) && hadCount === needCount)).toHaveLength(2)
})
