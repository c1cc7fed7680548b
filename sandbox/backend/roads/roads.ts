/*
 * Answers questions about routes and their sections: which lie in an area, which are a user's own,
 * which is nearest to a point and at what pile. Sections come by area from `sectionsIn` or by user
 * from `assigned`, are narrowed by code or search text, and are gathered under their routes by
 * `routesWith`. Corrections and collected lines are only stored, in tables of their own. Handlers
 * wrapped in `open` also serve callers without an account.
 */
import { fail, having, ok, open, page, put, type Call, type Feature } from '../feature.ts'
import { readPoint } from '../lines.ts'
import { qrCode } from '../files/qr.ts'
import { pileOfKilometres } from '../piles.ts'
import { gradeOf, grades, nearestSection, sectionsIn, sectionsOf, sectionsOfUser, type SectionRecord } from './sections.ts'
import type { World } from '../world.ts'

/**
 * `grade` goes out as `adminGrade`; the other fields keep their names.
 */
const routesOf = (world: World) => world.table('routes', ({ routes }) => routes.map(({ grade, ...route }) => ({ ...route, adminGrade: grade })))

/** Only the list of an area's routes names their ids. */
export const routeIdOf = (world: World, code: string) => 7001 + routesOf(world).findIndex(route => route.code === code)

/** The routes on which these sections lie, with the sections if wanted. */
function routesWith(world: World, sections: SectionRecord[], withSections = true) {
  return routesOf(world).flatMap((route) => {
    const childSection = sections.filter(({ rdPathCode }) => rdPathCode === route.code)
    // The empty array makes `flatMap` drop a route that has none of the given sections, so
    // narrowing the sections narrows the routes as well.
    return childSection.length ? withSections ? { ...route, childSection } : route : []
  })
}

/**
 * `adminUserId` goes before `userId`, and the caller's own id is the last resort. `??` skips only
 * null and undefined, so an empty text counts as given.
 */
const assigned = ({ world, user, input }: Call) => sectionsOfUser(world, input.adminUserId ?? input.userId ?? user.loginData.userId, user.loginData)

const routesInArea = ({ world, input }: Call) => page(having(routesWith(world, sectionsIn(world, input.areaid), false), input.keyWord, 'code', 'name'), input)

function nearest(sections: SectionRecord[], point: unknown) {
  const found = nearestSection(sections, readPoint(point))
  return found ? ok(found.section) : fail(400, '附近没有路段')
}

export default {
  'road/section/getNearestSection': ({ world, input }) => nearest(sectionsIn(world, input.areaid), input.point),
  'road/section/getNearestSectionAssign': call => nearest(assigned(call).filter(section => sectionsIn(call.world, call.input.areaid).includes(section)), call.input.point),
  'inspect/wkt/findNearestRoadComplete': ({ world, input }) => {
    // The `!` relies on a section being found: `found` is read below without a test.
    const found = nearestSection(sectionsOf(world), readPoint(input.point))!
    return ok({ roadName: found.section.rdPathName, roadCode: found.section.rdPathCode, distance: Math.round(found.distance) })
  },
  // Patrollers ask without an area and get their own roads.
  'road/section/getAppRdSecsByUserType': (call) => {
    const sections = call.input.areaid ? sectionsIn(call.world, call.input.areaid) : assigned(call)
    // No sections are answered as null, not as an empty list.
    return ok(sections.length ? sections : null)
  },

  // Along a section the pile is a number of kilometres, along a route a text.
  'road-pool/sectionPile/getSectionPileByCode': ({ world, input }) => {
    const found = nearestSection(sectionsOf(world).filter(({ code }) => code === input.sectionCode), [input.lngVal, input.latVal])
    return found ? ok(found.pile) : fail(400, '路段不存在')
  },
  'road-inspect/road/assign/pathCut/mapSearch': ({ world, input }) => {
    // Only this route's sections compete, so a point near a crossing cannot get the pile of
    // another route.
    const found = nearestSection(sectionsIn(world, input.areaid).filter(({ rdPathCode }) => rdPathCode === input.rdPathCode), [input.lngVal, input.latVal])
    return found ? ok(pileOfKilometres(found.pile)) : fail(400, '路线不存在')
  },

  'road/path/getRoadPathPage': routesInArea,
  'road/path/getRoadPathList': ({ world, input }) => {
    const routes = having(routesWith(world, sectionsIn(world, input.areaid), false), input.keyWord, 'code', 'name')
    // Ids follow the place in the table: the first route has 7001, the third 7003.
    return ok(routes.map(route => ({ ...route, id: routeIdOf(world, route.code) })))
  },
  // The same for people who report without an account.
  'road/path/getRoadPathPageFree': open(routesInArea),
  'road/path/getPathsWithSectionsByAssign': call => page(having(routesWith(call.world, assigned(call)), call.input.keyWord, 'code', 'name'), call.input),
  'road-inspect/road/path/getPathsAndSections': call => ok(routesWith(call.world, assigned(call))),
  'road-inspect/road/path/fileRoadTownList': ({ world, input }) => {
    // Texts become numbers, as `has` would not take '2' for 2. An empty set lets every type pass
    // in the filter below.
    const types = new Set((input.typeList ?? []).map(Number))
    const sections = sectionsIn(world, input.areaList?.[0]).filter(({ code }) => !types.size || types.has(gradeOf(code).type))
    // The search comes before the grouping, so a route shows just its matching sections, not all
    // of them.
    return page(routesWith(world, having(sections, input.keyWord, 'code', 'rdPathCode', 'rdPathName')), input)
  },

  'road/section/getRoadSectionByPathCode': open((call) => {
    // `user` can be absent here because of `open`; such a caller gets an empty list if no route is
    // named.
    const { world, input, user } = call
    // Asked for no route, it tells the user's own routes.
    if (!input.roadPathCode) return ok(user ? routesWith(world, assigned(call)) : [])
    const within = sectionsIn(world, input.areaid).filter(({ rdPathCode }) => rdPathCode === input.roadPathCode)
    if (!input.adminUserId) return ok(within)
    const own = new Set(assigned(call))
    // `has` compares objects, not ids: this works only while `assigned` and `sectionsIn` hand out
    // the same records rather than copies.
    return ok(within.filter(section => own.has(section)))
  }),
  'road/section/getRoadSectionByPathCodeList': ({ world, body }) =>
    ok(Object.fromEntries((body as string[]).map(code => [code, sectionsOf(world).filter(({ rdPathCode }) => rdPathCode === code)]))),
  'road/section/getRoadSectionPage': ({ world, input }) => page(having(sectionsIn(world, input.areaid), input.keyWord, 'code', 'rdPathName', 'startPosition', 'endPosition'), input),
  'road-way/intell/getSectionInfoById': ({ world, input }) => {
    const section = sectionsOf(world).find(({ id }) => id === Number(input.id))
    return section ? ok(section) : fail(400, '路段不存在')
  },

  'section/type/getSectionType': () => ok(grades.map(({ type, name }) => ({ type, name }))),
  'road/qrcode/getQRCodeAndMesg': ({ world, input }) => {
    const route = routesOf(world).find(({ code }) => code === input.code)
    // The area that was asked for goes into the code, or else the route's own.
    return route ? ok({ imgBase64: qrCode(`https://road.example/path/${route.code}?areaid=${input.areaid ?? route.areaid}`), name: route.name }) : fail(400, '路线不存在')
  },
  'road/correct/add': ({ world, body }) => {
    put(world.table('roadCorrections', (): { id: number }[] => []), body)
    return ok(1)
  },
  // The one line that comes latitude first. It is kept beside the archive's, until somebody has checked it.
  'road/section/collect/add': ({ world, body }) => {
    if (!sectionsOf(world).some(({ id }) => id === Number(body.rdSectionId))) return fail(400, '路段不存在')
    const latitudes = String(body.mapAxis).split(';').map(point => readPoint(point)[0])
    // One bad point refuses the whole line. A first number of 102.5, which can only be a
    // longitude, fails, and so does NaN, because its comparison is false.
    if (!latitudes.every(latitude => Math.abs(latitude) <= 90)) return fail(400, '轨迹坐标有误')
    put(world.table('collectedLines', (): { id: number }[] => []), body)
    return ok()
  },
} satisfies Feature
