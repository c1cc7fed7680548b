/*
 * Checks the road event handlers through the client API, signed in as different people of the
 * county. One test compares filtered lists with the same filter applied here; the other follows
 * event 57 through a hand-on, where each expectation depends on the steps before it.
 */
import { expect, test } from 'vitest'
import { EventAPI } from '@/packages/events/EventAPI'
import { signIn } from '@/testing/signIn'

/**
 * The comparisons need all records on one page, so more than 100 would break them.
 */
const records = async (query: object) => (await EventAPI.getCommonWebFlowList({ pageNo: 1, pageSize: 100, ...query })).data.list
const codes = async (id: number) => (await EventAPI.getFlowDetail({ id })).data!.buttonList!.map(({ buttonCode }) => buttonCode)

test('the records honour area, days, kind and state', async () => {
  await signIn('county-1')
  const all = await records({})
  const day = (await EventAPI.getFlowDetail({ id: 30 })).data!.detailList![0].createTime!.slice(0, 10)
  const cases: [query: object, fits: (event: typeof all[number]) => boolean][] = [
    [{ paramAreaid: 990123101 }, event => event.reserve1 === '云溪镇'],
    [{ stateTypeInt: 3 }, event => event.stateType === '桥梁'],
    [{ flowType: 1, solveStatue: 1 }, event => Number(event.flowType) === 1 && event.solve === 1],
    [{ startTime: `${day} 00:00:00`, endTime: `${day} 23:59:59` }, event => new Date(event.createTime!).toLocaleDateString('sv', { timeZone: 'Asia/Shanghai' }) === day],
  ]
  for (const [query, fits] of cases) {
    // Without this, a filter that finds nothing would pass by comparing two empty lists.
    expect(all.some(fits)).toBe(true)
    expect(await records(query)).toEqual(all.filter(fits))
  }
})

test('an action needs its button, and a hand-on can be withdrawn only until its receiver acts', async () => {
  await signIn('county-7')
  expect(await codes(57)).toEqual(['0002'])
  expect(await EventAPI.flowArchive({ imagePathFileList: [], videoPathFileList: [], flowId: 57, suggest: '已修补' })).toMatchObject({ code: 500, desc: expect.stringContaining('无权') })
  await signIn('county-3')
  expect(await codes(57)).toEqual(['0004', '0003', '0005'])
  await EventAPI.getFlowReport({ imagePathFileList: null, flowId: 57, opinion: '', toUserId: 1001 })
  await signIn('county-7')
  // The last step now belongs to `county-3`, so `county-7` has lost the withdrawal.
  expect(await codes(57)).toEqual([])
  expect((await EventAPI.flowWithdraw({ remark: '', flowId: 57 })).code).toBe(500)
})
