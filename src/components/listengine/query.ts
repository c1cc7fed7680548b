/*
 * Folds the state of a list's filter into one flat record of query parameters. The cells are
 * merged in their order, so a later cell overwrites an earlier one's parameter of the same name.
 * The search word, the area, the tags and the to-do switch are written after them and win over
 * both.
 */
import type { FilterCellDescriptor, ListModel } from './types'

/** What one filter cell adds to the query. */
function cellParams(cell: FilterCellDescriptor): Record<string, any> {
  if (cell.rkeyFun) return cell.rkeyFun(cell as never) ?? {}
  if (cell.type === 2) {
    return {
      ...cell.startrKey && cell.start && { [cell.startrKey]: `${cell.start} 00:00:00` },
      ...cell.endrKey && cell.end && { [cell.endrKey]: `${cell.end} 23:59:59` },
    }
  }
  const { rkey } = cell
  if (!rkey) return {}
  // Index 0 is a valid choice, hence the test against null; without an index a text `value` falls
  // through and adds nothing.
  if (cell.type === 4 && cell.options?.length && cell.optionIdx != null) return { [rkey]: cell.options[cell.optionIdx]?.value }
  const { value } = cell
  return value && typeof value === 'object' && 'value' in value ? { [rkey]: value.value } : {}
}

/** The query, but for its page, as the filter, the tags and the to-do switch stand. */
export function filterParams(model: ListModel) {
  const { filterModel: filter, filterTagsKey, selectTages: tags, toToRkey } = model
  const params: Record<string, any> = {}
  for (const cell of filter?.items ?? []) Object.assign(params, cellParams(cell))
  if (filter?.keyWord) params.keyword = filter.keyWord
  if (filter?.areaid) params.areaid = filter.areaid
  if (filterTagsKey && tags?.length) params[filterTagsKey] = model.isTagSingle ? String(tags[0].value) : tags.map(tag => tag.value).join(',')
  if (toToRkey && model.showTodo) params[toToRkey] = model.isTodo ? 1 : null
  return params
}
