import { requestAddress } from '../request'

/** A file that can't be read: gone from the device meanwhile, empty, or out of reach. */
export class UnreadableFile extends Error {
  constructor(name = '', cause?: unknown) {
    super(`文件${name && `“${name}”`}读取失败，请删除后重新选择`, { cause })
  }
}

const nameOf = (source: Blob | string) => source instanceof File ? source.name : ''

/** What lies under a local address (or any other); a file is itself. */
export async function toBlob(source: Blob | string): Promise<Blob> {
  if (typeof source !== 'string') return source
  try {
    const response = await fetch(requestAddress(source))
    if (response.ok) return await response.blob()
  } catch (fault) {
    throw new UnreadableFile('', fault)
  }
  throw new UnreadableFile()
}

/** "data:" + type + ";base64," + the file's bytes. */
export async function readAsDataUrl(source: Blob | string): Promise<string> {
  const blob = await toBlob(source)
  return new Promise((done, failed) => {
    const reader = new FileReader()
    reader.onload = () => blob.size ? done(reader.result as string) : failed(new UnreadableFile(nameOf(source)))
    reader.onerror = () => failed(new UnreadableFile(nameOf(source), reader.error))
    reader.readAsDataURL(blob)
  })
}

/** The bytes alone, as upload records carry them. */
export async function readAsBase64(source: Blob | string): Promise<string> {
  const url = await readAsDataUrl(source)
  return url.slice(url.indexOf(',') + 1)
}

/** The text of a note. Office computers write it in one of several encodings. */
export async function readAsText(file: Blob): Promise<string> {
  const bytes = new Uint8Array(await file.arrayBuffer())
  if (bytes[0] === 0xff && bytes[1] === 0xfe) return new TextDecoder('utf-16le').decode(bytes)
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes)
  } catch {
    return new TextDecoder('gb18030').decode(bytes)
  }
}

/** The loaded picture, turned as the phone was held. */
export function loadPicture(path: string): Promise<HTMLImageElement> {
  return new Promise((done, failed) => {
    const picture = new Image()
    // A canvas gives nothing back once it holds a picture from elsewhere that was fetched without this.
    if (path.startsWith('http')) picture.crossOrigin = 'anonymous'
    picture.onload = () => done(picture)
    picture.onerror = () => failed(new UnreadableFile())
    picture.src = requestAddress(path)
  })
}

export interface PictureInfo { width: number; height: number; path: string }

export async function pictureInfo(path: string): Promise<PictureInfo> {
  const { naturalWidth: width, naturalHeight: height } = await loadPicture(path)
  return { width, height, path }
}
