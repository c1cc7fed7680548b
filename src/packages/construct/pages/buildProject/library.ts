import { dataOf } from '@/core/request'
import { constructApi } from '../../constructApi'
import { ProjectStage, Register, type ProjectBuildRecord, type ProjectEarlyRecord, type ProjectPlanRecord } from '../../records'

export const libraryPage = (name: string) => `/packages/construct/pages/buildProject/${name}`

/** A library: construction works of one class, or the maintenance works (class 0; each project has its own nature). */
export interface LibraryKind { typeOne: number; typeTwo: number }

export function kindOfMenu(menuUrl?: string): LibraryKind {
  const code = Number(menuUrl) || 103081
  return code === 103091 ? { typeOne: Register.Maintenance, typeTwo: 0 } : { typeOne: Register.Construction, typeTwo: code - 103080 }
}
/** The class as the server is told it. */
export const sentKind = ({ typeOne, typeTwo }: LibraryKind) => ({ typeOne, typeTwo: typeOne === Register.Construction ? typeTwo : null })

export const stageTabs = ['项目计划库', '项目前期库', '在建项目库'] as const
export type StageTab = typeof stageTabs[number]

const beginsAt = { 项目前期库: ProjectStage.Early, 在建项目库: ProjectStage.Building }
export const hasReached = ({ schedule }: ProjectPlanRecord, tab: StageTab) => tab === '项目计划库' || Number(schedule) >= beginsAt[tab]
export const takesReports = ({ schedule }: ProjectPlanRecord) => Number(schedule) === ProjectStage.Building

/** What the form and the progress report are told about a project; a stage record that the opener lacks is null. */
export interface HandedProject extends LibraryKind {
  item: ProjectPlanRecord
  planItem?: ProjectPlanRecord | null
  earlItem?: ProjectEarlyRecord | null
  buildItem?: ProjectBuildRecord | null
  tabVal?: StageTab
  /** How many pages a save goes back; without it two, over the detail page. */
  delta?: number
}

/** What nobody has filled in yet has an empty record; only a failure gives none. */
const orEmpty = <Kept>(record: Kept | null | undefined) => record === null ? {} as Kept : record
type ProjectKey = { id: number } | { planId: number }
export const askEarly = async (key: ProjectKey) => orEmpty(await dataOf(constructApi.getProjectEarlyDetail(key)))
export const askBuild = async (key: ProjectKey) => orEmpty(await dataOf(constructApi.getProjectBuildDetail(key)))
export const askLastReport = async (planId: number) => orEmpty(await dataOf(constructApi.getLastProgress({ planId })))
