/*
 * Checks how rows from the server become contact cards and how an area's directory is put
 * together. The card tests call the pure builders directly with hand-made rows. The backend tests
 * sign in first and then go through ContactApi and loadAreaDirectory, with answerNext setting what
 * the next request on a path gets back. It has to be awaited before the call that is meant to
 * receive that answer.
 */
import { beforeEach, describe, expect, test } from 'vitest'
import { answerNext, calls } from '@/testing/client'
import { signIn } from '@/testing/signIn'
import { agencyCard, rosterCard, searchCard } from './cards'
import { ContactApi } from './ContactApi'
import { directoryLevel, loadAreaDirectory } from './directory'

describe('cards', () => {
  test('of the search and of an agency', () => {
    // The empty `displayName` lets the account become the name. In `agencyIds` the trailing comma
    // leaves an empty part, which has to be dropped before the conversion because `Number('')`
    // would add an agency 0; ' 12' converts to 12 despite its space.
    const row = { userId: 7, displayName: '', account: 'yx7', dictNames: '主任', mobile: '1', description: '路长办;养护组', agencyIds: '1, 12,' }
    expect(searchCard(row, '990123', '云溪县')).toEqual({
      id: 'search-7', userId: 7, name: 'yx7', displayName: 'yx7', position: '主任', role: '主任', area: '云溪县', areaId: 990123,
      org: '路长办;养护组', mobile: '1', work: 'yx7', tags: [], description: '路长办;养护组', agencyIds: [1, 12],
    })
    // With neither a user id nor an account, the name ends the card's id, and the agency's `id`
    // stands in for the absent `agencyId`.
    expect(agencyCard({ displayName: '丁' }, { id: '3', name: '养护中心', areaId: '990123' })).toEqual({
      id: 'agency-3-丁', userId: undefined, name: '丁', displayName: '丁', position: '', role: '', area: '', areaId: 990123, org: '养护中心', mobile: '', work: '', tags: [],
    })
  })

  test('of the duty roster take the first field that is filled', () => {
    // An empty duty list joins to an empty text, so the second row falls past the empty
    // `dictNames` to `userAuthTypeStr` and never reaches `job`. The third row has no id at all:
    // its account makes the card's id, `userId` stays undefined, and the area comes from the
    // arguments.
    const cards = [
      { id: 1, displayName: '甲', intellDictEntityList: [{ name: '路长' }, { name: '巡查' }], dictNames: 'x', areaName: '云溪镇', paramAreaid: '5', deptName: '养护中心', workCode: 'w' },
      { userId: 2, name: '乙', intellDictEntityList: [], dictNames: '', userAuthTypeStr: '巡查员', job: 'x', areaid: 6, account: 'yx2' },
      { account: 'yx3', userName: '丙', job: '养护员' },
    ].map(row => rosterCard(row, 990123, '云溪县'))
    expect(cards.map(({ id, userId, name, role, area, areaId, org, work }) => [id, userId, name, role, area, areaId, org, work])).toEqual([
      ['duty-1', 1, '甲', '路长、巡查', '云溪镇', 5, '养护中心', 'w'],
      ['duty-2', 2, '乙', '巡查员', '云溪县', 6, '', 'yx2'],
      ['duty-yx3', undefined, '丙', '养护员', '云溪县', 990123, '', 'yx3'],
    ])
  })
})

describe('with the backend', () => {
  beforeEach(() => signIn('county-1'))

  test('only enabled people get a card, and other answers have none', async () => {
    // One person for each case: '1' as text is enabled, while 0 and an absent flag both leave the
    // person out.
    await answerNext({ path: 'road/agency/user/searchUsers', body: { code: 200, desc: 'd', data: [{ userId: 1, enabled: '1' }, { userId: 2, enabled: 0 }, { userId: 3 }] } })
    const answer = await ContactApi.searchContacts({ paramAreaid: 990123, keyWord: '丁' })
    expect([answer.desc, answer.data.map(({ userId }) => userId)]).toEqual(['d', [1]])
    // A refused answer keeps its code, but its null data becomes an empty list, so callers can map
    // over it unchecked.
    await answerNext({ path: 'road/agency/user/getUsersByAgencyId', body: { code: 500, data: null } })
    expect(await ContactApi.getAgencyContacts({ id: 1 })).toEqual({ code: 500, data: [] })
    // A dropped request rejects instead of giving an answer with a code, so the caller has to
    // catch it.
    await answerNext({ path: 'road-way/intell/getIntellRoster', drop: true, body: null })
    await expect(ContactApi.getDutyContacts({ areaId: 990123 })).rejects.toBeDefined()
  })

  test('the county has offices in order, duty groups and towns', async () => {
    // No name is passed, so the county's name here comes from the first agency row that has one.
    const { code, data: { region, path, sectionStatus } } = await loadAreaDirectory({ areaId: '990123' })
    expect([code, region.name, region.level, region.orgTitle, region.childTitle]).toEqual([200, '云溪县', 'county', '云溪县机构单位', '下辖乡镇'])
    expect(region.organizations.map(({ id, name, note }) => [id, name, note])).toEqual([
      ['1', '云溪县路长办公室', '县级 / 负责辖区农村公路管理'], ['2', '云溪县公路养护中心', '县级'], ['3', '云溪县交通运输局', '县级'],
    ])
    expect(region.organizations[0].units[0]).toMatchObject({ name: '巡查养护组', areaName: '云溪县', areaId: 990123, people: [] })
    expect(region.duties.map(({ id, title }) => [id, title])).toContainEqual(['duty-8', '养护员'])
    expect(region.children[0]).toMatchObject({ id: 'area-990123101', name: '云溪镇', level: 'town', childTitle: '下辖村', childCount: 6 })
    expect(path).toEqual([{ id: 'area-990123', areaId: 990123, name: '云溪县', level: 'county' }])
    expect(sectionStatus).toEqual({ organizations: 'success', children: 'success', duties: 'success', organizationError: '', childError: '', dutyError: '' })
    // A unit of the directory can be passed on as it is: its `areaName` and `name` become the area
    // and organization of the staff cards.
    const staff = (await ContactApi.getAgencyContacts(region.organizations[0].units[0])).data
    expect(staff[0]).toMatchObject({ position: '巡查员', area: '云溪县', org: '巡查养护组' })
  })

  test('each section fails by itself, and a province asks for no duty groups', async () => {
    // The two failures take different routes: an answer with a bad code shows the server's own
    // `desc`, a dropped request the fixed text of its section.
    await answerNext({ path: 'road/agency/getAreaStats', body: { code: 500, desc: '统计服务忙' } })
    await answerNext({ path: 'road/agency/getAgencyPage', drop: true, body: null })
    // Counted beforehand, so that requests made earlier don't matter and only the difference
    // tells.
    const asked = (await calls('road-way/intell/getIntellDictAll')).length
    const { data } = await loadAreaDirectory({})
    expect((await calls('road-way/intell/getIntellDictAll')).length).toBe(asked)
    expect(data.region).toMatchObject({ areaId: 990000, level: 'province', orgTitle: '本级机构单位', organizations: [], children: [], duties: [] })
    expect(data.sectionStatus).toEqual({ organizations: 'fail', children: 'fail', duties: 'success', organizationError: '机构列表获取失败', childError: '统计服务忙', dutyError: '' })
  })
})

test('levels come from the digits of an area', () => {
  // 9901230000 has ten digits but ends with four zeros, and that check comes first. The last id
  // ends with 00 yet is no city, because that ending counts only up to six digits.
  expect([990000, 9901230000, 990100, 990123, '990123101', 990123101200].map(directoryLevel)).toEqual(['province', 'province', 'city', 'county', 'town', 'village'])
})
