import { dataOf, type ApiResponse } from '@/core/request'
import { latestOnly } from '@/platform/latest'
import { toast, type Icon } from '@/platform/messages'
import type { OptionField } from './fields'

/**
 * Lets the row of a project offer the library's projects of the nature that is chosen in another row.
 * A new nature drops the project and the former nature's offer at once. Gives the function that asks for the offer.
 */
export function offerProjects(nature: OptionField, project: OptionField, ask: () => Promise<ApiResponse<object[]>>, icon?: Icon) {
  const latest = latestOnly()
  async function load() {
    project.options = await latest(dataOf(ask())) ?? []
  }

  nature.isWatch = true
  nature.changed = () => {
    Object.assign(project, { value: '', options: [], optionIdx: undefined })
    void load()
  }
  Object.assign(project, { optionKey: 'projectName', isConfirm: true })
  project.mayOpen = () => {
    const lack = !nature.value ? '请选择项目性质' : !project.options?.length && '暂无数据'
    if (lack) toast(lack, { icon })
    return !lack
  }
  return load
}
