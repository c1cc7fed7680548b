/*
 * Plays the list and detail pages of the blocks in a real client with scripted answers, checking
 * both what the screen shows and what the requests carry. Most tests enter through `openWith`,
 * which stands in for the opening page, while others start from a route of their own. Answers
 * prepared with `answerNext` must be set before the action that sends the request, since they meet
 * the next call to that path.
 */
import { expect, test } from 'vitest'
import { openPage } from '@/platform/pages'
import { chooseInDialog } from '@/testing/areas'
import { answerNext, asked, calls, openClient } from '@/testing/client'
import { button, card, cards, cell, reads, root, says, shows, tab, top } from '@/testing/screen'
import { confirmWheel } from '@/testing/wheels'

const PAGES = '/packages/onusBlock/pages'
const COUNTS = 'road-way/static/getStaticGridList'
const LIST = 'road-way/intell/getIntellGridList'
const OBJECTS = 'road-inspect/road/assign/getRoadPage'

/**
 * Opens a neutral page first, so that the tested page has an opener, then hands over `detail` by
 * an event that bears the page's own name.
 */
async function openWith(name: string, detail: object) {
  await openClient('province-1', '/t/Nothing')
  const opened = await openPage(`${PAGES}/${name}`)
  opened.emit(name, { detail })
}

test('from the overview to an area\'s blocks and one block\'s bridges, as many as its card says', async () => {
  await openClient('county-1', `${PAGES}/OnusBlockInfo`)
  await top().getByRole('button', { name: /云溪镇\s*5$/ }).click({ position: { x: 10, y: 10 } })
  await reads(/云溪镇\s*责任区块5个/)
  await expect.poll(() => cards().elements().length).toBe(5)
  // Comparing the whole list of bodies also proves that the five blocks took a single request.
  expect((await calls(LIST)).map(({ body }) => body)).toEqual([{ paramAreaid: 990123101, pageNo: 1, pageSize: 10, assignType: '', keyWord: '' }])
  await expect.element(card('QK99012310101')).toHaveTextContent('桥梁(座)5')

  await card('QK99012310101').click()
  await shows('责任区块详情')
  await expect.element(cards().first()).toHaveTextContent(/国道371线\s+G371990123005\s+国道起上厝止云溪起点桩号836.7讫点桩号843.9/)
  await tab('桥梁').click()
  await expect.poll(() => cards().elements().length).toBe(5)
  // The grade goes out as its letter, so "省道" must arrive as `roadType: 'S'` below.
  await cell('路线等级').click()
  await confirmWheel('省道')
  await top().getByPlaceholder('搜索桥梁名称/编码').fill('L0013')
  await expect.poll(() => cards().elements().length).toBe(1)
  await reads('路线名称省道218线路线编码S218中心桩号77.423')
  await asked(OBJECTS).toEqual({
    areaid: 990123101, paramAreaid: 990123101, pageNo: 1, pageSize: 10, assignType: 2, keyWord: 'L0013', type: '桥梁', roadType: 'S', gridId: 501,
    isNomaint: 2, isAssign: '', assignState: '', level: 2, upUserId: true,
  })
  // Grade and keyword belong to one tab: the tunnels are asked with both empty, although "S" and
  // "L0013" were just set for the bridges.
  await tab('隧道').click()
  await reads('暂无隧道')
  await asked(OBJECTS).toMatchObject({ type: '隧道', roadType: '', keyWord: '' })
})

test('a sub-area is chosen by its id, and another area begins with all of its own', async () => {
  // One name begins with the other and holds a space, so finding the choice by its label could end
  // at 990123101 instead of 990123102.
  const rows = [{ areaId: 990123101, areaName: '云溪', gridCount: 5 }, { areaId: 990123102, areaName: '云溪 新区', gridCount: 4 }]
  await answerNext({ path: COUNTS, body: { code: 200, data: rows } })
  await openWith('OnusBlockList', { areaId: 990123, areaName: '云溪县' })
  // Only an area that was chosen on this page is known to be a county.
  await reads(/县路长\s*3/)
  await button('区域 全部').click()
  await confirmWheel('云溪 新区 (4)')
  await top().getByRole('searchbox').fill('QK')
  await asked(LIST).toMatchObject({ paramAreaid: 990123102, keyWord: 'QK' })

  // The sub-area 990123102 must not outlive the change: the list asks for 990124 itself and the
  // filter reads "全部" again.
  await chooseInDialog('云溪县', '临澜市', '平澜县')
  await reads(/总路长\s*1.*全部.*暂无责任区块/)
  await asked(LIST).toMatchObject({ paramAreaid: 990124 })
  await chooseInDialog('平澜县', '临澜市')
  await reads(/责任区块48个.*县路长\s*5/)
})

test('a tile opens its roster, and the bar the address book, both for the chosen area', async () => {
  await openWith('OnusBlockList', { areaId: 990123102, areaName: '石塘镇' })
  await top().getByRole('button', { name: /村路长\s*6/ }).click()
  await reads(/总人数6人.*1上塘村/)
  await asked('road-way/intell/getIntellRoster').toMatchObject({ paramAreaid: 990123102, intellDictIdList: [4] })
  await button('关闭').click()
  await button('通讯录').click()
  await shows('通讯录')
  await reads('石塘镇')
})

// Counts and list both fail here, and one tap on "重试" has to bring back the two of them.
test('a list without an answer says so and comes again with its figures; a refusal keeps the rows', async () => {
  await answerNext({ path: COUNTS, drop: true })
  await answerNext({ path: LIST, drop: true })
  await openClient('town-1', `${PAGES}/OnusBlockList`)
  await says('请求异常')
  await button('重试').click()
  await reads(/云溪镇\s*责任区块5个.*QK99012310101/)

  // A refused search leaves the five rows that were there before.
  await answerNext({ path: LIST, body: { code: 500, desc: '查询过于频繁' } })
  await top().getByRole('searchbox').fill('QK')
  await says('请求错误:查询过于频繁')
  await expect.poll(() => cards().elements().length).toBe(5)
})

test('what a block or its objects don\'t tell is shown as missing', async () => {
  // A pile of 0 is a real position and has to be shown as 0, while the absent end pile stays
  // blank. "专用道" is not among the known grades, so no label may appear for it.
  await answerNext({ path: OBJECTS, body: { code: 200, data: { list: [{ roadTypeName: '专用道', startPile: 0 }], total: 1 } } })
  await openWith('OnusBlockDetail', { id: 1, userGridVOList: [] })
  await reads(/区块编码 -.*- - 起-止-起点桩号0讫点桩号\s*$/)
  expect(root().textContent).not.toContain('专用道')
  await tab('基本信息').click()
  await reads(/专管员姓名-专管员编码-联系电话- ?路段\(段\)0/)
})
