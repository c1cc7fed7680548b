/*
 * Feeds the answer of one road call into the next, so that the endpoints are checked against each
 * other and not only for their shape. `calls` gives back the requests as they were received, which
 * shows how the parameters travelled. A test signs in first, because what counts as its own
 * sections depends on the account.
 */
import { expect, test } from 'vitest'
import { calls } from '@/testing/client'
import { signIn } from '@/testing/signIn'
import { RoadAPI } from './RoadAPI'

test('a place on the road is found with its section and pile', async () => {
  await signIn('county-3')
  const { data: section } = await RoadAPI.getNearestSection('118.571,24.821', 990123)
  expect(section).toMatchObject({ rdPathCode: expect.any(String), areaid: 990123, townName: '云溪镇' })
  // A point on the line itself lies on that section, at its pile.
  const [lng, lat] = section.startAxis.split(',').map(Number)
  expect((await RoadAPI.getSectionPileByCode(lat, lng, section.code)).data).toBe(section.startPile)
  expect((await RoadAPI.searchPathPile({ rdPathCode: section.rdPathCode, latVal: lat, lngVal: lng, areaid: 990123 })).data).toMatch(/^K\d+\+\d{3}$/)
  expect((await RoadAPI.findNearestRoadComplete({ point: section.startAxis })).data.roadName).toBeTruthy()
  // The area went in as a number and is read back as text, since a query string knows no numbers.
  expect((await calls('road/section/getNearestSection'))[0].query).toMatchObject({ point: '118.571,24.821', areaid: '990123' })
})

test('routes and sections by code, area, grade and assignment', async () => {
  const { data: user } = await signIn('county-3')
  const byCode = (await RoadAPI.getRoadSectionByPathCodeList(['G371', 'S218'])).data
  // Such keys keep the order in which they were inserted, so this also holds the answer to the
  // order of the codes asked for.
  expect(Object.keys(byCode)).toEqual(['G371', 'S218'])
  expect((await calls('road/section/getRoadSectionByPathCodeList'))[0].body).toEqual(['G371', 'S218'])

  const own = (await RoadAPI.getPathsAndSections()).data
  const ownSections = own.flatMap(route => route.childSection!)
  expect(ownSections.every(section => section.adminUserIds!.includes(Number(user.userId)))).toBe(true)
  // Both calls use the same address; `adminUserId` narrows the answer to that user's sections.
  // Without it, the next call also returns sections that are not the user's.
  expect((await RoadAPI.querySectionsByPathCode({ areaid: 990123, adminUserId: user.userId, roadPathCode: own[0].code })).data).toEqual(own[0].childSection)
  expect((await RoadAPI.getRoadSectionByPathCode(own[0].code)).data.length).toBeGreaterThan(own[0].childSection!.length)
  expect((await RoadAPI.getAppRdSecsByUserType(null, null)).data).toHaveLength(ownSections.length)

  const grade = (await RoadAPI.getSectionTypes()).data.find(({ name }) => name === '县道')!
  const county = (await RoadAPI.getFileRoadTownList({ pageNo: 1, pageSize: 50, typeList: [grade.type], areaList: [990123], keyWord: '' })).data
  // The page size of 50 exceeds the total of 10, so the set covers all the routes found, and a
  // single one of another grade would show in it.
  expect([county.total, new Set(county.list.map(route => route.adminGrade))]).toEqual([10, new Set(['县道'])])
})

test('a patroller without roads has nothing to draw', async () => {
  await signIn('province-3')
  // No sections come as null with a code of success, not as an empty list: a caller must check
  // before it iterates.
  expect(await RoadAPI.getAppRdSecsByUserType(null, null)).toMatchObject({ code: 200, data: null })
})
