import { stripSystemDomain } from '@/core/text/PathUtil'
import { localAddress, readAsBase64 } from '@/platform/files'
import { usePage } from '@/platform/pages'
import { inOrder } from './BlobFileToBase64'
import { tellUnreadable } from './usePickedFiles'
import { useRecorder } from './useRecorder'
import { useUploads } from './useUploads'

/** A stored recording has only its address. */
export interface VoiceItem { url: string; blob?: Blob; seconds?: number; fileName?: string }

/** The one voice note of a record, taken by the page's own recorder in every mode. `VoiceNote` shows it. */
export function useVoiceNote() {
  const page = usePage()
  const { entries: items, add, remove, refresh, kept } = useUploads<VoiceItem>({ stored: ({ url, blob }) => blob ? null : url, local: ({ url }) => url })
  const recorder = useRecorder(sound => add({ ...sound, url: localAddress(sound.blob, page), fileName: `${Date.now()}.mp3` }), {
    inPage: true,
    refusal: () => items.length > 0 && '录音最多1条',
  })

  return {
    ...recorder, items, remove,
    /** Shows stored recordings, by their addresses. */
    set: (urls: string[]) => refresh(urls.map(url => ({ url }))),
    /** Before a save: ends a recording under way and takes it. False when its sound was lost; the user has been told. */
    finish: recorder.finish,
    /** The addresses of the stored recordings that stay. */
    kept,
    /** The new ones, for a record that takes them as files. */
    uploads: () => tellUnreadable(page, inOrder(
      items.filter(({ blob }) => blob),
      async ({ blob, fileName }) => ({ fileName: fileName!, base64Code: await readAsBase64(blob!) }),
    )),
    /** The stored one's relative path, a new one's Base64, or the empty text. */
    async content() {
      const [note] = items
      if (!note) return ''
      return note.blob ? tellUnreadable(page, readAsBase64(note.blob)) : stripSystemDomain(note.url)
    },
  }
}

export type VoiceNoteState = ReturnType<typeof useVoiceNote>
