// Draws the pictures that code or server data name by path, so that they look like one family.
//   node scripts/pictures.mjs [WORD …]    draws every row of pictures.txt, or those whose path holds one of the words
// A row: path under public/, form, symbol of the Tabler set ("-" for none), colour, size on the page in pixels (drawn threefold).
// Forms: plain   the symbol alone                          tile  on a tint of its colour, as menus have it
//        disc    white on a round ground                   pin   a marker whose point is the place; without symbol it has a hole
//        dot     the user's own position                   ground  a background; two colours "#a,#b" run from top to bottom, the size may be 8x80
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { icons } from '@iconify-json/tabler'
import { chromium } from 'playwright'
import { browserPath } from './browser.mjs'

function symbol(name, colour, size, y = (48 - size) / 2) {
  if (name === '-') return ''
  const body = (icons.icons[name] ?? icons.icons[icons.aliases?.[name]?.parent])?.body
  if (!body) throw new Error(`the set has no symbol "${name}"`)
  return `<svg x="${(48 - size) / 2}" y="${y}" width="${size}" height="${size}" viewBox="0 0 24 24" color="${colour}">${body}</svg>`
}

const forms = {
  plain: (name, colour) => symbol(name, colour, 46),
  tile: (name, colour) => `<rect width="48" height="48" rx="11" fill="${colour}" opacity=".09"/>${symbol(name, colour, 26)}`,
  disc: (name, colour) => `<circle cx="24" cy="24" r="23" fill="${colour}"/>${symbol(name, '#fff', 30)}`,
  pin: (name, colour) => `<path d="M24 46C19 40 8 30 8 18a16 16 0 0 1 32 0C40 30 29 40 24 46Z" fill="${colour}"/>${name === '-' ? '<circle cx="24" cy="18" r="6" fill="#fff"/>' : symbol(name, '#fff', 22, 7)}`,
  dot: (_name, colour) => `<circle cx="24" cy="24" r="22" fill="${colour}" opacity=".18"/><circle cx="24" cy="24" r="16" fill="#fff"/><circle cx="24" cy="24" r="11" fill="${colour}"/>`,
  ground: (_name, colour) => {
    const [from, to = from] = colour.split(',')
    return `<linearGradient id="g" x2="0" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient><rect width="48" height="48" fill="url(#g)"/>`
  },
}

function draw(row) {
  const [path, form, name, colour, size] = row.split(/\s+/)
  const [width, height = width] = size.split('x').map(side => side * 3)
  // A tall marker loses the room beside it instead of being stretched.
  const box = form === 'pin' && height > width ? `${24 - 24 * width / height} 0 ${48 * width / height} 48` : '0 0 48 48'
  try {
    return { path, width, height, svg: `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${box}" preserveAspectRatio="none">${forms[form](name, colour)}</svg>` }
  } catch (fault) {
    throw new Error(`${path}: ${fault.message}`)
  }
}

const words = process.argv.slice(2)
const rows = readFileSync(new URL('pictures.txt', import.meta.url), 'utf8').split('\n').filter(row => row.startsWith('/'))
const pictures = rows.map(draw).filter(({ path }) => !words.length || words.some(word => path.includes(word)))
const twice = pictures.find(({ path }, i) => pictures.findIndex(other => other.path === path) < i)
if (twice) throw new Error(`${twice.path} stands in two rows`)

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

pictures.forEach(({ path }, i) => {
  const file = join('public', path)
  mkdirSync(dirname(file), { recursive: true })
  writeFileSync(file, drawn[i], 'base64')
})
console.log(`${pictures.length} pictures drawn`)
