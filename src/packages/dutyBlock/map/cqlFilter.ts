import type { BlockId } from '@/components/blocks/records'
import type { AreaId } from '@/core/areas'
import { cqlCode, cqlText, cqlValue } from '@/map/wms'

export interface AreaConditions { provCode?: AreaId; city?: AreaId; areaid?: AreaId; townCode?: AreaId; villageid?: AreaId }
export interface FilterInputs extends AreaConditions { typeList?: (number | string)[]; gridIdList?: BlockId[] }

const areaFields = [['provCode', 'prov_code'], ['city', 'city'], ['areaid', 'areaid'], ['townCode', 'town_code'], ['villageid', 'villageid']] as const

/** Which objects of the block layer are wanted; empty when all are. */
export const blockCqlFilter = ({ typeList, gridIdList, ...area }: FilterInputs) => [
  typeList?.length && `type in (${typeList.map(cqlValue).join(',')})`,
  ...areaFields.map(([key, field]) => area[key] != null && area[key] !== '' && `${field} = ${cqlCode(area[key])}`),
  gridIdList?.length && `grid_id in (${gridIdList.map(cqlText).join(',')})`,
].filter(Boolean).join(' and ')
