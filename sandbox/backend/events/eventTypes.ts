/** Types as the trees hold them: one line a branch, its own types after the colon, further ones in brackets. */
const road = [
  '路面病害: 坑槽[小于0.1平方米 0.1至1平方米 1平方米以上] 裂缝[横向裂缝 纵向裂缝 网裂] 沉陷 拥包 翻浆',
  '路基边坡: 边坡落石 边坡滑塌 路基沉陷 排水沟堵塞',
  '交通设施: 护栏损坏 标志牌缺失 标线磨损 里程碑缺损 照明故障',
  '路域环境: 路面抛洒物 占道堆放 树木倒伏 违法搭建',
  '突发情况: 交通事故 路面积水 路面结冰',
]
const bridge = ['桥面系: 桥面坑洞 伸缩缝堵塞 泄水孔堵塞 栏杆损坏', '上部结构: 梁体裂缝 支座脱空', '下部结构: 墩台冲刷 基础外露 锥坡塌陷']
const tunnel = ['洞口: 洞口落石 洞门开裂', '洞内: 衬砌渗水 衬砌剥落 路面湿滑', '机电设施: 照明故障 通风故障 消防器材缺失']
const slope = ['坡体: 表面裂缝 局部滑塌 危岩落石', '防护: 挡墙鼓胀 防护网破损 锚杆松动', '排水: 截水沟堵塞 坡面冲刷']
const maintenance = [
  '日常保养: 路面保洁 边沟清理 绿化修剪 涵洞疏通',
  '小修工程: 路面修补[坑槽修补 裂缝灌缝] 路肩整修 护栏维修 标线补划',
  '应急养护: 塌方清理 除雪防滑 积水抽排',
]

export interface EventType { id: number; code: string; name: string; typeCode: string; child: EventType[] | null }

export function tree(root: string, name: string, branches: string[]): EventType {
  let count = 0
  const node = (text: string, child: EventType[] | null): EventType => {
    const number = ++count
    return { id: Number(root) * 100 + number, code: `${root}${String(number).padStart(3, '0')}`, typeCode: root, name: text, child }
  }
  const leaf = (text: string) => node(text, null)
  return {
    id: Number(root), code: root, typeCode: root, name,
    child: [
      ...branches.map((line) => {
        const [branch, types] = line.split(': ')
        return node(branch, [...types.matchAll(/([^\s[]+)(?:\[([^\]]+)\])?/g)].map(([, type, further]) => node(type, further?.split(' ').map(leaf) ?? null)))
      }),
      // A branch that the office has opened and not filled yet.
      node('其他', []),
    ],
  }
}

const all = [
  tree('108831', '日间巡查', road), tree('108832', '夜间巡查', [road[2], road[4], ...road.slice(0, 2)]), tree('108833', '经常性检查', [...road.slice(0, 3), ...bridge, ...tunnel]),
  tree('108835', '道路病害', road.slice(0, 1)), tree('109334', '养护类型', maintenance),
]
/** The common flow has a tree for each kind of object: road, slope, bridge, tunnel. */
const common = [road, slope, bridge, tunnel].map(branches => tree('108836', '事件类型', branches))

/** The root of the tree that a code names; without one, or with one of another patrol, that of the day. */
export const eventTypes = (code?: unknown, kind?: unknown) =>
  String(code) === '108836' ? common[Number(kind) - 1] ?? common[0] : all.find(root => root.code === String(code)) ?? all[0]
