/*
 * Arranges the routes of the completion table by road class and prepares what is shown of them.
 * One table of letters supplies names and pictures; `loadClassGroups` builds the groups from it,
 * and their routes then go to `periodOf` for the heading or to `openStatistics` for the details.
 */
import { getUserInfo } from '@/core/user'
import type { InspectDoc } from '@/domain/inspection/records'
import { accepted } from '@/platform/lock'
import type { Page } from '@/platform/pages'
import { InspectionAPI } from '../InspectionAPI'

/** The routes of one road class. */
export interface RoadClassGroup { data: InspectDoc[]; name: string; len: number; icon: string }

/**
 * The groups appear in this order, and routes under a letter that isn't listed here are left out.
 */
const roadClasses = [
  { letter: 'G', name: '国道', picture: 'icon_guodao' },
  { letter: 'S', name: '省道', picture: 'icon_shengdao' },
  { letter: 'X', name: '县道', picture: 'icon_xian' },
  { letter: 'Y', name: '乡道', picture: 'icon_xiang' },
  { letter: 'C', name: '村道', picture: 'icon_cun' },
  { letter: 'D', name: '市政道路', picture: 'icon_shizheng' },
]

export const finishedPicture = '/static/images/inspection/finished.png'
export const voidPicture = '/packages/inspection/static/icon_wx.png'

export const classWordOf = (code?: string) => roadClasses.find(({ letter }) => code?.startsWith(letter))?.name

/** The classes that have routes, as a list's answer. */
export async function loadClassGroups() {
  const answer = await InspectionAPI.getAppInspectDoc()
  // If the answer isn't accepted, the falsy result is passed on instead of an empty list, so a
  // caller can tell a failure from having no routes.
  return accepted(answer) && roadClasses.flatMap(({ letter, name, picture }): RoadClassGroup[] => {
    const data = answer.data?.[letter]
    return data?.length ? [{ data, name, len: data.length, icon: `/packages/inspection/static/${picture}.png` }] : []
  })
}

/** The period of a class, short for the head of its table and in full. */
export function periodOf(routes: InspectDoc[]) {
  const { dateSec, dateShort } = routes[0]?.docVoList?.[0] ?? {}
  // '2024-05-01//2024-05-07' becomes '1号-7号', as `Number` drops the leading zero. Unless exactly
  // two dates are found, the head falls back to `dateShort`.
  const days = (dateSec?.match(/\d{4}-\d{2}-\d{2}/g) ?? []).map(date => `${Number(date.slice(8))}号`)
  return { head: days.length === 2 ? days.join('-') : dateShort ?? '', full: dateSec?.replace('//', '至') ?? '' }
}

/** Opens the statistics of a route's sections. */
export async function openStatistics(page: Page, route: InspectDoc, classWord?: string) {
  const { userId, displayName } = getUserInfo()
  const road = { ...route, adminUserId: userId }
  const statistics = await page.open('/packages/statistics/pages/statistics/patrol/ZGYPatrolStatisticsDetailNotVL')
  statistics.emit('ZGYPatrolStatisticsDetailNotVL', { item: road, name: displayName, type: classWord, road, ntitle: '路段完成情况' })
}
