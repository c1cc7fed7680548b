import { areasOf } from '../areas/areas.ts'
import { fail, having, ok, page, type Feature } from '../feature.ts'
import { duties, dutiesOf, onDuty, peopleIn, profileOf, workCodeOf } from './duties.ts'
import { officesOf, peopleOf, type Office, type Person } from './people.ts'
import type { World } from '../world.ts'

const levelNames = ['省级', '市级', '县级', '乡级', '村级']
const account = ({ id }: Person) => `yx${id}`

/** Each office has its leaders and a unit for the others. */
const unitId = (office: Office) => office.id * 1000 + 1
const leads = ({ job }: Person) => /主任|路长|科长/.test(job)

function places(world: World, areaid: number) {
  const areas = areasOf(world)
  const area = areas.find(found => found.areaid === areaid)!
  const above = areas.find(found => found.areaid === area.pAreaid)
  return area.level === 4 ? { county: '云溪县', town: above!.name, village: area.name } : area.level === 3 ? { county: above!.name, town: area.name, village: '' } : { county: area.name, town: '', village: '' }
}

/** A row of the duty roster. Rows differ in what they tell, as those of a grown roster do. */
function rosterRow(world: World, person: Person) {
  const { county, town, village } = places(world, person.areaid)
  const row = {
    id: person.id, displayName: person.name, job: person.job, mobile: person.phone, areaid: person.areaid,
    areaName: county, towmName: town, villageName: village, orgName: officesOf(world).find(({ id }) => id === person.officeId)?.name,
  }
  const duty = dutiesOf(world, person)
  switch (person.id % 4) {
    case 0: return { ...row, userId: person.id, intellDictEntityList: duty.map(({ id, name, userAuthTypeStr }) => ({ id, name: name || userAuthTypeStr })), workCode: workCodeOf(person) }
    case 1: return { ...row, userId: person.id, dictNames: duty.map(({ name }) => name).filter(Boolean).join('、'), simpleCode: String(person.id) }
    case 2: return { ...row, userAuthTypeStr: duty[0]?.userAuthTypeStr, intellDictEntityList: [], account: account(person) }
    default: return { ...row, userId: person.id, areaName: null, mobile: person.id % 3 ? person.phone : null }
  }
}

/** The roster of a business system knows everybody's code and area. */
const registeredRow = (world: World, person: Person) =>
  ({ ...rosterRow(world, person), workCode: workCodeOf(person), areaName: areasOf(world).find(({ areaid }) => areaid === person.areaid)!.name })

const agencyRow = (person: Person) => ({
  userId: person.id, displayName: person.name, account: account(person), dictNames: person.job, mobile: person.phone, enabled: person.job === '科员' ? '1' : 1,
})

export default {
  'road/agency/getAgencyPage': ({ world, input }) => {
    const area = areasOf(world).find(({ areaid }) => areaid === Number(input.paramAreaid))
    if (!area) return fail(400, '区域不存在')
    const agencies = officesOf(world).filter(({ areaid }) => areaid === area.areaid).map((office, i) => ({
      id: office.id, agencyName: office.name, agencyLevel: levelNames[area.level], remark: i ? '' : '负责辖区农村公路管理', status: 1, sort: i ? 2 : 1,
      areaid: area.areaid, areaName: area.name, child: [{ id: unitId(office), agencyName: '巡查养护组', status: 1, areaid: area.areaid }],
    }))
    const closed = { id: area.areaid * 10, agencyName: `${area.name}交通战备办公室`, status: 0, areaid: area.areaid, areaName: area.name, child: null }
    return page<object>([...agencies, closed], input)
  },
  'road/agency/getAreaStats': ({ world, input }) => ok(areasOf(world).filter(({ pAreaid }) => pAreaid === Number(input.paramAreaid)).map(({ areaid, name }) => ({
    areaid, areaName: name, childCount: areasOf(world).filter(({ pAreaid }) => pAreaid === areaid).length, userCount: peopleIn(world, areaid).length,
  }))),
  'road/agency/user/getUsersByAgencyId': ({ world, input }) => ok(peopleOf(world)
    .filter(person => officesOf(world).some(office => office.id === person.officeId && Number(input.agencyId) === (leads(person) ? office.id : unitId(office)))).map(agencyRow)),
  'road/agency/user/searchUsers': ({ world, input }) => ok(having(peopleIn(world, input.paramAreaid), input.keyWord, 'name', 'job', 'phone').map((person) => {
    const office = officesOf(world).find(({ id }) => id === person.officeId)!
    return { ...agencyRow(person), description: leads(person) ? office.name : `${office.name};${office.name}巡查养护组`, agencyIds: `${office.id},${unitId(office)}` }
  })),
  'road/agency/user/getUserDetail': ({ world, input }) => {
    const person = peopleOf(world).find(({ id }) => id === Number(input.userId))
    if (!person) return fail(400, '人员不存在')
    const office = officesOf(world).find(({ id }) => id === person.officeId)!
    return ok({
      userId: person.id, displayName: person.name, positions: person.job, areaNameStr: Object.values(places(world, person.areaid)).filter(Boolean).join('-'),
      agencies: office.name, subordinateAgencies: leads(person) ? '' : '巡查养护组', departments: '公路管理科', mobile: person.phone, account: account(person),
    })
  },

  'road-way/intell/getIntellDictAll': ({ input }) => ok(having(duties, input.keyWord, 'name', 'userAuthTypeStr').map(({ id, name, userAuthTypeStr }) => ({ id, name, userAuthTypeStr }))),
  'road-way/intell/getIntellRoster': ({ world, input }) => {
    const wanted = (input.intellDictIdList ?? String(input.intellDictIds ?? '').split(',').filter(Boolean)).map(Number)
    const people = onDuty(world, input.paramAreaid, wanted).map(person => ({ ...person, workCode: workCodeOf(person) }))
    const rowOf = input.bizSystemCode ? registeredRow : rosterRow
    return page(having(people, input.keyWord, 'name', 'job', 'phone', 'workCode').map(person => rowOf(world, person)), input)
  },
  'road-way/intell/getIntellRosterDetail': ({ world, input }) => {
    const person = peopleOf(world).find(({ id }) => id === Number(input.id))
    if (!person || !dutiesOf(world, person).length) return fail(400, '花名册中没有此人')
    const { id, job } = person
    return ok({
      id, displayName: person.name, job, userAuthType: job === '巡查员' ? 3 : 7, userAuthTypeStr: dutiesOf(world, person)[0].userAuthTypeStr, account: account(person), workCode: workCodeOf(person),
      mobile: person.phone, address: Object.values(places(world, person.areaid)).join(''), identity: `99012319800101${String(id).padStart(4, '0').slice(-4)}`,
      ...profileOf(person), isParty: 1 + id % 2, areaName: places(world, person.areaid).county, company: '云溪县公路养护中心',
    })
  },

  // Groups nest like the areas: code and level of a group are those of its area.
  'user/user/getMailList': ({ world, user, input }) => {
    const areaid = Number(input.mailGroupCode || user.loginData.areaid)
    const people = having(peopleOf(world).filter(person => person.areaid === areaid), input.searchContent, 'name', 'phone', 'job')
    return ok({
      adminUserVOS: people.map((person) => {
        const { county, town, village } = places(world, person.areaid)
        return { id: person.id, displayName: person.name, mobile: person.id % 10 === 4 ? null : person.phone, areaName: county, towmName: town || null, villageName: village || null, job: person.job }
      }),
      mailGroupBackParams: areasOf(world).filter(({ pAreaid }) => pAreaid === areaid).map(area => ({
        mailGroupCode: area.areaid, mailGroupLevel: area.level, mailGroupName: area.name,
        mailCount: having(peopleIn(world, area.areaid), input.searchContent, 'name', 'phone', 'job').length,
      })),
    })
  },
  // Its data comes as a list, as a list inside a record, or as the one user asked for.
  'user/user/getUserByIds': ({ world, input }) => {
    const ids = new Set([input.userIds].flat().map(Number))
    const users = peopleOf(world).filter(({ id }) => ids.has(id)).map(person => ({ ...agencyRow(person), id: person.id, positions: person.job, areaName: places(world, person.areaid).county, paramAreaid: person.areaid }))
    if (!users.length) return fail(400, '用户不存在')
    const shape = users[0].id % 3
    return ok(shape === 1 ? { userList: users } : shape === 2 && users.length === 1 ? users[0] : users)
  },
} satisfies Feature
