/*
 * Drives the bridge statistics through the screen and checks both what is displayed and what was
 * asked of the server. An answer, a refusal or a cut-off is arranged before the step that triggers
 * the load, since the request follows from that step. The tests cover the drill from an area down
 * to a patroller's bridges, the climb by the back key, and loads that fail or come too late.
 */
import { expect, test } from 'vitest'
import { openPages } from '@/platform/pages'
import { asked, holdNext } from '@/testing/client'
import { button, cards, reads, root, says, shows, tab, top } from '@/testing/screen'
import { thisMonth } from '../pieces/choices'
import { answerWith, chooseMonth, cutOff, heads, openStatistics, refuse, rows, shownAll, tapRow, texts } from '../statistics.fixture'

const AREA = 'road-inspect/assign/getAreaBridgeInspect'
const PATROLLER = 'road-inspect/assign/getUserBridgeInspect'
const MONTH = 'road-inspect/assign/getBridgeInspectDetail'
/**
 * The confirm button stands for the open calendar. This gives back a poll, so the call must be
 * followed by a matcher and awaited.
 */
const sheetIsOpen = () => expect.poll(() => !!button('确定').query())
const lists = (name: string) => rows().toContainEqual(expect.stringContaining(name))

/** A press that the page holds: its entry of the history is back in place afterwards. */
async function pressBack(reached: string, listed: string) {
  // The position is read before the press, because the page that holds the press puts its history
  // entry back afterwards. Without the last wait, a second press could start from the wrong entry
  // and leave the page.
  const { at } = history.state
  history.back()
  await texts('header button .truncate').toEqual([reached])
  await lists(listed)
  await expect.poll(() => history.state.at).toBe(at)
}

test('from the province down to a day\'s record, and back key by key', async () => {
  await openStatistics('vl-province-1', '桥梁统计')
  await reads('桥梁总数:62座')
  // Three taps lead from the province through city and county to the town, where the rows are
  // patrollers and the first heading changes with them.
  for (const name of ['临澜市', '云溪县', '云溪镇']) await tapRow(name)
  await heads().toEqual(['巡查员', '负责桥梁', '已巡查', '未巡查', '完成率'])
  await asked(AREA).toEqual({ paramAreaid: 990123101, yearMonth: thisMonth(), detailType: 101 })
  await chooseMonth('2024-02')
  await asked(AREA).toMatchObject({ yearMonth: '2024-02' })
  await tapRow('许朗')
  await reads(/负责桥梁:10座.*许朗.*新湾桥危/)
  // With a patroller selected, the new tag must ask for that patroller and not for the town, and
  // the kind goes from 101 to 102.
  await button('夜间').click()
  await asked(PATROLLER).toEqual({ userId: 1002, adminUserAccount: '00073235899', yearMonth: '2024-02', detailType: 102, checkObjectType: '桥梁' })

  // This answer is a bare list, the form that `asDetail` wraps. Month index 1 is February. The 9th
  // is the latest record, while the 5th is the one opened below, so a page that displayed the
  // latest regardless of the choice would fail.
  await answerWith(MONTH, [9, 5].map(day => ({ createTime: new Date(2024, 1, day, 20).getTime(), remark: `${day}日未见异常` })))
  await tapRow('北桥大桥')
  await reads('最近巡检时间: 2024-02-09 20:00')
  // The period spans the whole chosen month, and February 2024 has 29 days.
  await asked(MONTH).toMatchObject({ userId: 1002, detailType: 102, startTime: '2024-02-01 00:00:00', endTime: '2024-02-29 23:59:59' })
  await button('2024-02-05 有记录').click()
  await button('确定').click()
  await shows('桥梁巡查记录')
  await reads(/北桥大桥.*夜间/)
  await expect.element(cards()).toHaveTextContent('5日未见异常')
  history.back()
  await shows('统计')

  // The press that closes the calendar climbs too.
  await tapRow('北桥大桥')
  await sheetIsOpen().toBe(true)
  // The patroller was the deepest step, so this press leads to the town, whose rows are listed
  // again.
  await pressBack('云溪镇', '宋望松')
  await sheetIsOpen().toBe(false)
  await pressBack('云溪县', '石塘镇')
  await pressBack('临澜市', '平澜县')
  await pressBack('澜江省', '北屏市')
  // The province is where the drill began. Its stack holds one entry, `climb` returns false, and
  // the press leaves the page.
  history.back()
  await expect.poll(() => openPages().length).toBe(1)
})

test('figures that an answer leaves out are 0; without an answer there are none', async () => {
  // The refusal has to be in place before the page opens, because the first load starts then.
  await refuse(AREA)
  await openStatistics('vl-county-1', '桥梁统计')
  await says('加载失败:统计服务繁忙')
  await reads(/负责桥梁:-已巡查:-未巡查:-达标次数\/需达标次数:-/)
  await answerWith(AREA, {})
  await button('夜间').click()
  // An empty answer still sets `assignBridgeCount` to 0 in `useBridgeDrill`, which tells it from
  // no answer. The missing counts then read 0座, and the missing rate reads -%.
  await reads(/负责桥梁:0座已巡查:0座未巡查:0座达标次数\/需达标次数:-%/)
})

test('a change of month shows the area again, and the next patroller is one step deep like the first; from another tab back leaves', async () => {
  await openStatistics('vl-county-1', '桥梁统计')
  await tapRow('云溪镇')
  await tapRow('许朗')
  await lists('北桥大桥')
  await chooseMonth('2024-03')
  await tapRow('宋望松')
  await reads(/负责桥梁:11座.*宋望松/)
  // 宋望松 has replaced 许朗 on the stack, so the way is county, town, patroller. One press reaches the
  // town and the next the county; had both patrollers been stacked, the second would only reach
  // the town.
  await pressBack('云溪镇', '许朗')
  await pressBack('云溪县', '石塘镇')

  await tapRow('石塘镇')
  await lists('丁远朗')
  // The drill is still one step deep here, yet under another tab the press must leave the page
  // instead of climbing.
  await tab('路网统计').click()
  history.back()
  await expect.poll(() => openPages().length).toBe(1)
})

test('the calendar of a bridge that was left while it loaded never opens', async () => {
  await openStatistics('vl-town-1', '桥梁统计')
  await tapRow('许朗')
  // The answer is held until the page has climbed back to the town. Waiting for `slow.asked` makes
  // sure that the request was really out before the press.
  const slow = holdNext(MONTH)
  await tapRow('北桥大桥')
  await slow.asked
  await pressBack('云溪镇', '宋望松')
  await slow.release()
  await tapRow('宋望松')
  await reads('负责桥梁:11座')
  // A single look is enough, because the late answer was released before the next patroller's
  // bridges were awaited.
  expect(button('确定').query()).toBeNull()
})

test('a patroller\'s own bridges: after a failed load the calendar opens with nothing of the bridge before', async () => {
  await openStatistics('vl-county-3')
  await shows('统计报表')
  await button('桥梁统计').click()
  await heads().toEqual(['桥梁名称', '桥梁编码', '巡查频次', '完成情况'])
  await chooseMonth('2024-03')
  await asked(PATROLLER).toMatchObject({ userId: 102, adminUserAccount: 'vl-county-3', yearMonth: '2024-03' })
  await refuse(PATROLLER)
  await button('经常').click()
  await says('加载失败:统计服务繁忙')

  // This answer is a record around the list, with the time as text, whereas the first test has a
  // bare list with numeric timestamps.
  await answerWith(MONTH, { bridgeRecordDetailVOList: [{ id: 1, createTime: '2024-03-05 09:30:00', recordPerson: '卢舟望', structures: [{ partName: '伸缩缝' }] }] })
  await tapRow('')
  await button('2024-03-05 有记录').click()
  await button('确定').click()
  await shows('桥梁巡查记录')
  await expect.element(cards()).toHaveTextContent(/卢舟望2024-03-05 09:30:00.*伸缩缝/)
  history.back()
  await shows('统计')

  await cutOff(MONTH)
  await top().getByRole('row').nth(2).click()
  await says('加载异常啦~')
  // The bridge before had a record on 2024-03-05. Neither its time nor its mark in the calendar
  // may remain once this load has failed.
  await reads('最近巡检时间: -')
  expect(shownAll('[aria-label$=有记录]')).toEqual([])
  await button('确定').click()
  await reads('无历史记录')
  expect(root().querySelector('article')).toBeNull()
})
