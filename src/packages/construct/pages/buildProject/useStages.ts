import { shallowReactive } from 'vue'
import { useLookup } from '@/components/list/useLookup'
import { dataOf } from '@/core/request'
import { usePage } from '@/platform/pages'
import { constructApi } from '../../constructApi'
import type { Field } from '../../pieces/fields'
import type { ProjectPlanRecord } from '../../records'
import { askBuild, askEarly, askLastReport, hasReached, type HandedProject, type LibraryKind, type StageTab } from './library'
import { tellMissingBudget } from './progressFields'
import { buildForm, earlyForm, planForm } from './stageForms'

/** The three stage records behind the library form, and the rows made from them. A tab is built once and then keeps its values. */
export function useStages() {
  const page = usePage()
  let handed: HandedProject
  const plan = useLookup<ProjectPlanRecord>(() => dataOf(constructApi.getProjectDetail({ id: handed.item.id })))
  const early = useLookup(() => askEarly({ id: plan.data!.id }))
  const build = useLookup(() => askBuild({ id: plan.data!.id }))
  const report = useLookup(() => askLastReport(plan.data!.id))
  const records = { 项目计划库: plan, 项目前期库: early, 在建项目库: build }
  const rows = shallowReactive<Partial<Record<StageTab, Field[]>>>({})

  function beginNew(kind: LibraryKind) {
    rows.项目计划库 = planForm(kind)
  }

  function beginEdit(project: HandedProject) {
    handed = project
    if (project.planItem) plan.hold(project.planItem)
    if (project.earlItem) early.hold(project.earlItem)
    if (project.buildItem) build.hold(project.buildItem)
  }

  async function fetchStage(stage: typeof early | typeof build) {
    if (stage.data) return
    page.showLoading()
    await stage.load()
    page.hideLoading()
  }

  /** Asks for what the tab still lacks: the plan first, which names the project and its stage, then the stages in their order. */
  async function load(tab: StageTab) {
    if (!plan.data) await plan.load()
    if (!plan.data) return
    rows.项目计划库 ??= planForm(handed, plan.data)
    if (tab === '项目计划库') return

    await fetchStage(early)
    if (early.data && hasReached(plan.data, '项目前期库')) rows.项目前期库 ??= earlyForm(early.data)
    if (tab === '项目前期库') return

    await fetchStage(build)
    if (rows.在建项目库 || !build.data || !hasReached(plan.data, tab)) return
    rows.在建项目库 = buildForm(build.data, () => early.data, report)
    void report.load()
    if (early.data) tellMissingBudget(page, early.data)
  }

  return { records, report, rows, beginNew, beginEdit, load }
}
