// Checked by the compiler alone (`npm run types`): each marked line must be refused, all others accepted.
import { httpGet } from '@/core/request'
import type { AssembleAddDescriptor, AssembleListModel, AssemblePages } from './assemble/types'
import type { AddDescriptor } from './form/types'
import type { FilterCellDescriptor, ListModel } from './listengine/types'

interface Bridge { id: number; name: string }
const pageFun = () => httpGet<Bridge[]>('bridges')

// @ts-expect-error misspelt
export const misspelt: ListModel<Bridge> = { pageFun, detialUrl: '/Detail' }
export const withOwn: ListModel<Bridge, { year: number }> = { pageFun, year: 2024 }
export const withPages: ListModel<Bridge, AssemblePages<Bridge>> = { pageFun, detailTitle: bridge => bridge.name }

// @ts-expect-error the other form's key, also where the rows are only inferred
export const inferred: AssembleListModel<Bridge> = { pageFun, addContent: () => [{ type: 2, rkey: 'name' }] }
export const rows: AssembleAddDescriptor<{ bridge: Bridge }>[] = [
  { type: 11, keyFun: ({ bridge, rdPathCode }) => ({ bridgeId: bridge?.id, rdPathCode }) },
  // @ts-expect-error misspelt
  { type: 2, requier: true },
]

export const fields: AddDescriptor[] = [
  { type: 3, defaultValue: '2024-01-01' },
  { type: 4, hiddenLabel: true }, { type: 6, hiddenLabel: true }, { type: 26, hiddenLabel: true },
  // @ts-expect-error the assemble form's key
  { type: 1, key: 'name' },
]
export const cells: FilterCellDescriptor[] = [
  { type: 3, rkeyFun: ({ timestamp }) => ({ timestamp }) },
  // @ts-expect-error would send nothing
  { type: 7, rkey: 'length' },
]

// @ts-expect-error nobody has said what it answers
export const unnamed = httpGet('bridges').then(({ data }) => data.list)
