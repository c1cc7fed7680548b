/*
 * Tests the maps, details and picker of the four water archives against a test server. A map test
 * opens the page, narrows it by search, filter or area, and compares the request body with the
 * total and the shapes drawn. Answers that are held back show what happens while a request is
 * under way or overtaken. Row counts and names rely on the server's sample data, so a change there
 * changes the expected numbers.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { liveMaps } from '@/platform/map'
import { walkAreas } from '@/testing/areas'
import { answerNext, asked, calls, holdNext, lastBody, openClient } from '@/testing/client'
import { button, card, reads, root, says, shows, tab, top } from '@/testing/screen'
import { chooseRow, openWith, search } from '@/testing/structures'

const pages = '/packages/nsbd-archive/pages'
/**
 * The names take the paths by position, so both lists must keep the same order.
 */
const [RIVERS, RESERVOIRS, CANALS, FARMLAND] = ['river/getRiver', 'reservoir/getReservoir', 'canal/getCanal', 'Farmland/getFarmland']
  .map(path => `nsbd/${path}`)
/**
 * The map asks for everything as one huge page, as it draws all shapes together.
 */
const whole = { pageNo: 1, pageSize: 99999, paramAreaid: 990123 }

const openMap = (kind: string) => openClient('county-1', `${pages}/nsbda${kind}MapPage`)
type Shape = { emit(event: string): void }
/**
 * Reads the most recently opened map. Without a map, or before it can list its overlays, the
 * result is empty, which lets callers poll.
 */
const shapes = (kind: 'polyline' | 'polygon') =>
  (liveMaps().at(-1)?.map as { getAllOverlays?(kind: string): Shape[] } | undefined)?.getAllOverlays?.(kind) ?? []
const drawn = (kind: 'polyline' | 'polygon') => expect.poll(() => shapes(kind).length)
const retry = () => button('加载失败，点击重试')

async function filterBy(...options: string[]) {
  await button('筛选').click()
  const panel = page.getByRole('dialog', { name: '筛选' })
  for (const option of [...options, '确定']) await button(option, panel).click()
  // The panel has to be gone before a test goes on, or it would still cover the map.
  await expect.element(panel).not.toBeInTheDocument()
}

// Each row gives the choice sent on opening, the one sent after a search, and the totals before
// and after it. The search finds one river and one canal, so their totals fall to 1, while
// reservoirs keep 7 and farmland keeps 5, as those hold on to the largest total seen. The river's
// `isNomaint` disappears after the first request because nothing was chosen in the filter.
test.each([
  ['River', RIVERS, { level: 0, isNomaint: 1 }, { level: 0 }, '河流总数6条', '河流总数1条'],
  ['Reservoir', RESERVOIRS, { isNomaint: null, belongYear: null }, { isNomaint: null, belongYear: null }, '水库总数7宗', '水库总数7宗'],
  ['Canal', CANALS, { isNomaint: 1 }, { isNomaint: 1 }, '干渠总数5条', '干渠总数1条'],
  ['HighStandardFarmland', FARMLAND, { isNomaint: 1 }, { isNomaint: 1 }, '高标准农田总数5块', '高标准农田总数5块'],
])('the map of %s asks and counts by its own rules', async (kind, path, first, later, total, narrowed) => {
  await openMap(kind)
  await reads(total)
  await reads('1 个无坐标')
  expect(await lastBody(path)).toEqual({ ...whole, keyWord: null, ...first })
  // The area chooser with the county's name belongs to rivers only.
  expect(root().textContent!.includes('云溪县')).toBe(kind === 'River')

  await search('0001')
  await asked(path).toEqual({ ...whole, keyWord: '0001', ...later })
  await expect.element(button('1 个无坐标')).not.toBeInTheDocument()
  await reads(narrowed)
})

test('the canals are counted by their rows, and a failed load leaves the map as it was', async () => {
  await openMap('Canal')
  await reads('干渠总数5条')
  // The total claims 40 but there is one row, so a count of 1 can only come from the rows.
  await answerNext({ path: CANALS, body: { code: 200, data: { total: 40, list: [{ id: 1, mapAxis: '118.5,24.8;118.6,24.9' }] } } })
  await filterBy('是')
  await reads('干渠总数1条')
  await answerNext({ path: CANALS, body: { code: 500, data: { list: [] } } })
  // Holds the refusal back until the filter panel has closed, so the failure arrives at a known
  // moment.
  const refusal = holdNext(CANALS)
  await filterBy('否')
  await refusal.release()
  await expect.element(retry()).toBeVisible()
  // The earlier answer stays on show: its count of 1 and its single line survive the refusal.
  await reads('干渠总数1条')
  await drawn('polyline').toBe(1)
  await retry().click()
  // The failed request and its repetition both ask for 2, so the retry keeps the filter's choice.
  await expect.poll(async () => (await calls(CANALS)).slice(-2).map(({ body }) => body.isNomaint)).toEqual([2, 2])
  await expect.element(retry()).not.toBeInTheDocument()
})

/**
 * Three ways of failing: the request is lost, it is refused, or it is accepted with nothing
 * inside.
 */
const failures = [['no answer', { drop: true }], ['a refusal', { body: { code: 500 } }], ['no data', { body: { code: 200 } }]] as const

test.each(failures)('a map that gets %s has no total, and asks the same again', async (_, failure) => {
  await answerNext({ path: RIVERS, ...failure })
  await openMap('River')
  await expect.element(retry()).toBeVisible()
  // A dash, not 0, since nothing is known about the number yet.
  await reads('河流总数-条')
  await retry().click()
  await reads('河流总数6条')
  expect(await lastBody(RIVERS)).toEqual({ ...whole, keyWord: null, level: 0, isNomaint: 1 })
})

test.each(failures)('a detail that gets %s says so on both tabs; only an answer says that there are no villages', async (_, failure) => {
  const path = 'nsbd/reservoir/getReservoirDetail'
  await answerNext({ path, ...failure })
  await openWith('county-1', `${pages}/nsbdaReservoirDetail`, { senderModel: { item: { id: 1, name: '旧名' } } })
  // The first tab is visited twice to show that switching away and back does not lose the failure.
  for (const name of ['大坝下游影响村信息', '水库信息', '大坝下游影响村信息']) {
    await tab(name).click()
    await expect.element(button('重试')).toBeVisible()
  }
  // An answer with an empty list is the one case in which the tab may say that there is nothing.
  await answerNext({ path, body: { code: 200, data: { id: 1, villageEntityList: [] } } })
  await button('重试').click()
  await reads('暂无内容')
  await tab('水库信息').click()
  // The answer had no name, so the one handed over by the opening page remains.
  await reads('水库名称旧名')
})

test('farmland leads from its outline to its detail', async () => {
  await openMap('HighStandardFarmland')
  await drawn('polygon').toBeGreaterThan(0)
  shapes('polygon')[0].emit('click')
  await button('详情').click()
  await reads(/所属乡镇.+镇乡镇编码\d+.*农田编码NT0001.*地址坐标118\..*是否列养是/)
  // The newest map is now that of the detail, which draws just the one field.
  await drawn('polygon').toBe(1)
})

test('rivers are asked by level and area, and only the newest answer counts', async () => {
  await openMap('River')
  await reads('河流总数6条')
  const overtaken = holdNext(RIVERS)
  await filterBy('县级')
  // Waits until the first request is really on its way; otherwise the second could be the one held
  // back.
  await overtaken.asked
  await filterBy('否')
  // Level 3 is still there from the first use of the filter, so choices add up.
  await asked(RIVERS).toMatchObject({ level: 3, isNomaint: 2 })
  await reads('河流总数1条')
  // The overtaken answer arrives last and must not replace the count of the newer one.
  await overtaken.release()
  await reads('河流总数1条')

  await walkAreas('云溪县', '石塘镇')
  await asked(RIVERS).toMatchObject({ paramAreaid: 990123102, level: 3 })
  await reads('河流总数0条')
})

test('a reservoir leads from its outline to its card and both tabs of its detail', async () => {
  await openMap('Reservoir')
  await drawn('polygon').toBe(4)
  shapes('polygon')[0].emit('click')
  await expect.element(card('云溪湖水库')).toHaveTextContent('所在地')
  await filterBy('是')
  await drawn('polygon').toBe(3)
  // A new load closes the card of the shape that was selected before it.
  await expect.element(card('云溪湖水库')).not.toBeInTheDocument()
  await button('分享').click()
  await says('暂未开放')

  shapes('polygon')[0].emit('click')
  await button('详情').click()
  await reads('总库容(万m³)2860')
  await drawn('polygon').toBe(1)
  await tab('大坝下游影响村信息').click()
  await reads(/村人口457转移地点/)
})

test('a canal without coordinates is reached from the total, and no place is made up for it', async () => {
  // Without coordinates there is no shape to click, so the hint beside the total is the only way
  // to this canal from the map.
  await openMap('Canal')
  await button('1 个无坐标').click()
  await expect.element(card('枫林干渠')).toHaveTextContent('地址坐标-')
  await button('导航').click()
  await says('缺少位置信息')
  await button('详情').click()
  await shows('干渠详情')
  await reads(/缺少位置信息.*枫林干渠.*地址坐标-/)
})

// The handed record has an alias and coordinates, the answer has neither. The alias is still
// shown, but the place is reported missing, because the drawing takes its coordinates from the
// answer alone.
test('a detail lays the answer over the record of the map, and draws the answer alone', async () => {
  const item = { id: 1, name: '旧名', alias: '东溪', mapAxis: '118.5,24.8;118.6,24.9' }
  const path = 'nsbd/river/getRiverDetail'
  await openMap('River')
  await answerNext({ path, body: { code: 200, data: { id: 1, name: '新名', createTimeStr: '2020-01-01' } } })
  const answer = holdNext(path)
  await openWith('', `${pages}/nsbdaRiverDetail`, { senderModel: { item } })
  await reads('加载中...')
  await answer.release()
  await reads(/缺少位置信息.*河流名称新名.*河流又名东溪.*\(河口起\)-/)
  expect((await calls(path)).at(-1)).toMatchObject({ method: 'GET', query: { id: '1' } })
  // The merge must build a new object, as the handed record still belongs to the map.
  expect(item.name).toBe('旧名')
})

test('the picker asks with the keys of a list, and answers what was picked', async () => {
  const result = vi.fn()
  await openWith('county-1', `${pages}/nsbdArchiveSelect?stateTypeInt=4`, { senderModel: { id: 2 } }, { result })
  // The id handed over preselects its row.
  await expect.element(top().getByRole('radio', { checked: true })).toHaveTextContent('白鹭洋')
  await top().getByPlaceholder('请输入高标准农田名称/编码搜索').fill('梯田')
  // The picker pages by ten and uses `keyword` and `areaid`, where the map uses `keyWord` and
  // `paramAreaid`.
  await asked(FARMLAND).toEqual({ pageNo: 1, pageSize: 10, keyword: '梯田', areaid: 990123 })
  await expect.poll(() => top().getByRole('radio').elements()).toHaveLength(1)
  await chooseRow('青坪梯田')
  await expect.poll(() => result.mock.calls).toMatchObject([[{ id: 5, actualCode: '990123NT0005' }]])
})

// Confirming without a choice answers the id -1, while cancelling gives no answer at all.
test.each([['确定', [[{ id: -1 }]]], ['取消', []]])('without a kind the picker lists rivers; %s with nothing picked', async (way, told) => {
  const result = vi.fn()
  await openWith('county-1', `${pages}/nsbdArchiveSelect`, {}, { result })
  await reads('河流又名云溪干流')
  await expect.element(top().getByPlaceholder('请输入', { exact: true })).toBeVisible()
  await button(way).click()
  await reads('首页')
  await expect.poll(() => result.mock.calls).toEqual(told)
})
