/*
 * Answers requests about the blocks of roads: which ones the user belongs to, the list of an
 * area's blocks, and the objects on one of them. The blocks and their objects come from
 * `records.ts`; here they are filtered, given names and cut into pages.
 */
import { having, ok, page, type Feature } from '../feature.ts'
import { workCodeOf } from '../people/duties.ts'
import { peopleOf } from '../people/people.ts'
import { gradeOf } from '../roads/sections.ts'
import type { World } from '../world.ts'
import { blocksIn, blocksOf, objectsOfBlocks, type Block } from './records.ts'

function blockRow(world: World, block: Block) {
  // The order of `userIds` is kept, so `users[0]` is the manager, whose name stands for the block
  // and can be searched for.
  const users = block.userIds.map(userId => peopleOf(world).find(({ id }) => id === userId)!)
  const [sectionCount, bridgeCount, tunnelCount, slopeCount] = (['公路', '桥梁', '隧道', '边坡'] as const).map(kind => objectsOfBlocks(world, [block], kind).length)
  return {
    id: block.id, gridCode: block.gridCode, areaid: block.townId, areaName: block.townName, displayName: users[0].name,
    userGridVOList: users.map(({ id, name, phone }) => ({ userId: id, displayName: name, workCode: workCodeOf({ id }), mobile: phone })),
    sectionCount, bridgeCount, tunnelCount, slopeCount,
  }
}

export default {
  'road-way/intell/getCurrentUserGridIds': ({ world, user }) => ok(blocksOf(world).filter(({ userIds }) => userIds.includes(user.loginData.userId)).map(({ id }) => id)),
  'road-way/intell/getIntellGridList': ({ world, input }) =>
    page(having(blocksIn(world, input.paramAreaid).map(block => blockRow(world, block)), input.keyWord, 'gridCode', 'displayName'), input),
  'road-inspect/road/assign/getRoadPage': ({ world, input }) => {
    // The block must also lie in the asked area. Without a `gridId` the number is NaN, which
    // equals no id, and the page is empty.
    const blocks = blocksIn(world, input.paramAreaid).filter(({ id }) => id === Number(input.gridId))
    // `roadType` is the beginning of a route code, such as "X"; when it is missing, all routes
    // match.
    const objects = objectsOfBlocks(world, blocks, input.type).filter(({ rdPathCode }) => rdPathCode.startsWith(input.roadType ?? ''))
    return page(having(objects, input.keyWord, 'name', 'code', 'rdPathName').map(object => ({ ...object, roadTypeName: gradeOf(object.rdPathCode).name })), input)
  },
} satisfies Feature
