import type { RowsAnswer } from '@/components/list/answer'
import type { PageQuery } from '@/core/request'
import { RoadAPI, type RoadPath } from '@/core/roads/RoadAPI'
import { getUserCountyId, getUserInfo, isPatroller } from '@/core/user'

/** Where the routes come from that a user may pick. */
export interface RouteSource {
  /** One answer holds all routes. */
  whole?: boolean
  routes: (page: PageQuery, keyWord: string) => Promise<RowsAnswer<RoadPath>>
  sections: (route: RoadPath) => ReturnType<typeof RoadAPI.getRoadSectionByPathCode>
}

const sectionsOfRoute = (route: RoadPath) => RoadAPI.getRoadSectionByPathCode(route.code)

/** The routes and sections that are assigned to the user. */
function assigned(): RouteSource {
  const mine = { areaid: getUserCountyId(), adminUserId: getUserInfo().userId }
  return {
    routes: (page, keyWord) => RoadAPI.getPathsWithSectionsByAssign({ ...page, keyWord, ...mine }),
    sections: route => RoadAPI.querySectionsByPathCode({ ...mine, roadPathCode: route.code }),
  }
}

export const ofArea = (ask = RoadAPI.getRoadPathPage): RouteSource => ({
  routes: (page, keyWord) => ask({ ...page, keyWord, areaid: getUserInfo().areaid, hadAll: 0 }),
  sections: sectionsOfRoute,
})

/** A patroller's routes come all at once; a search only looks among them. */
export function patrolled(ask = RoadAPI.getPathsAndSections): RouteSource {
  let own: RoadPath[] = []
  return {
    whole: true,
    async routes(_page, keyWord) {
      if (!own.length || !keyWord) {
        const { code, data } = await ask()
        if (code !== 200) return false
        own = data ?? []
      }
      return own.filter(({ code, name }) => [code, name].some(text => text?.includes(keyWord)))
    },
    sections: sectionsOfRoute,
  }
}

/** `pageType`: "my" for assigned routes, "area" for those of the area; else patrollers get their own and all others the area's. */
export function routeSource(pageType?: string): RouteSource {
  if (pageType === 'my') return assigned()
  return pageType === 'area' || !isPatroller() ? ofArea() : patrolled()
}
