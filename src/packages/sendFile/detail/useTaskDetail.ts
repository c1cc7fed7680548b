import { computed, ref, shallowRef } from 'vue'
import { useMaskedLoad } from '@/components/list/useMaskedLoad'
import { sameCode } from '@/core/text/codes'
import { pageBus, useBus } from '@/platform/bus'
import { toast } from '@/platform/messages'
import { usePage } from '@/platform/pages'
import { SendFileApi } from '../page/SendFileApi'
import {
  flattenDetail, receiptsOf, RELOAD, summaryOf, type Reload, type SendFileReceipt, type SendFileSummary, type TaskDetail,
} from '../records'

/** The task of the page's query, and the level of its receipts that is shown. */
export function useTaskDetail() {
  const { query } = usePage()
  const id = Number(query.id) || 0
  const load = useMaskedLoad()

  const task = ref<TaskDetail>()
  const summary = shallowRef<SendFileSummary>()
  const failed = ref(false)
  /** Whether the viewer's own area has signed. */
  const signed = ref(sameCode(query.signState, 1))
  const firstLevel = shallowRef<SendFileReceipt[]>([])
  /** Path and rows are one value: rows never stand under another area's name. */
  const drilled = shallowRef<{ path: SendFileReceipt[]; rows: SendFileReceipt[] }>()
  const drillPath = computed(() => drilled.value?.path ?? [])
  const detailList = computed(() => drilled.value?.rows ?? firstLevel.value)

  async function loadTaskDetail(silent = false) {
    if (!id) return
    const answer = await load(SendFileApi.getTaskProgress(id), '详情获取失败', { silent })
    failed.value = !answer
    if (!answer) return
    const reply = answer.data ?? {}
    task.value = flattenDetail(reply)
    summary.value = summaryOf(reply)
    firstLevel.value = receiptsOf(reply)
    drilled.value = undefined
    if (task.value.signState !== undefined) signed.value = sameCode(task.value.signState, 1)
  }

  /** Shows what lies below the last area of a path; the empty path is the first level. */
  async function drillTo(path: SendFileReceipt[]) {
    const area = path.at(-1)
    if (!area) return void (drilled.value = undefined)
    const answer = await load(SendFileApi.getProgressDrill({ taskId: id, paramAreaid: Number(area.receiveAreaid) }), '签收情况获取失败')
    if (!answer) return
    const rows = receiptsOf(answer.data)
    if (rows.length) drilled.value = { path, rows }
    else toast('暂无下级签收情况')
  }

  useBus(pageBus, RELOAD, (told?: Reload) => { if (!told?.onlyList) void loadTaskDetail() })
  void loadTaskDetail()

  return { id, task, summary, failed, signed, drillPath, detailList, loadTaskDetail, drillTo }
}
