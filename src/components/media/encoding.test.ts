/*
 * Checks how pictures are shrunk, turned upright, stamped and converted to and from base64, by
 * decoding real images and comparing sizes and pixels. It therefore needs an environment that
 * truly decodes and draws. Test photos get their orientation note from a helper that splices bytes
 * into a JPEG, and results are loaded again before they are measured. The stamp test also takes
 * browser features away for one call and must give them back before it reads pixels.
 */
import { describe, expect, onTestFinished, test, vi } from 'vitest'
import { loadPicture, redrawPicture, UnreadableFile } from '@/platform/files'
import { captionLayout } from '@/platform/files/drawing'
import { pictureFile } from '@/testing/files'
import { addImageWatermark } from './AssetsUtil'
import { base64ToBlob, compressFilesToDataURLs, compressPicture, filesToBase64, stripDataURLPrefix } from './BlobFileToBase64'

const sizeOf = async (url: string) => {
  const { naturalWidth, naturalHeight } = await loadPicture(url)
  return [naturalWidth, naturalHeight]
}

/** The same picture with a camera's note on how to turn it; 6, held upright, says "by a quarter". */
async function turned(file: File, how = 6, little = false) {
  const note = little ? `45786966000049492a0008000000010012010300010000000${how}00000000000000` : `4578696600004d4d002a0000000800010112000300000001000${how}000000000000`
  // The length field counts its own two bytes too: a note of 64 hex digits is 32 bytes, so 34 is
  // written, as 0022.
  const bytes = Uint8Array.from(`ffe1${(note.length / 2 + 2).toString(16).padStart(4, '0')}${note}`.match(/../g)!, pair => Number.parseInt(pair, 16))
  // The segment goes right behind the JPEG's two-byte start marker, so this works for JPEG files
  // only.
  return new File([file.slice(0, 2), bytes, file.slice(2)], file.name, { type: file.type })
}

describe('pictures for upload', () => {
  // The height is brought down to 1080 and the width follows, 4000 × 1080 / 3000 = 1440; a picture
  // that already fits isn't enlarged.
  test.each([
    [4000, 3000, 1440, 1080],
    [1000, 3000, 360, 1080],
    [1280, 720, 1280, 720],
  ])('%i × %i becomes %i × %i', async (width, height, ...small) => {
    const [url] = await compressFilesToDataURLs([await pictureFile('a.jpg', width, height)])
    expect(url).toMatch(/^data:image\/jpeg;base64,/)
    expect(await sizeOf(url)).toEqual(small)
  })

  test('come in the order of the list, without what the server has; other files stay as they are', async () => {
    const files = [await pictureFile('big.jpg', 4000, 3000), { path: 'https://road.example/old.jpg' }, new File(['路'], 'note.txt', { type: 'text/plain' }), new File(['no picture'], 'broken.jpg', { type: 'image/jpeg' })]
    const records = await filesToBase64(files)
    expect(records.map(record => record.fileName)).toEqual(['big.jpg', 'note.txt', 'broken.jpg'])
    expect((await filesToBase64([new File([await pictureFile()], 'plan.gif', { type: 'image/gif' })]))[0].fileName).toBe('plan.png')
    // The character is three bytes in UTF-8 (e8 b7 af), which make exactly four base64 digits
    // without padding.
    expect(records[1].base64Code).toBe('data:text/plain;base64,6Lev')
    expect(atob(stripDataURLPrefix(records[2].base64Code))).toBe('no picture')
    // Content that can't be decoded passes through unchanged, but an empty file fails the whole
    // call.
    await expect(filesToBase64([new File([], 'gone.jpg', { type: 'image/jpeg' })])).rejects.toBeInstanceOf(UnreadableFile)
  })

  test('a low quality never makes a file larger, and a phone photo stays upright', async () => {
    const photo = await turned(await pictureFile('a.jpg', 400, 300))
    expect(await sizeOf(await compressPicture(photo))).toEqual([300, 400])
    const dot = await pictureFile('dot.png', 1, 1, 'image/png')
    // Base64 length depends on the byte count alone, so filler of the same size gives the limit.
    expect((await compressPicture(dot)).length).toBeLessThanOrEqual(`data:image/png;base64,${btoa('x'.repeat(dot.size))}`.length)
  })
})

test('a photo is turned as its camera says, whatever the web view does by itself', async () => {
  /** Brightness in a coarse grid, so that one wrong corner shows. */
  async function look(source: string) {
    const picture = await loadPicture(source)
    const pen = new OffscreenCanvas(6, 6).getContext('2d')!
    pen.drawImage(picture, 0, 0, 6, 6)
    // The drawing is grey throughout, so the green channel alone tells the brightness: 36 values
    // behind the two sizes.
    return [picture.naturalWidth, picture.naturalHeight, ...pen.getImageData(0, 0, 6, 6).data.filter((_, i) => i % 4 === 1)]
  }
  const canvas = Object.assign(document.createElement('canvas'), { width: 60, height: 40 })
  const pen = canvas.getContext('2d')!
  // White must come first, as the later patches cover it. Black and grey in two corners make all
  // eight orientations look different.
  for (const [colour, x, width, height] of [['#fff', 0, 60, 40], ['#000', 0, 20, 20], ['#888', 40, 20, 20]] as const) {
    pen.fillStyle = colour
    pen.fillRect(x, 0, width, height)
  }
  const photo = new File([await new Promise<Blob>(done => canvas.toBlob(blob => done(blob!), 'image/jpeg', 1))], 'a.jpg', { type: 'image/jpeg' })
  for (let how = 1; how <= 8; how++) {
    const noted = await turned(photo, how, how % 2 === 0)
    // The browser's own display of the noted photo is the yardstick for the redrawn copy.
    const expected = await look(URL.createObjectURL(noted))
    const { blob, width, height } = await redrawPicture(noted, { type: 'image/png' })
    const drawn = await look(URL.createObjectURL(blob))
    expect([width, height], `note ${how}`).toEqual(how > 4 ? [40, 60] : [60, 40])
    // The tolerance absorbs small decoding and scaling differences; a misplaced corner would
    // differ by 100 or more.
    expect(Math.max(...drawn.map((part, i) => Math.abs(part - expected[i]))), `note ${how}`).toBeLessThan(12)
  }
})

test('data URLs turn back into files', async () => {
  // The doubled backslash leaves a JSON-style escape in the text, which must be read as a slash:
  // the digits are then AQID//8=.
  const blob = base64ToBlob('data:image/png;base64,AQID\\u002f/8=')!
  expect(blob.type).toBe('image/png')
  expect([...new Uint8Array(await blob.arrayBuffer())]).toEqual([1, 2, 3, 255, 255])
  expect(['', null, 'AQID', 'data:audio/mp3;base64,*'].map(base64ToBlob)).toEqual([null, null, null, null])
  expect(stripDataURLPrefix('no prefix')).toBe('no prefix')
})

// These cases fit a scale of the shorter side / 750, but at least 1. For 4000 × 3000 that is 4:
// the last baseline is 3000 - 80 = 2920, and the others lie 80 apart above it.
test.each([
  [750, 1080, { font: 15, left: 20, blur: 5, offset: 2, baselines: [1000, 1020, 1040, 1060] }],
  [400, 300, { font: 15, left: 20, blur: 5, offset: 2, baselines: [220, 240, 260, 280] }],
  [4000, 3000, { font: 60, left: 80, blur: 20, offset: 8, baselines: [2680, 2760, 2840, 2920] }],
  [3000, 4000, { font: 60, left: 80, blur: 20, offset: 8, baselines: [3680, 3760, 3840, 3920] }],
])('the measures of a stamp on %i × %i', (width, height, layout) => {
  expect(captionLayout({ width, height }, { lines: ['a', 'b', 'c', 'd'], fontSize: 15 })).toEqual(layout)
})

test.each([
  ['in a worker', '', 0],
  ['in a web view without a canvas for workers', 'OffscreenCanvas', 1],
  ['in a web view that starts no worker', 'Worker', 1],
])('the stamp lies in the lower left corner of the whole, upright photo: %s', async (_, lacking, drawnOnPage) => {
  const photo = URL.createObjectURL(await turned(await pictureFile('a.jpg', 2250, 1500)))
  // Set up only after the photo exists, so that an export made while preparing it isn't counted.
  const exported = vi.spyOn(HTMLCanvasElement.prototype, 'toBlob')
  onTestFinished(() => exported.mockRestore())
  if (lacking) vi.stubGlobal(lacking, undefined)
  const seen: number[] = []
  // The stubs go even when the call fails; the pixel check below needs OffscreenCanvas again.
  const { tempFilePath, idx } = await addImageWatermark(photo, ({ width, height }) => seen.push(width, height), 'white', 15, ['拍摄账号: 林晓舟', '拍摄桩号: K12+300'], 3)
    .finally(vi.unstubAllGlobals)
  expect(exported).toHaveBeenCalledTimes(drawnOnPage)
  expect([...seen, idx]).toEqual([1500, 2250, 3])
  const stamped = await loadPicture(tempFilePath)
  expect([stamped.naturalWidth, stamped.naturalHeight]).toEqual([1500, 2250])
  const pen = new OffscreenCanvas(1500, 2250).getContext('2d')!
  pen.drawImage(stamped, 0, 0)
  // Counts pixels whose red part is nearly full, in a band across the whole width.
  const white = (top: number, height: number) => {
    const { data } = pen.getImageData(0, top, 1500, height)
    return data.filter((part, i) => i % 4 === 0 && part > 240).length
  }
  // Twice the plain size: the first line stands on 2170.
  expect(white(2140, 35)).toBeGreaterThan(100)
  // No pixel above the caption may be that bright, which also shows that the test picture itself
  // has none there.
  expect(white(0, 2130)).toBe(0)
  await expect(addImageWatermark('blob:none', null, 'white', 15, [], 0)).rejects.toBeInstanceOf(UnreadableFile)
})
