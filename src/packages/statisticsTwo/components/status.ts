import type { ParentData } from './parentData'

export type DataStatus = 'loading' | 'success' | 'empty' | 'error'

/** What `DataStatusLayout` lets its owner do. It never leaves "loading" by itself. */
export interface StatusHandle {
  onReload: () => void
  complete: () => void
  completeByEmpty: () => void
  completeByError: (detail?: number | string) => void
  getStatus: () => DataStatus
}

/** Loads a block for an area and period, and tells `status` how that has ended. */
export type BlockLoader = (status: StatusHandle, filter: ParentData) => unknown
