/*
 * Keeps the supervision visits and assigns them to people. `register` does the saving and
 * deleting, while `distribution` carries the state: 1 while a visit waits, 0 once it is
 * dispatched. For a stored visit that step is made by the dispatch handler alone. The list shows
 * the visits in the area of the user's login.
 */
import { DAY, timeText } from '../clock.ts'
import { fail, having, ok, page, type Feature } from '../feature.ts'
import { peopleOf } from '../people/people.ts'
import type { World } from '../world.ts'
import { during, inArea, inTurn, matching, missing, photos, register, seeds, siteAt } from './registers.ts'
import { builders, supervisionCode, supervisionKinds } from './shapes.ts'

const levels = ['省级', '市级', '县级']
const hazards = ['高边坡作业未设临边防护，坡脚堆料过高。', '临时用电未做到一机一闸，配电箱未上锁。', '半幅施工路段锥桶间距过大，夜间无警示灯。']
/**
 * Takes people placed at the county itself, not in its towns; both the choice offered to the
 * client and the check on dispatch use this list.
 */
const personsOf = (world: World) => peopleOf(world).filter(({ areaid }) => areaid === 990123).map(({ id, name }) => ({ userId: id, displayName: name }))

/**
 * `cityName` and `punishment` hold times as text, here 15 days apart, and `userName` holds photo
 * paths; the two time spans of the list and `uploads` rely on that.
 */
const visits = register('supervisionVisits', {
  seed: county => seeds(14, 5, (i, time) => {
    const { areaid, areaName, position, displayName } = siteAt(county, i * 7 + 2, time).fields
    const person = (n: number) => inTurn(county.people, i + n)
    const closed = i % 3 === 2
    return {
      areaid, areaName, cityName: timeText(time), prepare1: inTurn(levels, i + 2), enterpriseName: `${person(1).name}、${person(2).name}`,
      generalHazards: `${inTurn(builders, i)}${areaName}项目部`, subdivideField: position, superviseType: i % 3 + 1, superviseTypeStr: inTurn(supervisionKinds, i),
      hazardsAnalysis: inTurn(hazards, i), correctSubject: i % 4 === 1 ? '重大隐患' : '一般隐患', prepare2: i % 2 ? '公路运营养护领域' : '工程建设',
      punishment: timeText(time + 15 * DAY), userName: photos(`visit${i}`, 2 - i % 3), rectified: closed ? '已整改到位并复查' : '正在整改',
      dataMonth: closed ? '是' : '否', picUrls: '临澜市交通运输局', mapAixs: '云溪县交通运输局', remark: person(3).name,
      prepare3: person(20).name, prepare4: person(20).phone, distribution: i % 4 < 2 ? 1 : 0, createUserName: displayName, createTime: timeText(time),
    }
  }),
  uploads: { imageList: 'userName' },
  // These values win over what the form sends, so an edit can't undo a dispatch and a new visit
  // starts at 1. The author and the time are set on adding only.
  complete: ({ superviseTypeStr }, { user }, old) => ({
    superviseType: supervisionCode(superviseTypeStr),
    distribution: old?.distribution ?? 1,
    ...!old && { createUserName: user.loginData.displayName, createTime: timeText(Date.now()) },
  }),
})

export default {
  'road-construct/getSupervisionVisitPage': ({ world, input, user }) => {
    const chosen = matching(inArea(world, visits.rowsOf(world), user.loginData.areaid), input, 'correctSubject', 'prepare1', 'dataMonth', 'superviseType')
    const rows = during(during(chosen, 'cityName', input.startTime1, input.endTime1), 'punishment', input.startTime2, input.endTime2)
    return page(having(rows, input.keyWord, 'enterpriseName', 'generalHazards'), input)
  },
  'road-construct/saveSupervisionVisit': call => call.body.id ? visits.update(call) : visits.add(call),
  'road-construct/deleteSupervisionVisit': visits.remove,
  'road-construct/getSupervisionLevels': () => ok(levels),
  'road-construct/getDispatchPersons': ({ world }) => ok(personsOf(world)),
  'road-construct/dispatchSupervisionVisit': ({ world, body }) => {
    const visit = visits.find(world, body.ids)
    const person = personsOf(world).find(({ userId }) => userId === Number(body.userId))
    if (!visit) return missing
    if (!person) return fail(500, '派发人员不存在')
    // Keeps a second dispatch from replacing the person of the first.
    if (visit.distribution !== 1) return fail(500, '该记录已派发')
    // Writes straight into the stored row, because `update` would put the old `distribution` back.
    Object.assign(visit, { distribution: 0, dispatchUserId: person.userId })
    return ok(null, `已派发给${person.displayName}`)
  },
} satisfies Feature
