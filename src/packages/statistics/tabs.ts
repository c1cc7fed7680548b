/*
 * Chooses the statistics tabs of the current user and the component that fills each. The role
 * decides between two sets, then the province and the level swap or drop single entries. What is
 * left becomes a list of titles and components, and the user is looked up again at each call.
 */
import type { Component } from 'vue'
import { AreaLevel, getUserInfo, isVostrelProvince, UserAuthType } from '@/core/user'
import BridgeStatistics from './bridges/BridgeStatistics.vue'
import ZGYVLBridgeStatistics from './bridges/ZGYVLBridgeStatistics.vue'
import EventStatistics from './events/EventStatistics.vue'
import FarmRoadEvent from './events/FarmRoadEvent.vue'
import ZGYEventStatistics from './events/ZGYEventStatistics.vue'
import ZGYPatrolStatistics from './patroller/ZGYPatrolStatistics.vue'
import ZGYVLPatrolStatistics from './patroller/ZGYVLPatrolStatistics.vue'
import PatrolStatistics from './patrols/PatrolStatistics.vue'
import RoadStatistics from './roads/RoadStatistics.vue'
import UsageReport from './usage/UsageReport.vue'

export interface StatisticsTab { title: string; content: Component }

/** Unlike everywhere else, role and level count here only as numbers. */
export const seesOwnFigures = () => getUserInfo().userAuthType === UserAuthType.XCDGLY
const isOfCounty = () => getUserInfo().level === AreaLevel.County

/** A patroller's stand in the order of the tiles of their card. */
export function tabsOfUser(): StatisticsTab[] {
  const isVl = isVostrelProvince()
  // The order written here is the order of the tabs, since objects keep text keys as they were
  // inserted. An entry whose condition fails holds `false`.
  const views: Record<string, Component | false> = seesOwnFigures()
    ? { 事件统计: ZGYEventStatistics, 巡查统计: isVl ? ZGYVLPatrolStatistics : ZGYPatrolStatistics, 桥梁统计: isVl && ZGYVLBridgeStatistics }
    : {
        路网统计: RoadStatistics, 巡查统计: PatrolStatistics, 桥梁统计: isVl && BridgeStatistics, 事件统计: EventStatistics, 农路事件: FarmRoadEvent,
        使用报告: !isVl && isOfCounty() && UsageReport,
      }
  // Drops the entries that are `false`, so callers get only tabs with a component.
  return Object.entries(views).flatMap(([title, content]) => content ? [{ title, content }] : [])
}
