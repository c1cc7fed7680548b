import type { ExaminePart } from '../examineRecords'

export const MOST_PICTURES = 8

/** The three forms in which a part holds its chosen damage types. */
export const damageChoice = (chosen: string[]) => ({ damageType: chosen.join('$'), damageTypeStr: chosen.join(','), selectDamageTypes: chosen })

/** A part of the template begins with its first damage type chosen. */
export function freshPart(part: ExaminePart): ExaminePart {
  const first = part.damageTypes?.slice(0, 1) ?? []
  return { ...part, ...first.length ? damageChoice(first) : { selectDamageTypes: [] } }
}

export const storedPart = (part: ExaminePart): ExaminePart => ({ ...part, ...part.damageType ? damageChoice(part.damageType.split('$')) : {} })

/** A stored choice that the part's list no longer has is offered too, or a look at the list would lose it. */
export const offeredDamages = ({ damageTypes, selectDamageTypes }: ExaminePart) => [...new Set([...damageTypes ?? [], ...selectDamageTypes ?? []])]
