/*
 * Handles photo reports of road problems, sorted by kind of check. Storage rules, rights and
 * common filters come from `records.ts`; this code adds the check type, its dictionary and the
 * field names of its answers. `photosOf` is the one table that both the page route and the shared
 * `writes` use.
 */
import { ok, page, type Feature } from '../feature.ts'
import { fits } from '../roadChiefs/common.ts'
import type { User, World } from '../world.ts'
import { derived, gradeFor, gradeList, matching, rightsOf, seedReport, writesOf, type Problem, type Report } from './records.ts'

interface Photo extends Report { checkType?: number; checkName?: string }

/**
 * The ids run from 21 to 25.
 */
const checkTypes = ['路面养护', '路域环境', '安全设施', '桥涵排水', '路政管理'].map((dictName, i) => ({ id: 21 + i, dictName }))
/**
 * Runs parallel to `checkTypes`: the seeds pick both with the same index, so the two lists have to
 * keep the same order.
 */
const problems: Problem[] = [
  ['路面坑槽', '行车道有两处坑槽，雨后积水，车辆绕行占用对向车道。', '已用冷补料修补并压实。'],
  ['路肩堆放杂物', '路肩堆放砂石和秸秆约二十米，影响会车。', '已联系村委会清运完毕。'],
  ['护栏变形', '弯道外侧波形护栏被撞变形两跨，立柱松动。', '已更换护栏板两块、立柱一根。'],
  ['涵洞进口淤塞', '涵洞进口被泥沙和树枝堵塞过半。', '已清淤，排水恢复正常。'],
  ['擅自开设平交道口', '沿线农户填埋边沟开设道口，未见审批手续。', '已责令恢复边沟原状。'],
]

const photosOf = (world: World) => world.table('occasionPhotos', () => Array.from({ length: 26 }, (_, i): Photo => ({
  ...seedReport(world, 'occasion', 26 - i, i, problems[i % 5]), checkType: checkTypes[i % 5].id, checkName: checkTypes[i % 5].dictName,
})))

function rowOf(photo: Photo, user: User) {
  // The flags are 1 for allowed and 2 for not allowed, and they depend on the user who asks.
  const { edit, remove, closeOut } = rightsOf(photo, user)
  return { ...photo, ...derived(photo), gradeName: gradeFor(photo.grade)?.name ?? null, updateStatus: edit, deleteStatus: remove, operateStatus: closeOut }
}

/**
 * The name is stored beside the id as the form sends it, not looked up in `checkTypes`.
 */
const writes = writesOf(photosOf, ({ checkType, checkName }) => ({ checkType, checkName }))

export default {
  'road-pool/randomClap/getDictRandom': ({ input }) => ok(input.dictType === 'random_clap' ? checkTypes : []),
  'road-pool/randomClap/getDictGrade': gradeList,
  'road-pool/randomClap/getPage': (call) => {
    // A request without a check type keeps the rows of all kinds.
    const photos = matching(photosOf(call.world), call).filter(({ checkType }) => fits(call.input.checkType, checkType))
    return page(photos.map(photo => rowOf(photo, call.user)), call.input)
  },
  'road-pool/randomClap/add': writes.add,
  'road-pool/randomClap/update': writes.update,
  'road-pool/randomClap/delete': writes.remove,
  'road-pool/randomClap/dealFeedback': writes.closeOut,
} satisfies Feature
