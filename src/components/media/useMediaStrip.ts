import { onUnmounted, reactive } from 'vue'
import { chooseFileCount } from '@/core/shell'
import { isHttpUrl } from '@/core/text/PathUtil'
import { chooseImages, chooseVideo, readAsBase64, type PickedFile } from '@/platform/files'
import { usePage } from '@/platform/pages'
import { addImageWatermark } from './AssetsUtil'
import { filesToBase64, inOrder, stripDataURLPrefix } from './BlobFileToBase64'
import { tellUnreadable } from './usePickedFiles'
import { useUploads } from './useUploads'

export interface StripItem {
  /** What is shown: a stored file's address, the picked file, or the stamped photo as a data URL. */
  path: string
  name?: string
  /** Absent for a stored file and for a photo that was kept with its stamp. */
  file?: PickedFile
}

export interface StripOptions {
  kind?: 'photo' | 'video'
  most?: number
  /** The lines to stamp on each new photo, asked for when it is stamped. */
  stamp?: () => string[]
  /** Every pick stamps all photos anew, with the place and time of then. */
  stampAll?: boolean
  /** Photos without a stamp are made smaller before they are sent. */
  compress?: boolean
}

/** The photos or videos of a report: picked, stamped and read for sending. `MediaStrip` shows them. */
export function useMediaStrip({ kind = 'photo', most = 8, stamp, stampAll = false, compress = false }: StripOptions = {}) {
  const page = usePage()
  const { entries: items, refresh, remove, add: append } = useUploads<StripItem>({
    stored: item => isHttpUrl(item.path) ? item.path : null,
    local: item => item.file?.path ?? '',
  })
  const itemOf = (file: PickedFile) => reactive<StripItem>({ path: file.path, name: file.name, file })

  let running: Promise<unknown> = Promise.resolve()
  let gone = false
  onUnmounted(() => gone = true)

  /** One photo at a time, each from its picked file, so that none carries two stamps. A failure ends the run. */
  async function stampOneByOne(photos: StripItem[]) {
    for (const photo of photos) {
      if (gone || !photo.file || !items.includes(photo)) continue
      try {
        photo.path = (await addImageWatermark(photo.file.path, null, 'white', 15, stamp!())).tempFilePath
      } catch (fault) {
        // One that was removed meanwhile has taken its file along, and holds up no other.
        if (items.includes(photo)) throw fault
      }
    }
  }

  async function add() {
    const room = most - items.length
    if (room <= 0) return
    chooseFileCount(items.map(item => item.path), most)
    const files = kind === 'photo' ? await chooseImages({ count: room, page }) : [(await chooseVideo({ page }))?.tempFile].filter(file => !!file)
    const added = files.map(itemOf)
    append(...added)
    if (stamp && added.length) running = running.then(() => stampOneByOne(stampAll ? [...items] : added)).catch(fault => console.warn('照片未加水印', fault))
  }

  async function read(item: StripItem) {
    if (item.path.startsWith('data:')) return stripDataURLPrefix(item.path)
    return compress ? stripDataURLPrefix((await filesToBase64([item.file!]))[0].base64Code) : readAsBase64(item.file!)
  }

  return {
    kind, most, items, add, remove,
    /** Shows stored files, by their addresses. */
    set: (addresses: string[]) => refresh(addresses.map(path => reactive({ path }))),
    /** The addresses of the stored files that stay. */
    kept: () => items.map(item => item.path).filter(isHttpUrl),
    /** The new files with their content, in the order shown. One that can't be read is told and fails the call. */
    uploads: () => tellUnreadable(inOrder(items.filter(item => !isHttpUrl(item.path)), async item => ({
      fileName: item.name || (kind === 'photo' ? `img${items.indexOf(item) + 1}.jpg` : `video${items.indexOf(item) + 1}.mp4`),
      base64Code: await read(item),
    }))),
  }
}

export type MediaStripState = ReturnType<typeof useMediaStrip>
