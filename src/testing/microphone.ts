import { expect, vi } from 'vitest'
import { page } from 'vitest/browser'

/** Begins a recording, and waits until the microphone has delivered more than a second of sound. */
export async function speak() {
  const started = vi.spyOn(MediaRecorder.prototype, 'start')
  await page.getByRole('button', { name: '开始录音' }).click()
  await expect.poll(() => started.mock.contexts).toHaveLength(1)
  const [recorder] = started.mock.contexts as MediaRecorder[]
  started.mockRestore()
  let heard = 0
  recorder.addEventListener('dataavailable', ({ data }) => { heard += data.size })
  await expect.poll(() => heard).toBeGreaterThan(300_000)
}
