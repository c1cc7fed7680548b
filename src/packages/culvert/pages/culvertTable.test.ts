/*
 * Drives the culvert pages in a browser against a test client that records calls and can drop,
 * replace or hold an answer. The tests follow a record from the list through entry, editing and
 * reading, then check what happens when rows fail to load and how the long table draws. Most of
 * them look both at the screen and at the request bodies, and the failure is arranged before the
 * action that meets it.
 */
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { formatNow } from '@/core/text/TimeUtil'
import { getUserInfo } from '@/core/user'
import { answerNext, asked, calls, holdNext, lastBody, timesCalled } from '@/testing/client'
import { watchDownloads } from '@/testing/files'
import { button, card, cards, says, settled, shows, swipe, top } from '@/testing/screen'
import { chooseTown, onTop, openWith, titled, topText } from '@/testing/structures'
import { CulvertApi } from '../CulvertApi'

const pages = '/packages/culvert/pages'
const [PAGE, AREA_ROWS, OWN_ROWS, INPUT, UPDATE] = ['getCulvertExamineRecordPage', 'getCulvertDetail', 'getCulvertDetailList', 'input', 'updateCulvertExamineRecord']
  .map(action => `road/culvertExamineRecord/${action}`)
const OFTEN = { mainType: 2, detailType: 201 }

/**
 * `nth` counts from 0 and the head takes three rows, so row 1 of the body is at index 3.
 */
const row = (number: number) => top().getByRole('row').nth(number + 2)
const unit = () => top().getByLabelText('养护单位')

/**
 * Without a choice the sheet is confirmed as it opened, which for the repair time gives today. The
 * wait at the end keeps the next pick from finding this dialog while it closes.
 */
async function pick(number: number, column: string, choice?: string) {
  await button(column, row(number)).click()
  if (choice) await button(choice, page.getByRole('dialog')).click()
  await button('确定').click()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
}

// The menu number may be a number or a text. One that is tied to no kind, or no menu at all,
// starts with the day and shows the switch.
test.each([
  [{ menuName: '涵洞经常检查', menuUrl: 108843 }, OFTEN, false],
  [{ menuName: '涵洞夜间检查', menuUrl: '108842' }, { mainType: 1, detailType: 102 }, false],
  [{ menuName: '涵洞检查', menuUrl: '1' }, { mainType: 1, detailType: 101 }, true],
  [undefined, { mainType: 1, detailType: 101 }, true],
])('opened from %j the list asks for %j; the switch shows: %j', async (menuItem, kind, switchable) => {
  // Counted before the page opens, so that this index is the page's own first request.
  const before = await timesCalled(PAGE)
  await openWith('county-1', `${pages}/culvertTable`, menuItem && { menuItem })
  await settled()
  await titled(menuItem?.menuName ?? '涵洞日常')
  expect((await calls(PAGE))[before].body).toEqual({ pageNo: 1, pageSize: 10, isExcel: 2, areaid: 990123, keyWord: '', ...kind })
  expect(!!button('夜间').query()).toBe(switchable)
})

test('every key reloads, the word is marked, and the export holds the selection', async () => {
  await openWith('county-1', `${pages}/culvertTable`)
  await button('夜间').click()
  await expect.element(cards().first()).toHaveTextContent('夜间')
  // The name is taken from a card that is on screen, up to the first digit after it, so the search
  // below is sure to have a match.
  const [, name] = /记录人: (\D+)/.exec(cards().first().element().textContent!)!
  await top().getByRole('searchbox').fill(name[0])
  await asked(PAGE).toMatchObject({ keyWord: name[0] })
  // Only the searched character is coloured, not the whole name.
  await expect.poll(() => onTop('article footer [style*=color]')[0]?.textContent).toBe(name[0])

  const saved = watchDownloads()
  await button('导出').click()
  await expect.poll(() => saved[0]?.name).toBe('涵洞检查记录表.xlsx')
  // An xlsx file is a zip archive and starts with PK; the `s` flag lets the pattern run across
  // line breaks to the name.
  expect(await saved[0].content).toMatch(new RegExp(`^PK.*${name}`, 's'))
  // The export sends no page number or size, but keeps the word and the kind. List requests are
  // among the calls too, hence the search through all of them.
  expect((await calls(PAGE)).map(call => call.body)).toContainEqual({ isExcel: 1, areaid: 990123, keyWord: name[0], mainType: 1, detailType: 102 })
})

test('after a failed load the records of the day can\'t be edited as those of the night', async () => {
  await openWith('county-1', `${pages}/culvertTable`)
  await settled()
  await answerNext({ path: PAGE, drop: true })
  await button('夜间').click()
  await expect.element(button('加载失败，点击重试')).toBeVisible()
  // The failed load leaves the day's cards in place although the night is already chosen.
  await expect.element(cards().first()).toHaveTextContent('日间')
  // Editing one of these old cards loads the night's records instead, and the list page stays
  // open, as its title shows.
  await swipe(cards().first(), '编辑')
  await expect.element(cards().first()).toHaveTextContent('夜间')
  await titled('涵洞日常')
})

test('a chosen town narrows the records', async () => {
  await openWith('county-1', `${pages}/culvertTable`)
  await settled()
  await chooseTown('柳湾镇')
  await topText().toContain('暂无')
  // The chosen town must not leak its `level` into the query.
  expect(Object.keys(await lastBody(PAGE))).not.toContain('level')
  expect(cards().elements()).toEqual([])
})

// Rows 2 and 3 are changed and row 1 is left alone, so the saved body shows both the defaults and
// the edits.
test('a record is entered in the table, survives a failed save, and is opened again and read', async () => {
  await openWith('county-1', `${pages}/culvertTable`, { menuItem: { menuName: '涵洞经常检查', menuUrl: '108843' } })
  await button('新增').click()
  await shows('添加涵洞检查记录')
  await row(2).getByLabelText('备注').fill('汛前处理')
  await pick(2, '涵洞技术状况评定', '较差')
  await pick(2, '养护方案', '加固')
  await pick(2, '维修时间')
  await pick(3, '部件', '出水口')
  // The first attempt stops at the missing unit, the second at the dropped answer. The third sends
  // the same input without anything being typed again.
  await button('提交').click()
  await says('请输入养护单位')
  await unit().fill('北桥养护班')
  await top().getByLabelText('检查涵洞数量').fill('约70')
  await answerNext({ path: INPUT, drop: true })
  await button('提交').click()
  await says('提交失败')
  await button('提交').click()
  await says('保存成功')

  // The head is compared exactly, so a field too many would fail as well as one too few.
  const { detailEntities, ...head } = await lastBody(INPUT)
  const { displayName, userId } = getUserInfo()
  expect(head).toEqual({
    id: null, examineTime: formatNow('YYYY-MM'), townName: '云溪县', areaid: '990123', maintainUnit: '北桥养护班', examineNumber: '约70', adviceMaintainNumber: '',
    classMaster: '', examinePerson: '', recordPerson: displayName, recordPersonId: userId, ...OFTEN,
  })
  // Also those that were never drawn.
  expect(detailEntities).toHaveLength(74)
  expect(detailEntities[0]).toEqual({
    id: 1, examineId: 1, examineRecordId: 0, rdPathName: '国道371线', rdPathCode: 'G371', pile: 813.219, type: '盖板涵', length: 15.5, width: 1.5, higth: 1.5,
    intoType: '八字墙', outType: '八字墙', problemDescription: '进水口淤积', evaluate: '好', conserveScheme: '日常养护',
    maintainWay: '', maintainPart: '', maintainTime: '', maintainDate: expect.any(Number), remark: '',
  })
  const repaired = { evaluate: '较差', conserveScheme: '加固', maintainTime: formatNow('YYYY-MM-DD'), remark: '汛前处理' }
  // Indexes 1 and 2 are rows 2 and 3. With a picked repair time, `maintainDate` is the midnight
  // that begins that day, not the moment of saving.
  expect(detailEntities.slice(1, 3)).toMatchObject([{ ...repaired, maintainDate: new Date().setHours(0, 0, 0, 0) }, { evaluate: '好', maintainPart: '出水口' }])

  await titled('涵洞经常检查')
  // The number of culverts is free text, and '约70' serves to find this record again.
  await swipe(card('约70'), '编辑')
  await shows('编辑涵洞检查记录')
  await expect.element(button('养护方案', row(2))).toHaveTextContent('加固')
  await button('提交').click()
  await says('修改成功')
  const update = await lastBody(UPDATE)
  // The server gives the stored rows ids of their own, so they are fetched to compare with the
  // update.
  const stored = (await CulvertApi.getCulvertDetailList(update.id)).data!
  expect(update).toMatchObject({ ...head, id: expect.any(Number) })
  // Row 2 now has two ids: `id` is that of the stored row, while `examineId` still points to
  // culvert 2.
  expect(update.detailEntities[1]).toMatchObject({ ...repaired, id: stored[1].id, examineId: 2, examineRecordId: update.id })

  await titled('涵洞经常检查')
  await card('约70').click()
  await shows('涵洞检查详情')
  // The advised number was left empty and shows as '-', with its unit still behind it.
  await topText().toMatch(/养护建议涵洞数量-道检查涵洞数量约70道/)
  // One mark stands under the grade and one under the scheme, followed by the remark.
  await expect.element(row(2)).toHaveTextContent(/✓.*✓.*汛前处理/)
})

// An error code and a successful answer without data must both count as a failed load.
test.each([
  { code: 500, desc: '查询失败' },
  { code: 200, data: null },
])('a stored record never shows the rows of the area, and is not saved without its own: %j', async (body) => {
  await openWith('county-1', '/first')
  const [data] = (await CulvertApi.getCulvertExamineRecordPage({ areaid: 990123101, ...OFTEN })).data.list
  const before = await timesCalled(AREA_ROWS)
  await answerNext({ path: OWN_ROWS, body })
  // Holding the answer gives time to see that saving is disabled while the rows are still on their
  // way.
  const held = holdNext(OWN_ROWS)
  await openWith('county-1', `${pages}/culvertAdd`, { senderModel: { ...OFTEN, data } })
  await held.asked
  await expect.element(button('提交')).toBeDisabled()
  held.release()
  await topText().toContain('加载失败，点击重试')
  await expect.element(button('提交')).toBeDisabled()
  expect(onTop('tbody tr')).toEqual([])

  await button('加载失败，点击重试').click()
  // The retry brings as many rows as the record says were examined.
  await expect.poll(() => onTop('tbody tr').length).toBe(Number(data.examineNumber))
  await expect.element(button('提交')).toBeEnabled()
  // The rows of the area were not asked for at any point, not even as a substitute after the
  // failure.
  expect(await timesCalled(AREA_ROWS)).toBe(before)
})

test('a new record is saved once the culverts of its area are known, and with none where there are none', async () => {
  await answerNext({ path: AREA_ROWS, drop: true })
  await openWith('county-1', `${pages}/culvertAdd`, { senderModel: OFTEN })
  // Typed before the retry; the final check shows that loading again leaves it in place.
  await unit().fill('空的养护班')
  await expect.element(button('加载失败，点击重试')).toBeVisible()
  await expect.element(button('提交')).toBeDisabled()
  // An empty list is a valid answer, unlike a dropped one, and makes saving possible.
  await answerNext({ path: AREA_ROWS, body: { code: 200, data: [] } })
  await button('加载失败，点击重试').click()
  await button('提交').click()
  await asked(INPUT).toMatchObject({ maintainUnit: '空的养护班', detailEntities: [] })
})

test('all rows come into view by scrolling, and typing in one draws no other', async () => {
  await openWith('county-1', `${pages}/culvertAdd`, { senderModel: OFTEN })
  await expect.element(row(1)).toBeVisible()
  // The scroll is repeated on each poll, because rows drawn later make the table longer. 1e5 lies
  // past the end, where the browser stops at the last position.
  await expect.poll(() => {
    onTop('table')[0].parentElement!.scrollTop = 1e5
    return onTop('tbody tr').length
  }).toBe(74)

  // Each drawing of a component gives it a new tree.
  const trees = () => onTop('tbody tr').map(line => (line as unknown as { __vueParentComponent: { subTree: object } }).__vueParentComponent.subTree)
  const before = trees()
  await userEvent.type(row(70).getByLabelText('备注'), 'abc')
  await pick(70, '方式', '加强观测')
  // Trees are compared by identity, and a changed one yields its row number. Row 70 alone may
  // appear, after both typing and picking.
  expect(trees().flatMap((tree, at) => tree === before[at] ? [] : at + 1)).toEqual([70])
})
