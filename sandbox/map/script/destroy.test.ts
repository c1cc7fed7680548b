/*
 * Destroys a map in mid-zoom and runs the timers left behind.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { Map } from './map.ts'

test('a map that is destroyed while it zooms leaves nothing running', async () => {
  const box = document.body.appendChild(document.createElement('div'))
  box.style.cssText = 'width: 300px; height: 300px'
  const map = new Map(box, { center: [118.5, 24.8], zoom: 12 })
  // Only setTimeout is faked; animation frames stay real.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  onTestFinished(() => {
    vi.useRealTimers()
    box.remove()
  })
  // Listens before the zoom is asked for, so its start can't be missed.
  const zooming = new Promise(done => map.leaflet.once('zoomanim', done))
  map.setZoom(13)
  await zooming
  map.destroy()
  expect(() => vi.runAllTimers()).not.toThrow()
})
