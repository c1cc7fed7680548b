/*
 * Fills the news table of a world with its first items and serves it through the common bulletin
 * handlers. No hooks are passed, so an item is read with only `checkStatus` added, and deleting it
 * touches no other table here.
 */
import type { Feature } from '../feature.ts'
import type { World } from '../world.ts'
import { bulletinHandlers, seedBulletins } from './bulletins.ts'

/** Newest first. */
export const newsOf = (world: World) => world.table('news', ({ routes }) => {
  // Gives the code followed by the name of the route, or by an empty name when the world has no
  // such route.
  const road = (code: string) => `${code} ${routes.find(route => route.code === code)?.name ?? ''}`
  // The rows stay in the order written, so `hoursAgo` must rise down the list: the four towns take
  // 320, 380, 440 and 500, before the 600 that follows.
  return seedBulletins(world, [
    {
      title: `县道 ${road('X205')}水毁修复段恢复双向通行`, account: '养护中心', level: 2, hoursAgo: 3, url: 'https://example.com/news/x205',
      content: '经过连续抢修，水毁路段的路基、挡墙和路面已全部修复，今日起恢复双向通行。\n新建路段限速 40 公里，请巡查员在一周内每日察看边坡和排水情况。',
    },
    { title: '关于做好冬季桥面防滑巡查的通知', account: '路长办公室', level: 1, hoursAgo: 27 },
    { title: `${road('X201')}安全护栏更换完成`, account: '养护中心', level: 3, hoursAgo: 70 },
    { title: '农村公路养护技能培训圆满结束', account: '路长办公室', level: 3, hoursAgo: 160 },
    { title: '全市农村公路路况检测结果公布', by: 'city-1', level: 3, hoursAgo: 200 },
    { title: '省中心部署汛期公路保通工作', by: 'province-1', level: 2, hoursAgo: 260 },
    ...['石塘镇', '青坪乡', '柳湾镇', '望岭乡'].map((town, i) => ({ title: `${town}完成村道路域环境整治`, account: '路长办公室', level: 3, hoursAgo: 320 + i * 60 })),
    { title: '年度养护工作总结（待审）', account: '养护中心', level: 3, hoursAgo: 600, status: 2 },
    { title: '全市养护技能竞赛方案（待审）', by: 'city-1', level: 3, hoursAgo: 640, status: 2 },
  ])
})

const news = bulletinHandlers(newsOf)

export default {
  'message/news/getNewsPage': news.list,
  'message/news/findById': news.detail,
  'message/news/add': news.add,
  'message/news/update': news.update,
  'message/news/changeStatus': news.changeStatus,
  'message/news/delete': news.remove,
} satisfies Feature
