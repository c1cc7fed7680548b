import { beforeEach, expect } from 'vitest'
import { watch } from 'vue'
import { shownToast, type Toast } from '@/platform/messages/messages'

// Every message is read once: who waits for the same words again waits for a new one. None is missed that was soon gone or replaced.
let unread: Toast[] = []
watch(shownToast, (toast) => { if (toast) unread.push(toast) }, { flush: 'sync' })
beforeEach(() => { unread = [] })

function read(place: number) {
  const [toast] = unread.splice(0, place + 1).slice(-1)
  if (toast === shownToast.value) shownToast.value = null
  return toast
}

/** The client says this, now or soon. Gives the whole message. */
export async function says(text: string) {
  let heard!: Toast
  await expect.poll(() => {
    const place = unread.findLastIndex(toast => toast.text === text)
    if (place < 0) return unread.map(toast => toast.text)
    heard = read(place)
    return [text]
  }).toContain(text)
  return heard
}

/** What the client has said last, if anything since the last message that was read. */
export const said = (): string | undefined => read(unread.length - 1)?.text
