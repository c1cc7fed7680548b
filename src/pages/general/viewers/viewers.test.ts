/*
 * Opens the picture viewer over a plain first page and hands it the pictures through the channel
 * that `openPage` returns. Touches are built by hand to try pinching and tapping, and the number
 * of open pages tells whether the viewer has closed.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { openPage, openPages } from '@/platform/pages'
import { settings } from '@/settings'
import { openClient } from '@/testing/client'

/**
 * 'a' stands at index 0 and again at 2, for the test of repeated pictures.
 */
const urls = ['a', 'b', 'a', 'c'].map(name => `${settings.backend}files/${name}.jpg`)
const start = () => openClient('', '/test/first', [{ path: '/test/first', title: '首页', load: async () => ({ default: { render: () => '首页' } }) }])

/** Fingers on the picture: each step gives their places. */
function fingers(target: Element, ...steps: [x: number, y: number][][]) {
  // The index serves as identifier, so a finger keeps its identity from step to step.
  const touches = (places: [number, number][]) => places.map(([clientX, clientY], identifier) => new Touch({ identifier, target, clientX, clientY }))
  const send = (type: string, now: Touch[], changed: Touch[]) => target.dispatchEvent(new TouchEvent(type, { bubbles: true, cancelable: true, touches: now, targetTouches: now, changedTouches: changed }))
  steps.forEach((places, i) => send(i ? 'touchmove' : 'touchstart', touches(places), touches(places)))
  // When the fingers lift, no touches remain; their last places go into `changedTouches`.
  send('touchend', [], touches(steps.at(-1)!))
}

test('opens at a picture, enlarges it between two fingers, and goes back on a tap', async () => {
  await start()
  const channel = await openPage('/pages/general/ImageToPreview')
  channel.emit('ImageToPreview', { urls, index: 3 })
  await expect.element(page.getByText('4 / 4')).toBeVisible()
  const picture = () => document.querySelector<HTMLImageElement>(`img[src="${urls[3]}"]`)!
  // The picture must be loaded and laid out before its width is measured.
  await vi.waitFor(() => expect(picture().naturalWidth).toBe(480))
  await vi.waitFor(() => expect(document.querySelector('.van-image__loading')).toBeNull())
  const width = picture().getBoundingClientRect().width
  expect(width).toBe(375)

  // The distance between the fingers grows from 50 to 150, hence three times the width.
  fingers(picture(), [[150, 400], [200, 400]], [[100, 400], [250, 400]])
  await vi.waitFor(() => expect(picture().getBoundingClientRect().width).toBeCloseTo(width * 3, 0))
  expect(openPages()).toHaveLength(2)
  // A pause keeps the coming tap apart from the pinch.
  await new Promise(done => setTimeout(done, 300))
  fingers(picture(), [[180, 400]])
  await vi.waitFor(() => expect(openPages()).toHaveLength(1))
})

test('opened anew, without its pictures, it can still be left', async () => {
  await start()
  // Nothing is emitted on the channel, so the viewer has no pictures.
  await openPage('/pages/general/ImageToPreview')
  await page.getByRole('button', { name: '返回上一页' }).click()
  await vi.waitFor(() => expect(openPages()).toHaveLength(1))
})

test('a picture that stands twice opens at its first place', async () => {
  await start()
  const channel = await openPage('/pages/general/ImageToPreview')
  // Index 2 is the second 'a', and the viewer shows place 1 of 4.
  channel.emit('ImageToPreview', { urls, index: 2 })
  await expect.element(page.getByText('1 / 4')).toBeVisible()
})
