/*
 * Drives the archive pages in a browser against a test client whose answers can be replaced,
 * dropped or held back. The tests follow a user from list or map to a slope's archive, its device
 * tabs and the board messages, and then to the alarms. Besides the screen they check the request
 * bodies, so a changed parameter fails here too. A prepared answer has to be set up before the tap
 * that triggers its request.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { walkAreas } from '@/testing/areas'
import { answerNext, calls, holdNext, lastBody, openClient } from '@/testing/client'
import { barButtons, button, card, root, said, says, shows, tab, top } from '@/testing/screen'
import { playShell } from '@/testing/shell'

const MAIN = '/packages/slope/pages/manage/archiveMainPage'
const SLOPES = 'road-slope-project/rca/submersible/getSubmersiblePage'
const equipe = (action: string) => `road-slope-project/slope/equipe/${action}`
/**
 * Counts body rows only, so a table with nothing but its header gives 0.
 */
const rowsOf = (name: string) => top().getByRole('table', { name }).element().querySelectorAll('tbody tr').length

async function openArchive(name: string) {
  await openClient('county-1', MAIN)
  await card(name).click()
  await shows('边坡详情')
}

test('the list asks page by page, and is empty without a word when it is refused', async () => {
  await answerNext({ path: SLOPES, body: { code: 500, msg: '内部错误' } })
  // The title in the query takes the place of the route's own title, 边坡档案.
  await openClient('county-1', `${MAIN}?title=边坡台账`)
  await expect.element(top().getByText('暂无内容')).toBeVisible()
  await shows('边坡台账')
  expect(said()).toBeUndefined()

  await top().getByPlaceholder('请搜索名称').fill('望岭')
  await expect.element(card('BP0002')).toBeVisible()
  // A search starts again at page 1 and stays within the user's area.
  expect(await lastBody(SLOPES)).toEqual({ pageNo: 1, pageSize: 10, keyWord: '望岭', areaid: 990123 })
  await card('BP0002').click()
  await shows('边坡详情')
  await expect.element(top().getByText('基本情况')).toBeVisible()
  // `tabsOf` always yields 边坡信息, so its absence means that no tab strip is drawn for this slope.
  expect(tab('边坡信息').query()).toBeNull()
})

test('from the map to an archive; unticked key slopes leave it without a request, and stay away over a search', async () => {
  await openClient('county-1', MAIN)
  await button('地图').click()
  await expect.element(top().getByRole('region', { name: '统计' })).toHaveTextContent(/39\s*处\s*边坡总数/)
  // The map asks for the whole area at once, without page fields.
  expect(await lastBody(SLOPES)).toEqual({ areaid: 990123 })

  const marker = (name: string) => top().getByRole('img', { name, exact: true })
  await top().getByPlaceholder('请搜索名称').fill('BP0001')
  // Clusters and single pictures are counted together, so 1 means that the search has left one
  // marker and no cluster.
  await expect.poll(() => root().querySelectorAll('.map-count, .map-picture').length).toBe(1)
  await marker('西墩边坡').click()
  await expect.element(card('西墩边坡')).toHaveTextContent(/重.*国道371线\(G371\).*9个/)

  // The count is taken before the box is unticked; an equal count afterwards shows that the slopes
  // already loaded were filtered.
  const asked = (await calls(SLOPES)).length
  await top().getByRole('checkbox', { name: '重点边坡' }).click()
  await expect.element(card('西墩边坡')).not.toBeInTheDocument()
  expect(root().querySelector('.map-picture, .map-dot')).toBeNull()
  expect(await calls(SLOPES)).toHaveLength(asked)

  await top().getByPlaceholder('请搜索名称').fill('BP0002')
  await expect.element(top().getByRole('checkbox', { name: '重点边坡' })).not.toBeChecked()
  await button('分享').click()
  await says('暂未开放')
  // With the box unticked `slopeMarkers` lets no key slope through, so this one is an ordinary
  // slope.
  await marker('望岭边坡').click()
  await button('详情').click()
  await shows('边坡详情')
  await expect.element(top().getByText('BP0002')).toBeVisible()
})

test('the totals follow the chosen area', async () => {
  await openClient('county-1', '/packages/slope/pages/manage/archiveMapPage')
  const totals = top().getByRole('region', { name: '统计' })
  await expect.element(totals).toHaveTextContent(/39\s*处\s*边坡总数/)
  await button('确定', await walkAreas('云溪县', '石塘镇')).click()
  // The anchor makes the total exactly 3; without it 13 or 33 would match as well.
  await expect.element(totals).toHaveTextContent(/^3\s*处\s*边坡总数\s*2\s*处/)
})

// A slope without a `name` is announced as 目的地, not by its `subName`.
test.each([['西墩坡脚', '西墩坡脚'], [null, '目的地']])('the shell leads the way to a slope with the name %j', async (name, title) => {
  // `isKeynote` 2 gets the slope past the filter in `slopeMarkers`, and `mapAxis` holds longitude
  // before latitude.
  await answerNext({ path: SLOPES, body: { code: 200, data: [{ id: 1, subName: '西墩边坡', name, isKeynote: 2, mapAxis: '118.36,24.76' }] } })
  await openClient('county-1', '/packages/slope/pages/manage/archiveMapPage')
  await top().getByRole('img', { name: '西墩边坡', exact: true }).click()
  const shell = playShell()
  await button('导航').click()
  expect(shell.told('TO_NAVIGATION')).toEqual([{ lng: 118.36, lat: 24.76, title }])
})

test('a device tab loads whenever it is chosen, and keeps its lists when that fails', async () => {
  // Set before the page opens, so that the first load of the latest states is the one that gets
  // lost.
  await answerNext({ path: equipe('getSlopeOnlineEquipNewStatus'), drop: true })
  await openArchive('BP0001')
  await tab('在线监测设备(3)个').click()
  await top().getByRole('button', { name: '加载失败' }).click()
  await expect.poll(() => ['设备列表', '最新状态'].map(rowsOf)).toEqual([3, 3])
  // Only grades 1 to 4 contain 色预警; a cancelled or offline grade would not match.
  await expect.element(top().getByRole('table', { name: '报警记录' })).toHaveTextContent(/色预警\s*(首次|升级|降级)预警/)
  expect(await lastBody(equipe('getSlopeEquipePage'))).toMatchObject({ equipStatus: 0, equipType: 2, slopeCode: 'BP0001' })
  expect(barButtons()).toEqual([])

  await tab('事后预警设备').click()
  await expect.poll(() => ['设备列表', '最新状态'].map(rowsOf)).toEqual([2, 2])
  expect(await lastBody(equipe('getSlopeEquipNewStatus'))).toEqual({ equipType: 1, slopeCode: 'BP0001' })

  // `keptRows` goes by the code alone, so the empty list in this refusal must not replace the
  // three rows from the first visit.
  await answerNext({ path: equipe('getSlopeEquipePage'), body: { code: 500, data: [] } })
  // Holding the answer lets the row count be read after the refusal has come in, not before.
  const refused = holdNext(equipe('getSlopeEquipePage'))
  await tab('在线监测设备').click()
  await refused.release()
  expect(rowsOf('设备列表')).toBe(3)
})

test('a rockfall video plays until its tab is left; one without an address says so', async () => {
  const ADDRESS = 'road-open/openVideo/getDeviceIdUrl'
  await openArchive('BP0001')
  await tab('落石在线监控').click()
  await answerNext({ path: ADDRESS, body: { code: 200, data: {} } })
  await button('播放', card('球机')).click()
  await says('视频加载失败')

  await button('播放', card('球机')).click()
  // A moving `currentTime` proves that the video really plays, which a mere element on the page
  // would not.
  await expect.poll(() => root().querySelector('video')?.currentTime).toBeGreaterThan(0)
  expect(await lastBody(ADDRESS)).toEqual({ id: 140 })
  // The element is kept, as it could no longer be looked up once the tab is gone; its `src` must
  // still be cleared.
  const video = root().querySelector('video')!
  await tab('边坡信息').click()
  await expect.poll(() => video.getAttribute('src')).toBeNull()
})

test('a message goes to all boards or the chosen one; the dialog closes after every "确定" and keeps its values', async () => {
  const SEND = equipe('sendLedIssued')
  const dialog = page.getByRole('dialog', { name: '情报板发送内容' })
  // A second tap on the bar within half a second is dropped.
  const open = (name: string) => expect.poll(() => dialog.query() ?? (button(name).element() as HTMLElement).click()).toBeTruthy()
  async function confirm(outcome: string) {
    await button('确定', dialog).click()
    await says(outcome)
    await expect.element(dialog).not.toBeInTheDocument()
  }
  // One answer for each of the three dictionaries. None contains a usual entry such as 绿色, so
  // nothing is preset and each choice is missed in turn.
  await answerNext({ path: 'dictionary/getDictionaryItemByCode', times: 3, body: { code: 200, data: [{ name: '特大', value: '48' }] } })
  await openArchive('BP0001')
  await tab('LED情报板').click()
  await expect.element(top().getByRole('radio').first()).toBeVisible()
  await button('编辑当前情报板内容').click()
  await says('请选择设备')

  await open('批量编辑情报板内容')
  await dialog.getByRole('textbox', { name: '发送内容' }).fill('前方塌方 禁止通行')
  await dialog.getByRole('textbox', { name: '移动速度' }).fill('12.5')
  await confirm('请选择字体大小')
  await open('批量编辑情报板内容')
  await dialog.getByRole('button', { name: '字体大小' }).click()
  await button('确定', page.getByRole('dialog').filter({ hasText: '特大' }).last()).click()
  await expect.element(dialog).toHaveTextContent('特大')
  await confirm('请选择字体颜色')

  // Choosing the tab again loads the dictionaries anew: colour and effect now get their presets,
  // while the chosen 特大 stays.
  await tab('LED情报板').click()
  await open('批量编辑情报板内容')
  await expect.element(dialog).toHaveTextContent(/特大.*绿色.*向上连移/)
  await confirm('发送成功')
  // The two incomplete attempts sent nothing. The font size goes out as the entry's value "48",
  // not its label, and the speed as a number.
  expect((await calls(SEND)).map(call => call.body))
    .toEqual([{ ids: [130, 131], statue: 1, textContent: '前方塌方 禁止通行', fontSize: '48', fontColor: '绿色', inType: '向上连移', inSpeed: 12.5 }])
  await expect.poll(() => top().getByRole('radio', { name: '前方塌方' }).elements()).toHaveLength(2)

  await top().getByRole('radio', { name: '下行情报板' }).click()
  // The server's own reason, 设备离线, is not shown; the user reads 发送失败.
  await answerNext({ path: SEND, body: { code: 500, desc: '设备离线' } })
  await open('编辑当前情报板内容')
  await confirm('发送失败')
  expect((await lastBody(SEND)).ids).toEqual([131])
})

test('alarms follow the newest window; a lost answer keeps both tables, a refusal only its own', async () => {
  const [ONLINE, WARNINGS] = [equipe('getSlopeOnlineAlarmLog'), equipe('getSlopeLog')]
  const counts = () => ['在线监测报警记录', '事后预警报警记录'].map(rowsOf)
  await openClient('county-1', '/packages/slope/pages/manage/archivePage')
  await tab('警报信息').click()
  // The smaller count being above 0 means that both tables have filled.
  await expect.poll(() => Math.min(...counts())).toBeGreaterThan(0)
  const ofOneDay = counts()

  const late = holdNext(ONLINE)
  await tab('48小时').click()
  // Waits until the 48-hour request is really out, so that the next tap overtakes it.
  await late.asked
  await tab('72小时').click()
  await expect.poll(() => counts()[0]).toBeGreaterThan(ofOneDay[0])
  const ofThreeDays = counts()
  // The older answer arrives last and must be dropped, or the table would show 48 hours under the
  // 72-hour tab.
  await late.release()
  expect(counts()).toEqual(ofThreeDays)
  const { startTime, endTime, ...rest } = await lastBody(WARNINGS)
  expect([Date.parse(endTime) - Date.parse(startTime), rest]).toEqual([72 * 3_600_000, { isAlarm: 1, areaid: 990123 }])

  // One lost answer spoils the pair: the online alarms are answered, yet their table stays at
  // three days as well.
  await answerNext({ path: WARNINGS, drop: true })
  const answers = [holdNext(ONLINE), holdNext(WARNINGS)]
  await tab('24小时').click()
  for (const answer of answers) await answer.release()
  expect(counts()).toEqual(ofThreeDays)

  await answerNext({ path: ONLINE, body: { code: 500 } })
  await answerNext({ path: WARNINGS, body: { code: 200, data: null } })
  await tab('24小时').click()
  // The refusal keeps the online rows, while null data in an accepted answer counts as an empty
  // list.
  await expect.poll(counts).toEqual([ofThreeDays[0], 0])
})
