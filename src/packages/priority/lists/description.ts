import type { StatusTag } from '@/components/rows/tags'
import type { ApiResponse, Page, PageQuery } from '@/core/request'
import type { Edition } from '../editions'
import type { SpecialObjectType } from '../kinds'
import type { Counts, Filters, PatrolQuery, PatrolTypes } from '../patrolRecords'
import type { Code } from '../records'
import type { FilterField } from './filters'

/** What a list stands on: one kind in one task, and the user's own area. */
export interface ListScope { edition: Edition; types: PatrolTypes; baseType: SpecialObjectType; taskId: number; areaid?: Code }

/** What the user has chosen above the list. */
export interface ListChoice { areaid?: Code; keyWord: string; toggle: number | null; filters: Filters }

/** A button of the count bar. */
export interface Toggle { value: number; label: (counts: Counts) => string }

/** What a row shows besides the facts of its object. */
export interface RowLook { status: StatusTag; date?: string | null; tags: string[]; button?: string }

/** All in which the lists of objects, records and policies differ. */
export interface ListDescription<Row> {
  placeholder: string
  hasArea: boolean
  fields: FilterField[]
  toggles: Toggle[]
  firstToggle?: number
  /** The count bar goes while a stage or a state is chosen; its toggle holds all the same. */
  hidesBar: boolean
  rows: (paging: PageQuery, choice: ListChoice) => Promise<ApiResponse<Page<Row>>>
  counts: (filters: Filters) => Promise<ApiResponse<Counts | null>>
  look: (row: Row) => RowLook
}

/** What every query of a list carries. */
export const queryOf = ({ edition, areaid, baseType, taskId }: ListScope): PatrolQuery => ({ areaid, baseType, taskId, ...edition.onlyKey })

/** Counts take the stage as `status`. */
export const countFilters = ({ taskStatus, ...others }: Filters) => ({ ...others, status: taskStatus })

export const searchHint = (kind: string, ...more: string[]) => `请输入${[`${kind}名称`, `${kind}编码`, ...more].join('/')}搜索`
