/*
 * Checks that a type code leads to the right picture for its card, marker and filter, fallbacks
 * included, and that the named files are delivered.
 */
import { expect, test } from 'vitest'
import { pointCardPicture, pointFilterPicture, pointMarkerPicture, pointMarkerPictures } from './pointPictures'

const picturesOf = (code: string | number) => [pointCardPicture(code), pointMarkerPicture(code), pointFilterPicture(code)]

test.each([
  [1104, ['WC.png', 'select_wc.png', 'wc_tiny.png']],
  ['1128', ['cj_icon_ccss_cj.png', 'cj_icon_ccss_map.png', 'xinxidian.png']],
  ['1125', ['xinxidian.png', 'xuanzhong.png', 'xinxidian.png']],
])('each use of type %s has its picture or its own fallback', (code, names) => {
  expect(picturesOf(code)).toEqual(names.map(name => `/packages/dynamic/static/${name}`))
})

test('every picture that is named is there', async () => {
  // Code 0 has no entry, so the fallbacks are fetched too; the set drops repeated paths.
  for (const path of new Set([...Object.keys(pointMarkerPictures), 0].flatMap(picturesOf))) {
    expect((await fetch(path)).headers.get('content-type'), path).toBe('image/png')
  }
})
