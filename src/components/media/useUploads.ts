import { shallowReactive, watch } from 'vue'
import { releaseLocal } from '@/platform/files'

/** The record in which a new file travels to the backend. */
export interface MediaUploadItem { fileName: string; filePath: string; base64Code?: string }
export const uploadItem = (fileName: string, base64Code?: string): MediaUploadItem => ({ fileName, filePath: `/${fileName}`, base64Code })

interface Rules<T> {
  /** The path of an entry that is on the server already. */
  stored: (entry: T) => string | null
  /** Where an entry of this device lies; given back when it leaves the list. */
  local: (entry: T) => string | string[]
  /** Hears the live list after every addition or removal by the user. */
  changed?: (entries: T[]) => void
}

/** The files of one field: stored ones that are kept, and new ones that become upload records. */
export function useUploads<T extends object | string>({ stored, local, changed }: Rules<T>) {
  const entries = shallowReactive<T[]>([]) as T[]
  const release = (entry: T) => { if (!stored(entry)) [local(entry)].flat().forEach(releaseLocal) }

  /** Replaces the whole list; missing elements are left out. */
  function refresh(list: readonly (T | null | undefined)[] | null | undefined) {
    const next = (list ?? []).filter(Boolean) as T[]
    entries.filter(old => !next.includes(old)).forEach(release)
    entries.splice(0, entries.length, ...next)
  }

  return {
    entries,
    refresh,
    /** Takes over the owner's list whenever it names other files: an owner that only draws anew doesn't wipe what was just added. */
    follow(paths: () => (string | null | undefined)[], list: () => readonly (T | null | undefined)[] | null | undefined) {
      watch(() => paths().filter(Boolean).join('\n'), () => refresh(list()), { immediate: true })
    },
    add(...added: T[]) {
      if (!added.length) return
      entries.push(...added)
      changed?.(entries)
    },
    remove(entry: T) {
      const at = entries.indexOf(entry)
      if (at < 0) return
      entries.splice(at, 1)
      release(entry)
      changed?.(entries)
    },
    /** The stored paths still in the list. */
    kept: () => entries.map(stored).filter(path => path !== null),
  }
}
