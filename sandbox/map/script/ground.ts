/*
 * Paints the base map as a Leaflet grid layer whose tiles are canvases. Leaflet asks createTile
 * for each tile, and draw paints the figures first and, in the standard look only, the names above
 * them. All layers share one scene, built when the module loads.
 */
import L from 'leaflet'
import { nameEdge, sans, sceneOf, tileSize, type Figure, type Look, type Name } from './scene.ts'

/** The base map of the map script: the county, painted tile by tile. */
const scene = sceneOf()

function paint(ctx: CanvasRenderingContext2D, figures: Figure[]) {
  let clipped: string | undefined
  for (const { path, fill, stroke, width = 1, dashed, clip } of figures) {
    // A clip can only be undone by restore, so neighbouring figures with the same clip share one
    // save and each change closes the one before.
    if (clip !== clipped) {
      if (clipped) ctx.restore()
      if (clip) {
        ctx.save()
        ctx.clip(new Path2D(clip))
      }
      clipped = clip
    }
    const outline = new Path2D(path)
    if (fill) {
      ctx.fillStyle = fill
      ctx.fill(outline)
    }
    if (stroke) {
      ctx.strokeStyle = stroke
      ctx.lineWidth = width
      ctx.setLineDash(dashed ? [5, 5] : [])
      ctx.stroke(outline)
    }
  }
  if (clipped) ctx.restore()
  // Otherwise the outlines of names would be dashed too.
  ctx.setLineDash([])
}

function write(ctx: CanvasRenderingContext2D, { text, x, y, size, bold, fill, plate }: Name) {
  ctx.font = `${bold ? 600 : 400} ${size}px ${sans}`
  if (plate) paint(ctx, [plate])
  else {
    ctx.lineWidth = nameEdge.width
    ctx.strokeStyle = nameEdge.colour
    // The edge goes first, so the fill covers its inner half.
    ctx.strokeText(text, x, y)
  }
  ctx.fillStyle = fill
  ctx.fillText(text, x, y)
}

function draw(canvas: HTMLCanvasElement, tile: L.Coords, look: Look) {
  const ratio = Math.min(2, window.devicePixelRatio || 1)
  // Setting the size resets the context, so scale and styles must follow it. On a screen with
  // ratio 3 the cap gives 2.
  canvas.width = canvas.height = tileSize * ratio
  const ctx = canvas.getContext('2d')!
  ctx.scale(ratio, ratio)
  ctx.lineJoin = ctx.lineCap = 'round'
  ctx.textAlign = 'center'
  ctx.textBaseline = 'middle'
  paint(ctx, scene.figures(tile, look))
  if (look === 'standard') for (const name of scene.names(tile)) write(ctx, name)
}

const Ground = L.GridLayer.extend({
  createTile(this: L.GridLayer & { options: { look: Look } }, coords: L.Coords) {
    const canvas = document.createElement('canvas')
    draw(canvas, coords, this.options.look)
    return canvas
  },
}) as unknown as new (options: L.GridLayerOptions & { look: Look }) => L.GridLayer

export const ground = (look: Look, zIndex = 1) => new Ground({ look, zIndex, tileSize, keepBuffer: 1, updateWhenZooming: false })
