import type { RoadPath, RoadSection } from '@/core/roads/RoadAPI'
import { appBus } from '@/platform/bus'
import type { Page } from '@/platform/pages'

/** The choice, on the app-wide emitter as "SectionItem"; `section` is null when only a route was asked for. */
export interface PickedRoad { section: RoadSection | null; road: RoadPath }

/** What the route list hands to the section list, as "ChooseRoad". */
export interface ChosenRoad { road: RoadPath; inspect: boolean; useChooseRoadAreaid?: boolean; useRoadChildren?: boolean }

/** Tells the choice and closes the pickers; a second tap on the way tells nothing more. */
export function usePicked(page: Page, delta: number) {
  let leaving = false
  return async (picked: PickedRoad) => {
    if (leaving) return
    leaving = true
    appBus.emit('SectionItem', picked)
    await page.back(delta)
    leaving = false
  }
}
