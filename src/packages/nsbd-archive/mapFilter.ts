import type { FilterModel, OptionCell } from '@/components/listengine/types'
import type { Archive } from './archives'
import type { ArchiveChoice } from './nsbdArchiveApi'

const cell = (label: string, rkey: keyof ArchiveChoice, values: Record<string, number>): OptionCell =>
  ({ type: 1, label, rkey, optionKey: 'name', options: Object.entries(values).map(([name, value]) => ({ name, value })) })

export const mapFilter = ({ placeholder, byAreaAndLevel = false }: Archive['map']): FilterModel => ({
  placeholder,
  keyWord: '',
  showArea: byAreaAndLevel,
  items: [
    // The server's codes for asking are not those that a river is stored with.
    ...byAreaAndLevel ? [cell('河流级别', 'level', { 省级: 0, 市级: 1, 县级: 3, 乡级: 4, 村级: 5 })] : [],
    cell('是否列养', 'isNomaint', { 是: 1, 否: 2 }),
  ],
})

/** The chosen values by their request keys. */
export const choiceOf = ({ items = [] }: FilterModel): ArchiveChoice =>
  Object.fromEntries(items.map(({ rkey, value }) => [rkey, value?.value]))
