import { RoadAPI } from '@/core/roads/RoadAPI'
import type { AddDescriptor } from './types'

/** Fills the fields that ask for the road nearest to a new place, unless they have one. */
export function useNearestRoad() {
  let newest = ''
  return (fields: AddDescriptor[], point: string) => {
    newest = point
    for (const field of fields.filter(field => field.isRoadGet && !field.data)) {
      RoadAPI.findNearestRoadComplete({ point }).then(({ code, data }) => {
        if (code !== 200 || !data || field.data || newest !== point) return
        Object.assign(field, { data, value: data.roadName })
      }, fault => console.warn('没有找到最近的道路', fault))
    }
  }
}
