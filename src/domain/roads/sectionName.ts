/** The two ends of a section; `storedName` where they were read from a record's name of it. */
export interface SectionEnds { startPosition?: string; endPosition?: string; storedName?: string }

/** "石塘-北湾". */
export const endsText = ({ startPosition, endPosition }: { startPosition?: string | null; endPosition?: string | null }) =>
  `${startPosition ?? ''}-${endPosition ?? ''}`

/** A stored name stays as it is: its places may hold a "-" themselves. */
export const nameOfSection = (section: SectionEnds) => section.storedName ?? endsText(section)

export function sectionNamed(name?: string | null): SectionEnds {
  const [startPosition, endPosition = ''] = (name ?? '').split('-')
  return { startPosition, endPosition, storedName: name ?? '' }
}
