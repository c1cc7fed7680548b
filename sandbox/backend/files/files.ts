import type { IncomingMessage, ServerResponse } from 'node:http'
import { readFileSync } from 'node:fs'
import { drawRoad } from './drawing.ts'
import { drawMenuPicture } from '../menus/menuPictures.ts'
import { drawNotice } from './notice.ts'
import type { World } from '../world.ts'

interface Upload { fileName?: string; filePath?: string; base64Code?: string }
type Stored = Record<string, string>

const sample = (name: string) => () => readFileSync(new URL(`../../media/${name}`, import.meta.url))

/** What comes under a name that nobody uploaded: its ending decides, so records may name any file they like. */
const kinds: { ending: RegExp; type: string; make: (path: string) => Uint8Array }[] = [
  { ending: /^\/menu\/.+\.svg$/, type: 'image/svg+xml', make: drawMenuPicture },
  { ending: /\.(png|jpe?g|gif)$|disease\/draw/i, type: 'image/png', make: path => drawRoad(path) },
  { ending: /^\/training\/.+\.mp4$/i, type: 'video/mp4', make: sample('lesson.mp4') },
  { ending: /\.(mp4|avi|mov)$/i, type: 'video/mp4', make: sample('drive.mp4') },
  { ending: /\.flv$/i, type: 'video/x-flv', make: sample('drive.flv') },
  { ending: /\.m3u8$/i, type: 'application/vnd.apple.mpegurl', make: sample('drive.m3u8') },
  { ending: /\.(seg|ts)$/i, type: 'video/mp2t', make: sample('drive.seg') },
  { ending: /\.(mp3|wav|aac|m4a)$/i, type: 'audio/mpeg', make: sample('voice.mp3') },
  { ending: /\.pdf$/i, type: 'application/pdf', make: drawNotice },
  { ending: /\.docx?$/i, type: 'application/vnd.openxmlformats-officedocument.wordprocessingml.document', make: sample('notice.docx') },
  { ending: /\.xlsx?$/i, type: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet', make: sample('table.xlsx') },
  { ending: /\.txt$/i, type: 'text/plain;charset=UTF-8', make: () => Buffer.from('云溪县公路养护中心\n\n请各养护站于本周五前完成桥面防滑巡查。\n') },
]
const made = new Map<string, Uint8Array>()

const uploadsOf = (world: World) => world.table<Stored>('uploads', () => ({}))

/** Stores what a form has sent and gives the paths under which records name it, joined by ";". */
export function keepUploads(world: World, uploads: Upload[] | null | undefined): string {
  const stored = uploadsOf(world)
  return (uploads ?? []).filter(upload => upload.base64Code).map((upload) => {
    const path = `/upload/${Object.keys(stored).length + 1}/${upload.fileName ?? 'file.png'}`
    stored[path] = upload.base64Code!.split(';base64,').at(-1)!
    return path
  }).join(';')
}

/** The file server: `systemDomain` of the login record followed by a stored path. Videos are asked for in pieces. */
export function sendFile(path: string, world: World, req: IncomingMessage, res: ServerResponse) {
  const kind = kinds.find(({ ending }) => ending.test(path))
  const upload = uploadsOf(world)[path]
  let file = upload ? Buffer.from(upload, 'base64') : made.get(path)
  if (!file && kind) {
    if (made.size > 300) made.clear()
    made.set(path, file = kind.make(path))
  }
  res.setHeader('Access-Control-Allow-Origin', '*')
  if (!file) {
    res.statusCode = 404
    res.end()
    return true
  }
  res.setHeader('Accept-Ranges', 'bytes')
  // An uploaded picture is what the phone made of it: the browser finds out.
  if (kind && !(upload && kind.type.startsWith('image'))) res.setHeader('Content-Type', kind.type)
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(req.headers.range ?? '') ?? []
  if (from) {
    const end = Math.min(to ? Number(to) : Infinity, file.length - 1)
    res.statusCode = 206
    res.setHeader('Content-Range', `bytes ${from}-${end}/${file.length}`)
    file = file.subarray(Number(from), end + 1)
  }
  res.setHeader('Content-Length', file.length)
  res.end(file)
  return true
}
