import 'virtual:uno.css'
import '@/styles/theme.css'
import { afterEach, vi } from 'vitest'
import { doubleTap } from '@/platform/pages/secondTaps'
import { releaseAll, unlessHeld } from './heldAnswers'

// Every test file has a world of its own, so that files can run side by side.
const world = `test-${crypto.randomUUID().slice(0, 8)}`
Object.assign(globalThis, { veltradaSettings: { defaultLoginMode: 'manual', vostrelProvince: '991', backend: `${location.origin}/backend/${world}/` } })

doubleTap.soon = 0

// A sheet that rises stands still for its first frames, so a press would be taken for safe, and end on what comes under it.
document.head.appendChild(document.createElement('style')).textContent = `
  .van-popup-slide-bottom-enter-from { transform: none !important }
  .van-popup-slide-right-enter-from { transform: translate3d(0, -50%, 0) !important }
`

// A busy machine is slow, not wrong: every wait has the same long patience, which only a failing test uses up.
const { waitFor } = vi
vi.waitFor = (check, options) => waitFor(check, { ...typeof options === 'object' && options, timeout: 15_000 })

// What a page of one test still asks must not take the answer that the next test arranges.
let asking = 0
let lastAsked = 0
const { fetch } = window
let sent = 0
/** Numbers the calls to the backend: two that go out together may arrive the other way round. */
const send = (...[url, options]: Parameters<typeof fetch>) =>
  fetch(url, String(url).includes('/backend/') ? { ...options, headers: { ...options?.headers as Record<string, string>, 'X-Sent': String(++sent) } } : options)
/** `VITE_SLOW=250` has every answer of the backend come so many milliseconds later, which shows the tests that race. */
const slow = Number(import.meta.env.VITE_SLOW)
async function late(url: string, coming: Promise<Response>) {
  const answer = await coming
  if (slow && url.includes('/backend/') && !url.includes(`/${world}/sandbox/`)) await new Promise(done => setTimeout(done, slow))
  return answer
}
window.fetch = async (...given) => {
  asking++
  lastAsked = performance.now()
  try {
    return await unlessHeld(String(given[0]), late(String(given[0]), send(...given)))
  } finally {
    asking--
  }
}
const quiet = async () => {
  const until = performance.now() + 1000
  do await new Promise(done => setTimeout(done, 10))
  while ((asking || performance.now() - lastAsked < 40) && performance.now() < until)
}

afterEach(async () => {
  releaseAll()
  if (lastAsked) {
    await quiet()
    await send(`${location.origin}/backend/${world}/sandbox/forget`)
    lastAsked = 0
  }
  document.querySelectorAll('[data-test-host]').forEach(host => host.remove())
})
