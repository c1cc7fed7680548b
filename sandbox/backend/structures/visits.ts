/*
 * Serves patrols of and sign-ins at bridges and tunnels: a filtered page, the structures with
 * their visits in a month, and adding, changing and deleting. New and changed visits both go
 * through save, which looks the structure up again and copies its name, position and town into the
 * visit. What the form does not decide, such as the patroller and the time, is passed to save as
 * the kept part.
 */
import { between, dayText } from '../clock.ts'
import { drop, fail, having, ok, page, put, type Answer, type Call, type Feature } from '../feature.ts'
import { keepUploads } from '../files/files.ts'
import { shiftAt } from '../inspections/records.ts'
import { archiveOf, inArea, searched } from './archives.ts'
import { photosOf, visitAt, visitsAt, visitsOf, type Visit } from './visitRecords.ts'

/** Stores what a form has sent, on top of what the record keeps. */
function save({ world, body, user }: Call, kept: Partial<Visit>) {
  // The code is looked up within the archive of the kind sent, so a tunnel's code sent as 桥梁 is
  // not found.
  const structure = archiveOf(world, body.checkObjectType).find(({ code }) => code === body.objectCode)
  if (!structure) return fail(400, `未找到该${body.checkObjectType ?? '桥隧'}`)
  // Photos kept from before come back with the system's domain in front; it is cut out so that the
  // record holds bare paths, as the seeded visits do.
  const stored = String(body.updateImageUrls ?? '').replaceAll(user.loginData.systemDomain, '')
  // In the form imgurls holds the Base64 of new photos, whereas in a stored visit the same name
  // holds paths.
  const added = keepUploads(world, (body.imgurls ?? []).map((base64Code: string) => ({ base64Code, fileName: 'photo.jpg' })))
  const { address, gps, remark } = body
  const photos = photosOf([stored, added].filter(Boolean).join(';'))
  // Order matters: the kept fields come first and the form's values override them. id, createTime
  // and the patroller survive an update because nothing after kept names them.
  put(visitsOf(world), { ...kept, ...visitAt(body.checkObjectType, structure), ...photos, address, gps, remark })
  return ok()
}

/** Patrollers change only their own records. */
function change({ world, input, user: { loginData } }: Call, changing: (visit: Visit) => Answer) {
  const visit = visitsOf(world).find(({ id }) => id === Number(input.id))
  if (!visit) return fail(400, '记录不存在')
  // The limit applies to userAuthType 3 alone, and the ids are compared strictly.
  if (Number(loginData.userAuthType) === 3 && visit.adminUserId !== loginData.userId) return fail(400, '只能修改本人的巡查记录')
  return changing(visit)
}

/** The structures of one kind, each with what `state` makes of its number of visits in a month. */
const withState = (state: (count: number) => number) => (call: Call) => {
  const { world, input: { checkObjectType, detailType, yearMonth } } = call
  // Matches by the beginning of the day's text, so "2025-03" takes in "2025-03-14". Without a
  // detailType, visits of each kind are counted.
  const count = (code: string) => visitsAt(world, code, detailType).filter(({ createTime }) => dayText(createTime).startsWith(yearMonth)).length
  // One route turns the count into 1 for visited and 2 for not visited, the other gives the number
  // itself, both under the name isInspect.
  return ok(searched(archiveOf(world, checkObjectType), call).map(row => ({ ...row, isInspect: state(count(row.code)) })))
}

export default {
  'RoadBridgeTunnelInspectController/getBridgeTunnelInspectPage': ({ world, input }) => {
    const { areaid, checkObjectType, detailType, startTime, endTime, keyWord } = input
    return page(having(inArea(world, visitsOf(world), areaid), keyWord, 'bridgeTunnelName', 'objectCode')
      .filter(visit => !checkObjectType || visit.checkObjectType === checkObjectType)
      .filter(visit => !detailType || visit.detailType === Number(detailType))
      .filter(visit => between(visit.createTime, startTime, endTime)), input)
  },
  'RoadBridgeTunnelInspectController/getBridgeOrTunnelByIsInspect': withState(count => count ? 1 : 2),
  'RoadBridgeTunnelInspectController/getBridgeOrTunnelByIsInspectNew': withState(count => count),

  'RoadBridgeTunnelInspectController/addBridgeTunnelInspect': (call) => {
    const { userId, displayName } = call.user.loginData
    const createTime = Date.now()
    // The time is read once, so that the shift chosen for a form without a detailType agrees with
    // the time stored.
    return save(call, { detailType: call.body.detailType ?? shiftAt(createTime), adminUserId: userId, adminUserName: displayName, createTime })
  },
  'RoadBridgeTunnelInspectController/updateBridgeTunnelInspect': call => change(call, visit => save(call, visit)),
  'RoadBridgeTunnelInspectController/delete': call => change(call, ({ id }) => ok(drop(visitsOf(call.world), id))),
} satisfies Feature
