import { expect, vi } from 'vitest'
import { page } from 'vitest/browser'

/** Begins a recording, and waits until it has more than a second of sound. On a busy machine the recorder gives up its first way to the microphone for another. */
export async function speak() {
  const { default: Recorder } = await import('recorder-core/recorder.mp3.min')
  const heard = vi.spyOn(Recorder.prototype, 'envIn')
  await page.getByRole('button', { name: '开始录音' }).click()
  await expect.poll(() => heard.mock.calls.reduce((samples, [sound]) => samples + (sound as Int16Array).length, 0), { timeout: 60_000 }).toBeGreaterThan(75_000)
  heard.mockRestore()
}
