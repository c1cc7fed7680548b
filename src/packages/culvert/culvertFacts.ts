import { asPile, asPoint, assessmentFacts, builderFacts, historyFacts, reportFacts, type Fact } from '@/domain/structures/facts'

/** The first twelve are the main facts. */
export const culvertFacts: Fact[] = [
  ['路线代码', 'rdPathCode'],
  ['涵洞中心桩号', 'centerPile', asPile],
  ['涵洞按长度分类', 'lengthType'],
  ['涵洞长度（米）', 'length'],
  ['涵洞全宽（米）', 'fullWidth'],
  ['涵洞净高（米）', 'clearHeight'],
  ['涵洞净宽（米）', 'clearWidth'],
  ['改造工程性质', 'rebuNature'],
  ['改造部位', 'rebuPosition'],
  ['坐标', 'mapAxis', asPoint],
  ['管理单位名称(填报单位)', 'managName'],
  ['管理单位代码(填报单位)', 'managCode'],
  ['管养单位类别', 'managType'],
  ...builderFacts,
  ...historyFacts,
  ['涵洞总体评定等级', 'techStatus'],
  ['涵洞总体评定日期', 'evalData'],
  ['涵洞总体评定单位', 'evalUnit'],
  ...assessmentFacts,
  ['是否在长大涵洞目录中', 'isInLong'],
  ['涵洞养护等级', 'maintLevel'],
  ...reportFacts,
]
