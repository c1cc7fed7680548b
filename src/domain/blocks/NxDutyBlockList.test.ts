/*
 * Drives the block list panel in a browser page, with answers that the test client can hold back
 * or turn into failures. A helper signs in, mounts the panel and writes each reported selection
 * back into its props, as a parent page would. The tests cover ticks that outlive a filter, loads
 * that overtake each other and loads that fail. `readBlockCounts` is checked apart, without a
 * page.
 */
import { afterEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerNext, holdNext, lastBody } from '@/testing/client'
import { mountOnPage } from '@/testing/mountOnPage'
import { signIn } from '@/testing/signIn'
import NxDutyBlockList from './NxDutyBlockList.vue'
import { idsOfBlocks, readBlockCounts, type BlockId, type OnusBlockRecord, type PanelView } from './records'

const LIST = 'road-way/intell/getIntellGridList'
/**
 * The counts add up to 9, not to the 48 passed as total, so a total summed from the rows would be
 * noticed.
 */
const areaList = [{ areaId: 990123101, areaName: '云溪镇', gridCount: 5 }, { areaId: 990123102, areaName: '石塘镇', gridCount: 4 }]
const rows = () => page.getByRole('checkbox')
const row = (code: string) => rows().filter({ hasText: code })

/**
 * The table tests mount nothing, so the cleanup needs something to call.
 */
let unmount = () => {}
afterEach(() => unmount())
async function mountPanel() {
  await signIn('county-1')
  const mounted = mountOnPage(NxDutyBlockList, {
    style: 'height: 400px', currentAreaid: 990123, areaList, totalCount: 48, viewMode: 'list' as PanelView, selectedGridIdList: [] as BlockId[],
    // Uses `mounted` before it is assigned, which works as long as the panel reports no selection
    // while it is being mounted.
    onBlockSelectChange: ({ selectedBlocks }: { selectedBlocks: OnusBlockRecord[] }): void => { mounted.props.selectedGridIdList = idsOfBlocks(selectedBlocks) },
  })
  unmount = mounted.unmount
  return mounted.props
}

test.each([
  ['the row "合计"', [{ areaId: 1, areaName: '甲', gridCount: 2 }, { areaId: 0, areaName: '合计', gridCount: 7 }], 7, [1]],
  ['the row of the area itself', [{ areaId: 9, areaName: '本级', gridCount: 5 }, { areaId: 1, areaName: '甲', gridCount: 2 }], 5, [1]],
  ['no such row', [{ areaId: 1, areaName: '甲', gridCount: 2 }], 0, [1]],
  ['no rows', null, 0, []],
])('the total of an area from %s', (_, given, total, ids) => {
  // The asked area is 9. A row with that id or named "合计" gives the total and is not listed as a
  // sub-area.
  const counts = readBlockCounts(given, 9)
  expect([counts.total, counts.subAreas.map(({ areaId }) => areaId)]).toEqual([total, ids])
})

test('ticks outlive a search and a sub-area, and the figures show each sub-area', async () => {
  const props = await mountPanel()
  await row('QK99012310101').click()
  await page.getByRole('button', { name: '区域 全部' }).click()
  await page.getByText('石塘镇 (4)').click()
  await page.getByRole('button', { name: '确定' }).click()
  await row('QK99012310201').click()
  // The blanks around the word must be gone from the request, as the body below shows.
  await page.getByRole('searchbox').fill(' 0202 ')
  await expect.poll(() => rows().elements().length).toBe(1)
  expect(await lastBody(LIST)).toEqual({ paramAreaid: 990123102, keyWord: '0202', pageNo: 1, pageSize: 10 })
  await row('QK99012310202').click()
  await expect.element(row('QK99012310202')).toBeChecked()
  // Each block was ticked under another filter, and the one row now shown is 507, so the other two
  // ids were kept without their rows.
  expect(props.selectedGridIdList).toEqual([501, 506, 507])
  await row('QK99012310202').click()
  expect(props.selectedGridIdList).toEqual([501, 506])

  props.viewMode = 'stats'
  await expect.element(page.getByRole('region', { name: '责任区块' })).toHaveTextContent('责任区块总数48个')
  expect(page.getByRole('listitem').elements().map(item => item.textContent)).toEqual(['云溪镇5个', '石塘镇4个'])
})

test('a new area replaces the running load, and one whose load fails shows no blocks of another', async () => {
  // Must be set up before mounting, because it is the panel's first load that is held.
  const slow = holdNext(LIST)
  const props = await mountPanel()
  await slow.asked
  props.currentAreaid = 990123102
  await expect.element(row('QK99012310201')).toBeVisible()
  // The late answer for the first area arrives after the rows of the second; the four rows of 石塘镇
  // must stay alone.
  await slow.release()
  expect(rows().elements()).toHaveLength(4)

  // The failure has to be in place before the area changes, as that change starts the load.
  await answerNext({ path: LIST, body: { code: 500 } })
  props.currentAreaid = 990123101
  await expect.element(page.getByText('加载失败', { exact: true })).toBeVisible()
  expect(rows().elements()).toEqual([])
  await page.getByRole('button', { name: '重试' }).click()
  await expect.element(row('QK99012310101')).toBeVisible()
})

test('the blocks of the area before can\'t be ticked while the new ones are on their way', async () => {
  const props = await mountPanel()
  await expect.element(row('QK99012310101')).toBeVisible()
  const slow = holdNext(LIST)
  props.currentAreaid = 990123102
  // Waits until the request is out, so the next check falls while its answer is still held.
  await slow.asked
  expect(rows().elements()).toEqual([])
  await slow.release()
  await expect.element(row('QK99012310201')).toBeVisible()
})

test('a further page that fails keeps the rows', async () => {
  await mountPanel()
  // The first page must have arrived, or the dropped answer would hit it and not the further page.
  await expect.element(row('QK99012310101')).toBeVisible()
  await answerNext({ path: LIST, drop: true })
  // Bringing the last row into view makes the panel ask for the next page.
  rows().last().element().scrollIntoView()
  await page.getByRole('button', { name: '加载失败，点击重试' }).click()
  // A page holds 10 rows, so more than 10 means that the retry added to the first page.
  await expect.poll(() => rows().elements().length).toBeGreaterThan(10)
  await expect.element(rows().first()).toHaveTextContent('QK99012310101')
})
