import { UnreadableFile } from '@/platform/files'
import { toast } from '@/platform/messages'
import { usePage, type Page } from '@/platform/pages'
import { inOrder, pickResultToBase64 } from './BlobFileToBase64'
import { localPath, type MediaEntry, type Picked } from './entries'
import { uploadItem, useUploads, type MediaUploadItem } from './useUploads'

/** An entry ready to be saved: a stored path as it was, a picked file with its content. */
export type SavedEntry = string | Record<string, any> & { base64: string }

/** Reads files that `page` is about to send. One that can't be read is told to the user and fails the call: nothing is saved without it. */
export async function tellUnreadable<T>(page: Page, reading: Promise<T>): Promise<T> {
  try {
    return await page.forChange(reading)
  } catch (cause) {
    const fault = cause instanceof UnreadableFile ? cause : new UnreadableFile('', cause)
    toast(fault.message, { icon: 'error', duration: 3000 })
    throw fault
  }
}

/** What a form sends of a field: the records of its new files, and the stored paths that stay. */
export interface SentFiles { files: MediaUploadItem[]; kept: string[] }

/** Stored paths and picked files in one list, as forms fill and save it. `nameOf` names a picked file for the server. */
export function usePickedFiles(nameOf: (entry: Record<string, any>) => string, changed?: (entries: MediaEntry[]) => void) {
  const page = usePage()
  const list = useUploads<MediaEntry>({
    stored: entry => typeof entry === 'string' ? entry : null,
    local: entry => localPath(entry as Picked),
    changed,
  })

  /** Every entry in its order. */
  const read = (content: (entry: Picked) => Promise<{ base64: string }>): Promise<SavedEntry[]> =>
    tellUnreadable(page, inOrder([...list.entries], async entry => typeof entry === 'string' ? entry : { ...entry as object, ...await content(entry) }))

  const getFinalUrlOrBase64 = () => read(async entry => (await pickResultToBase64(entry))[0])

  /** Sorts entries, read or not: paths to keep, and records to upload. Both lists are the caller's. */
  function getImageBaseInfo(results: readonly (SavedEntry | MediaEntry)[], uploads: MediaUploadItem[], kept: string[]) {
    for (const result of results) {
      if (typeof result === 'string') kept.push(result)
      else uploads.push(uploadItem(nameOf(result), 'base64' in result ? result.base64 : undefined))
    }
  }

  function sorted(results: readonly (SavedEntry | MediaEntry)[]): SentFiles {
    const sent: SentFiles = { files: [], kept: [] }
    getImageBaseInfo(results, sent.files, sent.kept)
    return sent
  }

  return {
    ...list,
    read,
    getFinalUrlOrBase64,
    getImageBaseInfo,
    collect: async (results = getFinalUrlOrBase64()) => sorted(await results),
    /** The same at once, with names alone: the contents are read when the form is sent. */
    named: () => sorted(list.entries),
  }
}
