import { storage } from '@/platform/storage'
import { isMTByType } from './mode'
import { readObject, writeObject } from './shell'

/** In the shell the device's own store, which every web view sees; elsewhere the browser's. */
export const deviceStore = {
  read: (key: string): unknown => isMTByType() ? readObject(key) : storage.get(key),
  write: (key: string, value: string | boolean) => isMTByType() ? writeObject(key, String(value)) : storage.set(key, value),
  /** Tells whether the store has the text now: a full one loses it without a word. */
  keep(key: string, text: string) {
    this.write(key, text)
    return this.read(key) === text
  },
}
