/*
 * Turns a road section into the titled rows of its archive page. Two tables pair a title with a
 * field of the section and, for piles, a format. archiveRows walks the first table, or both when
 * the page is expanded, and looks up each value afresh, so nothing is kept between calls.
 */
import { recordPile } from '@/core/piles/PileUtil'
import type { RoadSection } from '@/core/roads/RoadAPI'
import type { EventRow } from '@/domain/flow/detail'

/** A row without a field is one that the archive doesn't hold yet. */
type Row = [title: string, field?: string, format?: (value: unknown) => string]

/**
 * The 18 rows that are on show at once. They can refer to pileText, defined further down, because
 * function declarations are hoisted; as a const arrow function it would throw when the module
 * loads.
 */
const firstRows: Row[] = [
  ['行政等级', 'adminGrade'], ['所属乡镇', 'townName'], ['所在路线', 'rdPathName'], ['路线代码', 'rdPathCode'],
  ['路段编号', 'code'], ['路段起点名称', 'startPosition'], ['路段止点名称', 'endPosition'], ['起点桩号', 'startPile', pileText],
  ['终点桩号', 'endPile', pileText], ['技术等级', 'techGrade'], ['面层类型', 'surfaceType'], ['面层厚度（厘米）', 'thickness'],
  ['路基宽度（米）', 'bedWidth'], ['路面宽度（米）', 'surfaceWidth'], ['是否晴雨通车', 'isTraffic'], ['是否城管道路', 'isCgSec'],
  ['收费性质', 'feeNature'], ['管养单位', 'management'],
]

/**
 * The 73 rows added on expanding, 91 in all. Some fields return here, and the titles 是否晴雨通车 and
 * 收费性质 occur in both tables, so a title can't serve as a unique key. Piles in this table have no
 * format and come out as they are stored.
 */
const moreRows: Row[] = [
  ['村路长办'], ['乡镇路长办'], ['起点经纬度', 'startAxis'], ['终点经纬度', 'endAxis'], ['行政区划编码', 'townCode'],
  ['行政区划名称', 'townName'], ['车道分类', 'laneType'], ['设计车速', 'speed'], ['管养单位名称', 'rdMaintName'],
  ['养护类型', 'maintenance'], ['断链类型', 'broChainType'], ['起点是否为分界点', 'isStartDemar'],
  ['起点分界点类别', 'startDemarType'], ['止点是否为分界点', 'isEndDemar'], ['止点分界点类别', 'endDemarType'],
  ['是否晴雨通车', 'isTraffic'], ['是否城管路段', 'isCgSec'], ['是否穿越城市', 'isThroughCity'], ['是否断头路路段', 'isBroSec'],
  ['是否一幅高速', 'isHighSpeed'], ['收费性质', 'feeNature'], ['地貌', 'landform'], ['垭口', 'pass'], ['设计小时交通量', 'dhtv'],
  ['养护类型(按时间分)', 'maintTypeTime'], ['养护类型(按资金来源分)', 'maintTypeMoney'], ['养护里程(公里)', 'maintDistance'],
  ['可绿化里程(公里)', 'canGreenDistance'], ['已绿化里程(公里)', 'greeningDistance'], ['已实施GBM里程(公里)', 'gbmDistance'],
  ['已实施文明样板路的里程(公里)', 'civiDistance'], ['涵洞(道)', 'culCount'], ['涵洞(米)', 'culDistance'],
  ['重复路段管理单位名称', 'repeatSecDept'], ['重复路线代码', 'repeatPathCode'], ['重复路段起点桩号', 'repeatStartPile'],
  ['重复路段止点桩号', 'repeatEndPile'], ['新建年度', 'newlyBuilt'], ['开工日期', 'begunDate'], ['改建年度', 'rebuild'],
  ['竣工日期', 'completDate'], ['验收日期', 'acceptDate'], ['通车日期', 'trafficDate'], ['最近一次大中修年度', 'recentRepairs'],
  ['变更原因', 'changeCause'], ['抽检批次代码', 'samplingCode'], ['报部计划项目唯一编码', 'proUcode'], ['计划项目路线名称', 'proPname'],
  ['计划项目路线编码', 'proPcode'], ['原路线编码', 'oldPathCode'], ['原路线名称', 'oldPathName'], ['原起点桩号', 'oldStartPile'],
  ['原止点桩号', 'oldEndPile'], ['是否部补助项目', 'isPartPro'], ['省际出入口', 'ipeae'], ['是否报部', 'isReport'],
  ['是否利用现状道路绕行', 'isAroundRd'], ['是否规划绕开城镇', 'isAvoidTown'], ['规划路段是否在建', 'isBuildPla'],
  ['是否专养', 'isSpecMaint'], ['AADT年均日交通量', 'aadt'], ['路网调整前路线编号', 'uncorPcode'], ['路网调整前起点', 'uncorSpile'],
  ['路网调整前止点', 'uncorEpile'], ['报部备注', 'reportRemark'], ['审核说明', 'auditState'], ['预留里程', 'reserveDistance'],
  ['是否采集', 'collected'], ['是否未列养', 'isNomaint'], ['公路站名称', 'rdStationName'], ['公路站桩号', 'rdStationPile'],
  ['是否施工路段', 'isRoadwork'], ['养护单位', 'maintainUnit'],
]

// A section that begins at the route's origin has the pile 0.
function pileText(value: unknown) {
  // Just the number 0 is swapped for its text, which comes out as K0; other values go on
  // unchanged, as 12.3 does to become K12+300.
  return recordPile(value === 0 ? '0' : value)
}

/**
 * The spread takes in the whole conditional, so a collapsed archive adds an empty list.
 */
export const archiveRows = (section: RoadSection, expanded: boolean): EventRow[] =>
  [...firstRows, ...expanded ? moreRows : []].map(([title, field, format]) => {
    // A row without a field gets null, which the page shows as "-". A number 0 passes through and
    // stays visible as 0.
    const value = field ? section[field] : null
    return { title, value: format ? format(value) : value as EventRow['value'] }
  })
