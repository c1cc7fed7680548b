import { DAY, HOUR } from '../clock.ts'
import { seededPeriodsOf } from '../inspections/periods.ts'
import { axis } from '../lines.ts'
import { peopleOf, type Person } from '../people/people.ts'
import { sectionsOf } from '../roads/sections.ts'
import type { World } from '../world.ts'
import { archiveOf, type Archived } from './archives.ts'

/** A patrol of a bridge or tunnel, or a sign-in there: the backend keeps them as one. */
export interface Visit {
  id: number
  checkObjectType: string
  objectCode: string
  bridgeTunnelName: string
  rdPathCode: string
  sectionId: number
  centerPile: number
  townCode: string
  townName: string
  address: string
  gps: string
  remark: string
  /** Stored paths, joined by ";". */
  imgurls: string
  imgurlsStr: string
  detailType: number
  adminUserId: number
  adminUserName: string
  createTime: number
}

/** What a visit says of its structure. */
export const visitAt = (checkObjectType: string, { code, name, rdPathCode, sectionId, centerPile, townCode, townName }: Archived) =>
  ({ checkObjectType, objectCode: code, bridgeTunnelName: name, rdPathCode, sectionId, centerPile, townCode, townName })

export const photosOf = (paths: string) => ({ imgurls: paths, imgurlsStr: paths })

const remarks: Record<string, string[]> = {
  桥梁: ['桥面整洁，栏杆完好，未见异常', '伸缩缝有少量砂石，已清理', '泄水孔畅通，墩台未见冲刷', '限载标志被树枝遮挡，已修剪'],
  隧道: ['洞口仰坡稳定，照明正常', '衬砌未见新增渗水，边沟畅通', '路面有少量抛洒物，已清除'],
}

/** Patrol kinds: at which hour they are made, and of five periods in how many. */
const kinds: Record<string, [detailType: number, hour: number, often: number][]> = {
  桥梁: [[101, 9, 4], [102, 20, 2]],
  隧道: [[101, 10, 4], [102, 21, 3], [201, 14, 3]],
}
/** Nobody has been at these for more than a month. */
const isNeglected = ({ id }: Archived) => id % 5 === 0

/** A patroller's phone knows where it is, also at a structure whose archive has no position. */
const placesOf = (world: World) => world.table('structurePlaces', ({ bridges, tunnels }) =>
  Object.fromEntries([...bridges, ...tunnels].map(({ code, point }) => [code, axis(point)])))

function history(world: World, category: string, structure: Archived, patrollers: Person[]) {
  const until = Date.now() - (isNeglected(structure) ? 32 * DAY : 0)
  return seededPeriodsOf(world, structure.code).flatMap(({ start }, period) => kinds[category].flatMap(([detailType, hour, often]) => {
    const dice = structure.id * 3 + period * 2 + detailType
    const createTime = start + dice % 4 * DAY + hour * HOUR + dice * 37 % 3600 * 1000
    if (dice % 5 >= often || createTime > until) return []
    const { id, name } = patrollers[dice % patrollers.length]
    return {
      ...visitAt(category, structure), ...photosOf(`/visits/${dice % 12}-1.jpg;/visits/${dice % 12}-2.jpg`),
      address: `澜江省云溪县${structure.townName}${structure.rdPathName}${structure.name}`, gps: placesOf(world)[structure.code],
      remark: remarks[category][dice % remarks[category].length], detailType, adminUserId: id, adminUserName: name, createTime,
    }
  }))
}

/** Those who look after the section on which a structure stands. */
export function patrollersAt(world: World, { sectionId }: Archived) {
  const { adminUserIds } = sectionsOf(world).find(({ id }) => id === sectionId)!
  return peopleOf(world).filter(({ id }) => adminUserIds.includes(id))
}

/** Three months of them, the newest first. */
export const visitsOf = (world: World) => world.table('structureVisits', (): Visit[] => Object.keys(kinds)
  .flatMap(category => archiveOf(world, category).flatMap(structure => history(world, category, structure, patrollersAt(world, structure))))
  .sort((a, b) => b.createTime - a.createTime)
  .map((visit, i, all) => ({ ...visit, id: all.length - i })))

/** Those of one structure; of one patrol kind, if one is named. */
export const visitsAt = (world: World, code: string, detailType?: unknown) =>
  visitsOf(world).filter(visit => visit.objectCode === code && (!detailType || visit.detailType === Number(detailType)))
