import { toRaw } from 'vue'
import { base64ToBlob } from '@/components/media/BlobFileToBase64'
import type { MediaEntry } from '@/components/media/entries'
import type { MediaUploadItem } from '@/components/media/useUploads'
import { localFile } from '@/platform/files'
import type { Page } from '@/platform/pages'
import type { FilesField } from './types'

export const storedIn = (value: FilesField['value']) => (Array.isArray(value) ? value : (value ?? '').split(/[,;]/)).filter(Boolean)

/** A field that is drawn anew has only the names of its picked files in `files`. */
const picked = new WeakMap<FilesField, MediaEntry[]>()
export const rememberAttachments = (field: FilesField, entries: MediaEntry[]) => picked.set(toRaw(field), entries.filter(entry => typeof entry !== 'string'))

function asPicked({ fileName, base64Code }: MediaUploadItem, page: Page): MediaEntry[] {
  const blob = base64ToBlob(base64Code?.includes(';base64,') ? base64Code : `;base64,${base64Code ?? ''}`)
  if (!blob) return []
  return [localFile(new File([blob], fileName, { type: blob.type }), page)]
}

/** What a field starts with: the stored paths in its `files`, else those of its `value`, and the new files that it holds. */
export function firstAttachments(field: FilesField, page: Page): MediaEntry[] {
  const files = field.files ?? []
  const paths = files.filter(file => typeof file === 'string')
  const fresh = picked.get(toRaw(field)) ?? files.flatMap(file => typeof file === 'string' ? [] : asPicked(file, page))
  return [...paths.length ? paths : storedIn(field.value), ...fresh]
}
