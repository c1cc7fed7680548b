/*
 * Describes the rows of the ledger form's two tabs as data: the basic fields, the fields above the
 * bid sections, and those that repeat in each section. tenderForm builds form rows from the last
 * two lists and finds its operands by key, so a key renamed here must be renamed there too. Rows
 * marked `workedOut` get their value from that calculation. Labels such as 已支付 repeat, so only the
 * key tells such rows apart.
 */
import { toChineseNumeral } from '@/core/text/NumberUtil'
import { amount, area, axisHint, figure, heading, longText, required, text, workedOut, year, type Field } from '../../pieces/fields'

export const ledgerTabs = ['项目基础信息', '标段信息'] as const
export type LedgerTab = typeof ledgerTabs[number]

/**
 * The preset of isEnd means that a new project is sent as '否' even if nobody touches the row.
 */
export const basicFields: Field[] = [
  { ...area, requireTip: '请输入行政区划' },
  year('建设项目年份', 'buildYear'),
  required(text('项目名称', 'projectName')),
  required(text('建设单位', 'buildUnit')),
  longText('资金来源', 'sourceTo', 500),
  longText('建设依据（批复）', 'buildTo', 500),
  text('下达资金金额', 'releaseMoney'),
  amount('计划投资金额', 'cjMoney01'),
  amount('上级补助资金', 'cjMoney02'),
  amount('财政配套资金', 'cjMoney03'),
  amount('已完成投资', 'cjMoney04'),
  amount('已落实资金', 'cjMoney05'),
  amount('已支出金额', 'cjMoney06'),
  { type: 6, label: '是否完工', key: 'isEnd', preset: '否' },
  longText('备注', 'remark', 500, '请输入备注'),
  longText('地理位置信息', 'earlAxis', 500, axisHint),
]

/** What stands above the bid sections. */
export const tenderFields: Field[] = [
  heading('代理单位信息'),
  text('项目招标代理公司', 'agentUnit'),
  text('负责人及联系方式', 'agentLink'),
  heading('设计单位信息'),
  text('设计单位', 'designUnit'),
  text('负责人及联系方式', 'designLink'),
  amount('设计费', 'designMoney01'),
  amount('已支付', 'designMoney02'),
  amount('未支付', 'designMoney03', workedOut),
  heading('项目标段信息'),
  figure('标段划分', 'lotNum', '个', { textType: 'number' }),
]

/**
 * Applied once per section, so these are the keys of a single lotList entry. Because of the preset
 * of base04, an untouched new section is still sent as { base04: '否' }.
 */
export const sectionFields: Field[] = [
  heading('标段基础信息'),
  longText('建设依据（批复）', 'base01', 500),
  figure('项目里程', 'base02', 'KM'),
  figure('项目面积', 'base03', 'M²'),
  { type: 6, label: '是否招标', key: 'base04', preset: '否' },
  { type: 10, label: '招标方式', key: 'base05', options: ['询价', '单一来源采购', '竞争性谈判', '邀请招标', '公开招标'] },
  { type: 1, label: '开标时间', key: 'base06', datetype: 'date' },
  amount('控制价', 'base07'),
  heading('标段施工信息', { label: '施工标段信息' }),
  text('中标施工单位', 'build01'),
  longText('法定代表人及联系方式', 'build02', 250),
  longText('实际项目经理及联系方式', 'build03', 250),
  { type: 1, label: '合同开（竣）时间', key: 'build04', datetype: 'date', dateMultiple: true, pickerTitles: ['请选择合同开工时间', '请选择合同竣工时间'] },
  amount('施工中标价', 'build05'),
  amount('项目审计价', 'build06'),
  amount('已支付', 'build07'),
  amount('未支付', 'build08', workedOut),
  figure('支付比例', 'build09', '%', workedOut),
  heading('标段监理信息', { label: '监理标段信息' }),
  text('监理单位', 'supervision01'),
  longText('负责人及联系方式', 'supervision02', 250),
  amount('监理费', 'supervision03'),
  amount('已支付', 'supervision04'),
  amount('未支付', 'supervision05', workedOut),
]

/**
 * Takes a zero-based index: 0 gives 一标段信息 and 9 gives 十标段信息.
 */
export const sectionTitle = (index: number) => `${toChineseNumeral(index + 1)}标段信息`
