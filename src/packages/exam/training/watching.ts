import type { TrainingProgress } from '../TrainingApi'

/** Where somebody stands in a video, in whole seconds. */
export interface Watch { current: number; furthest: number; length: number }

export const wholeSeconds = (value: unknown) => Math.max(0, Math.floor(Number(value)) || 0)

/** The player reports a few times a second, so playing never gets further ahead than this. */
const SLACK = 2
export const isJump = ({ furthest }: Watch, position: number) => position > furthest + SLACK

/** Going back never lowers the furthest second. */
export function reach(watch: Watch, position: number) {
  watch.current = wholeSeconds(position)
  watch.furthest = Math.max(watch.furthest, watch.current)
}

/** Multiplied first: an exact half must not fall just short of being rounded up. */
export const percentOf = (second: number, length: number) => length ? Math.min(100, Math.round(second * 100 / length)) : 0

export function progressBody(id: string, { current, furthest, length }: Watch, isVideo: boolean): TrainingProgress {
  const number = Number(id)
  return {
    // A long id would lose its last digits as a number, and name another course.
    videoId: number && Math.abs(number) <= Number.MAX_SAFE_INTEGER ? number : id,
    watchedSeconds: isVideo ? furthest : 0,
    totalSeconds: length,
    lastWatchSecond: Math.max(0, length - current),
  }
}
