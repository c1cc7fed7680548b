/*
 * Builds 96 sample events, with arithmetic on the index choosing each one's object, finding,
 * reporter and way, and with times counted back from now. The chosen way is replayed into a list
 * of steps, and the recipient of the last step becomes the handler, so state and history agree.
 * The fixed person ids used here must exist among the people, and each section's town needs a
 * patroller.
 */
import { DAY, HOUR, timeText } from '../clock.ts'
import { axis } from '../lines.ts'
import { invented, peopleOf } from '../people/people.ts'
import { pileOfMetres } from '../piles.ts'
import { sectionsOf } from '../roads/sections.ts'
import type { County, World } from '../world.ts'
import { eventAt, objectsOf, type Actor, type FlowEvent, type Step } from './commonFlowShapes.ts'

/** Reports of the last four weeks, and those of the nine weeks before, which have all been archived. */
const COUNT = 60
const EARLIER = 36

/** By kind of object: the type, what was seen, and what mends it. */
const findings: Record<number, [type: string, seen: string, mended: string][]> = {
  1: [
    ['坑槽', '行车道出现约1.2平方米坑槽，雨后积水，影响行车安全。', '切缝清底后用沥青混合料修补压实'],
    ['护栏损坏', '波形护栏受撞变形两跨，立柱倾斜。', '更换护栏板两片、立柱一根'],
    ['树木倒伏', '行道树被大风刮倒，占用半幅路面。', '锯断清运倒伏树木，清扫路面'],
    ['排水沟堵塞', '边沟被泥沙和枯枝堵塞约30米，水漫上路面。', '人工清淤，疏通边沟和涵口'],
    ['标志牌缺失', '急弯前的警告标志缺失，只剩立柱。', '补装急弯警告标志一面'],
    ['路面抛洒物', '货车沿途抛洒碎石，长约200米。', '清扫车清理，冲洗路面'],
    ['路基沉陷', '外侧路肩下沉约15厘米，路面边缘开裂。', '换填碎石并浇筑路肩'],
  ],
  2: [['危岩落石', '坡面有碎石滚落，坡脚防护网被砸破。', '清除危石，修补防护网'], ['截水沟堵塞', '坡顶截水沟淤满，雨水漫流冲刷坡面。', '清理截水沟，回填冲沟']],
  3: [['伸缩缝堵塞', '两道伸缩缝被砂石填满，橡胶条老化。', '清理伸缩缝，更换橡胶条'], ['栏杆损坏', '下游侧栏杆断裂一节。', '重新浇筑栏杆']],
  4: [['衬砌渗水', '距洞口约80米处拱顶滴水，路面湿滑。', '开槽引排，注浆封堵'], ['照明故障', '入口段连续六盏灯不亮。', '更换灯具和驱动电源']],
}

/** Those behind the accounts `county-1`, `county-7`, `county-3` and `town-4`. */
const [director, deputy, patroller, townDeputy] = [100, 101, 102, 1001]

/** The way of an event after its report: the people whom it is handed to, and what they then do. */
type Move = number | 'feedback' | 'archive'
/**
 * A way starts with a person. 'feedback' hands the event back to whoever passed it on, and
 * 'archive' comes last because it leaves no recipient.
 */
const ways: Move[][] = [
  [deputy],
  [deputy, patroller],
  [director, deputy],
  [deputy, patroller, 'feedback', 'archive'],
  [deputy, patroller, 'feedback'],
  [director],
  [deputy, townDeputy],
  [director, patroller],
  [deputy, townDeputy, 'feedback'],
  [director, townDeputy, 'feedback', 'archive'],
  [patroller, 'archive'],
]

/**
 * Joins numbered paths with semicolons: ('60', 'jpg', 2) gives /event/60-1.jpg;/event/60-2.jpg,
 * and a count of 0 gives an empty string.
 */
const files = (folder: string, ending: string, count: number) => Array.from({ length: count }, (_, i) => `/event/${folder}-${i + 1}.${ending}`).join(';')

function history(id: number, start: number, reporter: Actor | { id: null; name: string }, way: Move[], mended: string, personOf: (id: number) => Actor) {
  // A stack of holders, the present one on top. For deputy, patroller, feedback, archive, the
  // deputy and then the patroller are pushed; feedback pops the patroller, so the deputy gets the
  // event back and archives it.
  const held = [reporter]
  // Whoever archives what they were just handed does so within minutes.
  const pace = way[1] === 'archive' ? 0.1 * HOUR : 0.7 * HOUR
  return way.map((move, at): Step => {
    // The sender has to be read before the stack changes, or a handover would seem to come from
    // its own recipient.
    const from = held.at(-1)!
    if (move === 'feedback') held.pop()
    else if (move !== 'archive') held.push(personOf(move))
    const to = move === 'archive' ? undefined : held.at(-1)
    // The first step bears the time of the report itself. A way has at most four moves, so the
    // last comes 2.1 hours later, still in the past for the newest event, which is four hours old.
    const step = { fromUserId: from.id, fromUserName: from.name, toUserId: to?.id ?? null, toUserName: to?.name ?? '', createTime: timeText(start + at * pace) }
    const photos = (count: number) => files(`${id}-step${at + 1}`, 'jpg', count)
    const emergency = '已摆放警示锥和减速标志'
    if (move === 'feedback') return { ...step, handleStatus: '处理反馈', opinion: '已到现场核实。', suggest: `建议${mended}。`, emergency, remark: '需养护班组半天', fileUrls: photos(2) }
    if (move === 'archive') return { ...step, handleStatus: '归档', suggest: `已${mended}。`, emergency, fileUrls: photos(2), videoPath: files(`${id}-after`, 'mp4', id % 2) }
    // Only a public reporter has a null id, so this can only be the first step.
    if (from.id === null) return { ...step, handleStatus: '群众上报', opinion: '请尽快派人查看。' }
    return { ...step, handleStatus: '报送', opinion: at ? '请到现场核实，尽快处置并反馈。' : '巡查中发现，请安排处置。', fileUrls: photos(at) }
  })
}

const pileText = (kilometres: number) => pileOfMetres(Math.round(kilometres * 1000))

/** Three months of reports, the newest first: a third each from the public, from key patrols and from daily work. */
export function seedEvents(world: World, county: County): FlowEvent[] {
  const objects = objectsOf(county)
  const personOf = (id: number) => peopleOf(world).find(person => person.id === id)!
  const townPatrollers = peopleOf(world).filter(({ job }) => job === '巡查员')
  // Ways through the town deputy use road objects of that person's own town. The list must not be
  // empty, since the remainder by zero below would be NaN and pick no object.
  const inOwnTown = objects[1].filter(({ sectionId }) => sectionsOf(world).find(({ id }) => id === sectionId)!.townId === personOf(townDeputy).areaid)

  return Array.from({ length: COUNT + EARLIER }, (_, i): FlowEvent => {
    const isEarlier = i >= COUNT
    // Recent ids fall from 60 to 1 with age, but the earlier ones rise from 61 to 96, so a higher
    // id does not always mean a newer event.
    const id = isEarlier ? i + 1 : COUNT - i
    const flowType = [2, 1, 3][i % 3]
    const usual = isEarlier ? ways.filter(way => way.includes('archive')) : ways
    // Three events in a row share a way, one for each flow type, so the types do not get tied to
    // certain ways.
    const way = usual[Math.floor(i / 3) % usual.length]
    // Every seventh event is on something other than a road: indexes 6 and 13 give slopes, 20 and
    // 27 bridges, 34 and 41 tunnels.
    const kind = i % 7 === 6 ? 2 + Math.floor(i / 14) % 3 : 1
    const choice = kind === 1 && way.includes(townDeputy) ? inOwnTown : objects[kind]
    const object = choice[i * 7 % choice.length]
    const section = sectionsOf(world).find(({ id }) => id === object.sectionId)!
    // The shift by whole sevens matters for roads: they have seven findings but never an index
    // with remainder 6, so without it the last finding would not appear.
    const [eventName, describeStr, mended] = findings[kind][(i + Math.floor(i / 7)) % findings[kind].length]
    // Recent events lie about 11.3 hours apart, so 60 cover four weeks; from index 61 on, 1.35
    // days more are added each time, which stretches the other 36 over some nine weeks.
    const createTime = Date.now() - 4 * HOUR - i * 40_637_000 - Math.max(0, i - COUNT) * 1.35 * DAY
    const local = townPatrollers.find(({ areaid }) => areaid === section.townId)!
    const reporter = flowType === 1 ? { id: null, name: invented(7000 + id).name } : i % 2 || way.includes(patroller) ? local : personOf(patroller)
    const detailList = history(id, createTime, reporter, way, mended, personOf)
    const known = eventAt(id, createTime, kind, section)
    // Fields after the spread replace the defaults of eventAt. Flow type 2 falls on multiples of
    // 3, so i / 3 is whole there: index 3 gets code 108832.
    return {
      ...known, flowType: i % 4 === 1 ? String(flowType) : flowType, eventCode: i % 10 === 9 ? '' : known.eventCode,
      subCode: object.code, subName: object.name, keynote: kind > 1 && i % 3 ? '是' : '否',
      rdPathCode: section.rdPathCode, rdPathName: section.rdPathName, faultFile: pileText(object.pile),
      positionStr: `${known.areaName}${section.rdPathName}${section.startPosition}附近`,
      mapAxis: axis([Number((object.point[0] + 0.0006).toFixed(6)), Number((object.point[1] + 0.0002).toFixed(6))]), annualMapAxis: axis(object.point),
      eventName, describeStr, eventTypeCode: flowType === 2 ? ['108831', '108832', '108833'][i / 3 % 3] : '108836',
      eventSign: i % 5 ? 2 : 1, weather: ['晴', '多云', '小雨', '阴'][i % 4], termTime: flowType === 2 && i % 2 === 0 ? createTime + 7 * 24 * HOUR : 0,
      imagePath: files(`${id}`, 'jpg', 1 + (i + 2) % 3), videoPath: files(`${id}`, 'mp4', i % 4 < 2 ? 1 : 0),
      voicePath: files(`${id}`, 'mp3', flowType === 1 || i % 9 === 0 ? 1 : 0),
      createUserId: reporter.id, createUserName: reporter.name,
      detailList, solve: way.includes('archive') ? 1 : 2, handlerId: detailList.at(-1)!.toUserId,
    }
  })
}
