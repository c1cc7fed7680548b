/*
 * Checks what BridgeApi puts on the wire: the path chosen for a save, the query and body of a
 * request, and the two shapes in which a list can come back. Most cases send a real call through
 * the test client and then inspect the recorded request. The export test replaces fetch instead,
 * because it needs bytes as an answer.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { CulvertApi } from '@/packages/culvert/CulvertApi'
import { calls } from '@/testing/client'
import { signIn } from '@/testing/signIn'
import { BridgeApi } from './BridgeApi'

beforeEach(() => signIn('county-1'))

/**
 * Takes the latest recorded call, so calls must run one after another; two at once could be
 * mistaken for each other.
 */
async function sent(call: Promise<unknown>) {
  await call
  return (await calls()).at(-1)!
}

// The id decides by truthiness: 7 and '7' update, while 0, the empty text, null and undefined all
// add.
test.each([[7, true], ['7', true], [0, false], ['', false], [null, false], [undefined, false]])('the id %j: an update is %j', async (id, updates) => {
  const patrol = await sent(BridgeApi.saveBridgeTunnelInspect({ id: id as number, imgurls: [], updateImageUrls: '' }))
  expect(patrol.path).toBe(`RoadBridgeTunnelInspectController/${updates ? 'update' : 'add'}BridgeTunnelInspect`)
  const inspection = await sent(BridgeApi.saveBridgeExamineRecord({ id, diseasePart: [] }))
  expect(inspection.path).toBe(`roadBridgeExamineRecord/${updates ? 'updateExamineIdDetail' : 'insert'}`)
})

test('the page of patrols is always of bridges; a deletion has its id in the query', async () => {
  // The kind '隧道' is passed on purpose, and the body must still name '桥梁'.
  expect((await sent(BridgeApi.getBridgeInspectPage(2, 10, 990123, 2, '隧道', 102, null, null, '北'))).body).toEqual({
    pageNo: 2, pageSize: 10, areaid: 990123, areaLevel: 2, checkObjectType: '桥梁', detailType: 102, startTime: null, endTime: null, keyWord: '北',
  })
  const { method, query, body } = await sent(BridgeApi.deleteBridgeTunnelInspect(99999))
  expect([method, query.id, body]).toEqual(['POST', '99999', {}])
})

test('an export comes as bytes, the same list as rows', async () => {
  // Answers by the request's own isExcel flag, so the test also proves that the flag reaches the
  // body.
  const fetching = vi.spyOn(window, 'fetch').mockImplementation(async (_, { body } = {}) =>
    JSON.parse(String(body)).isExcel === 1 ? new Response(new Uint8Array([80, 75])) : Response.json({ code: 200, data: { list: [] } }))
  // The spy sits on the global window, so it has to be undone even when an expectation fails.
  onTestFinished(() => fetching.mockRestore())
  const query = { mainType: 2, detailType: 201, pageNo: 1, pageSize: 10 }
  for (const ask of [BridgeApi.getUserBridgeExaminePage, CulvertApi.getCulvertExamineRecordPage as typeof BridgeApi.getUserBridgeExaminePage]) {
    expect(await ask({ ...query, isExcel: 1 })).toBeInstanceOf(ArrayBuffer)
    expect(await ask({ ...query, isExcel: 2 })).toEqual({ code: 200, data: { list: [] } })
  }
})
