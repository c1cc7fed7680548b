/*
 * Turns one archive record into the labelled rows of its detail view, with one builder for each
 * kind and another for a reservoir's villages. The builders are pure: they ask no server and keep
 * no state, and the rows come out in the order written here. An absent field leaves its row in
 * place with a null or undefined value, so a label does not vanish with its data. River and
 * reservoir hand `mainName` to the shared closing rows as the keeper, while canal and farmland
 * hand over nothing.
 */
import type { DetailDescriptor } from '@/components/detail/types'
import { sameCode } from '@/core/text/codes'
import { getRiverLevelText } from '@/domain/water/riverLevel'
import { coordinatesOf } from '@/domain/water/vertices'
import type { WaterArchiveRecord } from './nsbdArchiveApi'

export type DetailRows = (record: WaterArchiveRecord) => DetailDescriptor[]
type Value = string | number | null

/**
 * The value passes unchanged: 0 stays 0, null stays null, and no dash is filled in here.
 */
const row = (label: string, value?: Value): DetailDescriptor => ({ type: 1, label, value })
const longRow = (label: string, value?: Value): DetailDescriptor => ({ type: 2, label, value })
/** Rows for which the archive has no field. */
const blank = (...labels: string[]) => labels.map(label => row(label))

/**
 * `areaName` is a path joined by hyphens whose second part is the town: '云溪县-石塘镇-东村' gives '石塘镇'.
 * A path of one part, such as '云溪县', gives undefined, and so does a missing name.
 */
const areaRows: DetailRows = ({ areaName, areaid, townid }) => [
  row('行政区划', areaName),
  row('区域编码', areaid),
  row('所属乡镇', areaName?.split('-')[1]),
  row('乡镇编码', townid),
]

/**
 * `sameCode` accepts the string '1' as well as the number 1, and a missing code reads '否'. Without
 * `keeper` the row 管护员 stays, but empty.
 */
const lastRows = ({ isNomaint, remark, picUrl }: WaterArchiveRecord, pictures: string, keeper?: Value): DetailDescriptor[] => [
  row('是否列养', sameCode(isNomaint, 1) ? '是' : '否'),
  longRow('备注', remark),
  longRow('管护员', keeper),
  { type: 3, label: pictures, value: picUrl },
]

export const riverRows: DetailRows = river => [
  row('所属省份', river.proName),
  row('河流名称', river.name),
  row('河流编码', river.code),
  row('河流又名', river.alias),
  row('河流级别', getRiverLevelText(river.level)),
  row('流经市县', river.cityNames),
  row('流经乡镇', river.townNames),
  row('流经本县乡镇', river.townNames),
  row('水库总长度(公里)', river.totalLong),
  row('流经Orvane县长度(公里)', river.throughLong),
  row('Orvane县分管水库长度(公里)', river.manLong),
  row('全流域面积(平方公里)', river.totalArea),
  row('Orvane县内流域面积(平方公里)', river.manArea),
  ...blank('流经本镇村委会(河口起)'),
  ...lastRows(river, '河流图片', river.mainName),
]

export const reservoirRows: DetailRows = reservoir => [
  row('所在地', reservoir.areaName),
  row('水库名称', reservoir.name),
  row('水库编码', reservoir.code),
  row('集雨面积(k㎡)', reservoir.onArea),
  row('校核洪水位(m)', reservoir.checkLevel),
  row('设计洪水位(m)', reservoir.designLevel),
  row('汛限水位(m)', reservoir.floodLevel),
  row('正常蓄水位(m)', reservoir.normalLevel),
  row('死水位(m)', reservoir.deadLevel),
  row('总库容(万m³)', reservoir.totalCapacity),
  row('正常库容(万m³)', reservoir.normalCapacity),
  row('汛限库容(万m³)', reservoir.floodCapacity),
  row('重要基础设施', reservoir.facility),
  row('主坝最大坝高(m)', reservoir.damHeight),
  row('主坝坝顶长度(m)', reservoir.damLong),
  row('主坝坝顶高程(m)', reservoir.damCrestHeight),
  row('主坝坝顶宽度(m)', reservoir.damCrestWigth),
  row('副坝座数', reservoir.auxiliaryNum),
  row('副坝最大坝高(m)', reservoir.auxiliaryHeight),
  row('副坝总长(m)', reservoir.auxiliaryLong),
  row('溢洪道堰顶高程(m)', reservoir.spillwayHeigth),
  row('溢洪道堰顶宽度(m)', reservoir.spillwayWigth),
  row('溢洪道最大泄量(m³/秒)', reservoir.spillwayMax),
  row('涵管进口底高程(m)', reservoir.culvertHeigth),
  row('涵管最大泄量(m³/秒)', reservoir.culvertMax),
  ...lastRows(reservoir, '水库图片', reservoir.mainName),
]

/**
 * Each village adds three entries, a heading of type 5 and two rows, flattened into one list: two
 * villages give six. A null or missing list gives an empty array.
 */
export const villageRows: DetailRows = ({ villageEntityList }) => (villageEntityList ?? []).flatMap(({ village, num, transfer }) => [
  { type: 5, label: village || '-' },
  row('人口', num),
  row('转移地点', transfer),
])

/**
 * `areaName` is used whole for 行政区划 and 河流地址, and split for the town. As no keeper is passed, a
 * `mainName` in the record does not reach 管护员.
 */
export const canalRows: DetailRows = canal => [
  ...areaRows(canal),
  row('干渠名称', canal.name),
  row('干渠编码', canal.code),
  ...blank('水源工程', '所在灌区', '起点位置', '终点位置'),
  row('河流地址', canal.areaName),
  longRow('地址坐标', coordinatesOf(canal.mapAxis)),
  ...blank('管护单位', '干渠长度(公里)', '设计流量(m/s)', '实际流量(m/s)', '渠道断面', '衬砌类型', '渠系建筑物', '灌溉面积(亩)', '主要功能'),
  ...lastRows(canal, '渠道图片'),
]

export const farmlandRows: DetailRows = farmland => [
  ...areaRows(farmland),
  row('农田名称', farmland.name),
  row('农田编码', farmland.code),
  ...blank('四至范围', '农田面积(亩)'),
  row('农田地址', farmland.areaName),
  row('地址坐标', coordinatesOf(farmland.mapAxis)),
  ...blank('管护单位', '土地权属', '承包方/经营者', '土壤类型', '土壤肥力等级', '耕地类型', '主导产业', '灌溉水源'),
  ...blank('灌溉方式', '排水条件', '道路情况', '电力设施', '高标准建设内容', '建设年份', '项目总投资', '亩均投资'),
  ...lastRows(farmland, '农田图片'),
]
