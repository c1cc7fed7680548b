/*
 * Keeps the state of a library's header and filter panel and turns it into a list query on demand.
 * Two requests fill the choices after the hook has returned, so the panel opens with empty groups
 * until they answer. The query is a function that reads the state when called, so call it again
 * for each search.
 */
import { reactive } from 'vue'
import type { FilterItem, FilterViewModel } from '@/components/filter/model'
import { dataOf } from '@/core/request'
import { getUserInfo } from '@/core/user'
import { constructApi } from '../../constructApi'
import { sentKind, type LibraryKind } from './library'

/**
 * Only the first selected index counts: [1] on 是 and 否 gives 否, and an empty selection gives null.
 */
const chosen = <Option>({ selecteds = [] }: FilterItem, options: Option[]) => options[selecteds[0]] ?? null

/** What the header of a library holds, and the query that it stands for. The options are asked for once. */
export function useLibraryFilter(kind: LibraryKind) {
  const header = reactive({ areaid: getUserInfo().areaid, keyWord: '' })
  const group = (title: string, values: string[] = []): FilterItem => ({ title, values, maxColumn: 4, selecteds: [] })
  const panel = reactive<FilterViewModel>({
    items: [group('项目状态'), group('项目类型'), group('是否州或者县级重点项目', ['是', '否'])],
    hiddenDate: false,
    dateTitle: '更新时间',
  })
  // Taken from the reactive panel, not from the plain groups, so that options assigned later show
  // up.
  const [stage, type, keynote] = panel.items

  // Runs parallel to stage.values: the index chosen among the names picks the number to send.
  let stages: number[] = []
  void dataOf(constructApi.getProjectTypeOptions(sentKind(kind))).then((texts) => { type.values = texts ?? [] })
  void dataOf(constructApi.getProjectStateOptions()).then((options) => {
    stage.values = options?.map(({ name }) => name) ?? []
    stages = options?.map(({ states }) => states) ?? []
  })

  const query = () => ({
    ...kind,
    ...header,
    keynote: chosen(keynote, keynote.values),
    schedule: chosen(stage, stages),
    projectType: chosen(type, type.values),
    startTime: panel.startDate ?? null,
    endTime: panel.endDate ?? null,
  })
  return { header, panel, query }
}
