import { useApplication } from '@/core/session'
import { OHNativeApi } from './OHNativeApi'

const { openAppPage, readObject, writeObject } = OHNativeApi

/** The shell's own map page for a patrol. */
const patrolPages: Record<string, string> = {
  ohh5: 'newPatrol/ui/patrol/PatrolMapActivity',
  androidh5: '/patrol/patrol/PatrolMapActivity',
  iosh5: 'nxcity://home/track',
}

export const openNativePatrolPage = (patrolMenu: unknown) => openAppPage(patrolPages[useApplication().mode] ?? '', { patrolMenu })

/** True when the shell is running no patrol. */
export function isUn() {
  const free = !['1', '2'].includes(readObject('patrol_status', '0'))
  console.log('isUn 是否没有正在进行的巡查 ==>', free)
  return free
}

export const isZyxc = (value: unknown) => String(value ?? '').trim().toLowerCase() === 'zyxc'

/** Notes an event reported during the running patrol, for the shell. */
export function saveEventRecord(id: number | string) {
  const key = 'patrol_event_ids_key'
  writeObject(key, [readObject(key), id].filter(part => part !== '').join(','))
}
