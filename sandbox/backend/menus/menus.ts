/*
 * Turns the menu table into nested nodes and answers for the menus, the task counts, the weather
 * and the banners. `entry`, `section` and `group` build the nodes once, when the module loads. The
 * resulting `features` go into `tree` as they are, and through `older` into the list that
 * `menuTree` wraps for one user. The counts and the weather are worked out anew for each call.
 */
import { areasOf } from '../areas/areas.ts'
import { documentsToSign } from '../dispatch/records.ts'
import { eventsToDo } from '../events/oldFlowLists.ts'
import { ok, type Feature } from '../feature.ts'
import { routesToInspect } from '../inspections/completion.ts'
import { banners, menuPicture } from './menuPictures.ts'
import { groups, signIns, type Entry, type Folder, type Group, type Section } from './menuTable.ts'
import type { World } from '../world.ts'

type Node = Record<string, unknown> & { menuName: string; child?: Node[] }

/**
 * Shared by all trees of the module, so no two calls of `node` give the same id.
 */
let lastId = 0
const node = (menuName: string, more: object = {}): Node => ({ id: ++lastId, menuName, ...more })

/** Sorted by the backend, or left out of the home grid. */
const place = (home?: number) => home === undefined ? {} : { appSort: home }

/**
 * An entry is a tuple and a folder an object, which the array test tells apart. A folder hands its
 * colour down to its entries, which get their ids before it does.
 */
function entry(item: Entry | Folder, colour: string): Node {
  if (Array.isArray(item)) {
    const [name, menuUrl, symbol, path, home] = item
    return node(name, { menuUrl, path, iconFile: menuPicture(symbol, colour), ...place(home) })
  }
  const child = item.entries.map(below => entry(below, colour))
  const folder = { menuUrl: item.menuUrl, iconFile: menuPicture(item.symbol, colour), ...place(item.home), child }
  // The backend names the entries of a folder twice, but forgets it for those that nobody put on the home grid.
  return node(item.name, item.home ? { ...folder, children: child, meta: { title: item.name } } : folder)
}
const symbolOf = (item: Entry | Folder) => Array.isArray(item) ? item[2] : item.symbol
/**
 * Without a symbol of its own a section borrows that of its first entry, so such a section must
 * not be empty.
 */
const section = ({ name, colour, symbol, entries }: Section, menuUrl: number) =>
  node(name, { menuUrl, iconFile: menuPicture(symbol ?? symbolOf(entries[0]), colour), child: entries.map(item => entry(item, colour)) })
const group = ({ name, symbol, sections }: Group, i: number) => {
  // Groups lie ten codes apart with their sections in between: the third group (i = 2) gets 2020,
  // its sections 2021, 2022 and so on. A tenth section would get 2030, the code of the next group.
  const menuUrl = 2000 + i * 10
  return node(name, { menuUrl, iconFile: menuPicture(symbol, sections[0].colour), child: sections.map((part, j) => section(part, menuUrl + j + 1)) })
}

const features = groups.map(group)
/**
 * `completeUrl` holds the same word as the key of the count in `getUserTaskInfo`, such as `event`;
 * change them together.
 */
const task = (name: string, completeUrl: string, path: string) => node(name, { completeUrl, path })
const assistant = (name: string, describeStr: string, symbol: string, path: string) =>
  node(name, { describeStr, path, iconFile: menuPicture(symbol, '#7A5AF0') })

/** What the newer pages ask for: beside the features the fixed groups of the home and the personal pages. */
const tree = [
  node('系统基础菜单(web)'),
  node('系统基础菜单(app)', {
    child: [
      node('常用应用', { child: features }),
      node('待办事项', {
        child: [
          task('待处理事件', 'event', '/packages/events/event'),
          task('待巡路线', 'route', '/packages/inspection/pages/DailyInspection'),
          task('待签公文', 'document', '/packages/sendFile/page/SendFilePage'),
        ],
      }),
      node('AI智能体', {
        child: [
          assistant('病害识别', '拍照识别路面病害', 'scan-eye', '/packages/aiDisease/pages/diseaseList'),
          assistant('养护问答', '随时解答养护问题', 'message-chatbot', '/packages/exam/pages/training/trainingPage'),
        ],
      }),
      node('我的', {
        child: [
          node('个人', {
            child: [
              entry(signIns[0], '#17A673'),
              node('投诉电话', { menuUrl: 105204, path: '/packages/complaint/pages/Complaint' }),
              node('关于', { path: '/pages/setting/about/About' }),
            ],
          }),
          node('我的设置', {
            child: [
              node('检查更新', { menuUrl: 'jcgx' }),
              node('补丁更新', { menuUrl: 'bdgx' }),
              node('异常处理', { menuUrl: 'yccl' }),
            ],
          }),
        ],
      }),
      node('关于APP', { child: [node('检查更新', { menuUrl: 'jcgx' }), node('补丁更新', { menuUrl: 'bdgx' })] }),
    ],
  }),
]

/** What the login carries for the older pages: codes as texts and no routes, since those pages know their own. */
const older = ({ path, children, meta, appSort, menuUrl, child, ...kept }: Node): Node =>
  ({ ...kept, ...(menuUrl !== undefined && { menuUrl: String(menuUrl) }), ...(child && { child: child.map(older) }) })

/**
 * `older` copies each node, so `features` stays whole for `tree`, and a feature has the same id in
 * both.
 */
const olderFeatures = features.map(older)
const [mySignIn, allSignIns] = signIns.map(item => older(entry(item, '#17A673')))

/**
 * Type 3, as number or text, gets the first entry of `signIns`; another value, or none, gets the
 * second.
 */
export const menuTree = ({ userAuthType }: Record<string, any>) =>
  [node('系统菜单', { child: [...olderFeatures, Number(userAuthType) === 3 ? mySignIn : allSignIns] })]

const words = ['多云', '晴', '小雨', '阵雨', '雷阵雨', '阴', '雾']
const DAY = 24 * 60 * 60 * 1000

/** Four days of weather; the first is the day asked for. */
function weather(areaid: number, dayTime: string, world: World) {
  const areas = areasOf(world)
  const nameOf = (id: number) => areas.find(area => area.areaid === id)?.name ?? ''
  const casts = [0, 1, 2, 3].map((ahead) => {
    // A bare date is parsed as UTC and read back as UTC, so the server's time zone can't shift the
    // day. Text that is no date makes `toISOString` throw.
    const date = new Date(Date.parse(dayTime) + ahead * DAY)
    // Area and day alone decide the weather, so asking again gives the same answer. For area 10 on
    // the 15th, dice = 15 + 10 % 7 = 18: the word is number 18 % 7 = 4, 雷阵雨, with 27 + 18 % 6 = 27
    // degrees by day and 18 + 18 % 4 = 20 by night.
    const dice = date.getUTCDate() + areaid % 7
    return {
      date: date.toISOString().slice(0, 10), week: String(date.getUTCDay() || 7),
      dayweather: words[dice % 7], nightweather: words[(dice + ahead) % 7],
      daytemp: String(27 + dice % 6), nighttemp: String(18 + dice % 4), daypower: '1-3', nightpower: ahead % 2 ? '4' : '1-3',
    }
  })
  return { weatherData: { province: nameOf(990000), city: nameOf(areaid), casts } }
}

export default {
  'admin/menu/getUserMenuTree': () => ok(tree),
  'road-way/kvo/getUserTaskInfo': call => ok({ event: `${eventsToDo(call)}-件`, route: `${routesToInspect(call)}-条`, document: `${documentsToSign(call)}-份` }),
  'gaode/getWeather': ({ input, world }) => ok(weather(Number(input.areaid), input.dayTime, world)),
  'message/banner/getMessageBanners': ({ backend }) => ok(banners.map((name, i) => ({ id: i + 1, name, picUrl: `${backend}files/menu/banner-${i + 1}.svg` }))),
} satisfies Feature
