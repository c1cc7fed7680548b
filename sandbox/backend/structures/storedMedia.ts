import { keepUploads } from '../files/files.ts'
import type { World } from '../world.ts'

/** Base64 may begin with "/" too, but never holds a dot. */
const isPath = (entry: string) => entry.includes('.')

/** A field that holds kept paths and the bare Base64 of new files, joined by ",": stores the new ones, and gives all their paths. */
export const keepContents = (world: World, field: unknown, fileName: string) => String(field ?? '').split(',').filter(Boolean)
  .map(entry => isPath(entry) ? entry : keepUploads(world, [{ fileName, base64Code: entry }]))
  .join(',')
