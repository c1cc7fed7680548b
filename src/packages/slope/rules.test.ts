/*
 * Feeds sample slopes, alarms, LED forms and visits to the slope pages' plain functions and
 * compares the tags, markers, messages and request fields that come back. No page is opened and no
 * request is awaited. The cases share little: the LED cases copy one complete form before changing
 * it, and the marker case sets up its own Pinia. Inputs with an explicit +08:00 are expected back
 * as UTC+8 wall time, except where a result is meant to be UTC.
 */
import { createPinia, setActivePinia } from 'pinia'
import { describe, expect, test } from 'vitest'
import { recordCard, slopeCard, visitTime } from './pages/dailyPatrol/cards'
import { weekStart } from './pages/dailyPatrol/lists'
import { slopeParams } from './pages/dailyPatrol/visitFields'
import { visitMap } from './pages/dailyPatrol/visitView'
import { gradeOf, lastHours, typeOf, weekAgoInUtc } from './pages/manage/alarms'
import { archiveTags, slopeMarkers } from './pages/manage/archives'
import { ledMessage, type LedForm } from './pages/manage/ledMessage'
import { tabsOf } from './pages/manage/slopeDevices'
import type { DailyPatrolSlope } from './records'
import { asReceived, factRows, fromNumbers, gradeTags } from './slopeFacts'

// The order of checks in gradeTags matters little here, but the test for "不稳定" must not be widened
// to "稳定", which all four grades contain. An empty grade yields no tag at all, so the colour is
// undefined.
test.each([['稳定', '#00A25B'], ['基本稳定', '#00A25B'], ['欠稳定', '#F38F0D'], ['极不稳定', '#E54857'], ['', undefined]])('the grade "%s" is %s', (grade, color) => {
  expect(gradeTags(grade)[0]?.color).toBe(color)
})

// Only the number 1 becomes "是" under fromNumbers: the text '1' in code06 and the 2 in isKeynote
// both end as "-". asReceived passes '1' through, yet still words isKeynote, where 2 gives "否".
// The width 0 is no yes-or-no item and must survive as 0.
test('the archive shows its answers as received, the patrol only those that are the numbers 1 and 0', () => {
  const slope = { id: 1, areaName: '云溪县', villageName: '西墩村', code01: 0, code06: '1', code07: 1, code08: 0, isKeynote: 2 }
  const written = (answer: typeof asReceived) => Object.fromEntries(factRows(slope, answer).map(row => [row.label, row.value]))
  expect(written(asReceived)).toMatchObject({ '行政区划': '云溪县 西墩村', '是否临水临崖': '1', '是否半填半挖': 1, '是否重点边坡': '否' })
  expect(written(fromNumbers)).toMatchObject({ '路基宽度(米)': 0, '是否临水临崖': '-', '是否半填半挖': '是', '是否软基路段': '否', '是否重点边坡': '-' })
})

describe('archives', () => {
  test('tags and tabs stand only for what the slope has', () => {
    expect(archiveTags({ id: 1, isKeynote: 1, code014: '欠稳定', code04: '左侧' }).map(tag => tag.label)).toEqual(['重点', '欠稳定', '左侧'])
    expect(archiveTags({ id: 1, isKeynote: 2 })).toEqual([])
    // A count of 0 gives no tab, so jcNum leaves no trace between the other two.
    expect(tabsOf({ id: 1, jcNum: 0, sqNum: 2, ledNum: 1 }).map(tab => tab.name)).toEqual(['边坡信息', '事后预警设备(2)个', 'LED情报板(1)个'])
  })

  test('markers are for key and other slopes with a point; a name stays text', () => {
    // Outside a mounted app a Pinia store can be used only once an instance is active.
    setActivePinia(createPinia())
    const slopes = [
      { id: 1, isKeynote: 1, mapAxis: '118.1,24.1', equipNum: 2, subName: '"><script>' },
      { id: 2, isKeynote: 2, mapAxis: '118.2,24.2' },
      { id: 3, isKeynote: 0, mapAxis: '118.3,24.3' },
      { id: 4, isKeynote: 1, mapAxis: '118.4,北' },
      { id: 5, isKeynote: 2 },
    ]
    // Five slopes yield two markers here, and the rest element catches a third. With false, only
    // slope 2 is left: slope 5 has no mapAxis, and an isKeynote of 0 does not count as 2.
    const [equipped, bare, ...others] = slopeMarkers(slopes, true)
    expect(others).toEqual([])
    expect(equipped.lnglat).toEqual([118.1, 24.1])
    // Put into the markup unescaped, this name would close the alt attribute and open a script
    // element. Parsing the content and finding one child whose alt equals the whole name shows
    // that it stayed text.
    const drawn = new DOMParser().parseFromString(equipped.content!, 'text/html').body
    expect([...drawn.children].map(child => child.getAttribute('alt'))).toEqual(['"><script>'])
    expect(equipped.content).toContain('icon_slope_zdbp.png')
    expect(bare.content).toContain('icon_slope_zd_n.png')
    expect(slopeMarkers(slopes, false).map(marker => marker.detail.id)).toEqual([2])
  })

  test('alarms in words, and the times that they are asked for', () => {
    // An unknown grade such as 9 and a missing one share the wording for offline.
    expect([1, 4, 5, 9, null].map(alarmGrade => gradeOf({ alarmGrade }).text)).toEqual(['蓝色预警', '红色预警', '取消预警', '离线预警', '离线预警'])
    expect([1, 2, 3, 4].map(alarmType => typeOf({ alarmType }))).toEqual(['首次预警', '升级预警', '降级预警', '告警恢复'])
    // This moment is 22:30 on 1 March in UTC. So 72 hours back is 27 February 06:30 in UTC+8,
    // while a week back in UTC is 22 February 22:30.
    const now = Date.parse('2026-03-02T06:30:00+08:00')
    expect(lastHours(72, now)).toEqual({ startTime: '2026-02-27 06:30:00', endTime: '2026-03-02 06:30:00' })
    expect(weekAgoInUtc(now)).toBe('2026-02-22 22:30:00')
  })

  // One option serves all three selects, since these cases depend on whether something is chosen,
  // not on what.
  const chosen = { label: '大', value: '32' }
  const form: LedForm = { text: '注意落石', speed: '20', fontSize: chosen, fontColor: chosen, inType: chosen }
  // The first two rows each lack two things and so fix the order of the checks: text before font
  // size, font size before speed. An option with an empty value counts as not chosen. Speed is
  // read from its leading number, so '12.5秒' gives 12.5 while 'a12' is refused, and both ends of
  // 1-255 are allowed.
  test.each<[Partial<LedForm>, string | number]>([
    [{ text: '', fontSize: undefined }, '请输入内容'],
    [{ fontSize: undefined, speed: '' }, '请选择字体大小'],
    [{ fontColor: { label: '无', value: '' } }, '请选择字体颜色'],
    [{ inType: undefined }, '请选择显示效果'],
    [{ speed: '' }, '请选择移动速度'],
    [{ speed: 'a12' }, '移动速度必须是数字'],
    [{ speed: '0' }, '移动速度可输入范围1-255'],
    [{ speed: '256' }, '移动速度可输入范围1-255'],
    [{ speed: '1' }, 1],
    [{ speed: '255' }, 255],
    [{ speed: '12.5秒' }, 12.5],
  ])('an LED message with %j: %s', (change, outcome) => {
    // A string is the reason for refusal; an object is the message ready to be sent.
    const message = ledMessage([1], { ...form, ...change })
    expect(typeof message === 'string' ? message : message.inSpeed).toBe(outcome)
  })
})

describe('patrol', () => {
  // Weeks run from Monday: Sunday 23:59 still belongs to the week of the 2nd, one minute later a
  // new one begins, and a week may start in the previous year. The inputs have no offset, so they
  // are read as local time.
  test.each([['2026-03-08T23:59', '2026-03-02'], ['2026-03-09T00:00', '2026-03-09'], ['2019-01-02T12:00', '2018-12-31']])('the week of %s begins on %s', (now, day) => {
    expect(weekStart(new Date(now).getTime())).toBe(`${day} 00:00:00`)
  })

  test('the cards of a slope and of a visit', () => {
    const row: DailyPatrolSlope = { id: 1, statusType: 2, status: '未巡查', subStatus: '隐患', isKeyPoint: true, areaName: '云溪县', adminUserName: '林澜' }
    const tags = (card: ReturnType<typeof recordCard>) => card.tags.map(({ label, color }) => `${label} ${color}`)
    // statusType 2 wins over the written status "未巡查". The same subStatus is green on the slope's
    // card and orange on the visit's.
    expect(tags(slopeCard(row, false))).toEqual(['已巡查 #00A25B', '隐患 #00A25B', '重点 red'])
    expect(tags(recordCard(row))).toEqual(['隐患 #F38F0D', '重点 #ED4837'])
    expect(tags(slopeCard({ id: 1, status: '未巡查' }, false))).toEqual(['未巡查 #939393'])
    // A missing code keeps its row with an undefined value; the patroller's row, by contrast,
    // exists only when the second argument is true.
    expect(slopeCard(row, false).list.map(({ value }) => value)).toEqual([undefined, '云溪县'])
    expect(slopeCard(row, true).list.map(({ label }) => label)).toEqual(['边坡编号', '行政区划', '巡查员'])
    expect(recordCard({ id: 1, inspectTime: '昨天', createTime: '今天' }).list.at(-1)!.value).toBe('昨天')
  })

  test('a time is milliseconds or stands as it is', () => {
    const time = Date.parse('2026-03-02T06:05:09+08:00')
    // Digits in a string count as milliseconds too, but other text is not reformatted, so
    // '2026-3-2 6:05' keeps its single digits.
    expect([time, String(time), '2026-3-2 6:05', '', null].map(visitTime)).toEqual(['2026-03-02 06:05:09', '2026-03-02 06:05:09', '2026-3-2 6:05', '-', '-'])
  })

  test('what a slope does not tell is left out, so that an edited visit keeps its own', () => {
    // The visit's mapAxis comes from slopeAxis, not from the slope's own mapAxis.
    expect(slopeParams({ id: 1, subCode: 'BP1', slopeAxis: '1,2', mapAxis: '3,4', areaName: '县', villageName: '村' }))
      .toEqual({ subCode: 'BP1', mapAxis: '1,2', belongTown: '县 村' })
    // toEqual ignores undefined properties, so the keys are listed instead. Without slopeAxis and
    // area names, mapAxis and belongTown must be absent altogether, because an undefined key would
    // still overwrite a value when spread over a visit.
    expect(Object.keys(slopeParams({ id: 1, subCode: 'BP1', mapAxis: '3,4' }))).toEqual(['submersibleType', 'subCode'])
  })

  test('the map of a visit centres on the patroller, else on the slope', () => {
    // toMatchObject compares array lengths, so the second case also proves that no patroller
    // marker is drawn without localAxis.
    expect(visitMap({ id: 7, localAxis: '1,2', mapAxis: '3,4' })).toMatchObject({ location: { longitude: 1 }, markers: [{ id: 55 }, { id: 7 }] })
    expect(visitMap({ id: 7, mapAxis: '3,4' })).toMatchObject({ location: { longitude: 3 }, markers: [{ id: 7 }] })
  })
})
