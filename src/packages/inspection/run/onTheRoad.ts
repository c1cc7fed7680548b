import { shallowRef } from 'vue'
import { locate } from '@/core/map/locate'
import type { MapPoint } from '@/core/map/MapUtils'
import { numberIn } from '@/core/text/codes'
import type { Action, Answer } from '@/platform/lock'
import type { Page } from '@/platform/pages'
import { storage } from '@/platform/storage'
import { eventMenuCode, type MenuCode } from '../kinds'
import { whileClosing } from './closings'

/* What the two variants of a running inspection have in common beside their screen. */

export type EventId = number | string

/** One inspection over all its maps: a report may arrive after the map that it was opened from has closed. */
export interface Run {
  /** The page number of its first map. */
  readonly number: number
  /** That of its latest map, which stores the event even when it has closed. */
  addEvent: (id: EventId) => void
}

export const COUNTDOWN = 10
/** The position is due at the seconds 1, 6, 11 … */
export const positionIsDue = (duration: number) => duration % 5 === 1

export const questions = {
  pause: { text: '是否要暂停当前巡查', confirm: '暂停', cancel: '继续巡查' },
  cancel: { text: '取消巡查后，巡查记录将不保存!', confirm: '确认取消', cancel: '继续巡查' },
  end: { text: '是否要结束当前巡查', confirm: '结束巡查', cancel: '继续巡查' },
}

const outcomes = {
  cancel: { done: '', refused: '因网络问题取消失败', failed: '因网络问题取消失败' },
  end: { done: '提交成功', refused: '因网络问题结束失败', failed: '因网络问题结束失败' },
}

/** A cancel or an end as an action: it leads back past the route choice, and the entry page hears of it. */
export const closing = (page: Page, how: keyof typeof outcomes, send: () => Promise<Answer>): Action<Answer> =>
  ({ ...outcomes[how], stores: 'end', send: () => whileClosing(send), back: 2, wait: 0, then: () => page.opener.emit('ended') })

/** Waits until these have come or failed, but no longer than five seconds. */
export function awaitBriefly(open: Iterable<unknown>) {
  return new Promise<void>((done) => {
    const timer = setTimeout(done, 5000)
    void Promise.allSettled(open).then(() => {
      clearTimeout(timer)
      done()
    })
  })
}

/** The user's latest position. `refresh` gives the new one, or nothing without a fix. */
export function usePosition() {
  const position = shallowRef<MapPoint>()
  const refresh = () => locate().then(fix => position.value = fix, () => undefined)
  return { position, refresh }
}

export async function reportEvent(page: Page, menuUrl: MenuCode, addSuccess: (id: EventId) => void) {
  const code = eventMenuCode(menuUrl)
  const report = await page.open(`/packages/events/eventAdd/eventAdd${code ? `?menuCode=${code}` : ''}`, { addSuccess })
  report.emit('senderModel', code)
}

export interface InspectionProgress {
  distance: number
  duration: number
  reportEventIds?: EventId[]
  /** Where the device was then. */
  position?: MapPoint
}

/** The progress that the device keeps under a key. What is missing there, or unreadable, counts as nothing done. */
export const progressUnder = <T extends InspectionProgress>(key: string) => ({
  read(): InspectionProgress & { reportEventIds: EventId[] } {
    const { distance, duration, reportEventIds, position } = storage.get<Partial<T> | null>(key, '获取缓存数据失败：') ?? {}
    return { distance: numberIn(distance) ?? 0, duration: numberIn(duration) ?? 0, reportEventIds: Array.isArray(reportEventIds) ? reportEventIds : [], position }
  },
  write: (progress: T) => storage.set(key, progress, '缓存数据失败：'),
  remove: () => storage.remove(key),
})
