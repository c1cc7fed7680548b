import { numberOrZero } from '@/core/text/codes'
import { UserAuthType } from '@/core/user'
import type { UserScore } from '../CheckScoreRankApi'
import type { Score } from './scores'

export interface RankedPerson extends UserScore { name: string; rank: number }

/** What the ranking tells a person's page. */
export interface OpenedPerson { item: RankedPerson; displayName: string; rank: number; score: Score; month: string }

export const groups = [
  { name: '路长', userAuthType: UserAuthType.ZLZBGS, authTypeDetail: 0 },
  { name: '养护员', userAuthType: 0, authTypeDetail: 303 },
  { name: '道班人员', userAuthType: 0, authTypeDetail: 304 },
]

/** Those who have a name, the best first. Equal scores keep the server's order and share no place. */
export const rankPersons = (rows: UserScore[]): RankedPerson[] => rows
  .filter(row => row.displayName)
  .sort((a, b) => numberOrZero(b.score) - numberOrZero(a.score))
  .map((row, at) => ({ ...row, name: row.displayName!, rank: at + 1 }))

/** From left to right; a place that nobody holds has no name. */
export const podiumOf = (persons: RankedPerson[]) =>
  [2, 1, 3].map((rank): RankedPerson => persons[rank - 1] ?? { id: `number${rank}`, name: '', score: 0, rank })
