/*
 * Asks the tile service over HTTP for single tiles, and checks its refusals and that ground and
 * names come apart.
 */
import { expect, test } from 'vitest'

/**
 * A request that is accepted as it stands; each case overrides one entry or adds one. The key
 * passes because "a" is a hexadecimal digit.
 */
const tile = { Service: 'WMTS', Request: 'GetTile', Layer: 'vec', TileMatrixSet: 'w', TileMatrix: '11', TileRow: '878', TileCol: '1698', tk: 'a'.repeat(32) }
const ask = (layer: string, changes: object = {}) => fetch(`/tile-service/t0/${layer}_w/wmts?${new URLSearchParams({ ...tile, Layer: layer, ...changes })}`)

test.each([['no key', { tk: '' }, 403], ['a session', { authKey: 'x' }, 400], ['no row', { TileRow: 'x' }, 400]])(
  'the tile service refuses a request with %s', async (_, changes, status) => {
    expect((await ask('vec', changes)).status).toBe(status)
  })

test('the ground has no names, and the names no ground', async () => {
  const [ground, names] = await Promise.all(['img', 'cia'].map(async layer => (await ask(layer)).text()))
  expect([ground, names].map(picture => [picture.includes('H256V256'), picture.includes('>云溪镇<')])).toEqual([[true, false], [false, true]])
})
