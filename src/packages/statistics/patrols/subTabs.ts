/*
 * Decides which tables stand side by side under the patrol statistics. The sets for each edition
 * are built once at import from finished panels, and patrolSubTabs picks one at every call by
 * edition, shown area and the user's own level.
 */
import { AreaLevel, isAreaLevel, isVostrelProvince } from '@/core/user'
import { levelOf } from '../pieces/choices'
import type { SubTabItem } from '../pieces/panels'
import type { ShownArea } from '../records'
import { PatrolCountyXZXC } from './areaPanels'
import { generalPanels, vlPanels } from './peoplePanels'

type Sets = Record<'county' | 'town', SubTabItem[]>

/**
 * Shared by the county sets of both editions.
 */
const towns: SubTabItem = { id: 'patrolCountyXZXC', name: '区域巡查统计', content: PatrolCountyXZXC }
/**
 * Stands in both sets of the VL edition under the same id, in spite of the word Town in it.
 */
const squads: SubTabItem = { id: 'patrolTownDBXC', name: '道班巡查统计', content: vlPanels.PatrolTownDBXC }

const vl: Sets = {
  county: [towns, { id: 'patrolCountyXCY', name: '巡查员巡查统计', content: vlPanels.PatrolCountyXCY }, squads],
  town: [{ id: 'patrolTownXCYXC', name: '巡查员巡查统计', content: vlPanels.PatrolTownXCYXC }, squads],
}

const general: Sets = {
  county: [
    towns,
    { id: 'patrolCountyXCY', name: '巡查员巡查统计', content: generalPanels.PatrolCountyXCY },
    { id: 'patrolCountyYHRYXC', name: '养护人员巡查统计', content: generalPanels.PatrolCountyYHRYXC },
    { id: 'patrolCountyNBRYXC', name: '内部人员巡查统计', content: generalPanels.PatrolCountyNBRYXC },
    { id: 'patrolCountyXZRYXC', name: '乡镇人员巡查统计', content: generalPanels.PatrolCountyXZRYXC },
  ],
  town: [
    { id: 'patrolTownXCYXC', name: '巡查员巡查统计', content: generalPanels.PatrolTownXCYXC },
    { id: 'patrolTownYHRYXC', name: '养护人员巡查统计', content: generalPanels.PatrolTownYHRYXC },
    { id: 'patrolTownXZRYXC', name: '乡镇人员巡查统计', content: generalPanels.PatrolTownXZRYXC },
  ],
}

/**
 * The town set is the fallback: it goes to a town user even for a county, and to an area of any
 * other level.
 */
export function patrolSubTabs(area: ShownArea) {
  const { county, town } = isVostrelProvince() ? vl : general
  return levelOf(area) === AreaLevel.County && !isAreaLevel(AreaLevel.Town) ? county : town
}
