/*
 * Records patrol sign-ins and reports on them by user, person and area. A new sign-in is appended
 * to the list from signInsOf, which the reports filter by user or area and mostly by time span
 * too. That list runs from the oldest to the newest, and the reports that show a person's latest
 * sign-in depend on this order. Area reports group the sign-ins with byPerson and compare them
 * with the patrollers who are due.
 */
import { areasOf } from '../areas/areas.ts'
import { between, dayText, timeText } from '../clock.ts'
import { fail, ok, type Call, type Feature } from '../feature.ts'
import { keepUploads } from '../files/files.ts'
import { patrollersIn, signInsIn, signInsOf, type SignIn } from './records.ts'

const MINUTE = 60_000

/**
 * The numeric time and the area stay behind; clients get the moment and the day as text.
 */
const row = ({ time, areaid, ...sign }: SignIn) => ({ ...sign, createTime: timeText(time), signDay: dayText(time) })
const inSpan = (signs: SignIn[], { input }: Call) => signs.filter(({ time }) => between(time, input.startTime, input.endTime))

/** Those of the user who is asked for, else of the one who asks. */
function ofUser({ world, input, user }: Call) {
  // An absent, empty or zero userId falls back to the user who is logged in.
  const wanted = Number(input.userId || user.loginData.userId)
  return signInsOf(world).filter(({ userId }) => userId === wanted)
}

/** The sign-ins of each person of the asked area who has any in the asked span. */
function byPerson(call: Call) {
  const people = new Map<number, SignIn[]>()
  // Appending in list order keeps each person's sign-ins oldest first. Someone without any in the
  // span gets no entry, so the map's size is the number of people who signed and no list in it is
  // empty.
  for (const sign of inSpan(signInsIn(call.world, call.input.areaid), call)) people.set(sign.userId, [...people.get(sign.userId) ?? [], sign])
  return people
}

export default {
  'new/user/sign': ({ world, body, user: { loginData: { userId, displayName, areaid } } }) => {
    const { address, mapAxis, rdPathName = '', rdPathCode = '', pile = '', imageList } = body
    if (!address || !mapAxis) return fail(400, '缺少巡查位置')
    const signs = signInsOf(world)
    const time = Date.now()
    // The limit is per user: a second sign-in after 59,999 ms is refused, after 60,000 ms
    // accepted. Checking before keepUploads means a refused call stores no images.
    if (signs.some(sign => sign.userId === userId && time - sign.time < MINUTE)) return fail(400, '一分钟内请勿重复巡查')
    // The current time goes at the end, which keeps the list sorted without another sort.
    signs.push({ userId, displayName, areaid, time, address, mapAxis, rdPathName, rdPathCode, pile, imageFile: keepUploads(world, imageList) })
    return ok(null, '巡查成功')
  },

  'new/user/sign/getSignCountMesg': (call) => {
    const signs = ofUser(call)
    const month = dayText(Date.now()).slice(0, 7)
    return ok({ monthSignDays: signs.filter(({ time }) => dayText(time).startsWith(month)).length, allSignDays: signs.length })
  },
  'new/user/sign/getHistory': call => ok(inSpan(ofUser(call), call).map(row)),
  'new/user/sign/getSignDayList': call => ok(ofUser(call).map(row).filter(({ signDay }) => signDay === call.input.signDay)),

  'new/user/sign/getSignStatis': call => ok({ hadSignCount: byPerson(call).size, ougthSignCount: patrollersIn(call.world, call.input.areaid).length }),

  'new/user/sign/getSignDetail': (call) => {
    const signed = byPerson(call)
    return ok({
      hadSignList: [...signed.values()].map((signs) => {
        // The last entry is the latest, so its time and address are shown beside the count for the
        // span.
        const { displayName, time, address } = signs.at(-1)!
        return { displayName, signTime: time, signCount: signs.length, address }
      }),
      notSignList: patrollersIn(call.world, call.input.areaid).filter(({ id }) => !signed.has(id)).map(({ name }) => ({ displayName: name })),
    })
  },

  'new/user/sign/getSignRanking': (call) => {
    const areas = areasOf(call.world)
    const area = areas.find(({ areaid }) => areaid === Number(call.input.areaid))
    if (!area) return fail(400, '区域不存在')
    // From level 2 on the ranking is of people, in dataList; above that it is of the direct child
    // areas, in dataMap. The list not used is sent empty.
    if (area.level >= 2) {
      const dataList = [...byPerson(call)].map(([id, signs]) => ({ signAdminUserId: id, displayName: signs[0].displayName, signCount: signs.length }))
      return ok({ level: area.level, dataMap: [], dataList: dataList.sort((a, b) => b.signCount - a.signCount) })
    }
    // A child area without sign-ins still appears, with 0, whereas people without any are left out
    // of dataList.
    const dataMap = areas.filter(({ pAreaid }) => pAreaid === area.areaid)
      .map(({ areaid, name }) => ({ areaid, areaName: name, signNum: inSpan(signInsIn(call.world, areaid), call).length }))
    return ok({ level: area.level, dataMap: dataMap.sort((a, b) => b.signNum - a.signNum), dataList: [] })
  },
} satisfies Feature
