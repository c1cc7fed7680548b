/*
 * Narrows loaded route groups by road type, flattens them and adds them up, without any request.
 * routeTotals counts whatever groups it is given, so a summary follows the selection only if
 * groupsOfTypes has filtered them first.
 */
import { percentOf, sumOf } from '../pieces/figures'
import type { RouteCompletionGroup } from '../records'

/** With no road type selected, all are shown. */
export const groupsOfTypes = (groups: RouteCompletionGroup[], types: Set<string>) =>
  types.size ? groups.filter(({ roadTypeName }) => types.has(roadTypeName)) : groups

/**
 * The type name is copied to each route, because flattening loses the group.
 */
export const routesIn = (groups: RouteCompletionGroup[]) =>
  groups.flatMap(({ roadTypeName, list }) => (list ?? []).map(route => ({ route, typeName: roadTypeName })))

/** What the summary tells of these groups. */
export function routeTotals(groups: RouteCompletionGroup[]): { counts: [string, string][]; rate: string } {
  const routes = routesIn(groups).map(({ route }) => route)
  // The rate divides sums and does not average the groups' rates: 1 of 2 and 3 of 8 give 4 of 10,
  // "40.00%".
  return {
    counts: [
      ['负责路线:', `${routes.length}条`],
      ['已巡查:', `${sumOf(routes, route => route.hadCount)}段`],
      ['负责路段:', `${sumOf(routes, route => route.childSection?.length)}段`],
    ],
    rate: `${percentOf(sumOf(groups, group => group.compleStandardCount), sumOf(groups, group => group.needStandardCount))}%`,
  }
}
