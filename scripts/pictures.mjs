// Draws the pictures that code or server data name by path, so that they look like one family.
//   node scripts/pictures.mjs [WORD …]    draws all rows of pictures.json, or those whose path holds one of the words
// A row: path    where it stands under public/, or a list of such places
//        symbol  a name of the Tabler set
//        shape   symbol (the default: nothing around it), tile (on a tint of its colour, as menus have it), solid (white on its colour),
//                disc (the same, round, with a white rim), pin (a place on the map, its point at the bottom), ground (a background without symbol)
//        colour  "#2E5BFE" when left out; a ground may have two, from top to bottom
//        size    in pixels, 72 when left out; [width, height] for a ground
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { icons } from '@iconify-json/tabler'
import { chromium } from 'playwright'
import { browserPath } from './browser.mjs'

const words = process.argv.slice(2)
const rows = JSON.parse(readFileSync(new URL('pictures.json', import.meta.url), 'utf8'))
const pathsOf = row => [row.path].flat()

function symbol({ symbol: name, path }, colour, size, x = (48 - size) / 2, y = x) {
  const body = (icons.icons[name] ?? icons.icons[icons.aliases?.[name]?.parent])?.body
  if (!body) throw new Error(`${path}: the set has no symbol "${name}"`)
  return `<svg x="${x}" y="${y}" width="${size}" height="${size}" viewBox="0 0 24 24" color="${colour}">${body}</svg>`
}

const shapes = {
  symbol: (row, colour) => symbol(row, colour, 46),
  tile: (row, colour) => `<rect width="48" height="48" rx="11" fill="${colour}" opacity=".09"/>${symbol(row, colour, 26)}`,
  solid: (row, colour) => `<rect width="48" height="48" rx="11" fill="${colour}"/>${symbol(row, '#fff', 30)}`,
  disc: (row, colour) => `<circle cx="24" cy="24" r="21.5" fill="${colour}" stroke="#fff" stroke-width="3"/>${symbol(row, '#fff', 26)}`,
  pin: (row, colour) => `<path d="M24 46.5C19 41 7.5 31 7.5 18.5a16.5 16.5 0 0 1 33 0C40.5 31 29 41 24 46.5Z" fill="${colour}" stroke="#fff" stroke-width="2.5"/>${symbol(row, '#fff', 21, 13.5, 8)}`,
  ground: (_row, from, to = from) => `<linearGradient id="g" x2="0" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient><rect width="48" height="48" fill="url(#g)"/>`,
}

function draw(row) {
  const shape = shapes[row.shape ?? 'symbol']
  if (!shape) throw new Error(`${row.path}: there is no shape "${row.shape}"`)
  const [width, height = width] = [row.size ?? 72].flat()
  const body = shape(row, ...[row.colour ?? '#2E5BFE'].flat())
  return { width, height, svg: `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 48 48" preserveAspectRatio="none">${body}</svg>` }
}

const known = new Set()
for (const path of rows.flatMap(pathsOf)) {
  if (known.has(path)) throw new Error(`${path} stands in two rows`)
  known.add(path)
}

const wanted = rows.filter(row => !words.length || pathsOf(row).some(path => words.some(word => path.includes(word))))
const pictures = wanted.map(draw)
const browser = await chromium.launch({ executablePath: await browserPath() })
const page = await browser.newPage()
const drawn = await page.evaluate(pictures => Promise.all(pictures.map(async ({ svg, width, height }) => {
  const image = new Image(width, height)
  image.src = `data:image/svg+xml,${encodeURIComponent(svg)}`
  await image.decode()
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  canvas.getContext('2d').drawImage(image, 0, 0, width, height)
  return canvas.toDataURL().split(',')[1]
})), pictures)
await browser.close()

wanted.forEach((row, i) => {
  for (const path of pathsOf(row)) {
    const file = join('public', path)
    mkdirSync(dirname(file), { recursive: true })
    writeFileSync(file, drawn[i], 'base64')
  }
})
console.log(`${wanted.flatMap(pathsOf).length} pictures drawn`)
