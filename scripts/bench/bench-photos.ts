import 'virtual:uno.css'
import '../../src/styles/theme.css'
import { createPinia } from 'pinia'
import { createApp, h } from 'vue'
import { stampLines } from '../../src/components/media/AssetsUtil'
import MediaStrip from '../../src/components/media/MediaStrip.vue'
import { useMediaStrip, type MediaStripState } from '../../src/components/media/useMediaStrip'

export { watchFrames } from './frames'

/** A road of 4000 × 3000 pixels as a data URL, with the grain that makes a camera's file some megabytes large. */
export function drawPhoto() {
  const canvas = Object.assign(document.createElement('canvas'), { width: 4000, height: 3000 })
  const pen = canvas.getContext('2d')!
  for (const [colour, outline] of [['#9cc4ea', 'M0 0H4000V1200H0'], ['#5d8a4a', 'M0 1200H4000V3000H0'], ['#77797d', 'M1850 1200H2150L3900 3000H100']]) {
    pen.fillStyle = colour
    pen.fill(new Path2D(outline))
  }
  const pixels = pen.getImageData(0, 0, 4000, 3000)
  for (let at = 0; at < pixels.data.length; at += 4) {
    const grain = Math.random() * 20 - 10
    for (let part = at; part < at + 3; part++) pixels.data[part] += grain
  }
  pen.putImageData(pixels, 0, 0)
  return canvas.toDataURL('image/jpeg', 0.92)
}

let strip: MediaStripState

/** The photo row of a report. */
export function showStrip() {
  const setup = () => {
    strip = useMediaStrip({ stamp: () => stampLines('K12+300', '118.571,24.821') })
    return () => h(MediaStrip, { strip, size: 36 })
  }
  createApp({ setup }).use(createPinia()).mount(document.body.appendChild(document.createElement('div')))
}

export const stamped = () => strip.items.filter(item => item.path !== item.file?.path).length

/** What saving does before the request leaves; tells the length of its body. */
export const save = async () => JSON.stringify(await strip.uploads()).length
