/*
 * Drives the report form in a browser page, from empty fields to what its opener and the shell
 * hear once the server has answered. `open` lays a blank start page under the form, so that the
 * stack of pages tells whether the form has closed, and returns the opener's `addSuccess`
 * listener. Helpers then fill one field each, and `fill` runs them in the order the form needs.
 * Server answers are lost, refused or held by path before the step that causes the request, and
 * the sent body is read back afterwards.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { locate } from '@/core/map/locate'
import type { MapPoint } from '@/core/map/MapUtils'
import { goBack, openPage } from '@/platform/pages'
import { settings } from '@/settings'
import { answerNext, asked, holdNext, lastBody, openClient, timesCalled } from '@/testing/client'
import { answerChooser, pictureFile } from '@/testing/files'
import { arrivesAt, chooseFromOffice, tap } from '@/testing/oldFlow'
import { box, button } from '@/testing/reports'
import { says } from '@/testing/screen'
import { playShell } from '@/testing/shell'
import { EventAPI } from '../EventAPI'

// Gives every form the same position at once, without asking the browser. A test that needs a late
// position overrides a single call.
vi.mock('@/core/map/locate', () => ({ locate: vi.fn(async () => ({ longitude: 118.571, latitude: 24.821 })) }))

const REPORT = 'road-event/event/report'
const PILE = 'road-pool/sectionPile/getSectionPileByCode'
const submit = () => tap('提交事件')

/**
 * The code goes in twice, as `menuCode` in the query and by the `senderModel` event, since
 * `useTypeCode` listens to both and the later one wins.
 */
async function open(code: string | null = null) {
  await openClient('county-3', '/t/Start', [{ path: '/t/Start', title: '起点', load: async () => ({ default: { render: () => '' } }) }])
  const addSuccess = vi.fn()
  const report = await openPage(`/packages/events/eventAdd/eventAdd${code ? `?menuCode=${code}` : ''}`, { addSuccess })
  report.emit('senderModel', code)
  await arrivesAt('Start', 'eventAdd')
  return addSuccess
}

async function chooseType() {
  for (const name of ['事件类型', '交通设施', '护栏损坏', '确定']) await button(name).click()
  await expect.element(button('事件类型')).toHaveTextContent('交通设施-护栏损坏')
}
/**
 * The form refuses this picker until a road section is known, so a section must be there before
 * the call.
 */
async function chooseHandler() {
  await button('事件处理人').click()
  await chooseFromOffice('副主任')
  await expect.element(button('事件处理人')).toHaveTextContent('陆青越')
}
/**
 * The first list of files answers the tap made here. The film is for a later tap on 添加视频, which
 * only some tests make.
 */
async function addPhoto() {
  answerChooser([await pictureFile()], [new File(['film'], 'scene.mp4', { type: 'video/mp4' })])
  await tap('添加图片')
  await expect.element(button('图片1')).toBeInTheDocument()
}
/**
 * Nothing here picks a road section, yet the handler needs one. The town filling itself in is the
 * sign that the form's own look-up has got far enough.
 */
async function fill() {
  await expect.element(box('所在乡镇')).toHaveValue('云溪镇')
  await chooseType()
  await chooseHandler()
  await addPhoto()
}

test('a report stays in its form until it is taken, and hands its id to the opener', async () => {
  // 12.3 kilometres must come out as `K12+300` in `faultFile`: 12 whole kilometres and 300 metres.
  await answerNext({ path: PILE, body: { code: 200, data: 12.3 } })
  const addSuccess = await open('108834')
  await fill()
  await tap('添加视频')
  await expect.element(button('视频1')).toBeInTheDocument()
  await box('现场描述').fill('两跨变形')
  // The same form is submitted three times: the connection drops, then the server answers 500,
  // then it accepts. Nothing is filled in again between them, so the body checked below also
  // proves that the fields survived both failures.
  await answerNext({ path: REPORT, drop: true })
  await submit()
  await says('网络异常')
  await answerNext({ path: REPORT, body: { code: 500 } })
  await submit()
  await says('上报失败')
  await submit()
  await arrivesAt('Start')

  const sent = await lastBody(REPORT)
  // Comparing the entries instead of the objects fixes the order of the keys too, and would show a
  // key that is sent as undefined. The form was opened under 108834 but reports 108832, in line
  // with `useTypeCode`, which swaps the daily patrol's code for the first one the server lists.
  expect(Object.entries(sent)).toEqual(Object.entries({
    rdMaintId: 0, flowKey: 'b', audio: [], picture: [expect.stringMatching(/^[\w+/=]+$/)], video: [btoa('film')], eventLevel: 1,
    roadSectionCode: (await lastBody(PILE)).sectionCode, mapAxis: '118.571,24.821', perstion: expect.stringContaining('云溪县'), eventSign: 2,
    groupId: 1, userList: [{ treeId: 101, userAuthType: 7 }], eventCode: expect.stringMatching(/^108832\d+/), eventName: '交通设施-护栏损坏',
    eventTypeId: expect.any(Number), cleanTime: null, faultFile: 'K12+300', eventTypeCode: '108832', eventObjectType: 1, reason: '两跨变形',
  }))
  await expect.poll(() => addSuccess).toHaveBeenCalledOnce()
  expect((await EventAPI.getEventDetail({ eventId: addSuccess.mock.calls[0][0], eventLevel: 1 })).data).toMatchObject({
    picture: [expect.stringMatching(/^http.+\.jpg$/)], video: [expect.stringMatching(/\.mp4$/)], flowEventDetailVOS: [{ toUserName: '陆青越' }],
  })
})

test('the checks come in order, the position last; a late position leaves the chosen section and pile alone', async () => {
  let arrive!: (place: MapPoint) => void
  // Has to be set before `open`, because the form asks for its position on opening. The promise
  // stays pending until `arrive` is called.
  vi.mocked(locate).mockReturnValueOnce(new Promise(done => arrive = done))
  await open()
  const before = await timesCalled(REPORT)
  await button('事件处理人').click()
  await says('请先选择所在路段')
  const chooseSection = async () => {
    await button('所在路段').click()
    await page.getByText('国道371线').first().click()
    await page.getByText(/西墩-望岭/).first().click()
    await expect.element(button('所在路段')).toHaveTextContent('西墩-望岭')
  }
  // Each row pairs a message with the step that settles it. As there is one submit per row, the
  // rows also fix the order of the checks.
  for (const [missing, give] of [['请选择路线', chooseSection], ['请选择事件类型', chooseType], ['请选择事件处理人', chooseHandler], ['请选择图片', addPhoto]] as const) {
    await submit()
    await says(missing)
    await give()
  }
  await submit()
  // All four fields are filled by now and only the position is pending, so its check comes last.
  // None of the five submits may have reached the server.
  await says('请选择当前位置')
  expect(await timesCalled(REPORT)).toBe(before)

  // The pile is typed before the position arrives, so a late look-up that overwrote it would show
  // in the body. With the metres left empty, 7 becomes `K7+`.
  await box('所在桩号公里').fill('7')
  arrive({ longitude: 118.571, latitude: 24.821 })
  await expect.element(button('所在位置')).toHaveTextContent('云溪县')
  await submit()
  await arrivesAt('Start')
  expect(await lastBody(REPORT)).toMatchObject({ roadSectionCode: expect.stringMatching(/^G371/), faultFile: 'K7+', eventTypeCode: null })
})

test('in the shell the patrol and the opener hear of it before the step back, and the form stays locked', async () => {
  const addSuccess = await open()
  await fill()
  const shell = playShell()
  // Starts at -1 so that a listener that was not called differs from one called before any step
  // back, which leaves 0.
  let stepsBefore = -1
  addSuccess.mockImplementation(() => stepsBefore = shell.told('WEB_BACKWARD').length)
  await submit()
  await expect.poll(() => shell.told('WEB_BACKWARD')).toHaveLength(1)
  expect(stepsBefore).toBe(0)
  expect(shell.told(settings.shell.event.type)).toEqual([{ uid: addSuccess.mock.calls[0][0], roadSectionCode: (await lastBody(REPORT)).roadSectionCode }])
  await expect.element(button('提交事件')).toBeDisabled()
})

test('who has left before the answer is not sent back once more by the shell', async () => {
  const addSuccess = await open()
  await fill()
  const shell = playShell()
  // The answer is held so that the user can leave in between: wait until the request is out, go
  // back, then let the answer through.
  const held = holdNext(REPORT)
  await submit()
  await held.asked
  await goBack()
  await held.release()
  await expect.poll(() => addSuccess).toHaveBeenCalledOnce()
  // Means something only after `addSuccess` was called, since before the answer the list would be
  // empty anyway.
  expect(shell.told('WEB_BACKWARD')).toEqual([])
})

test('any number of recordings goes with the report, also the one still under way', async () => {
  await open()
  await fill()
  let starts = 0
  // The first start is answered with undefined, which the form reports as a failure. Later starts
  // get an empty object and succeed.
  const answer = (type: string) => type === 'END_RECORDING' ? { base64Code: `data:audio/mp3;base64,${btoa('note')}`, duration: 2000 } : starts++ ? {} : undefined
  playShell()
  Object.assign(window, {
    _dsbridge: {
      call(_: string, text: string) {
        const { data, _dscbstub } = JSON.parse(text)
        // The message is JSON whose `data` is JSON text again, and `_dscbstub` names a global
        // function that takes the reply. The timeout lets the call return before the reply comes.
        if (_dscbstub && /_RECORDING/.test(data)) setTimeout(() => Reflect.get(window, _dscbstub)(JSON.stringify({ data: answer(JSON.parse(data).type) })))
        return '{}'
      },
    },
  })
  await tap('开始录音')
  await says('录音失败2')
  for (const count of [1, 2, 3]) {
    await tap('开始录音')
    await expect.poll(() => starts).toBe(count + 1)
    // The failed start was counted too, so recording 3 is start 4. The loop breaks off there and
    // leaves that recording running when the report is submitted.
    if (count === 3) break
    await tap('结束录音')
    await expect.element(button(`播放录音${count}`)).toBeInTheDocument()
  }
  await submit()
  await asked(REPORT).toMatchObject({ audio: Array(3).fill(btoa('note')) })
})

test('a recording that the shell hands over only after the form was left goes with the report', async () => {
  await open()
  await fill()
  let hand!: (sound: object) => void
  const handed = new Promise<object>(done => hand = done)
  // The shell's reply to END_RECORDING is a promise that stays open until `hand` is called, after
  // the form has been left.
  const shell = playShell('androidh5', { START_RECORDING: () => ({}), END_RECORDING: () => handed })
  await tap('开始录音')
  await expect.element(button('结束录音')).toBeVisible()
  await submit()
  // Submitting makes the form end the running recording. Going back before the shell was asked for
  // it would test another case.
  await expect.poll(() => shell.told('END_RECORDING')).toHaveLength(1)
  history.back()
  await arrivesAt('Start')
  hand({ base64Code: `data:audio/mp3;base64,${btoa('note')}`, duration: 2000 })
  await asked(REPORT).toMatchObject({ audio: [btoa('note')] })
})
