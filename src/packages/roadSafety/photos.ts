import type { SentFiles } from '@/components/media/usePickedFiles'
import type { PhotoKey, StoredPhotos, UploadKey, Uploads } from './records'

/** A place for photos on a record: what is stored there, and where new ones travel. */
export interface Slot { path: PhotoKey; uploads: UploadKey; caption: string }
export const slot = (number: '01' | '02' | '03' | '04', caption: string): Slot => ({ path: `picUrl${number}`, uploads: `file${number}List`, caption })

/** What a slot holds when its form is sent. */
export interface FilledSlot extends SentFiles { slot: Slot }

type Carrier = StoredPhotos & Uploads

/** The vehicles' way: every slot sends its path, empty unless the photo stays; a slot without a photo sends no list. */
export function withEmptiedPaths<Body extends object>(body: Body, slots: FilledSlot[]): Body & Carrier {
  const sent: Body & Carrier = { ...body }
  const photos: Carrier = sent
  for (const { slot, files, kept } of slots) {
    photos[slot.path] = kept.join(';')
    if (files.length || kept.length) photos[slot.uploads] = files
    else delete photos[slot.uploads]
  }
  return sent
}

/** The way of sales and persons: every slot sends its list, and its path only while the stored photo stays. */
export function withKeptPaths<Body extends object>(body: Body, slots: FilledSlot[]): Body & Carrier {
  const sent: Body & Carrier = { ...body }
  const photos: Carrier = sent
  for (const { slot, files, kept } of slots) {
    photos[slot.uploads] = files
    if (kept.length) photos[slot.path] = kept.join(';')
    else delete photos[slot.path]
  }
  return sent
}
