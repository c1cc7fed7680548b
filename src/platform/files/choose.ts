import type { Page } from '@/platform/pages'
import { localFile, type PickedFile } from './local'

export interface PickedVideo { tempFilePath: string; tempFile: PickedFile; name: string }
interface Wish {
  /** Most files that are taken; a browser lets the user mark more. */
  count?: number
  /** The page that the files belong to, when it isn't the one on top. */
  page?: Page
}

let leave = () => {}

/** Opens the device's own chooser, which offers album and camera. No file when the user thinks better of it. */
function choose(accept: string, { count = 1, page }: Wish): Promise<PickedFile[]> {
  if (count <= 0) return Promise.resolve([])
  // Old web views don't tell that their chooser was closed: the next one ends the wait.
  leave()
  return new Promise((done) => {
    const input = document.createElement('input')
    const settle = (files: File[]) => {
      input.remove()
      done(files.map(file => localFile(file, page)))
    }
    leave = () => settle([])
    input.type = 'file'
    input.accept = accept
    input.multiple = count > 1
    input.hidden = true
    input.onchange = () => settle([...input.files ?? []].slice(0, count))
    input.oncancel = () => settle([])
    document.body.append(input)
    input.click()
  })
}

export const chooseImages = (wish: Wish = {}) => choose('image/*', wish)

export async function chooseVideo(wish: Omit<Wish, 'count'> = {}): Promise<PickedVideo | null> {
  const [file] = await choose('video/*', wish)
  return file ? { tempFilePath: file.path, tempFile: file, name: file.name } : null
}

export const chooseFiles = (wish: Wish = {}) => choose('', wish)
