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
  /** How the picture is turned on its way, in a camera's words: 1 (not at all) to 8; from 5 on its sides change places. */
  turn?: number
}

export interface Size { width: number; height: number }
export interface Redrawn extends Size { blob: Blob }

export function fittedSize(picture: Size, { maxWidth = Infinity, maxHeight = Infinity, turn = 1 }: Redrawing): Size {
  const [width, height] = turn > 4 ? [picture.height, picture.width] : [picture.width, picture.height]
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

/** For each `turn` where the picture's two axes lead on the canvas, and the corner where they begin. */
const turns = [
  [1, 0, 0, 1, 0, 0], [-1, 0, 0, 1, 1, 0], [-1, 0, 0, -1, 1, 1], [1, 0, 0, -1, 0, 1],
  [0, 1, 1, 0, 0, 0], [0, 1, -1, 0, 1, 0], [0, -1, -1, 0, 1, 1], [0, -1, 1, 0, 0, 1],
]

/** Fills the canvas with the picture. */
export function draw(canvas: HTMLCanvasElement | OffscreenCanvas, picture: CanvasImageSource, { smooth, caption, turn = 1 }: Redrawing) {
  // It is only read back: a copy in the graphics memory would be one more for nothing.
  const pen = (canvas as OffscreenCanvas).getContext('2d', { willReadFrequently: true })!
  if (smooth) pen.imageSmoothingQuality = 'medium'
  const { width, height } = canvas
  const [a, b, c, d, x, y] = turns[turn - 1]
  pen.setTransform(a, b, c, d, x * width, y * height)
  pen.drawImage(picture, 0, 0, turn > 4 ? height : width, turn > 4 ? width : height)
  pen.resetTransform()
  if (!caption) return
  const { font, left, blur, offset, baselines } = captionLayout(canvas, caption)
  pen.font = `${font}px sans-serif`
  pen.fillStyle = caption.colour
  pen.shadowColor = '#000'
  pen.shadowBlur = blur
  pen.shadowOffsetX = pen.shadowOffsetY = offset
  caption.lines.forEach((line, i) => pen.fillText(line, left, baselines[i], canvas.width - left))
}
