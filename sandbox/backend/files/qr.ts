/*
 * Writes a PNG by hand: the matrix of the QR code is blown up to grey pixels, compressed, and
 * wrapped in the three chunks that a PNG can't do without.
 */
import { crc32, deflateSync } from 'node:zlib'
import { encode } from 'uqr'

function chunk(type: string, data: Buffer) {
  const body = Buffer.concat([Buffer.from(type), data])
  const ends = Buffer.alloc(8)
  ends.writeUInt32BE(data.length, 0)
  // The checksum covers the type and the data, but not the length before them.
  ends.writeUInt32BE(crc32(body), 4)
  return Buffer.concat([ends.subarray(0, 4), body, ends.subarray(4)])
}

/** A QR code of the text as a PNG picture in Base64, without prefix. */
export function qrCode(text: string, scale = 6) {
  const { data, size } = encode(text, { border: 2 })
  const width = size * scale
  const head = Buffer.alloc(13)
  head.writeUInt32BE(width, 0)
  head.writeUInt32BE(width, 4)
  head[8] = 8 // one grey byte a pixel
  // Each row begins with a 0, PNG's mark for an unfiltered row. At scale 6, the pixels 0 to 5 show
  // module 0.
  const rows = Array.from({ length: width }, (_, y) => Buffer.from([0, ...Array.from({ length: width }, (_, x) => data[Math.floor(y / scale)][Math.floor(x / scale)] ? 0 : 255)]))
  return Buffer.concat([
    Buffer.from('89504e470d0a1a0a', 'hex'), chunk('IHDR', head), chunk('IDAT', deflateSync(Buffer.concat(rows))), chunk('IEND', Buffer.alloc(0)),
  ]).toString('base64')
}
