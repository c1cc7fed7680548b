import { collectAreaChain, type AreaId, type P2VArea } from '@/core/areas'
import type { LoginData } from '@/core/session'
import { AreaLevel } from '@/core/user'
import type { BlockId } from '@/domain/blocks/records'
import type { AreaConditions } from '../../map/cqlFilter'

export interface ShownArea { id: number; name: string; level?: number }

/** What narrows the layer to an area. `areas` is the area list, as far as the client has it. */
export function areaConditions({ id, level }: Omit<ShownArea, 'name'>, areas: readonly P2VArea[], ownCountyId?: AreaId): AreaConditions {
  const above = (wanted: number) => collectAreaChain(areas, id).find(area => Number(area.level) === wanted)?.areaid
  switch (level) {
    case AreaLevel.Province: return { provCode: id }
    case AreaLevel.City: return { city: id }
    case AreaLevel.County: return { areaid: id }
    case AreaLevel.Town: return { areaid: above(AreaLevel.County) ?? ownCountyId, townCode: id }
    case AreaLevel.Vill: return { areaid: above(AreaLevel.County) ?? ownCountyId, townCode: above(AreaLevel.Town), villageid: id }
    default: return {}
  }
}

export const readOwnIds = (data: unknown) => Array.isArray(data) ? [...new Set(data.map(id => String(id ?? '').trim()).filter(Boolean))] : []

/** No block has it. An empty filter would show everybody's blocks. */
const NO_BLOCK = '-1'

/** The blocks that a patroller gets to see: their own, or those of them that are ticked. */
export function patrollerBlocks(ownIds: string[], selected: BlockId[]) {
  const shown = selected.length ? selected.filter(id => ownIds.includes(String(id))) : ownIds
  return shown.length ? shown : [NO_BLOCK]
}

/** The area that a patroller's map stays on: their county. */
export const focusOf = ({ countyId, countyName, areaid, areaName }: Partial<LoginData>) =>
  ({ id: countyId || areaid, name: countyId && countyName ? countyName : areaName })
