import { onUnmounted, reactive } from 'vue'
import { chooseFileCount } from '@/core/shell'
import { isHttpUrl } from '@/core/text/PathUtil'
import { chooseImages, chooseVideo, localAddress, readAsBase64, releaseLocal, type PickedFile } from '@/platform/files'
import { toast } from '@/platform/messages'
import { usePage } from '@/platform/pages'
import { stampPhoto } from './AssetsUtil'
import { blobOfBase64, filesToBase64, inOrder, stripDataURLPrefix, typeOfDataUrl } from './BlobFileToBase64'
import { nameFitting } from './entries'
import { tellUnreadable } from './usePickedFiles'
import { useUploads } from './useUploads'

export interface StripItem {
  /** What is shown: the address of a stored file, of the picked file or of its stamped copy; a data URL for a photo that was kept. */
  path: string
  name?: string
  /** Absent for a stored file and for a photo that was kept with its stamp. */
  file?: PickedFile
  /** The picked photo with its stamp, once that is drawn. */
  stamped?: Blob
  /** A file that was read for sending before: it goes as it is, and is never stamped again. */
  restored?: Blob
}

/** A new file as it is sent. */
export interface StripUpload { fileName: string; base64Code: string }
/** `stampedType`: the media type of a photo that has been stamped here. */
type StripContent = StripUpload & { stampedType?: string }
export const uploadOf = ({ fileName, base64Code }: StripContent): StripUpload => ({ fileName, base64Code })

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

const isKept = (item: StripItem) => item.path.startsWith('data:')

/** The photos or videos of a report: picked, stamped and read for sending. `MediaStrip` shows them. */
export function useMediaStrip({ kind = 'photo', most = 8, stamp, stampAll = false, compress = false }: StripOptions = {}) {
  const page = usePage()
  const { entries: items, refresh, remove, add: append } = useUploads<StripItem>({
    stored: item => isHttpUrl(item.path) ? item.path : null,
    local: item => item.file ? [item.file.path, item.path] : item.restored ? item.path : [],
  })
  const itemOf = (file: PickedFile) => reactive<StripItem>({ path: file.path, name: file.name, file })

  function restoredItem({ fileName, base64Code = '' }: Partial<StripUpload>): StripItem {
    // A damaged one keeps its tile, and is told by its name when it is to be sent.
    const type = kind === 'photo' ? 'image/jpeg' : 'video/mp4'
    const restored = new File([blobOfBase64(base64Code) ?? ''], fileName ?? '', { type })
    return { path: localAddress(restored, page), name: fileName, restored }
  }

  let running: Promise<unknown> = Promise.resolve()
  let gone = false
  onUnmounted(() => gone = true)

  const wanted = (photo: StripItem) => !gone && items.includes(photo)

  /** Always from the picked file, so that no photo carries two stamps. */
  async function stampOne(photo: StripItem) {
    if (!photo.file || !wanted(photo)) return
    const { blob } = await stampPhoto(photo.file, stamp!())
    if (!wanted(photo)) return
    if (photo.stamped) releaseLocal(photo.path)
    Object.assign(photo, { stamped: blob, path: localAddress(blob, page) })
  }

  /** A picture that can't be decoded stays as it is and holds up no other. */
  const stampOneByOne = (photos: StripItem[]) => inOrder(photos, photo => stampOne(photo).catch(fault => console.warn('照片未加水印', fault)))

  async function add() {
    const room = most - items.length
    if (room <= 0) return kind === 'video' ? toast(`最多可选择${most}个视频`) : undefined
    // The page stands still until the shell has taken this message: no photo travels in it.
    chooseFileCount(items.map(item => item.file?.path ?? (isKept(item) ? item.name ?? '' : item.path)), most)
    const files = kind === 'photo' ? await chooseImages({ count: room, page }) : [(await chooseVideo({ page }))?.tempFile].filter(file => !!file)
    const added = files.map(itemOf)
    append(...added)
    if (stamp && added.length) running = running.then(() => stampOneByOne(stampAll ? [...items] : added))
  }

  async function read(item: StripItem): Promise<StripContent> {
    const place = items.indexOf(item) + 1
    const name = item.name || (kind === 'photo' ? `img${place}.jpg` : `video${place}.mp4`)
    const { stamped, restored, file, path } = item
    if (restored) return { fileName: name, base64Code: await readAsBase64(restored) }
    if (stamped) return { fileName: nameFitting(name, stamped.type), base64Code: await readAsBase64(stamped), stampedType: stamped.type }
    if (!isKept(item) && !compress) return { fileName: name, base64Code: await readAsBase64(file!) }
    const url = isKept(item) ? path : (await filesToBase64([file!]))[0].base64Code
    return { fileName: nameFitting(name, typeOfDataUrl(url)), base64Code: stripDataURLPrefix(url) }
  }

  const contents = () => tellUnreadable(page, inOrder(items.filter(item => !isHttpUrl(item.path)), read))

  return {
    kind, most, items, add, remove,
    /** Shows stored files, by their addresses, or the uploads of a report that has not been sent yet. */
    set: (files: (string | Partial<StripUpload>)[]) =>
      refresh(files.map(file => reactive(typeof file === 'string' ? { path: file } : restoredItem(file)))),
    /** The addresses of the stored files that stay. */
    kept: () => items.map(item => item.path).filter(isHttpUrl),
    /** The new files with their content, in the order shown. One that can't be read is told and fails the call. */
    uploads: async () => (await contents()).map(uploadOf),
    /** The same, telling which photos carry their stamp. */
    contents,
  }
}

export type MediaStripState = ReturnType<typeof useMediaStrip>
