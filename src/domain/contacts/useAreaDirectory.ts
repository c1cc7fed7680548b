import { computed, ref, shallowRef } from 'vue'
import { collectAreaChain, getP2VList, type P2VArea } from '@/core/areas'
import { directoryLevel, emptyRegion, loadAreaDirectory, type AreaDirectory } from '@/core/contacts/directory'
import { latestOnly } from '@/platform/latest'

export interface Place { areaId: number; name: string }

/** Duty groups exist from the counties down. */
const hasDuties = ({ areaId }: Place) => ['county', 'town', 'village'].includes(directoryLevel(areaId))

/** What stands there when nothing could be learnt about an area. */
const unknownDirectory = ({ areaId, name }: Place): AreaDirectory => {
  const region = { ...emptyRegion(areaId, name), orgTitle: `${name || '本级'}单位`, childTitle: '下辖区域' }
  return {
    region, path: [region],
    sectionStatus: {
      organizations: 'fail', children: 'fail', duties: 'fail',
      organizationError: '机构列表获取失败', childError: '下级区域获取失败', dutyError: '责任人员获取失败',
    },
  }
}

/** The area that an address book shows, its directory, and the areas above it. `ownId` is as high as the user may go. */
export function useAreaDirectory(start: Place, ownId: number) {
  const area = shallowRef(start)
  const directory = shallowRef<AreaDirectory>()
  /** Counts the loads: what was opened in a directory closes with the next one. */
  const loads = ref(0)
  const tab = ref<'org' | 'duty'>(hasDuties(start) ? 'duty' : 'org')

  const areas = shallowRef<P2VArea[]>([])
  const parent = computed(() => collectAreaChain(areas.value, area.value.areaId).at(-2))
  const mayLeave = computed(() => !!parent.value && area.value.areaId !== ownId)

  async function loadAreas() {
    try {
      const { data } = await getP2VList()
      if (Array.isArray(data)) areas.value = data
    } catch (fault) {
      console.warn('没有取得行政区划', fault)
    }
  }

  const latest = latestOnly()
  async function load() {
    const asked = area.value
    const answer = await latest(loadAreaDirectory({ areaId: asked.areaId, areaName: asked.name }).catch(() => undefined))
    directory.value = answer?.data ?? unknownDirectory(asked)
    loads.value++
    const { areaId, name } = directory.value.region
    area.value = { areaId, name }
    if (!areas.value.length) void loadAreas()
  }

  /** Goes to another area; tells whether its directory has to be loaded. From a city down to a county the duties come first, below that the user's tab stays. */
  function go(to: Place) {
    const same = to.areaId === area.value.areaId
    if (!hasDuties(to)) tab.value = 'org'
    else if (!hasDuties(area.value)) tab.value = 'duty'
    area.value = to
    if (!same) directory.value = undefined
    return !same
  }

  return { area, directory, loads, tab, hasDuties: computed(() => hasDuties(area.value)), parent, mayLeave, load, go }
}
