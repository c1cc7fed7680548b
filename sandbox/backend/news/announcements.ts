/*
 * Serves the office's notices and their attachments, which lie in two tables of the world joined
 * by `noticeId`. The common bulletin handlers work on the notices; the hooks passed to them add
 * attachments to what is read, store new ones after a save and remove them after a deletion.
 * Deleting a single attachment goes its own way, with its own check of rights.
 */
import { drop, fail, ok, type Call, type Feature } from '../feature.ts'
import { keepUploads } from '../files/files.ts'
import type { World } from '../world.ts'
import { bulletinHandlers, manages, seedBulletins, type Bulletin } from './bulletins.ts'

/** The notices of the office (公告通知), newest first. */
const noticesOf = (world: World) => world.table('announcements', () => seedBulletins(world, [
  { title: '关于汛期实行二十四小时值班的通知', level: 1, hoursAgo: 4 },
  { title: '关于报送第三季度养护统计报表的通知', level: 2, hoursAgo: 30, url: 'https://example.com/reports' },
  { title: '全市公路安全生产大检查安排', by: 'city-1', level: 2, hoursAgo: 55 },
  { title: '养护站冬季作息时间调整（待审）', level: 3, hoursAgo: 80, status: 2 },
  { title: '关于启用新版巡查记录表的公告', by: 'province-1', level: 3, hoursAgo: 130 },
  { title: '市中心办公区搬迁公告（待审）', by: 'city-1', level: 3, hoursAgo: 150, status: 2 },
  ...['除雪物资领取', '安全作业培训', '巡查车辆年检', '桥梁定期检查', '路长公示牌更新', '养护考核结果公示'].map((matter, i) =>
    ({ title: `关于${matter}的通知`, level: 3, hoursAgo: 200 + i * 75 })),
]))

/** Ids are never given twice: a deletion that is sent again must not hit a newer attachment. */
const enclosuresOf = (world: World) => world.table('announcementEnclosures', () => {
  // The numbers are notice ids, which `seedBulletins` gives by position from 1: a notice put at
  // the front of the list above would shift the attachments to other notices.
  const seeds: [number, string][] = [[1, '汛期值班制度.pdf'], [1, '值班表（七,八月）.xlsx'], [2, '报表填写说明.docx'], [3, '检查方案.pdf']]
  const rows = seeds.map(([noticeId, name], i) => ({ id: i + 1, noticeId, enclosureName: name, enclosureUrl: `/announcements/${noticeId}/${name}` }))
  return { rows, lastId: rows.length }
})
const attachedTo = (world: World, notice: Bulletin) => enclosuresOf(world).rows.filter(({ noticeId }) => noticeId === notice.id)

/**
 * Runs after adding and after updating, so an update adds to the attachments already there and
 * replaces none.
 */
function attach({ world, body }: Call, notice: Bulletin) {
  const enclosures = enclosuresOf(world)
  for (const { enclosureName, enclosureBase64 } of body.enclosureParams ?? []) {
    // One upload per call gives each attachment its own address; if none comes back, the file is
    // skipped and uses up no id.
    const enclosureUrl = keepUploads(world, [{ fileName: enclosureName, base64Code: enclosureBase64 }])
    if (enclosureUrl) enclosures.rows.push({ id: ++enclosures.lastId, noticeId: notice.id, enclosureName, enclosureUrl })
  }
}

function deleteEnclosure(call: Call) {
  const { rows } = enclosuresOf(call.world)
  const enclosure = rows.find(({ id }) => id === Number(call.body.enclosureId))
  // An attachment carries no area, so the right to delete it comes from its notice. An unknown id
  // leaves `enclosure` undefined, which matches no notice.
  const notice = noticesOf(call.world).find(({ id }) => id === enclosure?.noticeId)
  if (!enclosure || !notice) return fail(500, '附件不存在')
  if (!manages(call, notice)) return fail(500, '没有操作权限')
  drop(rows, [enclosure.id])
  return ok()
}

const notices = bulletinHandlers(noticesOf, {
  row: (world, notice) => ({ enclosurCount: attachedTo(world, notice).length }),
  detail: (world, notice) => ({ enclosureEntities: attachedTo(world, notice) }),
  saved: attach,
  // The notice has left its table by now, but its id is enough to find its attachments.
  removed: (world, notice) => drop(enclosuresOf(world).rows, attachedTo(world, notice).map(({ id }) => id)),
})

export default {
  'message/notice/getNotice': notices.list,
  'message/notice/getAppNoticeDetail': notices.detail,
  'message/notice/add': notices.add,
  'message/notice/update': notices.update,
  'message/notice/changeStatus': notices.changeStatus,
  'message/notice/delete': notices.remove,
  'message/notice/deleteEnclosure': deleteEnclosure,
} satisfies Feature
