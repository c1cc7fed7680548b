/*
 * Turns the figures and names of a map scene into SVG text, one picture per tile. Ground and names
 * become separate pictures with the same frame, so one can lie over the other.
 */
import { nameEdge, sans, tileSize, type Figure, type Name } from '../map/script/scene.ts'

function figureTag({ path, fill = 'none', stroke, width = 1, dashed, clip }: Figure) {
  const line = stroke ? ` stroke="${stroke}" stroke-width="${width}"${dashed ? ' stroke-dasharray="5 5"' : ''}` : ''
  return `<path d="${path}" fill="${fill}"${line}${clip ? ' clip-path="url(#border)"' : ''}/>`
}

function nameTag({ text, x, y, size, bold, fill, plate }: Name) {
  // A name without a plate gets an edge instead, painted before the fill so that it does not eat
  // into the letters.
  const edge = plate ? '' : ` stroke="${nameEdge.colour}" stroke-width="${nameEdge.width}" paint-order="stroke"`
  const words = `<text x="${x}" y="${y}" dy=".36em" font-size="${size}" font-weight="${bold ? 600 : 400}" fill="${fill}"${edge}>${text}</text>`
  return (plate ? figureTag(plate) : '') + words
}

const tile = (content: string) => `<svg xmlns="http://www.w3.org/2000/svg" width="${tileSize}" height="${tileSize}" viewBox="0 0 ${tileSize} ${tileSize}" `
  + `stroke-linejoin="round" stroke-linecap="round" text-anchor="middle" font-family="${sans}">${content}</svg>`

/** Whatever is cut on a tile is cut at the same line, the county's border. */
export function groundTile(figures: Figure[]) {
  // The first clip found serves every clipped figure through the id "border"; if no figure has
  // one, no clipPath is written.
  const border = figures.find(({ clip }) => clip)?.clip
  return tile((border ? `<clipPath id="border"><path d="${border}"/></clipPath>` : '') + figures.map(figureTag).join(''))
}

export const nameTile = (names: Name[]) => tile(names.map(nameTag).join(''))
