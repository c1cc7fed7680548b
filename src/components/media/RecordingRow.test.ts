/*
 * Plays recordings from rows on a mounted page and follows the sound elements behind them. A spy
 * on `play` collects each element that is started, so a test can see which of them still sound, or
 * send one an event.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { h } from 'vue'
import { settings } from '@/settings'
import { mountOnPage } from '@/testing/mountOnPage'
import RecordingRow from './RecordingRow.vue'

function showRows(...names: string[]) {
  const rows = () => names.map(name => h(RecordingRow, { url: `${settings.backend}files/${name}` }))
  const mounted = mountOnPage({ render: rows })
  // The sample is short and the machine may be slow: it goes round until a test lets it end.
  const start = HTMLMediaElement.prototype.play
  const play = vi.spyOn(HTMLMediaElement.prototype, 'play').mockImplementation(function (this: HTMLMediaElement) {
    this.loop = true
    return start.call(this)
  })
  onTestFinished(() => {
    play.mockRestore()
    mounted.unmount()
  })
  // `sounds` grows with each call of `play`, in the order of the calls, and not with the rows.
  return { ...mounted, row: (at: number) => page.getByRole('button', { name: '播放录音' }).nth(at), sounds: play.mock.contexts as HTMLAudioElement[] }
}

test('one recording plays at a time; a second tap begins it anew, and a covered page falls silent', async () => {
  const { row, sounds, page: host } = showRows('a.mp3', 'b.mp3')
  const sounding = () => sounds.map(sound => !sound.paused)
  expect(row(0).element().textContent).toBe('')
  await row(0).click()
  await expect.element(row(0)).toHaveTextContent(/^\d\d:\d\d\/00:0[1-9]$/)

  await row(1).click()
  await expect.element(row(0)).toHaveTextContent(/^00:0[1-9]$/)
  await row(1).click()
  // Three starts: a, b, and b anew. Had the second tap used the same element again, the last two
  // would both be true.
  expect(sounding()).toEqual([false, false, true])
  host.call('hide')
  expect(sounding()).not.toContain(true)
})

test('it tells that it waits, ends on its length, and tells a sound that cannot be played', async () => {
  const { row, sounds } = showRows('a.mp3', 'lost.bin')
  await row(0).click()
  await expect.element(row(0)).toHaveTextContent(/\/00:0[1-9]$/)
  sounds[0].dispatchEvent(new Event('waiting'))
  // Lets Vue draw the change before the text is read.
  await Promise.resolve()
  expect(row(0).element().textContent).toBe('加载中')
  // Without the loop the sound reaches its end, and the row returns to showing its length alone.
  sounds[0].loop = false
  await expect.poll(() => sounds[0].paused).toBe(true)
  await expect.element(row(0)).toHaveTextContent(/^00:0[1-9]$/)
  await row(1).click()
  await expect.element(row(1)).toHaveTextContent('播放出错')
})
