/*
 * Describes the form of a key project as an ordered list of rows, most of them tied by a key to a
 * field of the record. It serves as a template: `keynoteRows` makes live rows of it and fills in
 * what depends on the user, the server or other rows. The built-in types and the empty list of
 * project names are only starting values, which answers from the server replace.
 */
import {
  amount, axisHint, choice, documents, heading, longText, moment, photos, prompted, required, text, year, type Field,
} from '../../pieces/fields'
import { worksClasses } from '../../records'

export const keynoteForm = '/packages/construct/pages/keynote/keynoteAdd'

const long = (label: string, key: string) => longText(label, key, 1000)
/**
 * The position of a pair decides its upload key: new files of the first go under `files01`, those
 * of the sixth under `files06`, while stored paths stay under the name given here. A pair inserted
 * in the middle would shift the keys of those after it.
 */
const attachments = [
  ['工程许可报告', 'projectPermit'], ['中标通知书', 'instructions'], ['施工图', 'construction'],
  ['施工地图批复', 'constructionPermit'], ['监理合同文件', 'supervisor'], ['宣传片', 'trailerUrls'],
]

/**
 * `keynoteRows` looks up several of these rows by key, among them `areaid`, `projectValue` and
 * `investTotal`, so a key renamed here must be renamed there too. Photo rows have two keys: new
 * pictures go under one such as `picture01`, and the stored paths stay under one such as
 * `inspectPicUrls`.
 */
export const keynoteFields: Field[] = [
  required(choice('类型', 'projectType', ['促开工', '促竣工', '促进度', '促前期'])),
  // The area's id travels as the text of the next row.
  { type: 4, label: '项目属地', key: 'areaName', require: true, keyFun: ({ value }) => ({ areaName: value }) },
  text('区域编码', 'areaid', { disabled: true, placeholder: '自动获取' }),
  year('年份', 'belongYear'),
  prompted(text('项目简称', 'abbreviation')),
  required(choice('项目性质', 'projectValue', worksClasses)),
  choice('项目名称', 'projectName', []),
  text('行业', 'industry'),
  long('建设内容及规模', 'content'),
  text('建设年限', 'buildYear'),
  text('总投资', 'investTotal', { unit: '万元' }),
  text('完成情况', 'completion'),
  {
    type: 13, label: '选择地址', key: 'address', placeholder: '请获取地址',
    // `lon` and `lat` are there only of a place that was picked in this form.
    keyFun: ({ value, mapAxis, longitude, latitude }) => ({ address: value, mapAxis, lon: longitude, lat: latitude }),
  },
  heading('工作目标'),
  amount('计划投资', 'investPlan'),
  text('开工月份', 'startTime'),
  long('进度', 'progress'),
  heading('项目业主'),
  prompted(text('单位名称', 'ownerUnit')),
  prompted(text('责任人及联系电话', 'ownerContact')),
  prompted(text('主管单位', 'directUnit')),
  text('开工时间要求及进展情况/竣工时间要求及进展情况', 'progressState', { bgColor: '#F7F9FC' }),
  long('至本月形象进度', 'currentProgress'),
  prompted(long('进度安排', 'schedule')),
  prompted(long('目前问题', 'problem')),
  prompted(long('下一步计划', 'nextplan')),
  photos('巡查照片', 'picture01', 'inspectPicUrls'),
  text('巡查问题说明', 'inspectProblem'),
  moment('巡查时间', 'inspectTime'),
  photos('事件问题图片', 'picture02', 'eventPicUrls'),
  text('事件备注', 'eventRemark'),
  moment('事件时间', 'eventTime'),
  photos('整改后的照片', 'picture03', 'rectifyPicUrls'),
  moment('整改后的时间', 'rectifyTime'),
  text('设计单位', 'designUnit'),
  text('施工单位', 'buildUnit'),
  text('监理单位', 'superUnit'),
  heading('附件文件'),
  ...attachments.map(([label, kept], i) => documents(label, `files0${i + 1}`, kept)),
  longText('项目轨迹', 'mapAxisTotal', 1000, axisHint),
]
