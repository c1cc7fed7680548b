import { topPage, type Page } from '@/platform/pages'

/** A file from the device with the local address under which pages show and play it. */
export type PickedFile = File & { path: string }

/** The address ends with the page that the file was chosen on, or when it is released. */
export function localFile(file: File, page: Page | undefined = topPage()): PickedFile {
  const path = URL.createObjectURL(file)
  page?.hook('unload', () => releaseLocal(path))
  return Object.assign(file, { path })
}

/** Gives the memory of a local address back; any other address is left alone. */
export function releaseLocal(path: string | undefined) {
  if (path?.startsWith('blob:')) URL.revokeObjectURL(path)
}
