import { childrenOf, flatten } from './checkItems'
import { keyChecklist, slopeChecklist, type ChecklistRules } from './patrol/checklist'
import { byDisposal, byFeedback, type PolicyRules } from './policy/policyRules'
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
  /** Goes into every query for objects, records and their counts. */
  onlyKey: { isKeynote?: 1 }
  /** Follows the kind's name in the title of the record form. */
  formTitle: string
  /** A road event can be reported from a new record. */
  reportsEvents: boolean
  checklist: ChecklistRules
  /** The control beside "只看我". */
  mineControl: 'switch' | 'checkbox'
  /** `isDanger` of a dangerous bridge in a record; objects and filters always say 2. */
  dangerInRecords: number
  /** How a record's detail shows its answers: as the form's folding tree, or as plain groups. */
  answersAs: 'tree' | 'groups'
  policy: PolicyRules
  /** The menu entry may give the policy list its title. */
  policyTitleFromMenu: boolean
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
    onlyKey: {},
    formTitle: '专项巡查',
    reportsEvents: true,
    checklist: keyChecklist,
    mineControl: 'switch',
    dangerInRecords: 2,
    answersAs: 'tree',
    policy: byFeedback,
    policyTitleFromMenu: false,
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
    onlyKey: { isKeynote: 1 },
    formTitle: '巡检',
    reportsEvents: false,
    checklist: slopeChecklist,
    mineControl: 'checkbox',
    dangerInRecords: 0,
    answersAs: 'groups',
    policy: byDisposal,
    policyTitleFromMenu: true,
  },
}
