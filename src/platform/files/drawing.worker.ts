/*
 * Redraws a picture away from the page's thread: a message brings file and wish, and the answer is
 * the redrawn picture, or null when a step fails.
 */
import { draw, fittedSize, type Redrawing, type Redrawn } from './drawing'

async function redraw(file: Blob, wish: Redrawing): Promise<Redrawn> {
  const picture = await createImageBitmap(file)
  const size = fittedSize(picture, wish)
  const canvas = new OffscreenCanvas(size.width, size.height)
  draw(canvas, picture, wish)
  picture.close()
  const blob = await canvas.convertToBlob({ type: wish.type, quality: wish.quality })
  // Gives the pixels' memory back without waiting for garbage collection.
  canvas.width = canvas.height = 0
  return { blob, ...size }
}

self.addEventListener('message', async ({ data: { file, wish } }) => self.postMessage(await redraw(file, wish).catch(() => null)))
