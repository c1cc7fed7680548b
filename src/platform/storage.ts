import { parseJson } from './json'

/** The web view's own key-value storage; a value comes back with the type it had. A full or forbidden storage is only logged. */
export const storage = {
  get<T = unknown>(key: string): T | undefined {
    const text = attempt(() => localStorage.getItem(key))
    return text == null ? undefined : parseJson(text, text)
  },
  set(key: string, value: unknown) {
    attempt(() => value === undefined ? localStorage.removeItem(key) : localStorage.setItem(key, JSON.stringify(value)))
  },
  remove(key: string) {
    attempt(() => localStorage.removeItem(key))
  },
}

function attempt<T>(fn: () => T) {
  try {
    return fn()
  } catch (fault) {
    console.warn('本地存储不可用', fault)
  }
}
