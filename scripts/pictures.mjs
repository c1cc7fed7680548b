// Draws the pictures that code or server data name by path, so that they look like one family.
//   node scripts/pictures.mjs [WORD …]    draws every row of pictures.txt, or those whose path holds one of the words
// A row: path under public/, form, symbol of the Tabler set ("-" for none), colour, size on the page in pixels (drawn threefold).
// Forms: plain   the symbol alone                          tile  on a tint of its colour, as menus have it
//        disc    white on a round ground                   pin   a marker whose point is the place; without symbol it has a hole
//        dot     the user's own position                   ground  a background; two colours "#a,#b" run from top to bottom, the size may be 8x80
//        car     a vehicle from above, 2 to 1: facing east, or north when it is tall
//        pad     four arrows in a ring; in place of a symbol, the one that is pressed (up, right, down, left)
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
  car: (_name, colour, tall) => `<g transform="rotate(${tall ? -90 : 0} 24 24)">
    <rect x="1" y="13" width="46" height="22" rx="6.5" fill="${colour}" stroke="#fff" stroke-width="2"/>
    <path d="M31 17l7-1q3 8 0 16l-7-1q1.5-7 0-14Z" fill="#1B2333"/><rect x="5" y="17" width="18" height="14" rx="2" fill="#fff" opacity=".45"/>
    <path d="M27 18v12M44 17.5v2m0 9v2" stroke="#fff" stroke-width="2" stroke-linecap="round"/></g>`,
  pad: (pressed, colour) => `<circle cx="24" cy="24" r="23.5" fill="#fff" stroke="#DCE4F2" stroke-width=".3"/>${['up', 'right', 'down', 'left'].map((way, i) => `
    <g transform="rotate(${i * 90} 24 24)"><path d="M24 24 7.4 7.4a23.5 23.5 0 0 1 33.2 0Z" fill="${way === pressed ? colour : 'none'}" stroke="#EEF1F6" stroke-width=".25"/>
    <path d="m21 10 3-3 3 3" fill="none" stroke="${way === pressed ? '#fff' : colour}" stroke-linecap="round" stroke-linejoin="round"/></g>`).join('')}
    <circle cx="24" cy="24" r="8" fill="#F3F5F9" stroke="#DCE4F2" stroke-width=".3"/>${symbol('device-cctv', '#9AA3B2', 7)}`,
  ground: (_name, colour) => {
    const [from, to = from] = colour.split(',')
    return `<linearGradient id="g" x2="0" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient><rect width="48" height="48" fill="url(#g)"/>`
  },
}

function draw(row) {
  const [path, form, name, colour, size] = row.split(/\s+/)
  const [width, height = width] = size.split('x').map(side => side * 3)
  // A tall marker loses the room beside it instead of being stretched.
  const tall = height > width
  const narrowed = `${24 - 24 * width / height} 0 ${48 * width / height} 48`
  const box = tall && (form === 'pin' || form === 'car') ? narrowed : form === 'car' ? '0 12 48 24' : '0 0 48 48'
  try {
    return { path, width, height, svg: `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${box}" preserveAspectRatio="none">${forms[form](name, colour, tall)}</svg>` }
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
const drawn = await page.evaluate(pictures => Promise.all(pictures.map(async ({ path, svg, width, height }) => {
  const image = new Image(width, height)
  image.src = `data:image/svg+xml,${encodeURIComponent(svg)}`
  await image.decode()
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  canvas.getContext('2d').drawImage(image, 0, 0, width, height)
  return canvas.toDataURL(path.endsWith('.jpg') ? 'image/jpeg' : 'image/png').split(',')[1]
})), pictures)
await browser.close()

pictures.forEach(({ path }, i) => {
  const file = join('public', path)
  mkdirSync(dirname(file), { recursive: true })
  writeFileSync(file, drawn[i], 'base64')
})
console.log(`${pictures.length} pictures drawn`)
