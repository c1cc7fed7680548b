import { sectionsOfUser } from '../roads/sections.ts'
import type { County, World } from '../world.ts'
import type { StructureCheck } from './records.ts'

export type StructureKind = StructureCheck['inspectType']
export type Structure = County['bridges' | 'culverts' | 'tunnels'][number]
export const structureKinds: StructureKind[] = [4, 5, 6]

/** The county's bridges (4), culverts (5) or tunnels (6); none of any other kind. */
export const structuresOf = (world: World, inspectType: unknown): Structure[] =>
  world.table<Record<string, Structure[]>>('patrolStructures', ({ bridges, culverts, tunnels }) => ({ 4: bridges, 5: culverts, 6: tunnels }))[Number(inspectType)] ?? []

/** A user looks after the structures that stand on their sections. */
export function assignedStructures(world: World, inspectType: unknown, userId: unknown, loginData: Record<string, unknown>) {
  const own = new Set(sectionsOfUser(world, userId, loginData).map(({ id }) => id))
  return structuresOf(world, inspectType).filter(({ sectionId }) => own.has(sectionId))
}

/** What is looked at, and what may be wrong with it. */
export const findings: Record<StructureKind, [item: string, fault: string][]> = {
  4: [
    ['桥面铺装', '桥面有两处坑槽'], ['伸缩缝', '伸缩缝被砂石填满'], ['栏杆护栏', '下游侧栏杆断裂一节'],
    ['排水设施', '泄水孔堵塞，桥面积水'], ['墩台基础', '桥台护坡被冲刷'], ['标志标线', '限载标志被树枝遮挡'],
  ],
  5: [['进出水口', '进水口被枯枝堵塞'], ['涵身', '盖板有横向裂缝'], ['涵底铺砌', '涵底淤积约三分之一'], ['涵顶路面', '涵顶路面下沉']],
  6: [['洞口', '洞口仰坡有落石'], ['衬砌', '拱顶渗水'], ['路面', '路面有抛洒物'], ['照明设施', '入口段三盏灯不亮'], ['排水设施', '边沟盖板破损']],
}

export const checkItemsOf = (inspectType: unknown) =>
  (findings[Number(inspectType) as StructureKind] ?? []).map(([itemName], i) => ({ itemCode: `${inspectType}0${i + 1}`, itemName }))
