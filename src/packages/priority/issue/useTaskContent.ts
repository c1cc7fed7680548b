/*
 * Loads the receipts and the check items of one task and keeps the detail's rows in step with
 * them. The loaders write into reactive state (`task`, `items`, `types`), and watch effects carry
 * it into the rows, so the rows can be shown before any answer has come. Loading starts at once;
 * `loadMissing` can be called again to fetch what is still lacking, and `isWhole` tells when
 * nothing is.
 */
import { reactive, watchEffect } from 'vue'
import type { ChecklistRow, ReceiptsRow, TabsRow } from '@/components/detail/types'
import { dataOf } from '@/core/request'
import { commaList, sameCode } from '@/core/text/codes'
import { getUserInfo } from '@/core/user'
import { latestOnly } from '@/platform/latest'
import { rowsIfAny } from '../answers'
import { checklistTabs, type ItemTypes } from '../checkItems'
import type { Edition } from '../editions'
import { kindOf, kindsIn, type Kind } from '../kinds'
import type { SpecialTask } from '../records'
import { receiptsOf } from '../tasks'
import type { ItemsByKind } from './editModel'

/** What a task's detail loads beyond the list's row, its receipts and check items, and the rows that show them. `task` is reactive. */
export function useTaskContent({ api, taskType, inspectType, itemsOf }: Edition, task: SpecialTask) {
  const { areaid } = getUserInfo()
  const ownKinds = kindsIn(task.zdType)
  const types = reactive<ItemTypes>({ modelTypes: [], stages: [] })
  const items = reactive<ItemsByKind>({})
  let hasReceipts = false

  const latest = latestOnly()
  async function loadReceipts() {
    const areas = await latest(rowsIfAny(api.getTaskDetailNew({ id: task.id, areaid })))
    // Without rows the receipts shown so far stay, and `hasReceipts` stays false if it was, so
    // `loadMissing` will ask again.
    if (!areas) return
    task.areaObList = areas
    hasReceipts = true
  }

  async function loadItems({ code, key }: Kind) {
    const entries = await dataOf(api.getModelConfig({ wordNo: code, taskStatus: null, taskType, areaid, taskId: task.id }))
    // An answer without a list doesn't say that there are none, and an edit would take them all away.
    if (Array.isArray(entries)) items[key] = entries.flatMap(entry => entry ? itemsOf(entry) : [])
  }

  // An empty array is truthy, so a kind loaded with no items counts as loaded; only a key not yet
  // set is lacking.
  const isWhole = () => hasReceipts && ownKinds.every(({ key }) => items[key])
  // Once everything is there this sends no request. Requests still under way count as missing, so
  // a call in the meantime repeats them.
  const loadMissing = () => Promise.all([...ownKinds.filter(({ key }) => !items[key]).map(loadItems), hasReceipts || loadReceipts()])

  void rowsIfAny(api.getInspectType({ type: 1 })).then((rows) => { types.stages = rows ?? [] })
  void rowsIfAny(api.getDbModelType({ wordNo: 1, areaid, taskId: task.id, inspectType })).then((rows) => { types.modelTypes = rows ?? [] })
  void loadMissing()

  const receipts = reactive<ReceiptsRow>({ type: 20, label: '任务接收情况' })
  watchEffect(() => { receipts.children = receiptsOf(task.areaObList) })

  // Tabs come from the raw codes, checklists from the known kinds: an unknown code still gets a
  // tab, named "-", but no checklist under it.
  const codes = commaList(task.zdType)
  const tabs: TabsRow = reactive<TabsRow>({
    type: 17,
    label: '任务类型',
    hidden: !codes.length,
    value: codes[0],
    tabs: codes.map(code => ({ name: kindOf(code)?.name ?? '-', busType: code })),
    changeFun: (_, { busType }) => { tabs.value = busType },
  })

  const checklists = ownKinds.map((kind) => {
    const row = reactive<ChecklistRow>({ type: 18, isReadOnly: true })
    // Runs again when the types or this kind's items arrive; until then the checklist is empty.
    watchEffect(() => Object.assign(row, checklistTabs(kind, types), { inspectData: items[kind.key] ?? [] }))
    // Kept apart from the effect above, so that turning a tab changes visibility without
    // rebuilding the checklist.
    watchEffect(() => { row.hidden = !sameCode(tabs.value, kind.code) })
    return row
  })

  return { rows: [receipts, tabs, ...checklists], items, isWhole, loadMissing, loadReceipts }
}
