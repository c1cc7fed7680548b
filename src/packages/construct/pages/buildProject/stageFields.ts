/*
 * Lists the form rows of a project's three stages: plan, early work and construction. The lists
 * are plain descriptions; stageForms fills them from a record and ties rows together, finding them
 * by key, so a key renamed here must be renamed there too. Keys are unique within one stage only:
 * files1 and files2 occur in both the early and the construction list, so the stages need separate
 * row arrays.
 */
import {
  amount, area, axisHint, choice, date, documents, figure, flag, heading, longText, moment, prompted, required, text, workedOut, year, type Field,
} from '../../pieces/fields'
import { maintenanceNatures } from '../../records'
import { progressFields } from './progressFields'

/**
 * Without options the row starts with an empty choice; 项目标签 and 类型 get theirs from the server once
 * the plan form is made.
 */
const option = (label: string, key: string, options: string[] = []) => prompted(choice(label, key, options))
const month = (label: string, key: string) => date(label, key, { datetype: 'year-month', format: 'YYYY-MM', placeholder: '请选择时间' })
const count = (label: string, key: string) => figure(label, key, '个', { textType: 'number' })

/**
 * The order of types matters: planForm presets a new plan with the first one.
 */
const roadTerms = { types: ['新建', '改建', '扩建'], unit: '公里', grades: ['高速', '一级', '二级', '三级', '四级'] }
const bridgeTerms = { types: ['新建桥梁', '拆除重建', '维修加固'], unit: '延米', grades: ['特大桥', '大桥', '中桥', '小桥'] }
/**
 * Class 2 means bridges and any other number falls back to road terms, so 2 gives 延米 as the unit
 * of 建设规模 and 1 gives 公里.
 */
export const termsOf = (worksClass: number) => worksClass === 2 ? bridgeTerms : roadTerms

/**
 * Returns the full set of plan rows; planForm then drops 项目性质 or 监管类型 where they do not apply. The
 * row 总投资 is not typed but summed from the three investments above it.
 */
export function planFields(worksClass: number): Field[] {
  const terms = termsOf(worksClass)
  return [
    text('项目编码', undefined, { from: 'projectNumber', disabled: true, placeholder: '自动生成' }),
    { ...year('建设项目年份', 'buildYear'), detail: false },
    area,
    { type: 11, label: '所在路线', key: 'rdPathName', isSelectRoad: false, placeholder: '请选择所在路线' },
    text('路线编码', 'rdPathCode', { disabled: true, placeholder: '自动关联' }),
    prompted(text('项目计划', 'planOne')),
    required(prompted(text('项目名称', 'projectName'))),
    choice('项目性质', 'typeTwo', maintenanceNatures, { detail: { from: 'typeString' } }),
    prompted(text('项目建设单位', 'buildUnit')),
    option('项目类型', 'projectType', terms.types),
    prompted(figure('建设规模', 'buildScale', terms.unit)),
    option('技术等级', 'roadTech', terms.grades),
    option('监管类型', 'superType', ['省级监管类型', '州级监管类型', '县级监管类型']),
    option('项目标签', 'proLabel'),
    { type: 6, label: '是否州或者县级重点项目', key: 'keynote' },
    { ...required(option('类型', 'putianType')), shownBy: 'keynote' },
    prompted(amount('中央投资', 'money02')),
    prompted(amount('省级投资', 'money03')),
    prompted(amount('地方自筹', 'money04')),
    amount('总投资', 'money01', workedOut),
    flag('是否进入下一阶段', 'planNext'),
    moment('计划开工时间', 'startPlan'),
    required(moment('计划完工时间', 'endPlan')),
    longText('项目计划主要内容', 'planContent', 250, '请输入'),
    { ...count('数据监控', 'monitorNum'), detail: { unit: '' } },
    documents('计划文件', 'files', 'planUrl'),
  ]
}

/**
 * Header and placeholders follow the order of the three texts in a table line: company, manager,
 * telephone. The ids that a stored line carries come fourth and have no header.
 */
const units = (key: string): Field =>
  ({ type: 101, key, header: ['公司', '项目经理', '电话号码'], placeholders: ['请输入公司', '请输入项目经理', '请输入电话号码'], detail: false })

/**
 * The number of lines in a unit table depends on a count row: early13 rules unitList1, early14
 * rules unitList2 and lotNum rules unitList3. The link is made in earlyForm, not here. The
 * investments form a chain, early02 to early05 to early08, in which a later one is compared with
 * the one before, and early08 is also the budget behind the progress share.
 */
export const earlyFields: Field[] = [
  prompted(text('可研批复文号', 'early01')),
  prompted(amount('估算投资', 'early02')),
  documents('立项文件', 'files1', 'early03'),
  prompted(text('初设批复文号', 'early04')),
  prompted(amount('概算投资', 'early05')),
  documents('概算文件', 'files2', 'early06'),
  prompted(text('施工图批复文号', 'early07')),
  prompted(amount('预算投资', 'early08')),
  documents('预算文件', 'files3', 'early09'),
  prompted(figure('建设周期', 'early10', '个月')),
  choice('项目招投标方式', 'early11', ['公开招标', '阳光采购', '邀请招标']),
  heading('施工标段'),
  month('施工招标时间', 'early12'),
  prompted(count('施工标段划分', 'early13')),
  units('unitList1'),
  heading('监理标段'),
  { ...month('监理招标时间', 'early15'), detail: { label: '施工监理招标时间' } },
  count('监理标段划分', 'early14'),
  units('unitList2'),
  heading('跟审单位'),
  month('跟审时间', 'carefulTime'),
  prompted(count('标段划分', 'lotNum')),
  units('unitList3'),
  { type: 0 },
  flag('是否办理开工许可', 'early16'),
  flag('是否进入下一阶段', 'earlNext'),
  longText('地理位置信息', 'early17', 1000, axisHint),
]

/** Under these keys the construction record holds the latest progress. */
export const monthlyKeys = { words: 'buildy03', done: 'buildy04', share: 'buildy05', received: 'buildy06', paid: 'buildy07' }

/**
 * A required date that depends on a flag: shownBy holds the key of the flag row, as buildy09 does
 * for 验收时间.
 */
const dateOf = (shownBy: string, label: string, key: string): Field => ({ ...required(prompted(moment(label, key))), shownBy })

/** The detail page names the day of completion only for a completed project. */
export const buildFields = (completed = true): Field[] => [
  month('开工时间', 'buildy01'),
  flag('是否进入以奖待补项目库', 'buildy02'),
  ...progressFields(monthlyKeys),
  flag('是否交工验收', 'buildy09'),
  dateOf('buildy09', '验收时间', 'buildy10'),
  documents('交工文件', 'files1', 'filesUrl1'),
  flag('是否竣工验收', 'buildy11'),
  dateOf('buildy11', '竣工时间', 'buildy12'),
  documents('竣工文件', 'files2', 'filesUrl2'),
  flag('是否完工', 'buildy08'),
  { ...dateOf('buildy08', '完工日期', 'endTime'), detail: completed && { label: '完工时间' } },
]
