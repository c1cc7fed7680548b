import { isHttpUrl } from '@/core/text/PathUtil'
import { readAsBase64, readAsDataUrl, redrawPicture, type PickedFile } from '@/platform/files'
import { nameFitting, type Picked, type PickedImages } from './entries'

export { getBase64Payload as stripDataURLPrefix } from '@/core/text/PathUtil'
export { readAsDataUrl as blobToDataURL } from '@/platform/files'

/** A file with the fields that upload records need, and its content. */
export interface ReadFile { name?: string; path?: string; size?: number; type?: string; file?: PickedFile; base64: string }
/** A file of this device, or one that is on the server already. */
export type Source = Blob & { path?: string; name?: string } | { path: string; name?: string }

const fields = ({ name, path, size, type }: PickedFile) => ({ name, path, size, type })
const content = (file: Source) => file instanceof Blob ? file : file.path

/** Everything that was picked, in its order, with its content. Fails when one file can't be read. */
export async function pickResultToBase64(result: Picked): Promise<ReadFile[]> {
  if ('tempFiles' in result) return inOrder((result as PickedImages).tempFiles, async file => ({ ...fields(file), base64: await readAsBase64(content(file)) }))
  if ('tempFilePath' in result) return [{ ...fields(result.tempFile), base64: await readAsBase64(content(result.tempFile)) }]
  return [{ file: result, base64: await readAsBase64(content(result)) }]
}

/** One after the other: a phone has no memory for eight photos at once. */
export async function inOrder<T, R>(list: Iterable<T>, step: (item: T) => Promise<R>): Promise<R[]> {
  const results: R[] = []
  for (const item of list) results.push(await step(item))
  return results
}

export interface Compression { quality?: number; maxWidth?: number; maxHeight?: number }

/** A picture no larger than wished, never enlarged; any other file as it is. */
async function compressImage(file: Source, { quality = 0.8, maxWidth = 1920, maxHeight = 1080 }: Compression = {}): Promise<Blob | string> {
  if (!(file instanceof Blob) || !file.type.startsWith('image/')) return content(file)
  return redrawPicture(file, { type: file.type, quality, maxWidth, maxHeight }).then(({ blob }) => blob, () => file)
}

const notStored = (files: Source[]) => files.filter(file => !isHttpUrl(file.path))

/** The files that are not on the server yet, pictures made smaller. Fails when one can't be read. */
export const compressFilesToDataURLs = (files: Source[], options: Compression = {}): Promise<string[]> =>
  inOrder(notStored(files), async file => readAsDataUrl(await compressImage(file, options)))

/** The same with their names; `base64Code` is the whole data URL. */
export const filesToBase64 = (files: Source[]): Promise<{ fileName?: string; base64Code: string }[]> =>
  inOrder(notStored(files), async (file) => {
    const small = await compressImage(file)
    const redrawn = small instanceof Blob && small !== file
    return { fileName: file.name && redrawn ? nameFitting(file.name, small.type) : file.name, base64Code: await readAsDataUrl(small) }
  })

/** A picture at its own size but a low quality; what can't be made smaller is read as it is. */
export async function compressPicture(file: Blob, quality = 0.3): Promise<string> {
  const small = await compressImage(file, { quality, maxWidth: Infinity, maxHeight: Infinity }) as Blob
  return readAsDataUrl(small.size < file.size ? small : file)
}

export const typeOfDataUrl = (url: string) => /^data:([^;,]*)/.exec(url)?.[1] ?? ''

/** The bytes of a data URL; null when it holds none that can be read. */
export function base64ToBlob(text?: string | null): Blob | null {
  const [head, payload] = unescaped(text ?? '').split(';base64,')
  return payload ? blobOfBase64(payload, head.split(':').at(-1)) : null
}

/** The same of the bare base64 text, which may be many megabytes long. */
export function blobOfBase64(payload: string, type?: string): Blob | null {
  try {
    const signs = atob(payload)
    const bytes = new Uint8Array(signs.length)
    for (let i = 0; i < signs.length; i++) bytes[i] = signs.charCodeAt(i)
    return new Blob([bytes], { type })
  } catch {
    return null
  }
}

/** Some shells send the text escaped. */
function unescaped(text: string) {
  const plain = text.replace(/\\u(\w{4})/g, (_, code) => String.fromCharCode(Number.parseInt(code, 16)))
  try {
    return decodeURIComponent(plain)
  } catch {
    return plain
  }
}
