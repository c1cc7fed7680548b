/*
 * Adds up the figures of the given routes for a summary, counting a missing or non-numeric figure
 * as 0.
 */
import type { RouteInspectionStatus } from '@/domain/inspection/records'

export function totalsOf(routes: RouteInspectionStatus[]) {
  const sum = (of: (route: RouteInspectionStatus) => unknown) => routes.reduce((total, route) => total + (Number(of(route)) || 0), 0)
  const compleStandardCount = sum(route => route.compleStandardCount)
  const needStandardCount = sum(route => route.needStandardCount)
  // The rate comes from the sums, not from an average of rates: 3 of 4 and 1 of 2 give 4 / 6, so
  // 66.67%.
  return {
    roadCount: routes.length,
    sectionCount: sum(route => route.childSection?.length),
    inspectCount: sum(route => route.hadCount),
    completeRate: `${(needStandardCount ? compleStandardCount / needStandardCount * 100 : 0).toFixed(2)}%`,
  }
}
