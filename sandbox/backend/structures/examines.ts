/*
 * Serves the frequent inspections of bridges: the component template, a searchable list or
 * workbook, one record in detail, and adding, changing and deleting. Insert and update both end in
 * save, which turns uploaded pictures, sound and video into stored paths before the record reaches
 * the shared table. Update and delete first pass through change, which finds the record and checks
 * whose it is. Records hold only the bridge's id, so its name, code and route are joined in when
 * they are read.
 */
import { between, readTime } from '../clock.ts'
import { drop, fail, having, ok, page, put, type Answer, type Call, type Feature } from '../feature.ts'
import { keepUploads } from '../files/files.ts'
import { workbook } from '../files/workbook.ts'
import type { World } from '../world.ts'
import { inArea } from './archives.ts'
import { templateParts } from './bridgeParts.ts'
import { bridgeFields, bridgeOf, examinesOf, newestFirst, type Examine, type StoredPart } from './examineRecords.ts'
import { keepContents } from './storedMedia.ts'

/**
 * Pictures come as Base64 next to the paths already stored; storedPart leaves them out of what it
 * returns, so the record holds paths only.
 */
type SentPart = StoredPart & { pictures?: { fileName: string; base64Code: string }[] }

function storedPart(world: World, { templateId, partName, damageTypes, damageType, damageScope, advise, bridgePicture, pictures }: SentPart): StoredPart {
  // Empty entries are dropped before joining, so a component without old or new pictures gets ""
  // and not a stray ";".
  const paths = [bridgePicture, keepUploads(world, pictures)].filter(Boolean).join(';')
  return { templateId, partName, damageTypes, damageType: damageType ?? null, damageScope: damageScope ?? null, advise: advise ?? null, bridgePicture: paths }
}

/**
 * Without an id this is a new record; with one it is the record to be changed. The fields come
 * from the body alone, not from the earlier record.
 */
function save({ world, body }: Call, id?: number) {
  const bridge = bridgeOf(world, body)
  // The id and the code sent must name the same bridge, or nothing is stored, uploads included.
  if (!bridge || bridge.code !== body.bridgeCode) return fail(400, '未找到该桥梁')
  const { examineTime, examineHour, manageUnit, dutyPerson, recordPerson, recordPersonId } = body
  put(examinesOf(world), {
    id, examineId: bridge.id, examineTime, examineHour, manageUnit, dutyPerson, recordPerson, recordPersonId,
    structures: body.diseasePart.map((part: SentPart) => storedPart(world, part)),
    audioPath: keepContents(world, body.audio, 'voice.mp3'), videoPath: keepContents(world, body.video, 'site.mp4'),
  })
  return ok()
}

function withRecord({ world, input }: Call, answer: (examine: Examine) => Answer) {
  // A missing id becomes NaN, which matches no record and so ends in the 400 answer.
  const examine = examinesOf(world).find(({ id }) => id === Number(input.id))
  return examine ? answer(examine) : fail(400, '记录不存在')
}

/** Patrollers change only their own records. */
const change = (call: Call, changing: (examine: Examine) => Answer) => withRecord(call, (examine) => {
  const { userAuthType, userId } = call.user.loginData
  // The limit applies to userAuthType 3 alone. The ids are compared strictly, so both must be of
  // the same type.
  return Number(userAuthType) === 3 && examine.recordPersonId !== userId ? fail(400, '只能修改本人的检查记录') : changing(examine)
})

function found({ world, input: { areaid, pathNameCode, startTime, endTime } }: Call) {
  const rows = examinesOf(world).map((examine) => {
    // The "!" relies on each stored record naming an existing bridge, which save makes sure of for
    // new ones.
    const bridge = bridgeOf(world, examine)!
    return { ...examine, ...bridgeFields(bridge), sectionId: bridge.sectionId }
  })
  // The bridge's fields had to be joined in first, because the search looks at its name and code.
  // endTime is a day and is stretched to its last second; when it is empty it is passed on as it
  // is.
  return having(inArea(world, rows, areaid), pathNameCode, 'bridgeName', 'bridgeCode')
    .filter(({ examineTime }) => between(readTime(examineTime)!, startTime, endTime && `${endTime} 23:59:59`))
    .sort(newestFirst)
}

/**
 * Lists only real damage: components with no damage type, or with the first one of their list, are
 * skipped. A 桥面铺装 with "2.裂缝$3.坑槽" reads "桥面铺装：2.裂缝，3.坑槽".
 */
const damageText = ({ structures }: Examine) => structures
  .filter(({ damageType, damageTypes }) => damageType && damageType !== damageTypes?.[0])
  .map(({ partName, damageType }) => `${partName}：${damageType!.replaceAll('$', '，')}`).join('；')

export default {
  'bridgeTemplate/getTemplate': () => ok(templateParts),

  'roadBridgeExamineRecord/getUserBridgeExaminePage': (call) => {
    const rows = found(call)
    // The workbook takes the rows found without paging; the page below sends just the few fields a
    // list shows.
    if (call.input.isExcel === 1) {
      return workbook('桥梁经常检查记录表', rows, {
        桥梁名称: row => row.bridgeName, 桥梁编码: row => row.bridgeCode, 路线名称: row => row.rdPathName, 管养单位: row => row.manageUnit,
        检查时间: row => row.examineTime, 缺损情况: damageText, 负责人: row => row.dutyPerson, 记录人: row => row.recordPerson,
      })
    }
    return page(rows.map(({ id, bridgeName, bridgeCode, rdPathName, recordPerson, examineTime }) =>
      ({ id, bridgeName, bridgeCode, rdPathName, recordPerson, examineTime })), call.input)
  },
  'roadBridgeExamineRecord/getExamineIdDetail': call => withRecord(call, ({ structures, ...recordEntity }) =>
    ok({ ...bridgeFields(bridgeOf(call.world, recordEntity)!), recordEntity, structures })),

  'roadBridgeExamineRecord/insert': call => save(call),
  'roadBridgeExamineRecord/updateExamineIdDetail': call => change(call, ({ id }) => save(call, id)),
  'roadBridgeExamineRecord/delete': call => change(call, ({ id }) => ok(drop(examinesOf(call.world), id))),
} satisfies Feature
