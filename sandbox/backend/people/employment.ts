import { DAY, startOfDay } from '../clock.ts'
import type { World } from '../world.ts'
import { invented, type Person } from './people.ts'

/** About one patroller in five has no insurance. */
export const isInsured = ({ id, job }: Person) => job !== '巡查员' || (id * 2654435761 >>> 9) % 5 > 0

export interface Leaver { id: number; name: string; areaid: number; leaveTime: number }

/** Patrollers of the towns and the neighbouring counties who have left, more of them lately. No address book lists them. */
export const leaversOf = (world: World) => world.table('leavers', ({ areas }): Leaver[] => {
  const homes = areas.filter(({ areaid, level }) => level === 3 || (level === 2 && !areas.some(({ pAreaid }) => pAreaid === areaid)))
  return Array.from({ length: 30 }, (_, n) => ({
    id: 9000 + n, name: invented(9000 + n).name, areaid: homes[n * (n + 3) / 2 % homes.length].areaid,
    leaveTime: startOfDay() - Math.floor(n * n / 2) * DAY,
  }))
})
