/*
 * Serves the reports of road damage: listing, details, creation, change and deletion. A request
 * about one existing record goes through a shared step that finds it and checks the user's rights,
 * while creation and change end in the same save. Rows and details are worked out anew for each
 * request, so status text, buttons and overdue days follow the stored record, the user and the
 * clock.
 */
import { between, DAY, timeText } from '../clock.ts'
import { drop, fail, having, ok, page, put, type Answer, type Call, type Feature } from '../feature.ts'
import { keepUploads } from '../files/files.ts'
import { fits, joined, missing, recordOf } from '../roadChiefs/common.ts'
import { sectionsIn, sectionsOf } from '../roads/sections.ts'
import type { World } from '../world.ts'
import { damagesOf, damageTypes, type Damage } from './damageRecords.ts'

/**
 * Read with damageType - 1, so the order is fixed: type 1 shows '待制定' and type 4 '已上传'.
 */
const statuses = ['待制定', '核对中', '已定稿', '已上传']
/**
 * Gives undefined for an unknown code. The callers that use `!` rely on save having refused such a
 * code, and on starting records naming real sections.
 */
const sectionOf = (world: World, code: string) => sectionsOf(world).find(section => section.code === code)

/** The reporter and the administrators may edit a record until it is final, and delete it until its check begins. */
function rights({ createUserId, damageType }: Damage, { user: { loginData } }: Call) {
  // userAuthType is turned into a number first, so '101' and 101 count alike. At damageType 2 the
  // update button stays while the delete button is gone.
  const inCharge = createUserId === loginData.userId || [1, 101, 102].includes(Number(loginData.userAuthType))
  return { updateButton: inCharge && damageType <= 2, deleteButton: inCharge && damageType === 1 }
}

function rowOf(damage: Damage, call: Call) {
  const { id, damageType, emergency, sectionCode, faultFile, createUserName, createTime } = damage
  const { rdPathName, townName } = sectionOf(call.world, sectionCode)!
  // damageName is JSON text, a list of categories with their chosen children. Only the children
  // are shown: one category with children A and B and another with C give 'A、B、C'. An empty value
  // is read as an empty list.
  const categories: { child: { name: string }[] }[] = JSON.parse(damage.damageName || '[]')
  return {
    id, damageType, damageTypeStr: statuses[damageType - 1], emergency, rdPathName, sectionCode, townName, faultFile,
    damageNames: categories.flatMap(({ child }) => child.map(({ name }) => name)).join('、'),
    createUserName, createTime: timeText(createTime), ...rights(damage, call),
  }
}

function detailOf(damage: Damage, call: Call) {
  // The steps go out again below as circulationList, with their times as text, and the reporter's
  // id is kept out of the answer.
  const { steps, createUserId: _reporter, ...fields } = damage
  const { damageNames: _names, ...row } = rowOf(damage, call)
  const { rdPathCode, startPosition, endPosition } = sectionOf(call.world, damage.sectionCode)!
  // Full days since the report, less the seven allowed: after 9.5 days this is 9 - 7 = 2, after
  // 7.9 days it is 0 and the text stays '-'. From damageType 3 on, lateness is no longer shown.
  const overdue = Math.floor((Date.now() - damage.createTime) / DAY) - 7
  return {
    ...fields, ...row, rdPathCode, sectionName: `${startPosition}-${endPosition}`,
    extendTimeStr: damage.damageType < 3 && overdue > 0 ? `已超期${overdue}天` : '-',
    circulationList: steps.map(step => ({ ...step, createTime: timeText(step.createTime) })),
  }
}

/**
 * `damage` carries what the client may not choose: type, reporter and creation time, and on a
 * change the whole stored record. The body's named fields are spread after it and so win, while a
 * damageType in the body has no effect. One step is appended to the earlier ones on each save.
 */
function save({ world, body, user }: Call, damage: Partial<Damage>, circulationName: string): Answer {
  if (!sectionOf(world, body.sectionCode)) return fail(400, '路段不存在')
  const { currentLocation, mapAxis, sectionCode, faultFile, damageLength, damageWidth, damageHeight, emergency, describeStr, damageName } = body
  put(damagesOf(world), {
    ...damage, currentLocation, mapAxis, sectionCode, faultFile, damageLength, damageWidth, damageHeight, emergency, describeStr, damageName,
    sceneImages: joined(body.sceneImages, keepUploads(world, body.sceneImageList)),
    sceneVideos: joined(body.sceneVideos, keepUploads(world, body.sceneVideoList)),
    sceneVoices: joined(body.sceneVoices, keepUploads(world, body.sceneVoicesList)),
    steps: [...damage.steps ?? [], { createUserName: user.loginData.displayName, circulationName, createTime: Date.now() }],
  })
  return ok()
}

/**
 * With `right` null the record is open to whoever asks, as for the details. A missing record is
 * answered before rights are looked at, because they depend on its reporter and status.
 */
function onDamage(call: Call, right: keyof ReturnType<typeof rights> | null, answer: (damage: Damage) => Answer) {
  const damage = recordOf(damagesOf(call.world), call.input.id)
  if (!damage) return missing()
  return !right || rights(damage, call)[right] ? answer(damage) : fail(403, '没有操作权限')
}

export default {
  'road-event/stream/eventType/getDamageEventList': () => ok([damageTypes]),
  'road-pool/disaster/damage/getDamageListApp': (call) => {
    const { world, input } = call
    // A record stores just its section's code, so the asked area is first turned into the set of
    // codes that lie in it.
    const codes = new Set(sectionsIn(world, input.paramAreaid).map(({ code }) => code))
    const rows = damagesOf(world)
      .filter(damage => codes.has(damage.sectionCode) && fits(input.damageType, damage.damageType))
      .filter(damage => between(damage.createTime, input.startTime, input.endTime))
      .map(damage => rowOf(damage, call))
    // The keyword is applied to finished rows because damageNames and rdPathName do not exist in
    // that form on the stored record.
    return page(having(rows, input.keyWord, 'damageNames', 'rdPathName', 'sectionCode'), input)
  },
  'road-pool/disaster/damage/findByIdApp': call => onDamage(call, null, damage => ok(detailOf(damage, call))),
  'road-pool/disaster/damage/addReport': (call) => {
    // Reporter and time come from the session and the server's clock, not from the body, since the
    // rights to edit and delete later hang on createUserId.
    const { userId, displayName } = call.user.loginData
    return save(call, { damageType: 1, createUserId: userId, createUserName: displayName, createTime: Date.now() }, '上报灾毁')
  },
  'road-pool/disaster/damage/updateData': call => onDamage(call, 'updateButton', damage => save(call, damage, '修改灾毁')),
  'road-pool/disaster/damage/delete': call => onDamage(call, 'deleteButton', ({ id }) => ok(drop(damagesOf(call.world), id))),
} satisfies Feature
