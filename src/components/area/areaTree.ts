import { ref, shallowRef } from 'vue'
import { buildAreaTree, getAreaById, getP2VList, type AreaId, type AreaTreeNode, type P2VArea } from '@/core/areas'
import { AreaLevel } from '@/core/user'
import { toast } from '@/platform/messages'
import { usePage } from '@/platform/pages'

export interface AreaTreeSettings {
  areaid?: AreaId
  /** Offers the start area's own level too: the tree stands on its parent. */
  showSameLevel?: boolean
  /** A province, city or county comes first itself, with its areas below it. */
  showSelf?: boolean
  miniLevel: number
}

const labelled = (nodes: AreaTreeNode[]) => {
  for (const node of nodes) {
    node.label = node.text
    if (node.children) labelled(node.children)
  }
  return nodes
}

/** What a picker offers from a start area. The user's own area keeps its list of children even when that is empty; other leaves have none. */
export function pickerTree(areas: readonly P2VArea[], { areaid, showSameLevel, showSelf, miniLevel }: AreaTreeSettings): AreaTreeNode[] {
  const start = getAreaById(areas, areaid)
  const root = start ? showSameLevel ? start.pAreaid : start.areaid : 0
  const tree = labelled(buildAreaTree(areas, root, miniLevel))
  if (!showSelf || showSameLevel || !start || start.level >= AreaLevel.Town) return tree
  return [{ ...start, value: start.areaid, text: start.name, label: start.name, children: tree }]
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
