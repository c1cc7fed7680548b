/*
 * Publishes news items about road work, with search by area, time and title. Reading is open to
 * the users of the route, but `byAuthor` lets only the creator of an item change or delete it.
 * Stored rows hold relative picture paths and the author's id; `shown` turns these into full
 * addresses and an ownership flag for whoever asks.
 */
import { areaWithin } from '../areas/areas.ts'
import { between, DAY, HOUR, startOfDay, timeText } from '../clock.ts'
import { drop, fail, having, ok, page, put, type Answer, type Call, type Feature } from '../feature.ts'
import { keepUploads } from '../files/files.ts'
import { loginDataOf } from '../people/accounts.ts'
import type { World } from '../world.ts'
import { joined, missing, pictures, placeNumber, recordOf } from './common.ts'

interface Item {
  /**
   * `urls` is one string of paths joined by semicolons, and `createUserId` decides who may edit.
   */
  id: number; title: string; summary: string; content: string; urls: string; createTime: number; createUserId: number
  areaid: number; areaName: string; screateusername: string; dpublishusername: string; provKeyno?: string
}

const subjects = [
  ['开展路域环境集中整治', '清理路肩堆积物和违规广告牌，疏通沿线边沟。'],
  ['完成汛前隐患排查', '排查桥涵、边坡和临水路段，发现的隐患已全部建立台账。'],
  ['路长巡路(第二轮)顺利结束', '各级路长徒步巡查责任路段，现场交办问题并明确整改期限。'],
  ['举办爱路护路宣传活动', '向沿线群众发放宣传资料，讲解公路保护的有关规定。'],
]
/**
 * Account names handed to `loginDataOf`, repeated every six items; each has to exist, since the
 * result is used without a check.
 */
const authors = ['county-1', 'county-7', 'county-1', 'city-1', 'county-7', 'province-1']
const markup = '<h3>一、排查情况</h3><p>共排查桥涵<strong>42座</strong>、边坡<strong>18处</strong>。</p>'
  + '<h3>二、下一步工作</h3><ol><li>逐项落实整改责任人</li><li><span style="color:#ed4837">汛期实行24小时值班</span></li></ol>'

/**
 * Used for seeded and newly added items alike, so both carry the id that `byAuthor` and `shown`
 * compare with the user's.
 */
const authorFields = ({ userId, areaid, areaName, displayName }: Record<string, any>) =>
  ({ createUserId: userId, areaid, areaName, screateusername: displayName })

function seed(world: World, i: number): Item {
  const id = 23 - i
  const { section } = placeNumber(world, id + 60)
  const [title, summary] = subjects[i % 4]
  const author = authorFields(loginDataOf(authors[i % 6], world, '')!)
  // Spreading false adds nothing, so `provKeyno` is missing altogether except on every fourth
  // item: i = 4 has id 19 and gets LJ9019. Only i = 1 has marked-up content; the others are plain
  // text with a line break.
  return {
    id, ...author, title: `${section.rdPathName}${title}`, summary,
    content: i === 1 ? markup : `近日，${section.townName}组织人员在${section.rdPathName}${title}。\n${summary}`,
    urls: pictures('workNews', id, (i + 2) % 4), createTime: startOfDay() - (i * 2 + 1) * DAY + (8 + i % 9) * HOUR + i * 113_000,
    dpublishusername: i % 3 === 2 ? '' : loginDataOf('county-7', world, '')!.displayName,
    ...i % 4 === 0 && { provKeyno: `LJ${9000 + id}` },
  }
}
const itemsOf = (world: World) => world.table('workNews', () => Array.from({ length: 23 }, (_, i) => seed(world, i)))

/**
 * Splitting an empty string gives one empty part. Without the filter, an item that has no pictures
 * would list the bare domain as one.
 */
const shown = (item: Item, { user: { loginData } }: Call) => ({
  ...item,
  createTimeStr: timeText(item.createTime),
  checkStatus: item.createUserId === loginData.userId ? 1 : 0,
  urlList: item.urls.split(';').filter(Boolean).map(path => loginData.systemDomain + path),
})

/**
 * Picks the form's fields by name, so an id, author or time in the body is ignored.
 */
function written({ world, body: { title, summary, content, oldUrls, imageList = [] } }: Call) {
  // New pictures arrive as bare strings, so they are given a file name in the shape `keepUploads`
  // takes.
  const uploads = imageList.map((base64Code: string) => ({ fileName: 'news.jpg', base64Code }))
  return { title, summary, content, urls: joined(oldUrls, keepUploads(world, uploads)) }
}

function byAuthor({ world, body, user }: Call, change: (item: Item) => unknown): Answer {
  const item = recordOf(itemsOf(world), body.id)
  if (!item) return missing()
  // Compares ids strictly and makes no exception for any role; `change` runs only once both checks
  // have passed.
  if (item.createUserId !== user.loginData.userId) return fail(403, '没有操作权限')
  change(item)
  return ok()
}

export default {
  'message/work/getMessageWorkPage': (call) => {
    const { world, input } = call
    // Without a selection `within` stays empty and items of every area are kept.
    const within = input.selection && areaWithin(world, input.selection)
    const items = itemsOf(world).filter(item => (!within || within.has(item.areaid)) && between(item.createTime, input.startTime, input.endTime))
    return page(having(items, input.title, 'title').map(item => shown(item, call)), input)
  },
  'message/work/add': (call) => {
    // A new item starts without a publisher name.
    put(itemsOf(call.world), { ...written(call), ...authorFields(call.user.loginData), createTime: Date.now(), dpublishusername: '' })
    return ok()
  },
  'message/work/update': call => byAuthor(call, item => Object.assign(item, written(call))),
  'message/work/delete': call => byAuthor(call, ({ id }) => drop(itemsOf(call.world), id)),
} satisfies Feature
