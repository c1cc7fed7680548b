/*
 * Hands in an examined record from the summary. A record with missing scores is turned away with a
 * message; otherwise the action asks for consent if needed, saves, goes back two pages and tells
 * the lists to refresh.
 */
import dayjs from 'dayjs'
import { pageBus } from '@/platform/bus'
import { useAction } from '@/platform/lock'
import { toast } from '@/platform/messages'
import { QuarterlyExamineApi, type QuarterExamRecord } from './QuarterlyExamineApi'
import { EXAMINED, quarterRefOf } from './records'
import { isFullyScored } from './scoring'

/** The working copies whose examiner has agreed once. It outlives the summary, which a look at an item replaces. */
const agreed = new WeakSet<QuarterExamRecord>()

const question = () => ({ title: '提示', text: `提交后只能在今天（${dayjs().format('MM月DD日')}）可以修改，其它时间无法修改`, confirm: '提交' })

async function save(record: QuarterExamRecord) {
  // Noted before anything can fail, so another try after a refusal isn't asked about again.
  agreed.add(record)
  const quarter = quarterRefOf(record)
  if (!quarter) throw new Error('考核记录缺少季度')
  // Builds a new object: the working copy keeps its old state if the server refuses.
  return QuarterlyExamineApi.saveQuarterScore({ ...record, assessStatus: EXAMINED, quarterId: quarter.id, groups: record.details })
}

export function useHandIn() {
  const { act } = useAction()
  return function handIn(record: QuarterExamRecord) {
    if (!isFullyScored(record.details ?? [])) return toast('还有分数未填写')
    void act({
      ask: record.assessStatus === EXAMINED || agreed.has(record) ? undefined : question(),
      loading: '提交中...',
      send: () => save(record),
      failed: '提交异常',
      back: 2,
      wait: 0,
      then: () => pageBus.emit('RefreshData', {}),
    })
  }
}
