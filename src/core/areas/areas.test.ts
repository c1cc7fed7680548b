/*
 * Tests the area list from two sides: the pure functions that search it and build trees from it,
 * and the loading that chooses between the shell's store, memory and the server. The loading tests
 * sign in at a test server, arrange its next answers and count its calls. A fake bridge on the
 * window plays the shell and records what reaches it.
 */
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { registerInterceptor } from '@/core/request'
import { useApplication, useToken } from '@/core/session'
import { calls } from '@/testing/client'
import {
  buildAreaTree, collectAreaChain, findAreasById, findAreasByName, getAreaById, getAreaPathText, getChildAreas, getP2VList, getRootArea, type P2VArea,
} from '.'

/**
 * The order matters: 石塘镇 (12) stands before 云溪镇 (11), so a result sorted by id or name would be
 * noticed.
 */
const areas: P2VArea[] = [
  { areaid: 990000, pAreaid: 0, name: '澜江省', level: 0 },
  { areaid: 990100, pAreaid: 990000, name: '临澜市', level: 1 },
  { areaid: 990124, pAreaid: 990100, name: '东屏县', level: 2 },
  { areaid: 990123, pAreaid: 990100, name: '云溪县', level: 2 },
  { areaid: 12, pAreaid: 990123, name: '石塘镇', level: 3 },
  { areaid: 11, pAreaid: 990123, name: '云溪镇', level: 3 },
  { areaid: 111, pAreaid: 11, name: '北湾村', level: 4 },
]

// Down to level 3 the village 111 is left out, so 云溪镇 has no `children`; without a limit it
// appears there. Below 990123 a limit of 2 leaves nothing, as the towns are of level 3.
test('the tree holds copies below its root, in the list\'s order and down to a level', () => {
  const towns = buildAreaTree(areas, '990123', 3)
  expect(towns).toEqual([{ ...areas[4], text: '石塘镇', value: 12 }, { ...areas[5], text: '云溪镇', value: 11 }])
  expect(buildAreaTree(areas, 990123)[1].children).toEqual([{ ...areas[6], text: '北湾村', value: 111 }])
  expect(buildAreaTree(areas, 0)[0].children![0].children!.map(node => node.text)).toEqual(['东屏县', '云溪县'])
  expect(buildAreaTree(areas, 990123, 2)).toEqual([])
  expect(areas[5]).not.toHaveProperty('children')
})

// `toBe` matters here: a look-up hands out the row of the list itself, not a copy as the tree
// does.
test('look-ups take ids as numbers and as texts', () => {
  expect(getAreaById(areas, '11')).toBe(areas[5])
  expect([findAreasById(areas, '11'), findAreasById(areas, 5), findAreasByName(areas, '石塘镇')]).toEqual([[areas[5]], [], [areas[4]]])
  expect(getAreaById(areas, 5)).toBeNull()
  expect(getChildAreas(areas, '990123')).toEqual([areas[4], areas[5]])
  // Climbs 111, 11, 990123, 990100, 990000 and ends at parent 0, which matches no row; the result
  // reads from the root down.
  expect(collectAreaChain(areas, 111, [])).toEqual([areas[0], areas[1], areas[3], areas[5], areas[6]])
  expect([getAreaPathText(areas, 990123), getAreaPathText(areas, 5)]).toEqual(['澜江省-临澜市-云溪县', ''])
  expect([getRootArea(areas), getRootArea([])]).toEqual([areas[0], {}])
})

/** The shell's store, and the messages that reached it. */
let store: Record<string, string>
let messages: string[]
// A fresh Pinia for each test starts without a list in memory, and the sign-in supplies the
// account that the store key is built from.
beforeEach(async () => {
  setActivePinia(createPinia())
  registerInterceptor()
  store = {}
  messages = []
  Object.assign(window, {
    _dsbridge: {
      // The message is JSON within JSON: the argument's `data` is itself a text holding type and
      // data. The answer to a read is nested in the same way, and a key that was never written
      // comes back without a value.
      call(_: string, text: string) {
        const { type, data } = JSON.parse(JSON.parse(text).data ?? '{}')
        messages.push(type)
        if (type === 'WRITE_OBJECT') store[data.key] = data.value
        return JSON.stringify({ data: type === 'READ_OBJECT' ? JSON.stringify({ data: { value: store[data.key] } }) : '' })
      },
    },
  })
  const answer = await fetch(`${useToken().baseURL}admin/login`, { method: 'POST', headers: { 'Content-Type': 'application/json' }, body: JSON.stringify({ account: 'county-1', password: 'road-1234', clientType: 'app' }) })
  useToken().signIn((await answer.json()).data)
})
// The window outlives a test, so the fake bridge has to be taken off again.
afterEach(() => { delete (window as any)._dsbridge })

/**
 * Sets what the test server does with the next request for the list: drop it, or answer with the
 * given body.
 */
const arrange = (next: object) => fetch(`${useToken().baseURL}sandbox/next`, { method: 'POST', body: JSON.stringify({ path: 'district/getP2VList', ...next }) })

// A failed request rejects and leaves memory as it was. An answer of code 500 or without rows is
// handed to the caller but doesn't count as good, so the next call asks the server again.
test('the list is fetched until it is good, then kept in memory', async () => {
  await arrange({ drop: true })
  await expect(getP2VList()).rejects.toBeDefined()
  expect(useApplication().p2vList).toBeNull()
  await arrange({ body: { code: 500, desc: '服务器忙' } })
  expect((await getP2VList()).desc).toBe('服务器忙')
  await arrange({ body: { code: 200, data: null } })
  expect((await getP2VList()).data).toBeNull()
  const before = (await calls('district/getP2VList')).length
  // Both calls start before an answer is there and share one request, hence the count of one more.
  const [answer, same] = await Promise.all([getP2VList(), getP2VList()])
  expect(answer.data.length).toBeGreaterThan(10)
  expect(same).toEqual(answer)
  expect((await calls('district/getP2VList')).length).toBe(before + 1)
  // From here memory answers with the very same object; a reactive wrapper around the kept list
  // would fail `toBe`.
  expect(await getP2VList()).toBe(answer)
  expect(useApplication().p2vList).toBe(answer)
  // The mode was not set to the shell's, so the store is neither read nor written although a
  // bridge is present.
  expect(messages).toEqual([])
})

test('inside the shell the account\'s stored list comes first, unless it can\'t be used', async () => {
  useApplication().mode = 'ohh5'
  const key = `${useToken().loginData.account}_p2vList`
  // Broken JSON, a refusal, no data and an empty list must all lead to a fetch whose answer
  // replaces the stored text.
  for (const useless of ['{"code":5', JSON.stringify({ code: 500 }), JSON.stringify({ code: 200, data: null }), JSON.stringify({ code: 200, data: [] })]) {
    store[key] = useless
    // Without this the good list of the round before would be returned from memory, and the
    // useless text would stay in the store.
    useApplication().p2vList = null
    expect((await getP2VList()).data.length).toBeGreaterThan(10)
    expect(JSON.parse(store[key]).data.length).toBeGreaterThan(10)
  }
  // Memory still holds the server's list from the loop; the stored one is preferred and then takes
  // its place in memory.
  store[key] = JSON.stringify({ code: 200, data: areas })
  expect((await getP2VList()).data).toEqual(areas)
  expect(useApplication().p2vList.data).toEqual(areas)
})
