/*
 * Draws the SVG pictures of menu entries and banners when their path is asked for. menuPicture
 * writes symbol and colour into the path and drawMenuPicture reads them back, so a change to one
 * pattern must be made in the other too. No picture is stored.
 */
import { icons } from '@iconify-json/tabler'

/** Where the file server has the picture of a menu entry: a symbol on a tint of its colour. */
export const menuPicture = (symbol: string, colour: string) => `/menu/${symbol}_${colour.slice(1)}.svg`

export const banners = ['畅通每一公里', '雨后巡查 守护平安', '桥隧养护 久久为功']
/**
 * One gradient pair for each banner, in the same order; the pattern in drawMenuPicture admits only
 * 1 to 3, so a fourth banner needs all three changed.
 */
const skies = [['#0B3CDD', '#8CC0FF'], ['#0A6F8C', '#8FE0DC'], ['#4A32C8', '#B5B0FF']]

const drawBanner = (number: number) => `<svg xmlns="http://www.w3.org/2000/svg" width="1404" height="600" viewBox="0 0 702 300">
  <linearGradient id="sky" x2="1" y2=".6"><stop stop-color="${skies[number - 1][0]}"/><stop offset="1" stop-color="${skies[number - 1][1]}"/></linearGradient>
  <path fill="url(#sky)" d="M0 0h702v300H0z"/>
  <circle cx="${560 - number * 40}" cy="84" r="30" fill="#fff" opacity=".5"/>
  <path fill="#fff" opacity=".14" d="M0 236l120-74 84 48 130-104 118 92 96-58 154 92v68H0z"/>
  <path fill="#fff" opacity=".2" d="M0 300c140-70 250-22 380-56s210-60 322-28v84z"/>
  <path fill="none" stroke="#fff" stroke-opacity=".34" stroke-width="34" d="M300 312c120-24 170-70 250-84s110-14 170-6"/>
  <path fill="none" stroke="#fff" stroke-width="4" stroke-dasharray="20 16" d="M300 312c120-24 170-70 250-84s110-14 170-6"/>
  <text x="40" y="86" fill="#fff" font-size="38" font-weight="500" font-family="sans-serif">${banners[number - 1]}</text>
  <text x="40" y="128" fill="#fff" font-size="22" opacity=".85" font-family="sans-serif">云溪县公路事业发展中心</text>
</svg>`

export function drawMenuPicture(path: string) {
  const [, banner] = /banner-([1-3])\.svg$/.exec(path) ?? []
  if (banner) return Buffer.from(drawBanner(Number(banner)))
  // The path /menu/route_2E5BFE.svg gives route and 2E5BFE; the # that menuPicture cut off is put
  // back below.
  const [, symbol, colour] = /([a-z\d-]+)_([\da-f]{6})\.svg$/i.exec(path) ?? []
  // An unknown symbol falls back on the apps icon.
  const body = icons.icons[symbol]?.body ?? icons.icons.apps.body
  return Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" viewBox="0 0 48 48" color="#${colour}">
    <rect width="48" height="48" rx="11" fill="currentColor" opacity=".09"/>
    <svg x="11" y="11" width="26" height="26" viewBox="0 0 24 24">${body}</svg>
  </svg>`)
}
