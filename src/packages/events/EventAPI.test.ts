/*
 * Runs calls of `EventAPI` against the test client and compares the recorded requests with the
 * expected method, path, query and body.
 */
import { expect, test } from 'vitest'
import { calls } from '@/testing/client'
import { signIn } from '@/testing/signIn'
import { EventAPI } from './EventAPI'

test('what the service adds to the paths and bodies of its callers', async () => {
  await signIn('county-3')
  const types = 'road-event/stream/eventType/getStreamEventTypeList'
  // Numbers are expected as text in a query but stay numbers in a body. A type code of null is
  // left out of the query.
  const cases: [send: () => Promise<unknown>, method: string, path: string, query: object, body: unknown][] = [
    [() => EventAPI.getStreamEventTypeList(), 'POST', types, {}, {}],
    [() => EventAPI.getStreamEventTypeList(null, 5), 'POST', types, { stateTypeInt: '5' }, {}],
    [() => EventAPI.getStreamEventTypeList('108835', 5), 'POST', types, { eventTypeCode: '108835', stateTypeInt: '5' }, {}],
    [() => EventAPI.checkReport(), 'GET', 'road-event/event/checkReport', {}, null],
    [() => EventAPI.checkReport({ stateType: 5 }), 'GET', 'road-event/event/checkReport', { stateType: '5' }, null],
    [() => EventAPI.withdrawByUser(12), 'POST', 'road-event/event/withdrawByUser', {}, { eventId: 12 }],
  ]
  // Sent one after another, so that the last recorded call belongs to the case at hand.
  for (const [send, method, path, query, body] of cases) {
    await send()
    // The session's own parameters are taken out of the query before it is compared.
    const { query: { authKey, sessionId, ...own }, ...call } = (await calls()).at(-1)!
    expect({ ...call, query: own }).toEqual({ method, path, query, body })
  }
})
