/*
 * Fills in the report page as a patrol opens it, and checks the body that is sent and what the
 * patrol hears back. `openReport` opens the page over a bare patrol page and passes the patrol in
 * a message. The first test goes through every complaint and failure up to a taken report; the
 * others check how the kind of patrol sets the labels and how the type picker builds its levels.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { locate } from '@/core/map/locate'
import type { MapPoint } from '@/core/map/MapUtils'
import { formatNow } from '@/core/text/TimeUtil'
import { EventAPI } from '@/packages/events/EventAPI'
import { openPage } from '@/platform/pages'
import { answerNext, calls, openClient } from '@/testing/client'
import { answerChooser, pictureFile } from '@/testing/files'
import { box, button, chooseHandler, REPORT_FLOW, sentReports, shownPage } from '@/testing/reports'
import { says } from '@/testing/screen'
import { playShell } from '@/testing/shell'
import type { Patrol } from './usePatrolReport'

// Locating fails by default, so no test depends on the browser's real position. The first test
// overrides this for one call.
vi.mock('@/core/map/locate', () => ({ locate: vi.fn(() => Promise.reject({})) }))

const PILE = 'road-inspect/road/assign/pathCut/mapSearch'
const TYPES = 'road-event/stream/eventType/getStreamEventTypeList'
const bridge = { subCode: 'G371990123L0001', subName: '北桥大桥', rdPathCode: 'G371', rdPathName: '国道371线', townName: '云溪镇', areaid: 990123 }
const submit = () => button('提交事件').click()
const openPatrol = () => openClient('county-3', '/test/patrol', [
  { path: '/test/patrol', title: '巡查记录', load: async () => ({ default: { render: () => '' } }) },
])

async function openReport(patrol: Patrol) {
  await openPatrol()
  const addSuccess = vi.fn()
  const report = await openPage('/packages/slope/pages/event/EventAdd', { addSuccess })
  report.emit('patrolItem', patrol)
  return addSuccess
}

async function chooseType(...names: string[]) {
  for (const name of ['事件类型', ...names, '确定']) await button(name).click()
}

test('a report on a bridge stays until it is taken, queues nothing, and hands its id to the patrol', async () => {
  // Keeps the promise's resolver, so the test can submit while the position is still unknown and
  // let it arrive afterwards.
  let arrive!: (place: MapPoint) => void
  vi.mocked(locate).mockReturnValueOnce(new Promise(done => arrive = done))
  // A pile of 12.3 is split into kilometre 12 and 300 metres. Later the metres are set to 5, and
  // the report carries `K12+5` without padding.
  await answerNext({ path: PILE, body: { code: 200, data: 12.3 } })
  const addSuccess = await openReport({ baseType: 2, patrolItem: bridge, taskId: 55 })
  const shell = playShell()
  await expect.element(button('所在桥梁')).toHaveTextContent('北桥大桥')
  await expect.element(box('所在乡镇')).toHaveValue('云溪镇')
  await submit()
  await says('请选择当前位置')
  arrive({ longitude: 118.544, latitude: 24.8177 })
  await expect.element(box('事发桩号米')).toHaveValue('300')
  expect((await calls(PILE)).map(call => call.body)).toEqual([{ rdPathCode: 'G371', areaid: 990123, lngVal: 118.544, latVal: 24.8177 }])

  // Confirming only the upper level, or nothing, must not count as a type: the submit after it
  // still complains.
  await chooseType('桥面系')
  await chooseType()
  await submit()
  await says('请选择事件类型')
  await chooseType('桥面系', '栏杆损坏')
  await expect.element(button('事件类型')).toHaveTextContent('桥面系-栏杆损坏')
  await submit()
  await says('请选择事件处理人')
  await chooseHandler()
  await submit()
  await says('请选择图片')
  answerChooser([await pictureFile('a.jpg')])
  await button('添加图片').click()
  await expect.element(button('图片1')).toBeInTheDocument()
  await box('事发桩号米').fill('5')

  await answerNext({ path: REPORT_FLOW, drop: true })
  await submit()
  await says('网络异常')
  await answerNext({ path: REPORT_FLOW, body: { code: 500 } })
  await submit()
  await says('上报失败')
  // The day is noted before and after the date is picked, so the test also holds when midnight
  // falls in between.
  const days = [formatNow('YYYY-MM-DD')]
  await button('整改期限').click()
  await button(/^确[认定]$/).click()
  days.push(formatNow('YYYY-MM-DD'))
  await submit()
  await shownPage('test/patrol')

  // Three reports were sent: lost, refused and taken. The first left before a deadline was chosen,
  // hence its null `cleanTime`.
  const [undated, , sent] = await sentReports()
  expect(undated.cleanTime).toBeNull()
  expect(sent).toEqual({
    flowType: 2, positionStr: expect.stringContaining('云溪县'), mapAxis: '118.544,24.8177', rdPathCode: 'G371', rdPathName: '国道371线',
    stateTypeInt: 3, subCode: bridge.subCode, subName: '北桥大桥', eventTypeId: expect.any(Number), voicePathFileList: [], videoPathFileList: [],
    imagePathFileList: [{ fileName: 'a.jpg', base64Code: expect.any(String) }], describeStr: '', toUserId: 100, eventSign: 2,
    cleanTime: expect.toBeOneOf(days), faultFile: 'K12+5', taskId: 55,
  })
  await expect.poll(() => addSuccess).toHaveBeenCalledOnce()
  expect((await EventAPI.getFlowDetail(addSuccess.mock.calls[0][0])).data).toMatchObject({ subName: '北桥大桥', eventName: '桥面系-栏杆损坏' })
  // Even the attempt that lost its answer must leave nothing in the offline store, since the page
  // kept the form for another try.
  expect(shell.store.event_offline_datas).toBeUndefined()
})

// The kind sent is one above the patrol's: 1 becomes 2 and 3 becomes 4. A patrol without a kind
// reports on the road as 1.
test.each([[1, '边坡', '所在边坡', 2], [3, '隧道', '所在隧道', 4], [undefined, '路线', '所在路段', 1]])(
  'the patrol of kind %s reports on a %s',
  async (baseType, type, label, stateType) => {
    await openReport({ baseType, patrolItem: bridge })
    await expect.element(button('类别')).toHaveTextContent(type)
    await expect.element(button(label)).toBeVisible()
    await button('事件类型').click()
    await expect.element(button('其他')).toBeVisible()
    // The same kind goes twice, as text in the query and as a number in the body.
    expect((await calls(TYPES)).at(-1)).toMatchObject({ query: { stateTypeInt: String(stateType) }, body: { stateType, eventTypeCode: 108836 } })
  },
)

/**
 * The id is the length of the name, so `甲` and `乙` share the id 1 and only their names differ. A
 * null `child` marks a leaf.
 */
const node = (name: string, child: object[] | null = null) => ({ id: name.length, name, child })

test.each([
  { data: [node('根一', [node('甲')]), node('根二', [node('乙')])], levels: 2 },
  { data: node('甲'), levels: 1 },
])('every root of the types is a level, a single record the only choice: $levels', async ({ data, levels }) => {
  await openPatrol()
  await answerNext({ path: TYPES, body: { code: 200, data } })
  const selectedCallback = vi.fn()
  const picker = await openPage('/packages/slope/pages/event/EventType', { selectedCallback })
  picker.emit('senderModel', 2)
  // Each level shows one prompt while nothing is chosen, so counting the prompts counts the
  // levels: two roots give 2, a single record gives 1.
  await expect.element(page.getByText('请选择类型')).toHaveLength(levels)
  await button('甲').click()
  await button('确定').click()
  // With two levels only the first is chosen, and the answer then holds just that one record, with
  // no gap for the other.
  await expect.poll(() => selectedCallback).toHaveBeenCalledWith({ data: [node('甲')] })
})
