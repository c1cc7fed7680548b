import { shallowRef } from 'vue'
import type { Id } from '@/core/structures/StructureApi'
import { sameCode } from '@/core/text/codes'
import { AreaLevel, getUserInfo } from '@/core/user'

export interface ListArea { areaid?: Id; name?: string; level?: number | string }

/** Where a list of structures begins, whether this user may choose another area, and down to which level. */
export interface AreaRule { start: ListArea; editable: boolean; deepest: number }

export const userLevel = () => Number(getUserInfo().level)

export function ownArea(): ListArea {
  const { areaid, areaName, level } = getUserInfo()
  return { areaid, name: areaName, level }
}

/** Empty for a user above the counties. */
export function ownCounty(): ListArea {
  const { countyId, countyName } = getUserInfo()
  return { areaid: countyId ?? undefined, name: countyName ?? undefined, level: AreaLevel.County }
}

export const countyOrOwnArea = () => getUserInfo().countyId ? ownCounty() : ownArea()

/** The area that a list asks for, and what its `KvAreaSearchFilter` needs for it: `v-bind="areaProps"`. */
export function useListArea({ start, editable, deepest }: AreaRule, changed: () => void) {
  const area = shallowRef(start)

  // The header tells one choice up to three times.
  function onArea(chosen: ListArea) {
    if (sameCode(chosen.areaid, area.value.areaid)) return
    area.value = chosen
    changed()
  }
  return { area, areaProps: { defaultAreaid: start.areaid, defaultAreaName: start.name, editArea: editable, miniLevel: deepest, onArea } }
}
