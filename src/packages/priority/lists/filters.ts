/*
 * Describes the choices of the filter panel and translates what is picked there into the filters
 * of a query. A field gives its option texts and, where the server wants something else, its
 * codes; the two lists are matched by place. `itemOf` turns a field into a panel item, the panel
 * records the picked places, and `filtersOf` reads them back through the field's key.
 */
import type { FilterItem, FilterViewModel } from '@/components/filter/model'
import { kindName, type SpecialObjectType } from '../kinds'
import { DisposeState, type Filters, type PatrolTypes } from '../patrolRecords'
import type { Code } from '../records'

/** One choice of the filter panel. */
export interface FilterField {
  key: Exclude<keyof Filters, 'startTime' | 'endTime'>
  title: string
  maxColumn?: number
  options: (types: PatrolTypes) => string[]
  /** What is sent for the option at each place; its text when absent. */
  codes?: (types: PatrolTypes) => Code[]
}

const grade: FilterField = { key: 'code014', title: '综合评价分级', options: () => ['稳定', '基本稳定', '欠稳定', '不稳定'] }
const condition: FilterField = { key: 'techStatus', title: '技术状况评定', maxColumn: 5, options: () => ['一类', '二类', '三类', '四类', '五类'] }
const upkeep: FilterField = { key: 'maintLevel', title: '养护等级', maxColumn: 5, options: () => ['一级', '二级', '三级'] }
/**
 * "是" at place 0 sends 2 and "否" at place 1 sends 1, so the order of the two lists must stay the
 * same.
 */
const danger: FilterField = { key: 'isDanger', title: '是否危桥', options: () => ['是', '否'], codes: () => [2, 1] }

export const stageField: FilterField = {
  key: 'taskStatus',
  title: '任务阶段',
  // The fixed names stand in until the types arrive. They have no codes of their own, so a stage
  // picked meanwhile is sent as null.
  options: ({ slopeTaskTypes }) => slopeTaskTypes.length ? slopeTaskTypes.map(({ name }) => name) : ['雨前巡查', '雨中排查', '雨后巡查'],
  codes: ({ slopeTaskTypes }) => slopeTaskTypes.map(({ value }) => value),
}

/**
 * A function because the title names the kind: base type 2 gives "桥梁状态".
 */
const stateField = (baseType: SpecialObjectType): FilterField => ({
  key: 'submersibleStatus',
  title: `${kindName(baseType)}状态`,
  options: () => ['安全', '隐患', '公路通阻'],
  codes: ({ slopePatrolTypes }) => slopePatrolTypes.map(({ value }) => value),
})

export const disposalField: FilterField = {
  key: 'disposeStatus',
  title: '处置情况',
  options: () => ['待解决', '已解决', '无险情'],
  codes: () => [DisposeState.Unsolved, DisposeState.Solved, DisposeState.NoDanger],
}

const ownFields = { 1: [grade], 2: [condition, danger], 3: [condition, upkeep] }
/**
 * Fields particular to the kind come first. The disposal field is not among them; a list that
 * wants it has to add it.
 */
export const fieldsOf = (baseType: SpecialObjectType) => [...ownFields[baseType], stageField, stateField(baseType)]

/** The field as the panel shows it; its options follow the types when they come. */
export const itemOf = ({ key, title, maxColumn = 3, options }: FilterField, types: PatrolTypes): FilterItem =>
  ({ title, maxColumn, searchType: key, selecteds: [], get values() { return options(types) } })

/**
 * Undefined when nothing is picked. Place 0 is a real choice, so callers must test for undefined
 * and not for falsiness.
 */
const placeOf = ({ items }: FilterViewModel, key: FilterField['key']) => items.find(item => item.searchType === key)?.selecteds?.[0]

/** Also where the server's list has no value for the chosen place. */
export const hasStageOrState = (panel: FilterViewModel) => (placeOf(panel, 'taskStatus') ?? placeOf(panel, 'submersibleStatus')) !== undefined

export function filtersOf(panel: FilterViewModel, fields: FilterField[], types: PatrolTypes): Filters {
  // A field without codes sends the option's text: place 1 of the slope grade sends "基本稳定". With
  // nothing picked, place -1 finds no entry and the filter becomes null, so every key is present
  // in the query.
  const chosen = fields.map(({ key, options, codes = options }) => [key, codes(types)[placeOf(panel, key) ?? -1] ?? null])
  return {
    ...Object.fromEntries(chosen),
    startTime: panel.startDate ? `${panel.startDate} 00:00:00` : null,
    endTime: panel.endDate ? `${panel.endDate} 23:59:59` : null,
  }
}
