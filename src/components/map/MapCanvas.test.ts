/*
 * Lets the map script fail twice by changing its address in the shared settings, then puts the
 * address back and expects the next try to succeed. Lastly a canvas is unmounted before it has
 * loaded.
 */
import { expect, it, vi } from 'vitest'
import { page } from 'vitest/browser'
import { liveMaps } from '@/platform/map'
import { settings } from '@/settings'
import { mountOnPage } from '@/testing/mountOnPage'
import MapCanvas from './MapCanvas.vue'

it('offers a new try when the script can\'t be fetched', async () => {
  const { script } = settings.map
  settings.map.script = 'http://localhost:1/maps'
  const complete = vi.fn()
  const { root, unmount } = mountOnPage(MapCanvas, { class: 'h-full', onComplete: complete })
  const again = page.getByRole('button', { name: '地图加载失败' })
  // This try fails too, so the button has to come back.
  await again.click()
  await expect.element(again).toBeVisible()
  expect(complete).not.toHaveBeenCalled()

  settings.map.script = script
  await again.click()
  await vi.waitFor(() => expect(complete).toHaveBeenCalledOnce())
  expect(again.query()).toBeNull()
  expect(root.querySelectorAll('canvas').length).toBeGreaterThan(0)

  // Gone before it has loaded: nothing is left.
  unmount()
  mountOnPage(MapCanvas).unmount()
  // Gives a late load the time to create a map wrongly.
  await new Promise(done => setTimeout(done, 200))
  expect(liveMaps()).toHaveLength(0)
  expect(complete).toHaveBeenCalledOnce()
})
