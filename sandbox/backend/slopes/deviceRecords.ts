import { dayText, DAY, HOUR } from '../clock.ts'
import type { World } from '../world.ts'

/** 1 to 3 are the client's `equipType`. */
export const Kind = { Warning: 1, Monitoring: 2, Board: 3, Camera: 4 } as const

export interface Device {
  id: number; slopeId: number; equipType: number; deviceName: string; deviceCode: string; installPlace: string; installTime: string; textContent?: string
}

/** The first slope has every kind; the others have those whose number divides their id. */
const stock = [
  { equipType: Kind.Monitoring, every: 5, prefix: 'JC', items: [['地表位移计', '坡顶'], ['裂缝计', '二级平台'], ['雨量计', '坡脚']] },
  { equipType: Kind.Warning, every: 8, prefix: 'SQ', items: [['拦石网报警器', '坡脚'], ['声光报警器', '来车方向']] },
  { equipType: Kind.Camera, every: 11, prefix: 'LS', items: [['落石监控球机', '坡面对侧'], ['落石监控枪机', '路肩']] },
  { equipType: Kind.Board, every: 10, prefix: 'LED', items: [['上行情报板', '上行200米'], ['下行情报板', '下行200米']] },
]

export const devicesOf = (world: World) => world.table('slopeDevices', ({ slopes }) => slopes.flatMap(({ id: slopeId }) => stock
  .filter(({ every }) => slopeId === 1 || slopeId % every === 0)
  .flatMap(({ equipType, prefix, items }) => items.map(([deviceName, installPlace], i): Device => {
    const id = slopeId * 100 + equipType * 10 + i
    return {
      id, slopeId, equipType, deviceName, installPlace, deviceCode: `${prefix}${id}`, installTime: dayText(Date.now() - (300 + slopeId * 7) * DAY),
      ...equipType === Kind.Board && { textContent: '前方边坡路段 注意落石' },
    }
  }))))

const contents: Record<string, string> = {
  地表位移计: '位移速率超限', 裂缝计: '裂缝宽度增大', 雨量计: '小时雨量超限', 拦石网报警器: '拦石网受冲击', 声光报警器: '已触发声光报警',
}
const levels = ['离线预警', '蓝色预警', '黄色预警', '橙色预警', '红色预警', '取消预警']
/** How an alarm runs its course, as grade and type: raised, rising, falling, over, and a lost connection. */
const course = [[1, 1], [2, 2], [3, 2], [4, 2], [2, 3], [5, 4], [0, 1]]

/** What a device has reported in the last ten days, the newest first. The times lie back from now, however old the world is. */
export function reportsOf({ id, deviceName }: Device) {
  return Array.from({ length: 4 }, (_, back) => {
    const [alarmGrade, alarmType] = course[(id + course.length - back) % course.length]
    const isAlarm = alarmGrade === 5 ? 0 : 1
    return {
      deviceName, alarmGrade, alarmType, isAlarm, alarmLevel: levels[alarmGrade],
      alarmContent: !isAlarm ? '数据恢复正常' : alarmGrade ? contents[deviceName] : '设备无响应',
      time: Date.now() - (1.5 + id * 17 % 59 + back * 60) * HOUR - id * 7919 % 600_000,
    }
  })
}
