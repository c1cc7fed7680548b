/*
 * Describes the register of persons: its form, its list, the rows of its detail page and the
 * actions on a record. The form and the list are plain descriptions that shared code works
 * through. Both the list and the detail page build their actions with one function, so the right
 * to edit and delete is checked in a single place.
 */
import { sameCode } from '@/core/text/codes'
import { formatNow, TIME_FORMAT, timeText } from '@/core/text/TimeUtil'
import { getUserInfo } from '@/core/user'
import { removeButton, swipeColors, type RecordAction, type Steps } from '../actions'
import { dashed, photoRow, type DetailRow } from '../detail/rows'
import { draftOf, fieldsOf, ownArea, required } from '../form/fields'
import type { RecordForm } from '../form/useRecordForm'
import { areaLine, type Register } from '../list/register'
import { target } from '../messages'
import { slot } from '../photos'
import type { PersonRecord } from '../records'
import { roadSafetyAPI } from '../roadSafetyAPI'
import { tinted } from '../texts'

/**
 * The list is a target too, since its opener can send it the area to begin with.
 */
export const personList = target('use/informationList', 'List')
export const personDetail = target('use/informationDetail', 'Detail')

type Key = 'userName' | 'phone' | 'userType' | 'remark' | 'inspectUser' | 'enrollTime'

const { text, long, choice, date, area } = fieldsOf<Key>()
const cards = [[
  text('userName', '人员姓名', required),
  text('phone', '联系方式', required),
  area,
  choice('userType', '人员类型', ['65岁老人', '失驾人员', '不宜驾车人员'], { ...required, placeholder: '请选择人员类型' }),
  long('remark', '备注', { maxlength: 1000, placeholder: '请输入现场描述信息' }),
  text('inspectUser', '排查人', required),
  date('enrollTime', '登记日期', { ...required, placeholder: '请选择登记时间' }),
]]

/**
 * The codes tie a slot to its fields: '04' is sent as `file04List` and stored as `picUrl04`. The
 * detail rows below must use the same codes.
 */
export const personSlots = [slot('01', '上传宣传图片 '), slot('04', '上传承认书或宣传内容 ')]

export const personForm: RecordForm<PersonRecord, Key> = {
  target: target('use/carregister', 'Detail'),
  cards,
  // A function, so that user and time are read when a form is opened, not once when the module
  // loads.
  blank: () => draftOf(cards.flat(), { ...ownArea(), inspectUser: getUserInfo().displayName, enrollTime: formatNow(TIME_FORMAT) }),
  // A stored date is kept. Without one the current time steps in, as the row is required and an
  // empty date would block the save.
  draftOf: person => draftOf(cards.flat(), { ...person, enrollTime: person.enrollTime || formatNow(TIME_FORMAT) }),
  add: roadSafetyAPI.addPersonRecord,
  update: roadSafetyAPI.updatePersonRecord,
}

/**
 * `remove` brings the label and look of the first action, and its `run` is added here. Without the
 * right the result is empty, so neither place offers anything.
 */
function actions(person: PersonRecord, steps: Steps, remove: Omit<RecordAction, 'run'>, editColor?: string): RecordAction[] {
  if (!sameCode(person.isPower, 1)) return []
  return [
    { ...remove, run: () => steps.remove(() => roadSafetyAPI.deletePersonRecords({ ids: [person.id] })) },
    { label: '编辑 ', color: editColor, run: () => steps.openForm(personForm.target, person) },
  ]
}
/**
 * Passes no `editColor`: only the actions behind a list row are coloured that way.
 */
export const personActions = (person: PersonRecord, steps: Steps) => actions(person, steps, removeButton)

/**
 * These words are more than titles: the query sends the chosen one as `mpStatus`, so rewording a
 * tab changes what is asked for. Tab 1, for example, asks for '待摸排'.
 */
const tabs = ['已摸排', '待摸排']

export const personRegister: Register<PersonRecord> = {
  placeholder: '请输入人员姓名搜索',
  tabs: { names: tabs, keys: ['ympTotal', 'dhmpTotal'], counts: roadSafetyAPI.getPersonTotal },
  // The word typed for a person's name goes out as `belongName`.
  page: (query, { word, tab }) => roadSafetyAPI.getPersonPage({ ...query, mpStatus: tabs[tab], isExcel: 2, belongName: word }),
  // The foot shows the day of registration as stored, not the time of creation, which only the
  // detail page tells. A person without a type gets no tag.
  card: row => ({
    title: row.userName,
    tags: row.userType ? [tinted(row.userType, '#2E5BFE')] : [],
    lines: [areaLine(row), { label: '排查人', value: row.inspectUser }],
    foot: { label: '登记人', value: row.createUserName, time: row.enrollTime },
  }),
  // Persons of both tabs share one detail page, so the row is not looked at.
  detail: () => personDetail,
  actions: (row, steps) => actions(row, steps, { label: '删除 ', color: swipeColors.remove }, swipeColors.edit),
}

/**
 * Empty values read "-" throughout. The photos share one row, and a slot without any is left out
 * of it.
 */
export const personRows = (person: PersonRecord): DetailRow[] => [
  dashed('人员姓名', person.userName),
  dashed('联系方式', person.phone),
  dashed('所属地', person.areaName),
  dashed('人员类型', person.userType),
  dashed('备注', person.remark),
  dashed('排查人', person.inspectUser),
  dashed('登记日期', person.enrollTime),
  dashed('创建时间', timeText(person.createTime)),
  dashed('摸排状态', person.mpStatus),
  photoRow('照片', person, [slot('01', '宣传图片 '), slot('04', '承认书或宣传内容 ')]),
]
