import { topPage, type Page } from '@/platform/pages'

/** A file from the device with the local address under which pages show and play it. */
export type PickedFile = File & { path: string }

/** An address for something in memory; it ends with its page, or when it is released. */
export function localAddress(thing: Blob, page: Page | undefined = topPage()): string {
  const path = URL.createObjectURL(thing)
  if (page?.gone) releaseLocal(path)
  else page?.hook('unload', () => releaseLocal(path))
  return path
}

export const localFile = (file: File, page?: Page): PickedFile => Object.assign(file, { path: localAddress(file, page) })

/** Gives the memory of a local address back; any other address is left alone. */
export function releaseLocal(path: string | undefined) {
  if (path?.startsWith('blob:')) URL.revokeObjectURL(path)
}
