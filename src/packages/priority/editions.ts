import { childrenOf, flatten } from './checkItems'
import type { InspectWord, SpecialTask } from './records'
import { priorityApi, slopeAPI, type SpecialPatrolApi } from './SpecialPatrolApi'

/** The special patrols exist twice, with the same pages; this is all in which the two differ. */
export interface Edition {
  api: SpecialPatrolApi
  /** The routes of issuing and of the statistics begin with this. */
  officePages: string
  /** And those of receiving and patrolling with this. */
  patrolPages: string
  /** Of a new task, of the templates, and of a task's configuration. */
  taskType: number
  editedTaskType: (stored: SpecialTask) => SpecialTask['taskType']
  /** Of the slope model types. */
  inspectType: number
  /** The check items under one top entry of a task's configuration. */
  itemsOf: (entry: InspectWord) => InspectWord[]
  statisticsTitle: string
  /** The statistics count the archives too, and can be pulled down. */
  countsArchives: boolean
}

export type EditionName = 'key' | 'slope'
/** What every page gets from its route. */
export interface EditionProps { editionName: EditionName }

export const editions: Record<EditionName, Edition> = {
  key: {
    api: priorityApi,
    officePages: '/packages/priority/pages/',
    patrolPages: '/packages/priority/pages/',
    taskType: 1,
    editedTaskType: stored => stored.taskType,
    inspectType: 1,
    itemsOf: entry => flatten(entry.resultData || childrenOf(entry)),
    statisticsTitle: '专项巡查统计',
    countsArchives: false,
  },
  slope: {
    api: slopeAPI,
    officePages: '/packages/slope/pages/',
    patrolPages: '/packages/slope/pages/priority/',
    taskType: 2,
    editedTaskType: stored => stored.taskType ?? 2,
    inspectType: 2,
    itemsOf: flatten,
    statisticsTitle: '双巡检统计',
    countsArchives: true,
  },
}
