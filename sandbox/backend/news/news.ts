import { having, page, type Feature } from '../feature.ts'
import type { World } from '../world.ts'

const HOUR = 60 * 60 * 1000

/** Newest first. */
export const newsOf = (world: World) => world.table('news', ({ routes }) => {
  const road = (code: string) => `${code} ${routes.find(route => route.code === code)?.name ?? ''}`
  return [
    { title: `县道 ${road('X205')}水毁修复段恢复双向通行`, account: '养护中心', level: 2, hoursAgo: 3 },
    { title: '关于做好冬季桥面防滑巡查的通知', account: '路长办公室', level: 1, hoursAgo: 27 },
    { title: `${road('X201')}安全护栏更换完成`, account: '养护中心', level: 3, hoursAgo: 70 },
    { title: '农村公路养护技能培训圆满结束', account: '路长办公室', level: 3, hoursAgo: 160 },
  ].map(({ hoursAgo, ...news }, i) => ({
    id: i + 1, ...news, url: '', content: `${news.title}。请各养护站和巡查员知悉，并按要求落实。`,
    status: 1, checkStatus: 1, areaName: '云溪县', createTime: Date.now() - hoursAgo * HOUR,
  }))
})

export default {
  'message/news/getNewsPage': ({ world, input }) => page(having(newsOf(world), input.title, 'title'), input),
} satisfies Feature
