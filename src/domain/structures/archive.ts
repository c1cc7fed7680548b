import type { ApiResponse } from '@/core/request'
import type { StructureArchiveRecord, StructureCategory } from '@/core/structures/records'
import type { Id, QRCode } from '@/core/structures/StructureApi'
import { AreaLevel } from '@/core/user'
import { countyOrOwnArea, userLevel, type AreaRule } from './areas'
import type { Fact } from './facts'

export type ArchiveAnswer = ApiResponse<StructureArchiveRecord[] | null>

/** What the archive of one kind of structure tells `ArchiveList`. */
export interface Archive {
  placeholder: string
  area: AreaRule
  list: (areaid: Id | undefined, level: Id | undefined, keyWord: string, typeList: Id[]) => Promise<ArchiveAnswer>
  /** The rows of an answer; nothing where the load has failed. */
  rowsOf: (answer: ArchiveAnswer) => StructureArchiveRecord[] | null | undefined
  icon: string
  /** With it, `?isSigin=…` shows who has been patrolled this month. `icon` marks those that have not. */
  signIn?: { category: StructureCategory; icon: string }
  /** The page of one structure, and the message that brings it the row. */
  detail: { route: string; message: string }
  reloadsOnSwitch?: boolean
  /** A failed load takes the rows and markers away. */
  emptiesOnFailure?: boolean
}

/** Bridges and tunnels: from the user's county, and everybody above the villages chooses down to the towns. */
export const downToTowns = (): AreaRule => ({ start: countyOrOwnArea(), editable: userLevel() <= AreaLevel.Town, deepest: AreaLevel.Town })

/** What one kind of structure tells `ArchiveDetail`. */
export interface ArchiveKind {
  facts: Fact[]
  pin: string
  /** The opener's message that brings the record. */
  message: string
  /** Bridges and tunnels: they are also opened by `?codeId=…`, have a QR code, are signed in at, and answer their opener. */
  registry?: {
    category: StructureCategory
    byId: (id: Id) => Promise<ApiResponse<StructureArchiveRecord | null>>
    notFound: string
    qrCode: (code: string) => Promise<ApiResponse<QRCode | null>>
    /** What else the query of the month's sign-ins carries. */
    visitQuery?: { detailType: null }
  }
}

/** The lists pass on whatever text their menu gave, and "false" without one. */
export const isSignInMode = (isSigin: string | undefined) => !['', 'false', '0'].includes(isSigin ?? '')
