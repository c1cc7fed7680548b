import { useToken } from '@/core/session'
import type { PickedFile, PickedVideo } from '@/platform/files'

/** What an image chooser hands over as a whole. */
export interface PickedImages { tempFiles: PickedFile[]; tempFilePaths?: string[] }
export type Picked = PickedFile | PickedVideo | PickedImages
/** A stored file's path or address, or what was picked on this device. */
export type MediaEntry = string | Picked
export type MediaKind = 'video' | 'image' | 'audio' | 'local' | 'other'

const video = /\.(mp4|avi|mov|3gp|m4v|webm|wmv|flv|mkv|mpe?g)$/i
const image = /\.(png|jpe?g|gif|webp|apng|bmp|svg|avif|ico)(\?.*)?$/i
const audio = /\.(mp3|wav|aac|m4a)$/i

/** By its ending, which a query may follow. */
export const isPicture = (path: string) => image.test(path)

type Loose = Partial<PickedFile & PickedVideo & PickedImages>

function kindOfPath(path: string) {
  if (video.test(path)) return 'video'
  if (image.test(path)) return 'image'
  if (audio.test(path)) return 'audio'
}

/** Decides how an entry is shown and opened; the tests count in this order. */
export function mediaKind(entry: MediaEntry): MediaKind {
  if (typeof entry === 'string') {
    // The file's name may also stand at the end of the query.
    const kind = kindOfPath(entry.split(/[?#]/)[0]) ?? kindOfPath(entry)
    if (kind) return kind
    if (entry.includes('disease/draw')) return 'image'
    return /^(blob|file):/.test(entry) ? 'local' : 'other'
  }
  const { name = '', tempFiles } = entry as Loose
  if (video.test(name)) return 'video'
  if (image.test(tempFiles?.[0]?.name ?? name)) return 'image'
  return /^(blob:|file:|http)/.test(localPath(entry)) ? 'local' : 'other'
}

const endings: Record<string, string[]> = { 'image/jpeg': ['jpg', 'jpeg'], 'image/png': ['png'], 'image/webp': ['webp'] }

/** A picture that was drawn anew may be of another type than it was picked as: the server and its readers go by the name. */
export function nameFitting(name: string, type: string) {
  const fitting = endings[type]
  if (!fitting || fitting.some(ending => name.toLowerCase().endsWith(`.${ending}`))) return name
  return `${name.replace(/\.[a-z\d]{2,4}$/i, '')}.${fitting[0]}`
}

/** Where a picked file lies on this device. */
export function localPath(entry: Picked): string {
  const { tempFiles, tempFilePath, path } = entry as Loose
  return tempFiles?.[0]?.path ?? tempFilePath ?? path ?? ''
}

/** A stored path stands behind the file server's address, with nothing between them. */
export const storedAddress = (path: string) =>
  /blob:|file:|^http/.test(path) ? path : (useToken().loginData.systemDomain ?? '') + path

/** Tells one entry from another, whoever is signed in. */
export const entryPath = (entry: MediaEntry) => typeof entry === 'string' ? entry : localPath(entry)

export const displayUrl = (entry: MediaEntry) => typeof entry === 'string' ? storedAddress(entry) : localPath(entry)

/** The stored paths of a record's field ("a.jpg;b.jpg"); pages write "-" where there are none. */
export const pathsOf = (value: unknown) => String(value ?? '').split(';').filter(path => path && path !== '-')
