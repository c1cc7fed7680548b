/*
 * Works out the archive fields of bridges, tunnels and culverts from the little the county data
 * holds on each. Nothing is random or stored: values follow from id, length, route code and grade,
 * so a structure gets the same facts at each call. Fields common to the three kinds come from
 * built, and those that tunnels and culverts share from assessed; each exported function spreads
 * these and adds its own.
 */
import type { County } from '../world.ts'

type Bridge = County['bridges'][number]
type Tunnel = County['tunnels'][number]
type Culvert = County['culverts'][number]

const CENTRE = '云溪县公路养护中心'
const BUREAU = '云溪县交通运输局'
const LAW = '云溪县交通运输综合行政执法大队'
const ASSESSOR = '澜江省公路工程检测中心'

/**
 * Picks by remainder, so ids divisible by the number of choices get the first one. assessed relies
 * on this for its blank entry.
 */
const oneOf = <T>(id: number, ...choices: T[]) => choices[id % choices.length]
const rounded = (metres: number) => Number(metres.toFixed(1))
/**
 * Routes whose code begins with G or S get wider structures and, for bridges, the higher load
 * level. The manager in built is chosen by a wider test that also takes X.
 */
const isMain = ({ code }: { code: string }) => /^[GS]/.test(code)

/** What every archive knows. Each third structure has been rebuilt; of the others those fields are empty. */
function built({ id, code, townName }: Bridge | Tunnel | Culvert, costPerMetre: number, length: number) {
  // Years run from 1996 to 2015. Id 4 gives 28 % 20 = 8, so 2004, and as 4 % 3 is 1 it was rebuilt
  // in 2012. The latest possible rebuilding is 2023, which stays before the assessment dates of
  // 2024.
  const year = 1996 + id * 7 % 20
  const rebuilt = id % 3 === 1
  return {
    length, managName: /^[GSX]/.test(code) ? CENTRE : `${townName}人民政府`, managCode: '990123001', managType: '公路交通部门',
    buildUnitName: BUREAU, designUnitName: '澜江省交通规划设计院', cstrucUnitName: oneOf(id, '云溪路桥工程公司', '澜江第二公路工程公司'),
    superviUnitName: '澜江公路工程监理所', regulator: BUREAU, newlyBuilt: String(year), totalCost: rounded(length * costPerMetre),
    rebuild: rebuilt ? String(year + 8) : null, rebuCompDate: rebuilt ? `${year + 8}-11-20` : null,
    rebuNature: rebuilt ? '维修加固' : '', rebuPosition: rebuilt ? '主体结构' : '',
    evalData: '2024-10-18', isReport: '是', isNomaint: id % 13 ? 0 : 1,
  }
}

/**
 * The limits differ in kind: exactly 100 is already 大桥, while exactly 30 is still 小桥.
 */
const spanTypeOf = (length: number) => length >= 100 ? '大桥' : length > 30 ? '中桥' : '小桥'

export function bridgeFacts(bridge: Bridge, villName: string) {
  const { id, length, grade, townName } = bridge
  // Needed first, since the custody unit, opening dates and project code are taken from it.
  // proUcode stays null for a bridge that was not rebuilt.
  const common = built(bridge, 3.2, length)
  // At least one span, because the span length is divided by it: 8 metres would round to 0. A
  // bridge of 65 metres has 3 spans, a spanLength of 58.5 and the combination "3×19.5".
  const spans = Math.max(1, Math.round(length / 20))
  const width = isMain(bridge) ? 12 : bridge.code.startsWith('X') ? 8.5 : 5.5
  const structure = oneOf(id, '空心板梁', 'T梁', '箱形梁', '板拱')
  // Each twelfth bridge counts as dangerous whatever its grade. techStatus, the traffic limit and
  // isDanger all follow this one flag, so they agree with each other.
  const isDangerous = /[四五]/.test(grade) || id % 12 === 0
  return {
    ...common, bridgeLength: length, bridgeWidth: width, floorWidth: width - 1, spanType: spanTypeOf(length),
    spanLength: rounded(length * 0.9), maxSpan: rounded(length * 0.9 / spans), spanCombination: `${spans}×${rounded(length * 0.9 / spans)}`,
    supstructType: structure, superstructure: structure, supstructMaterial: structure === '板拱' ? '圬工' : '预应力钢筋混凝土',
    custodyUnit: common.managName, feeNature: '非收费', acrossTerrainType: '河流', acrossTerrainName: oneOf(id, '云溪', '青坪溪', '石塘溪'),
    purpose: '公路桥', durableYears: '永久性', techStatus: isDangerous ? '四类' : grade, hasTraCtrl: isDangerous ? '限载限速' : '否',
    isHrwayOverpass: '否', overpassType: '', location: `${townName}${villName}`, villName, rampSmetre: 0, rampKmetre: 0,
    bearingType: '板式橡胶支座', abutmentType: oneOf(id, 'U形桥台', '埋置式桥台'), pierType: spans > 1 ? '双柱式墩' : '无', colProType: '无防护',
    bridgeTerrain: oneOf(id, '山岭', '重丘'), loadLevel: isMain(bridge) ? '公路-Ⅰ级' : '公路-Ⅱ级', antiSeisLevel: '7度', navLevel: '不通航',
    respUnit: common.managName, propUnit: BUREAU, maintenance: '经常性养护', operationTime: `${common.newlyBuilt}-12`, openDate: `${common.newlyBuilt}-12-28`,
    isPartPro: common.rebuild ? '是' : '否', proUcode: common.rebuild && `990123Q${common.rebuild}${id}`, isWrnb: '否',
    custodyNum: '000-3366120', superviseUnit: BUREAU, superviseNum: '000-3366100', maintNum: '000-3366121', lawUnit: LAW, lawNum: '000-3366110',
    isDanger: isDangerous ? 2 : 1, isOverflow: id % 9 ? 0 : 1,
  }
}

/** Tunnels and culverts are assessed alike. */
function assessed(id: number, diseases: [site: string, description: string][]) {
  // The blank pair comes first, so with two diseases ids divisible by 3 are sound, and the others
  // alternate between the two. The grade follows from the site: 2 if there is one, otherwise 1.
  const [diseaseSite, diseaseDesc] = oneOf(id, ['', ''], ...diseases)
  const grade = diseaseSite ? 2 : 1
  const text = `${grade}类`
  return {
    diseaseSite, diseaseDesc, techStatus: text, evalUnit: ASSESSOR, cseStatus1: grade, cseStatus2: diseaseSite ? '轻微破损' : '完好',
    cseData: '2024-10-16', cseUnit: ASSESSOR, oefaStatus: '1类', oefaData: '2024-10-17', oefaUnit: ASSESSOR,
    isInLong: '否', maintLevel: '三级', auditState: '审核通过', reportRemark: '',
  }
}

/**
 * pile is taken as the middle, in kilometres, so half the length in metres is divided by 1000:
 * pile 12.5 and length 400 give an entry at 12.3. A tunnel of exactly 500 metres is still 短隧道.
 */
export function tunnelFacts(tunnel: Tunnel) {
  const { id, length, pile } = tunnel
  const lengthType = length > 500 ? '中隧道' : '短隧道'
  return {
    ...built(tunnel, 6.5, length), ...assessed(id, [['衬砌', '拱顶局部渗水'], ['洞口', '仰坡有零星落石']]),
    lengthType, spanType: lengthType, entryPile: Number((pile - length / 2000).toFixed(3)), isUnderwater: '否',
    fullWidth: isMain(tunnel) ? 10.5 : 9, clearWidth: isMain(tunnel) ? 9.5 : 8, clearHeight: 5,
    mefeStatus: '1类', mefeData: '2024-10-17', mefeUnit: ASSESSOR,
  }
}

/**
 * The length is made up here, before built needs it for the cost. Id 4 gives 20 metres on a main
 * route and 12 elsewhere; off the main routes it stays at 12 or less, so those culverts are 短涵.
 * The site name 涵身 is also what ratedRow in culvertExamines.ts tests for, so the two must be
 * changed together.
 */
export function culvertFacts(culvert: Culvert) {
  const { id, kind } = culvert
  const length = (isMain(culvert) ? 14 : 6) + id % 5 * 1.5
  const clearWidth = oneOf(id, 1, 1.5, 2, 3)
  return {
    ...built(culvert, 0.4, length), ...assessed(id, [['进水口', '进水口淤积'], ['涵身', '盖板有横向裂缝']]),
    lengthType: length > 15 ? '长涵' : '短涵', spanType: kind, fullWidth: clearWidth + 0.8, clearWidth, clearHeight: oneOf(id, 1, 1.5, 2),
    mefeStatus: null, mefeData: null, mefeUnit: null,
  }
}
