import { getDocument, PDFWorker } from 'pdfjs-dist/legacy/build/pdf.mjs'
// The tool that builds the client makes this export.
// oxlint-disable-next-line import/default
import ReadingWorker from './pdf.worker?worker'

export interface Pdf {
  pages: number
  /** Width by height of the first page; most others are like it. */
  shape: number
  /** A page as wide as this, in the screen's own dots. */
  draw: (page: number, width: number) => Promise<HTMLCanvasElement>
  close: () => void
}

// Documents that name Chinese fonts without bringing them along need these to find their letters. Each is fetched when one asks for it.
const maps = import.meta.glob<string>('/node_modules/pdfjs-dist/cmaps/*.bcmap', { query: '?url&no-inline', import: 'default', eager: true })
const fonts = import.meta.glob<string>('/node_modules/pdfjs-dist/standard_fonts/Foxit{Symbol,Dingbats}.pfb', { query: '?url&no-inline', import: 'default', eager: true })

async function bytes(address: string | undefined) {
  const answer = await fetch(address!)
  if (!answer.ok) throw new Error(`${answer.status} ${address}`)
  return new Uint8Array(await answer.arrayBuffer())
}
class CharacterMaps {
  fetch = async ({ name }: { name: string }) => ({ cMapData: await bytes(maps[`/node_modules/pdfjs-dist/cmaps/${name}.bcmap`]), isCompressed: true })
}
class Symbols {
  fetch = ({ filename }: { filename: string }) => bytes(fonts[`/node_modules/pdfjs-dist/standard_fonts/${filename}`])
}

/** Old phones give up on larger drawings. */
const MOST_DOTS = 6_000_000

/** Reads a PDF with a reader of our own: most phones show none inside a page. Fails when it is damaged or locked. */
export async function openPdf(file: Blob): Promise<Pdf> {
  const data = await file.arrayBuffer()
  // Started here, for the library would start it as a module, which older web views can't.
  const port = new ReadingWorker()
  const broken = new Promise<never>((_, failed) => { port.onerror = failed })
  const task = getDocument({ worker: PDFWorker.fromPort({ port }), data, CMapReaderFactory: CharacterMaps, StandardFontDataFactory: Symbols, isEvalSupported: false })
  const close = () => void task.destroy().finally(() => port.terminate())
  try {
    const document = await Promise.race([task.promise, broken])
    const sizeOf = async (number: number) => {
      const page = await document.getPage(number)
      return { page, ...page.getViewport({ scale: 1 }) }
    }
    const first = await sizeOf(1)
    return {
      pages: document.numPages,
      shape: first.width / first.height,
      async draw(number, wanted) {
        const { page, width, height } = await sizeOf(number)
        const viewport = page.getViewport({ scale: Math.min(wanted / width, Math.sqrt(MOST_DOTS / width / height)) })
        const canvas = window.document.createElement('canvas')
        canvas.width = Math.floor(viewport.width)
        canvas.height = Math.floor(viewport.height)
        await page.render({ canvasContext: canvas.getContext('2d')!, viewport }).promise
        return canvas
      },
      close,
    }
  } catch (fault) {
    close()
    throw fault
  }
}
