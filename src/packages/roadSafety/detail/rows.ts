import { pathsOf } from '@/components/media/entries'
import type { Slot } from '../photos'
import type { StoredPhotos } from '../records'

export interface DetailRow {
  label: string
  /** Shown as it is, also when it is empty. */
  text?: string | number | null
  color?: string
  photos?: { caption: string; paths: string[] }[]
}

export const plain = (label: string, text: DetailRow['text']): DetailRow => ({ label, text })
/** "-" stands for what is empty, and for 0. */
export const dashed = (label: string, text: DetailRow['text']): DetailRow => ({ label, text: text || '-' })

/** The photos that a record has in these slots, below `text`. Without either the row reads "-". */
export function photoRow(label: string, record: StoredPhotos, slots: Slot[], text?: string): DetailRow {
  const photos = slots.map(({ path, caption }) => ({ caption, paths: pathsOf(record[path]) })).filter(({ paths }) => paths.length)
  return { label, photos, text: text ?? (photos.length ? '' : '-') }
}
