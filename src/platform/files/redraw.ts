import { takeNote } from './camera'
import { draw, fittedSize, type Redrawing, type Redrawn } from './drawing'
// Inside the script: photos are taken where there is no network to fetch a worker.
// oxlint-disable-next-line import/default -- the bundler makes this export
import DrawingWorker from './drawing.worker?worker&inline'
import { loadPicture, readAsDataUrl, toBlob } from './read'

/** Null where the web view can't do it there. The worker ends with its picture, and all its memory with it. */
async function inWorker(file: Blob, wish: Redrawing): Promise<Redrawn | null> {
  if (typeof OffscreenCanvas === 'undefined') return null
  let worker: Worker | undefined
  try {
    return await new Promise((done, failed) => {
      worker = new DrawingWorker()
      worker.onmessage = ({ data }) => done(data)
      worker.onerror = worker.onmessageerror = failed
      worker.postMessage({ file, wish })
    })
  } catch {
    return null
  } finally {
    worker?.terminate()
  }
}

async function onPage(file: Blob, wish: Redrawing): Promise<Redrawn> {
  const address = URL.createObjectURL(file)
  const canvas = document.createElement('canvas')
  try {
    const picture = await loadPicture(address)
    const size = fittedSize({ width: picture.naturalWidth, height: picture.naturalHeight }, wish)
    draw(Object.assign(canvas, size), picture, wish)
    const blob = await new Promise<Blob | null>(done => canvas.toBlob(done, wish.type, wish.quality))
    if (!blob) throw new Error('图片导出失败')
    return { blob, ...size }
  } finally {
    canvas.width = canvas.height = 0
    URL.revokeObjectURL(address)
  }
}

let last: Promise<unknown> = Promise.resolve()

/** One picture at a time in the whole client: a decoded photo takes 48 MB, and its canvas as much again. */
function inTurn<T>(work: () => Promise<T>): Promise<T> {
  const result = last.then(work)
  last = result.then(() => {}, () => {})
  return result
}

async function redrawNow(file: Blob, wish: Redrawing) {
  const { plain, turn } = await takeNote(file)
  return await inWorker(plain, { ...wish, turn }) ?? onPage(plain, { ...wish, turn })
}

/** A picture drawn anew, upright, away from the page's thread where the web view can. Fails when it can't be decoded. */
export const redrawPicture = (file: Blob, wish: Redrawing): Promise<Redrawn> => inTurn(() => redrawNow(file, wish))

/** A picture of this device in the size of a tile, as a data URL; null when it is no longer wanted at its turn. */
export const smallPicture = (path: string, wanted = () => true): Promise<string | null> => inTurn(async () => {
  if (!wanted()) return null
  const file = await toBlob(path)
  const type = file.type === 'image/jpeg' ? file.type : 'image/png'
  return readAsDataUrl((await redrawNow(file, { type, quality: 0.8, maxWidth: 400, maxHeight: 400, smooth: true })).blob)
})
