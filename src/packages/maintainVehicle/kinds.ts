import { sameCode } from '@/core/text/codes'
import type { Query } from '@/platform/pages'

/** 1: the cameras of construction sites. 2: the road cameras. */
export type CameraKind = 1 | 2

/** Only its name tells a camera's kind. */
export const ofKind = <T extends { deviceName?: string | null }>(rows: T[], kind: number) =>
  rows.filter(row => (row.deviceName ?? '').includes('在建项目') !== (kind === 2))

/** A menu entry always has a title. Its code tells which of two things the page shows; without a code, `type` does. */
function kindOfMenu({ title, menuUrl, type }: Query, isSecond: (menuUrl: string) => boolean): 1 | 2 {
  return title && (menuUrl ? isSecond(menuUrl) : sameCode(type, 2)) ? 2 : 1
}

export const cameraKindOf = (query: Query): CameraKind => kindOfMenu(query, code => code.includes('1114'))
export const alarmTypeOf = (query: Query) => kindOfMenu(query, code => sameCode(code, 111103))
