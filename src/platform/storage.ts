import { parseJson } from './json'

/** The web view's own key-value storage; a value comes back with the type it had. A full or forbidden storage is only logged, under the caller's `complaint` if it has one. */
export const storage = {
  get<T = unknown>(key: string, complaint?: string): T | undefined {
    const text = attempt(() => localStorage.getItem(key), complaint)
    return text == null ? undefined : parseJson(text, text)
  },
  set(key: string, value: unknown, complaint?: string) {
    attempt(() => value === undefined ? localStorage.removeItem(key) : localStorage.setItem(key, JSON.stringify(value)), complaint)
  },
  remove(key: string) {
    attempt(() => localStorage.removeItem(key))
  },
}

function attempt<T>(fn: () => T, complaint = '本地存储不可用') {
  try {
    return fn()
  } catch (fault) {
    console.warn(complaint, fault)
  }
}
