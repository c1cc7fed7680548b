import { topPage } from '@/platform/pages'
import { overlay } from './overlay'
import type { Pdf } from './pdf'
import { toBlob } from './read'

export type DocumentKind = 'picture' | 'text' | 'video' | 'sound' | 'pdf'

const endings: [RegExp, DocumentKind][] = [
  [/\.(png|jpe?g|gif|webp|bmp)$|^image\//i, 'picture'],
  [/\.(txt|md|csv|log|json)$|^text\/plain/i, 'text'],
  [/\.(mp4|mov|webm)$|^video\//i, 'video'],
  [/\.(mp3|wav|aac|m4a)$|^audio\//i, 'sound'],
  [/\.pdf$|^application\/pdf/i, 'pdf'],
]

/** Why a document was not opened; callers tell a type that nobody here can show apart from any other failure. */
export class DocumentFault extends Error {
  constructor(readonly unsupported: boolean, cause?: unknown) {
    super(unsupported ? 'openDocument:fail filetype not supported' : 'openDocument:fail', { cause })
  }
}

export function documentKind(name: string, type = ''): DocumentKind | undefined {
  // A name tells more than the type, which browsers guess.
  const clue = /\.\w+$/.test(name) ? name : type
  return endings.find(([ending]) => ending.test(clue))?.[1]
}

/** Shows a local or fetched file over the page. With `menu` it can be saved from there. */
export async function openDocument(path: string, { name = '', menu = false } = {}) {
  const page = topPage()
  let pdf: Pdf | undefined
  let shown = false
  // A reader that is fetched on a poor network takes its time.
  page?.showLoading()
  try {
    const file = await toBlob(path)
    const kind = documentKind(name, file.type)
    if (!kind) throw new DocumentFault(true)
    if (kind === 'pdf') pdf = await (await import('./pdf')).openPdf(file)
    shown = page === topPage() && await overlay(() => import('./DocumentViewer.vue'), { file, name, kind, menu, pdf })
  } catch (fault) {
    throw fault instanceof DocumentFault ? fault : new DocumentFault(false, fault)
  } finally {
    page?.hideLoading()
    if (!shown) pdf?.close()
  }
}
