/*
 * Builds the first notices and receipts from a short table of stories. seed goes through it from
 * the oldest to the newest, has sendDown make the receipts of the level below, and then gives each
 * receipt its progress, as a step or as a report. Dates are counted from today, so running notices
 * still lie before their end.
 */
import { DAY, dayText } from '../clock.ts'
import type { Area, World } from '../world.ts'
import { NoticeState, sendDown, type Notice, type Receipt, type Records, type Report } from './records.ts'

const { Draft, Running, Ended, Completed } = NoticeState
const [CITY, COUNTY, TOWN] = [990100, 990123, 990123101]
const offices: Record<number, [name: string, short: string]> = {
  [CITY]: ['临澜市路长办公室', '临路长办'], [COUNTY]: ['云溪县路长办公室', '云路长办'], [TOWN]: ['云溪镇路长办公室', '云镇路办'],
}

/** How far an office has come. */
type Progress = Receipt['step'] | Report['verdict']
/** Publisher, state, priority, subject, and the progress of the first office below it. Newest first. */
const stories: [areaid: number, state: number, priority: number, subject: string, first?: Progress][] = [
  [COUNTY, Draft, 1, '报送明年农村公路养护计划'],
  [COUNTY, Running, 3, '做好寒潮期间桥面防滑保畅工作', 'received'],
  [CITY, Running, 2, '开展普通公路路域环境集中整治', 'received'],
  [COUNTY, Running, 2, '开展临水临崖路段护栏排查', 'waiting'],
  [TOWN, Running, 1, '清理村道边沟和涵洞淤积', 'waiting'],
  [COUNTY, Running, 1, '更新乡村两级路长公示牌', 'returned'],
  [CITY, Running, 3, '排查整治穿村过镇路段安全隐患', 'forwarded'],
  [COUNTY, Running, 1, '报送本季度路长巡查台账', 'assigned'],
  [COUNTY, Running, 2, '清理公路用地范围内违法堆放物、非公路标志及占道经营摊点并建立长效管护机制', 'forwarded'],
  [CITY, Running, 1, '推荐美丽农村路示范路线', 'waiting'],
  [COUNTY, Running, 1, '组织爱路护路宣传月活动', 'passed'],
  [COUNTY, Draft, 2, '召开全县路长制工作推进会'],
  [COUNTY, Completed, 3, '做好台风过后水毁路段抢通工作', 'passed'],
  [COUNTY, Ended, 1, '核对村道里程基础数据', 'assigned'],
  [COUNTY, Completed, 2, '开展汛前漫水桥专项检查', 'passed'],
  [COUNTY, Ended, 1, '修剪遮挡标志的行道树', 'received'],
]
/** The other offices take turns. */
const others: Progress[] = ['waiting', 'passed', 'received', 'assigned', 'waiting', 'received']

const at = (days: number, time: string) => `${dayText(Date.now() + days * DAY)} ${time}`

function reported(receipt: Receipt, verdict: Report['verdict'], days: number) {
  receipt.report = {
    verdict, reporte: receipt.area, reportAreaCode: receipt.areaid, feedbackTime: at(days, '16:20:00'),
    reportIllustrate: `${receipt.area}已按要求组织落实，发现的问题均已建档，详见附件。`,
    url: `/notice/${receipt.id}/${receipt.area}落实情况.docx`,
    backReason: verdict === 'returned' ? '缺少整改前后的对比照片，请补充后重新呈报。' : '',
  }
}

function seed(areas: Area[]): Records {
  const records: Records = { lastId: 0, notices: [], receipts: [] }
  // Numbered before it is reversed: the newest story has age 0, while the oldest, age 15, comes
  // first and gets id 1.
  for (const [age, [areaid, state, priority, subject, first]] of [...stories.entries()].reverse()) {
    const id = ++records.lastId
    const [origin, short] = offices[areaid]
    const days = -1 - age * 3
    // An age of 10 gives a start 31 days ago and, for a running notice, an end 4 days ahead; ended
    // and completed ones close 10 days after their start.
    const notice: Notice = {
      id, areaid, state, priority, origin, title: `关于${subject}的通知`,
      documentNum: age % 5 === 2 ? '' : `${short}〔${at(days, '').slice(0, 4)}〕${40 - age}号`,
      startTime: at(days, '09:00:00'), endTime: at(days + (state > Running ? 10 : 35), '18:00:00'),
      content: `各路长办公室：\n现就${subject}有关事项通知如下。请结合辖区实际明确责任人，在截止时间前完成，并将落实情况连同照片一并呈报。`,
      remark: age % 2 ? '联系人：陆青越' : '',
      description: age % 4 === 3 ? '已报送过的路段无需重复填报。' : '',
      url: [`/notice/${id}/通知正文.pdf`, ...age % 2 ? [`/notice/${id}/情况统计表.xlsx`] : []].join(';'),
    }
    // Put in front, because the loop runs from old to new and the list is newest first.
    records.notices.unshift(notice)
    if (state === Draft) continue
    sendDown(records, areas, id, notice).forEach((receipt, place) => {
      // The first office follows its story, where drafts alone lack a progress; the others take
      // theirs in turn: place 1 at age 3 reads others[4], 'waiting'. Under a completed notice all
      // have passed.
      const progress = state === Completed ? 'passed' : place ? others[(place + age) % others.length] : first!
      if (progress === 'waiting' || progress === 'passed' || progress === 'returned') return reported(receipt, progress, days + 1)
      receipt.step = progress
      // Needs an office below the forwarding one, since the first new receipt is reported on at
      // once.
      if (progress === 'forwarded') reported(sendDown(records, areas, id, receipt)[0], 'waiting', days + 2)
    })
  }
  return records
}

export const noticesOf = (world: World) => world.table('officeNotices', ({ areas }) => seed(areas))
