/*
 * Drives the damage pages in a browser through `vitest/browser`, and judges them by what the
 * screen shows and by the request bodies that the test client has recorded. A test opens the list
 * as some account, goes through form, type picker or detail by their visible labels, and then
 * compares the last body sent to a path with what was entered. Answers are scripted with
 * `answerNext` or kept back with `holdNext`, and both must be set before the click that sends the
 * request. `playShell` stands in for the host app, so a test decides when a recording arrives and
 * what a step back does.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { getUserInfo } from '@/core/user'
import { topPage } from '@/platform/pages'
import { mayChangeArea } from '@/testing/areas'
import { answerNext, asked, calls, holdNext, lastBody, openClient, timesCalled } from '@/testing/client'
import { reply } from '@/testing/dialogs'
import { answerChooser, pictureFile } from '@/testing/files'
import { longPress } from '@/testing/longPress'
import { speak } from '@/testing/microphone'
import { playPosition } from '@/testing/position'
import { box, shownPage } from '@/testing/reports'
import { barButtons, button, card, cards, cell, confirm, offered, reads, says, settled, shows, swipe, tab, top } from '@/testing/screen'
import { playShell } from '@/testing/shell'
import { search } from '@/testing/structures'
import { confirmWheel } from '@/testing/wheels'
import { InsuranceApi } from './InsuranceApi'

const path = (action: string) => `road-pool/disaster/damage/${action}`
/**
 * Constants and action names are matched by position, so a new action goes in at the same place on
 * both sides.
 */
const [LIST, DETAIL, ADD, UPDATE, DELETE] = ['getDamageListApp', 'findByIdApp', 'addReport', 'updateData', 'delete'].map(path)
const TYPES = 'road-event/stream/eventType/getDamageEventList'

async function openList(account = 'county-3') {
  await openClient(account, '/packages/insurance/pages/InsuranceRecord')
  await settled()
}
async function editFirst() {
  await swipe(cards().first(), '编辑')
  await reads('编辑灾毁事件')
}
/**
 * Brings a new report to the point where only the send is left. Call `playPosition` before the
 * form opens, because the first step waits for the pile that a position brings.
 */
async function reportNew() {
  await button('新增').click()
  await expect.element(box('所在桩号公里')).not.toHaveValue('')
  for (const label of ['灾毁长度', '灾毁宽度', '灾毁高度']) await box(label).fill('3')
  await cell('灾毁类型').click()
  await page.getByRole('checkbox', { name: '路基缺口' }).click()
  await button('确定').click()
  // The chooser's answer has to be ready before the button that opens it is pressed.
  answerChooser([await pictureFile()])
  await button('添加图片').click()
  await expect.element(button('图片1')).toBeVisible()
}
/**
 * Returns once the question is confirmed, not when the save is answered, so a caller still waits
 * for a toast or a page. This is what lets a test act while the save is held.
 */
async function submit() {
  await button('提交').click()
  await confirm()
}
/**
 * Looks inside the dialog only, since a button such as 删除 can also stand on the page behind it.
 */
const answerDialog = (word: string) => button(word, page.getByRole('alertdialog')).click()
/**
 * Reads the top record past the screen. The second call is needed because a row of the list has
 * neither the media paths nor `mapAxis`.
 */
const newest = async () => {
  const { data } = await InsuranceApi.getDamageList({ pageNo: 1, pageSize: 1 })
  return (await InsuranceApi.getDamageDetail({ id: data.list[0].id })).data!
}

test('the list asks by area, word and status, and offers what the server allows', async () => {
  await openList()
  // A filter that is not set goes out as null, but a missing word as an empty text.
  expect(await lastBody(LIST)).toEqual({ pageNo: 1, pageSize: 10, paramAreaid: 990123, damageType: null, keyWord: '', startTime: null, endTime: null })
  expect(await Promise.all(['待制定', '核对中', '已上传'].map(status => offered(card(status))))).toEqual([['编辑', '删除'], ['编辑'], []])

  await button('筛选').click()
  const panel = page.getByRole('dialog', { name: '筛选' })
  await panel.getByText('已定稿').click()
  await button('确定', panel).click()
  await asked(LIST).toMatchObject({ damageType: 3 })
  await search('冲毁')
  // The word joins the status that was chosen before; it does not replace it.
  await asked(LIST).toMatchObject({ damageType: 3, keyWord: '冲毁' })
  await expect.element(cards().first().getByText('冲毁', { exact: true }).first()).toHaveStyle({ color: '#64a45f' })

  expect(mayChangeArea()).toBe(true)
  await openList('town-1')
  expect(mayChangeArea()).toBe(false)
})

test('a first day alone is asked from its start, and without an end', async () => {
  await openList()
  await button('筛选').click()
  const panel = page.getByRole('dialog', { name: '筛选' })
  await button('开始时间', panel).click()
  await confirmWheel()
  await button('确定', panel).click()
  // Confirming one wheel sets one bound: the day is completed with 00:00:00, and the other bound
  // stays null.
  await asked(LIST).toMatchObject({ startTime: expect.stringMatching(/^\d{4}-\d\d-\d\d 00:00:00$/), endTime: null })
})

test('a damage is reported with all its media, edited without a loss, and deleted', async () => {
  playPosition()
  await openList()
  await button('新增').click()
  await expect.element(box('所在桩号公里')).not.toHaveValue('')
  // The form bears the title of the list that opened it, passed in the query by `useDamageForm`,
  // and not the one in its own route.
  expect(topPage()!.title.value).toBe('灾毁保险管理')
  const [{ query: place }] = await calls('road/section/getNearestSectionAssign')
  expect(place).toMatchObject({ areaid: '990123', userId: String(getUserInfo().userId) })

  await button('提交').click()
  await expect.poll(() => top().getByRole('alert').elements().map(line => line.textContent))
    .toEqual(['请输入灾毁长度', '请输入灾毁宽度', '请输入灾毁高度'])
  for (const [label, size] of [['灾毁长度', '12.50'], ['灾毁宽度', '3'], ['灾毁高度', '0.8']]) await box(label).fill(size)
  await box('所在桩号公里').fill('')
  await box('所在桩号米').fill('')
  await button('提交').click()
  await says('请输入桩号')
  // Metres alone satisfy the pile rule; the blank kilometres come out as 0 in `K0+300` below.
  await box('所在桩号米').fill('300')
  await button('提交').click()
  await says('请选择灾毁类型')

  await cell('灾毁类型').click()
  await page.getByRole('checkbox', { name: '路基缺口' }).click()
  await search('挡墙')
  await page.getByRole('checkbox', { name: '挡墙倒塌' }).click()
  await expect.element(tab('防护排水')).toHaveTextContent('1')
  await button('确定').click()
  // The type ticked before the search is still chosen, although the word had narrowed the tree to
  // other types.
  await reads('路基缺口、挡墙倒塌')
  await button('提交').click()
  await says('请选择图片')

  // Three batches for three openings of the chooser: two pictures, a film, and one more picture
  // that waits for the edit further down.
  answerChooser([await pictureFile('far.jpg'), await pictureFile('very near.jpg')], [new File(['film'], 'slide.mp4', { type: 'video/mp4' })], [await pictureFile('new.jpg')])
  await button('添加图片').click()
  await button('添加视频').click()
  await expect.element(button('视频1')).toBeVisible()
  await speak()
  await submit()
  await says('提交成功')
  await shownPage('InsuranceRecord')
  await expect.element(cards().first()).toHaveTextContent('K0+300')
  // Nothing is stored yet, so the path fields are empty, null for the voices, and everything goes
  // as new files. `emergency` is 2 because urgent was not chosen.
  expect(await lastBody(ADD)).toMatchObject({
    id: null, faultFile: 'K0+300', damageLength: '12.50', emergency: 2, sceneImages: '', sceneVideos: '', sceneVoices: null,
    sceneImageList: [{ fileName: 'far.jpg' }, { fileName: 'very near.jpg' }],
    sceneVideoList: [{ fileName: 'slide.mp4', base64Code: btoa('film') }],
    sceneVoicesList: [{ fileName: expect.stringMatching(/\.mp3$/) }],
  })

  // Taken before the edit, as the measure for what the edit must leave alone.
  const stored = await newest()
  await cards().first().click()
  await reads(/12\.50米.*路基.*路基缺口.*防护排水.*挡墙倒塌.*上报灾毁/)
  for (const tile of ['播放视频', '播放音频']) await expect.element(button(tile)).toBeVisible()
  await button('编辑').click()
  await reads('编辑灾毁事件')
  await longPress(button('图片1'))
  await answerDialog('删除')
  await button('添加图片').click()
  await expect.element(button('图片2')).toBeVisible()
  await submit()
  await reads('修改灾毁')
  const { id, mapAxis, sectionCode, faultFile, damageName, sceneVideos, sceneVoices } = stored
  // With the first of two pictures deleted, `sceneImages` is the second stored path alone and the
  // list has just the new file. Untouched video and voice keep their paths and send empty lists.
  expect(await lastBody(UPDATE)).toMatchObject({
    id, mapAxis, sectionCode, faultFile, damageName, sceneVideos, sceneVoices, sceneVideoList: [], sceneVoicesList: [],
    sceneImages: stored.sceneImages!.split(';')[1], sceneImageList: [{ fileName: 'new.jpg' }],
  })

  await button('删除').click()
  await answerDialog('删除')
  await says('删除成功')
  await shownPage('InsuranceRecord')
  await expect.element(cards().first()).not.toHaveTextContent('K0+300')
})

test('without a position the first two rules fail at their fields, and an untouched form leaves without a question', async () => {
  // A position that lacks one coordinate counts as none, and no section is found from it.
  playPosition().longitude = undefined
  await openList()
  await button('新增').click()
  await shownPage('InsuranceReport')
  await button('提交').click()
  await reads(/请选择当前位置.*请选择所在路段/)
  await button('返回').click()
  await shownPage('InsuranceRecord')
})

test('a row is never edited without its full record; one that the detail has loaded is enough', async () => {
  await openList()
  await answerNext({ path: DETAIL, body: { code: 500, desc: '服务繁忙' } })
  await swipe(cards().first(), '编辑')
  await says('服务繁忙')
  // As long as the record is not loaded there is no button to submit with.
  expect(barButtons()).toEqual([])
  await button('重试').click()
  await expect.element(button('图片2')).toBeVisible()
  await button('返回').click()
  // A loaded edit asks before it is left even when nothing was changed, unlike the untouched new
  // report above.
  await expect.element(page.getByRole('alertdialog')).toHaveTextContent('是否取消提交？')
  await confirm()

  await shownPage('InsuranceRecord')
  await cards().first().click()
  await reads('操作记录')
  // This time the read fails, yet the form fills, because the detail passes on the record it has
  // already loaded.
  await answerNext({ path: DETAIL, drop: true })
  await button('编辑').click()
  await says('网络异常')
  await expect.element(button('图片2')).toBeVisible()
})

test('a detail that has missed the last edit is not what the next edit starts from', async () => {
  await openList()
  await cards().first().click()
  await reads('操作记录')
  await button('编辑').click()
  await reads('编辑灾毁事件')
  await box('灾毁长度').fill('77')
  // Meant for the read with which the detail refreshes itself after the save, so that it still
  // holds the old length.
  await answerNext({ path: DETAIL, drop: true })
  await submit()
  await shownPage('InsuranceInfo')
  await reads('加载失败')

  await button('编辑').click()
  await says('记录已修改，请刷新后再操作')
  await button('加载失败，点击重试').click()
  await reads('77米')
  await button('编辑').click()
  await expect.element(box('灾毁长度')).toHaveValue('77')
})

test('a refused save keeps the form, and a failed type tree keeps its types', async () => {
  await openList()
  await editFirst()
  await answerNext({ path: TYPES, drop: true })
  await cell('灾毁类型').click()
  await reads('加载失败')
  // Confirming a picker whose tree did not load must not clear the choice; the `damageName`
  // compared below is the same JSON text as before.
  await button('确定').click()
  await shownPage('InsuranceReport')

  await answerNext({ path: UPDATE, body: { code: 500, desc: '记录已定稿' } })
  await submit()
  expect(await says('记录已定稿')).toEqual({ text: '记录已定稿' })
  expect((await lastBody(UPDATE)).damageName).toBe((await newest()).damageName)
  for (const stored of ['视频1', '播放录音1']) {
    await longPress(button(stored))
    await answerDialog('删除')
  }
  await answerNext({ path: UPDATE, drop: true })
  await submit()
  await says('网络异常')
  expect(await lastBody(UPDATE)).toMatchObject({ sceneVideos: '', sceneVoices: null, sceneVideoList: [] })

  // A tree that loads but is empty differs from one that fails: confirming it drops the types that
  // it no longer has.
  await answerNext({ path: TYPES, body: { code: 200, data: [] } })
  await cell('灾毁类型').click()
  await shows('选择灾毁类型')
  await expect.element(top().getByRole('tablist')).toBeInTheDocument()
  await button('确定').click()
  await expect.element(cell('灾毁类型')).toHaveTextContent('请选择')
})

test.each([
  ['an edit is given up with it', editFirst, []],
  ['a new report takes it along', reportNew, [{ sceneVoicesList: [{ base64Code: btoa('note') }] }]],
])('left while the shell hands over a recording, %s', async (_, fill, sent) => {
  // Saves made so far, to be cut off before the comparison at the end.
  const before = await timesCalled(ADD) + await timesCalled(UPDATE)
  playPosition()
  await openList()
  await fill()
  let hand!: (sound: object) => void
  const handed = new Promise<object>(done => hand = done)
  // The shell answers the end of the recording with a promise that stays open until `hand` is
  // called.
  const shell = playShell('androidh5', { START_RECORDING: () => ({}), END_RECORDING: () => handed })
  await button('开始录音').click()
  await expect.element(button('结束录音')).toBeVisible()
  await submit()
  // The send begins by finishing the recording, so this request shows that it is now waiting for
  // the sound.
  await expect.poll(() => shell.told('END_RECORDING')).toHaveLength(1)
  history.back()
  await reply('正在提交')
  await shownPage('InsuranceRecord')
  // The shell gives a data URL, while the saved body has only the part after the comma,
  // `btoa('note')`.
  hand({ base64Code: `data:audio/mp3;base64,${btoa('note')}`, duration: 2000 })
  if (sent.length) await says('提交成功')

  // Whatever else went out would be there by now.
  await editFirst()
  await box('灾毁长度').fill('77')
  await submit()
  await shownPage('InsuranceRecord')
  const saves = [...await calls(ADD), ...await calls(UPDATE)].slice(before)
  // Arrays must agree in length here, so a save too many fails as well as a missing one.
  expect(saves.map(({ body }) => body)).toMatchObject([...sent, { damageLength: '77' }])
})

test('in the shell that steps back itself the list reloads too, and the form stays locked', async () => {
  await openList()
  await editFirst()
  const shell = playShell('ohh5')
  const before = await timesCalled(LIST)
  await submit()
  await expect.poll(() => timesCalled(LIST)).toBe(before + 1)
  expect(shell.told('WEB_BACKWARD')).toHaveLength(1)
  // This shell only notes the step back and the page stays, so the button must not become usable
  // for a second send.
  await expect.element(button('提交')).toBeDisabled()
})

test.each([
  ['the user agrees', () => reply('正在提交')],
  ['the answer comes first', (save: ReturnType<typeof holdNext>) => save.release()],
])('left by the arrow in the middle of its send, the form takes one step of that shell: %s', async (_, end) => {
  await openList()
  await editFirst()
  // Looking up this answer already steps back, and yields undefined.
  const shell = playShell('ohh5', { get WEB_BACKWARD() { return void history.back() } })
  const save = holdNext(UPDATE)
  await submit()
  await save.asked
  // Forced, because the click must go through while the form is busy sending.
  await button('返回').click({ force: true })
  await expect.element(page.getByRole('alertdialog')).toHaveTextContent('正在提交')
  await end(save)
  await shownPage('InsuranceRecord')
  // Leaving and the finished save both want to go back; whichever comes first, the shell is told
  // once.
  expect(shell.told('WEB_BACKWARD')).toHaveLength(1)
})

test('the detail gives its place to the enlarged map, and tells the list when the back key closes it', async () => {
  await openList()
  await card('核对中').click()
  await expect.poll(barButtons).toEqual(['编辑'])
  await button('返回').click()
  await shownPage('InsuranceRecord')
  await card('已上传').click()
  await reads('上传保险公司')
  expect(barButtons()).toEqual([])
  await button('放大').click()
  await expect.element(top().getByText('灾毁事件详情')).not.toBeVisible()
  await button('缩小').click()
  await expect.element(top().getByText('灾毁事件详情')).toBeVisible()

  // Held so that `asked` can prove the list was requested again after the back key.
  const reload = await holdNext(LIST)
  history.back()
  await reload.asked
})

test('a reload behind the question does not change which record is deleted', async () => {
  await openList()
  const { id } = await newest()
  await swipe(cards().first(), '删除')
  await answerNext({ path: LIST, body: { code: 200, data: { list: [{ id: 1, rdPathName: '别的路线' }] } } })
  // The word is set on the element itself, since the open question lies over the list.
  const word = top().element().querySelector('input')!
  word.value = '别'
  word.dispatchEvent(new Event('input'))
  await reads('别的路线')
  await answerDialog('删除')
  await says('删除成功')
  // The id is the one that was swiped, not the 1 of the row that has since taken its place, and it
  // is sent as text.
  expect((await lastBody(DELETE)).id).toBe(String(id))
})
