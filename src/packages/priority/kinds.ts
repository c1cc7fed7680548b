/*
 * Holds the fixed table of patrolled kinds and the lookups that lead from a code to its kind, its
 * name or a list of kinds.
 */
import { commaList, sameCode } from '@/core/text/codes'

/** Travels as `baseType`, `wordNo`, `specialType` and in `zdType`. */
export type SpecialObjectType = 1 | 2 | 3
export type KindKey = 'slope' | 'bridge' | 'tunnel'
export interface Kind { code: SpecialObjectType; key: KindKey; name: string }

/** What a special patrol looks at. */
export const kinds: readonly Kind[] = [
  { code: 1, key: 'slope', name: '边坡' },
  { code: 2, key: 'bridge', name: '桥梁' },
  { code: 3, key: 'tunnel', name: '隧道' },
]

export const kindOf = (code: unknown) => kinds.find(kind => sameCode(kind.code, code))

export const kindName = (code: SpecialObjectType) => kindOf(code)?.name ?? ''

/**
 * An unknown code yields an empty array, which `flatMap` drops, so "1,9" gives the slope alone.
 */
export const kindsIn = (zdType?: string | number | null) => commaList(zdType).flatMap(code => kindOf(code) ?? [])
