import type { AreaId } from '@/core/areas'
import type { BlockId } from '@/domain/blocks/records'
import { all, inArea, inBlocks, ofTypes } from '@/map/cql'

export interface AreaConditions { provCode?: AreaId; city?: AreaId; areaid?: AreaId; townCode?: AreaId; villageid?: AreaId }
export interface FilterInputs extends AreaConditions { typeList?: (number | string)[]; gridIdList?: BlockId[] }

/** Which objects of the block layer are wanted; empty when all are. */
export const blockCqlFilter = (wanted: FilterInputs) => all([...ofTypes(wanted), ...inArea(wanted), ...inBlocks(wanted)])
