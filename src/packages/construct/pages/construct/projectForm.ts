/*
 * Builds the form that adds a project under construction: its rows, the links between them and the
 * way it is sent. Rows with a keyFun translate their own value first, such as 元 into 万元;
 * withPictures then joins files and pictures of the whole request before it goes out. The
 * concealed work form opens the same model to make a project on the spot.
 */
import { reactive } from 'vue'
import type { AssembleAddModel } from '@/components/assemble/types'
import { rpx } from '@/platform/rpx'
import { constructApi } from '../../constructApi'
import { isAmount, yuanToWan } from '../../money'
import {
  choice, codedChoice, fieldHooks, figure, gap, heading, photos, prompted, required, rowOf, rowsFor, text, valueOf, whenLeft, type Field,
} from '../../pieces/fields'
import { siteArea, sitePlace, siteRoute } from '../../pieces/siteFields'
import type { ConstructRequest } from '../../requests'
import { constructKinds, type ConstructType } from '../../siteRecords'
import { accent, amounts, contactBand, papers } from './projectRows'

/** The units whose contact is asked for once they are named, and how the contact's fields begin. */
const contacts = { contractor: 'con', supervisor: 'su' }

/**
 * Contact rows start hidden, and projectRows shows them once their unit has a name.
 */
const contactLook = { show: false, bgColor: contactBand, css: { paddingLeft: rpx(28) } }
/**
 * The prefix forms the keys: contractor gives conChargeName and conChargePhone. projectRows puts
 * the same keys together to find these rows, so both must change alike.
 */
const unit = (label: string, key: keyof typeof contacts) => [
  prompted(text(label, key)),
  text('负责人姓名：', `${contacts[key]}ChargeName`, { placeholder: '请输入负责人姓名', ...contactLook }),
  text('负责人电话：', `${contacts[key]}ChargePhone`, { placeholder: '请输入负责人电话', ...contactLook }),
]

/**
 * The type row sends the code at the chosen index, or null while nothing is chosen. Amount and
 * paper rows are made from the lists in projectRows, so an entry added there gets its form rows
 * here too.
 */
const projectFields = (types: ConstructType[]): Field[] => [
  required(prompted(choice('类型', 'typeCode', types, { optionKey: 'name', keyFun: ({ optionIdx }) => ({ typeCode: types[optionIdx!]?.code ?? null }) }))),
  prompted(codedChoice('项目类型', 'oneMapType', constructKinds)),
  gap,
  required(prompted(text('名称', 'name'))),
  required(prompted(text('建设单位', 'employer'))),
  ...unit('施工单位', 'contractor'),
  sitePlace('施工地点'),
  prompted(text('项目轨迹', 'pathAxis')),
  ...unit('监理单位', 'supervisor'),
  gap,
  siteArea,
  siteRoute('所在路线'),
  required(prompted(figure('里程', 'distance', 'KM'))),
  required(prompted(text('等级', 'level'))),
  gap,
  ...amounts.map(({ label, key }) =>
    prompted(figure(label, key, '元', { checkFun: ({ value }) => isAmount(value), keyFun: ({ value }) => ({ [key]: yuanToWan(value) }) }))),
  ...papers.flatMap(({ key, label, pictures }) => [
    gap,
    { ...heading(`请选择${label}上传`), labelColor: accent },
    { type: 102, key: `${key}Files` },
    { ...photos(`请选择${pictures}上传`, `${key}Images`), maxCount: 9 },
  ] as Field[]),
]

/** Each kind of paper goes as its attachments followed by its pictures; the pictures also stay under their own key. */
const withPictures = (request: ConstructRequest): ConstructRequest => ({
  ...request,
  ...Object.fromEntries(papers.map(({ key }) => [`${key}Files`, [...request[`${key}Files`]!, ...request[`${key}Images`]!]])),
})

function projectRows(types: ConstructType[]) {
  const rows = rowsFor(projectFields(types))
  for (const [key, prefix] of Object.entries(contacts)) {
    whenLeft(rows, key, () => {
      // The rows are shown but never hidden again here, so a contact already typed stays in view
      // when the name of the unit is cleared.
      if (valueOf(rows, key)) for (const part of ['Name', 'Phone']) rowOf(rows, `${prefix}Charge${part}`).show = true
    })
  }
  return rows
}

/** The form that adds a project under construction, for the kit's add page. */
export const projectForm = (types: ConstructType[]) => reactive<AssembleAddModel>({
  addTitle: '添加在建项目',
  // A function, so the rows are made when the add page asks for them and not along with the model.
  addContent: () => projectRows(types),
  ...fieldHooks,
  submitTitle: '提交',
  // Attachments [a] and pictures [b] of the tender go as tenderFiles [a, b] and tenderImages [b].
  // Both lists must be present for each kind of paper, even if empty, because spreading undefined
  // into an array throws.
  submitFun: request => constructApi.addConstruct(withPictures(request)),
})
