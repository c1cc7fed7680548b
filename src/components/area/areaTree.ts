import { ref, shallowRef } from 'vue'
import { buildAreaTree, getAreaById, getP2VList, type AreaId, type AreaTreeNode, type P2VArea } from '@/core/areas'
import { AreaLevel } from '@/core/user'
import { toast } from '@/platform/messages'
import { usePage } from '@/platform/pages'

/** What every area picker takes; the defaults are each picker's own. */
export interface AreaPickerProps {
  /** Shown until the first choice. */
  areaName?: string
  /** The area to start from. */
  areaid?: AreaId
  /** Offers the start area's own level too: the tree stands on its parent. */
  showSameLevel?: boolean
  /** A province, city or county comes first itself, with its areas below it. */
  showSelf?: boolean
  /** The deepest level that is offered. */
  miniLevel?: number
  chooseArea?: boolean
  iconArea?: boolean
  editArea?: boolean
  fontSize?: number
  color?: string
}
export type AreaTreeSettings = Pick<AreaPickerProps, 'areaid' | 'showSameLevel' | 'showSelf' | 'miniLevel'>

const named = <T extends P2VArea>(area: T) => Object.assign(area, { label: area.name, areaName: area.name })
const labelled = (nodes: AreaTreeNode[]) => {
  for (const node of nodes) labelled(named(node).children ?? [])
  return nodes
}

/** An area with what lies below it. Its list stays there when it is empty; other areas without areas below them have none. */
export const areaNode = (area: P2VArea, children: AreaTreeNode[]): AreaTreeNode => named({ ...area, value: area.areaid, text: area.name, children })

/** What a picker offers from a start area. */
export function pickerTree(areas: readonly P2VArea[], { areaid, showSameLevel, showSelf, miniLevel }: AreaTreeSettings): AreaTreeNode[] {
  const start = getAreaById(areas, areaid)
  const root = start ? showSameLevel ? start.pAreaid : start.areaid : 0
  const tree = labelled(buildAreaTree(areas, root, miniLevel))
  return showSelf && !showSameLevel && start && start.level < AreaLevel.Town ? [areaNode(start, tree)] : tree
}

/** The areas of a picker. `load` tells whether the list has come; without an answer it stays empty. */
export function useAreaTree(settings: () => AreaTreeSettings, { silent = false } = {}) {
  const page = usePage()
  const areas = shallowRef<P2VArea[]>([])
  const tree = shallowRef<AreaTreeNode[]>([])
  const loading = ref(false)

  async function load() {
    loading.value = true
    try {
      const answer = await page.alive(getP2VList())
      if (answer.code === 200) {
        areas.value = answer.data ?? []
        tree.value = pickerTree(areas.value, settings())
        return true
      }
      if (!silent) toast(answer.desc || '接口错误', { icon: 'error' })
    } catch (fault) {
      console.warn('没有取得行政区划', fault)
    } finally {
      loading.value = false
    }
    return false
  }
  return { areas, tree, loading, load }
}
