import type { MediaField } from '@/components/form/types'
import { pathsOf } from '@/components/media/entries'

/** This service joins a field's files with ",", the form's media field with ";". */
export const storedMedia = (text: string | null | undefined) => text?.replace(/,/g, ';') ?? ''

/** The kept paths, then the content of each new file. A field that was never shown has its stored paths still in `value`. */
export const sentMedia = ({ picUrl, value, files = [] }: MediaField) =>
  [...pathsOf(picUrl ?? value), ...files.map(file => file.base64Code)].join(',')
