import { watch } from 'vue'
import { constructApi } from '../../constructApi'
import {
  choice, codedChoice, codeOf, date, detailRows, namedArea, optionRowOf, photos, prompted, required, rowOf, rowsFor, text, textOfCode, type Field,
} from '../../pieces/fields'
import { offerProjects } from '../../pieces/projectChoice'
import { checkKinds, supervisionKinds, yesNo, type ProjectNature, type SafetyCheck } from '../../siteRecords'

const project: Field[] = [
  namedArea,
  prompted(choice('项目性质', 'projectValue', [], { optionKey: 'typeTwoName' })),
  prompted(choice('项目名称', 'code2', [])),
]
const findings: Field[] = [
  required(prompted(codedChoice('检查类型', 'code11', checkKinds))),
  prompted(text('发现问题', 'code12')),
  prompted(text('施工质量', 'code3')),
  prompted(text('施工安全', 'code4')),
  prompted(text('质量内页', 'code5')),
  prompted(text('安全内页', 'code6')),
  { type: 6, label: '是否已整改', key: 'code13', keyFun: ({ value }) => ({ code13: codeOf(yesNo, value) }) },
  prompted(date('发现时间', 'code14')),
]
const address: Field = { type: 13, label: '具体地址', key: 'address' }
/** A code in the filter, but a text in what is saved. */
const supervision = prompted(choice('监管类型', 'superviseType', supervisionKinds, { detail: { label: '监控类型' } }))
const rectification: Field[] = [
  { ...photos('整改前图片', 'code15PicList', 'code15'), detail: { label: '整改图片' } },
  prompted(date('整改时间', 'code16')),
  photos('整改到位图片', 'code17PicList', 'code17'),
]

/** An inspection with its codes as the texts that are shown. */
const inWords = (check: SafetyCheck) => ({
  ...check,
  code11: textOfCode(checkKinds, check.code11),
  superviseType: check.superviseTypeStr || textOfCode(supervisionKinds, check.superviseType),
})

export const checkDetails = (check: SafetyCheck) =>
  detailRows([...project, text('项目类型', 'oneMapType'), ...findings, supervision, address, ...rectification], inWords(check))

export function checkForm(check: SafetyCheck | null | undefined, natures: ProjectNature[]) {
  const rows = rowsFor([...project, ...findings, address, supervision, ...rectification], check && inWords(check))
  const [area, nature, name] = [rowOf(rows, 'areaName'), optionRowOf(rows, 'projectValue'), optionRowOf(rows, 'code2')]
  nature.options = natures

  const load = offerProjects(nature, name, () => constructApi.getProjectsByNature({
    areaid: area.type === 4 ? area.areaid : undefined,
    typeTwo: natures[nature.optionIdx!].typeTwo,
  }))
  // The stored nature, chosen again, is no new value: it brings its projects and leaves the stored one.
  watch(() => nature.optionIdx, () => { if (nature.value === check?.projectValue) void load() }, { once: true })

  // The stored project stands until another is chosen or a new nature has emptied the row.
  let storedId = check?.planId ?? null
  watch(() => nature.value, () => { storedId = null })
  name.keyFun = () => ({ code2: name.value, planId: name.options![name.optionIdx!]?.id ?? storedId })
  return rows
}
