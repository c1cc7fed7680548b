// Runs in a worker and on the page's thread alike, so it imports nothing.

/** Lines of text for the bottom left corner of a picture. */
export interface Caption { lines: string[]; colour: string; fontSize: number }

/** How a picture is drawn anew. It keeps its proportions and is never enlarged. */
export interface Redrawing {
  /** Of the result; a browser that can't write this type writes PNG. */
  type: string
  quality?: number
  maxWidth?: number
  maxHeight?: number
  /** Slower; for a picture that is made many times smaller. */
  smooth?: boolean
  caption?: Caption
}

export interface Size { width: number; height: number }
export interface Redrawn extends Size { blob: Blob }

export function fittedSize({ width, height }: Size, { maxWidth = Infinity, maxHeight = Infinity }: Redrawing): Size {
  const scale = Math.min(1, maxWidth / width, maxHeight / height)
  return { width: Math.max(1, Math.floor(width * scale)), height: Math.max(1, Math.floor(height * scale)) }
}

/** A caption's measures hold for a shorter side of up to this many pixels, and grow with a longer one. */
const PLAIN_SIDE = 750

/** The last line stands one line height above the lower edge. */
export function captionLayout({ width, height }: Size, { lines, fontSize }: Omit<Caption, 'colour'>) {
  const scale = Math.max(1, Math.min(width, height) / PLAIN_SIDE)
  return {
    font: fontSize * scale,
    left: 20 * scale,
    blur: 5 * scale,
    offset: 2 * scale,
    baselines: lines.map((_, i) => height - (lines.length - i) * (fontSize + 5) * scale),
  }
}

/** Fills the canvas with the picture. */
export function draw(canvas: HTMLCanvasElement | OffscreenCanvas, picture: CanvasImageSource, { smooth, caption }: Redrawing) {
  // It is only read back: a copy in the graphics memory would be one more for nothing.
  const pen = (canvas as OffscreenCanvas).getContext('2d', { willReadFrequently: true })!
  if (smooth) pen.imageSmoothingQuality = 'medium'
  pen.drawImage(picture, 0, 0, canvas.width, canvas.height)
  if (!caption) return
  const { font, left, blur, offset, baselines } = captionLayout(canvas, caption)
  pen.font = `${font}px sans-serif`
  pen.fillStyle = caption.colour
  pen.shadowColor = '#000'
  pen.shadowBlur = blur
  pen.shadowOffsetX = pen.shadowOffsetY = offset
  caption.lines.forEach((line, i) => pen.fillText(line, left, baselines[i], canvas.width - left))
}
