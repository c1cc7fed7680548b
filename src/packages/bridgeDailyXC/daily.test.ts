/*
 * Plays through the daily patrol of flood-prone crossings: the home lists, the form, the point
 * picker, the history and the detail of a point. Pages pass results to each other partly over
 * `appBus`, so some tests listen there as well as on the screen and in the request bodies.
 * Listeners and spies are removed through `onTestFinished`, which also runs after a failed check.
 * Later steps in a test build on the records that earlier ones created or deleted.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { getUserInfo } from '@/core/user'
import { appBus } from '@/platform/bus'
import { topPage } from '@/platform/pages'
import { walkAreas } from '@/testing/areas'
import { answerNext, asked, holdNext, lastBody, openClient, timesCalled } from '@/testing/client'
import { reply } from '@/testing/dialogs'
import { answerChooser, pictureFile } from '@/testing/files'
import { box, inFilter, openFilter } from '@/testing/office'
import { playPosition } from '@/testing/position'
import { barButtons, button, card, cards, offered, reads, says, settled, shows, swipe, tab, top } from '@/testing/screen'
import { openWith } from '@/testing/structures'
import { confirmWheel } from '@/testing/wheels'

const pages = '/packages/bridgeDailyXC/pages'
const path = (action: string) => `rca/submersible/inspect/${action}`
/**
 * Looks at requests for page 1 only, since a list may have asked for a further page in the
 * meantime.
 */
const firstPage = (action: string) => asked(path(action), ({ body }) => body.pageNo === 1)
/**
 * The part that first-page requests of the lists have in common; days that were not chosen are
 * sent as null.
 */
const first = { pageNo: 1, pageSize: 10, areaid: 990123, startTime: null, endTime: null }
const refusal = { code: 500, desc: '服务器忙' }
const DELETE = '删除后无法恢复，确认删除？'

const radio = (name: string) => top().getByRole('radio', { name })
const pin = () => top().getByRole('img', { name: '标记' })

async function search(word: string) {
  await top().getByRole('searchbox').fill(word)
  await userEvent.keyboard('{Enter}')
}

/**
 * Adds 确定 to the names, so the choices are applied with the last click.
 */
async function filterBy(...names: string[]) {
  await openFilter()
  for (const name of [...names, '确定']) await inFilter(name).click()
}

/**
 * The status is looked up in the dialog, as the form behind it shows a status on a button too.
 */
async function chooseStatus(shown: string, status: string) {
  await button(shown).click()
  await button(status, page.getByRole('dialog')).click()
}

/**
 * Each picture brings its own 删除 button. Waiting for one more keeps a following submit from
 * running ahead of the picture.
 */
async function addPhoto() {
  const before = button('删除').elements().length
  answerChooser([await pictureFile('water.jpg')])
  await button('添加').click()
  await expect.poll(() => button('删除').elements().length).toBe(before + 1)
}

test('each list of the home page tells an empty filter in its own way, and forgets its choices with its tab', async () => {
  await openClient('county-3', `${pages}/bridgeDaily`)
  await firstPage('getInspectPage').toEqual({ ...first, statusType: 1, keyWord: '' })
  await openFilter()
  for (const end of ['开始时间', '结束时间']) {
    await inFilter(end).click()
    await confirmWheel()
  }
  await inFilter('确定').click()
  // The chosen days are widened to whole ones, from 00:00:00 to 23:59:59, so the last day is
  // included.
  await firstPage('getInspectPage').toMatchObject({ startTime: expect.stringMatching(/-\d\d 00:00:00$/), endTime: expect.stringMatching(/-\d\d 23:59:59$/) })

  // Empty filters are null on this tab, whereas the first tab sends an empty text as `keyWord`.
  const unfiltered = { ...first, statusType: 2, keyWord: null, subStatus: null, submersibleType: null }
  await tab('已巡查').click()
  await firstPage('getInspectPage').toEqual(unfiltered)
  await filterBy('涵洞', '已漫水')
  await search('YM')
  await firstPage('getInspectPage').toEqual({ ...unfiltered, keyWord: 'YM', subStatus: '已漫水', submersibleType: '涵洞' })
  await reads(/已漫水北桥漫水点1次漫水点编码 YM006巡查员 \S+所属乡镇 云溪镇巡查时间 \d{4}-\d\d-\d\d \d\d:\d\d:\d\d/)

  // A success code with data that holds no rows still has to count as a failed load.
  await answerNext({ path: path('getInspectPage'), body: { code: 200, data: {} } })
  await tab('未巡查').click()
  await reads('加载失败')
  await tab('已巡查').click()
  // After the change of tabs the request carries neither YM nor the two filter choices.
  await firstPage('getInspectPage').toEqual(unfiltered)
  await walkAreas('云溪县', '白鹭镇')
  await firstPage('getInspectPage').toMatchObject({ areaid: 990123106 })
})

test('a patrol moves its point to the patrolled ones; edited from its detail, it lands on the refreshed history', async () => {
  await openClient('county-3', `${pages}/bridgeDaily`)
  await expect.element(card('YM001')).toBeVisible()
  await button('新增').click()
  await shows('新增巡查')
  await reads('云溪县云溪镇')
  await chooseStatus('安全水位', '已漫水')
  await button('选择名称').click()
  await shows('选择漫水点')
  await search('云溪')
  await expect.poll(() => top().getByRole('radio').elements().length).toBe(1)
  await radio('YM001').click()
  await button('提交').click()
  await shows('新增巡查')
  await box('现场描述').fill('水深过膝')
  await addPhoto()

  // Both failures leave the form filled in; they differ in the message, for a refusal and for a
  // lost answer.
  for (const [failure, text] of [[{ body: refusal }, '提交失败'], [{ drop: true }, '提交异常']] as const) {
    await answerNext({ path: path('addInspect'), ...failure })
    await button('提交').click()
    await says(text)
  }
  const toldOn: string[] = []
  // Notes which page is on top when the event arrives. The expected 新增巡查 shows that the form
  // reports before it closes.
  const hear = () => toldOn.push(topPage()!.title.value)
  appBus.on('RefreshData', hear)
  onTestFinished(() => appBus.off('RefreshData', hear))
  await expect.element(button('提交')).toBeEnabled()
  // The element is fetched once so that both clicks follow without a wait between them. The count
  // of 3 is the two failures plus a single successful request.
  const submit = button('提交').element() as HTMLElement
  submit.click()
  submit.click()
  await shows('漫水点日常巡查')
  expect([toldOn, await timesCalled(path('addInspect'))]).toEqual([['新增巡查'], 3])
  // `bridgeAxis` is the place of the point, `localAxis` the position of the patroller. The picture
  // goes along as base64.
  expect(await lastBody(path('addInspect'))).toEqual({
    subStatus: '已漫水', bridgeName: '云溪漫水点', bridgeAxis: '118.547069,24.819448', subCode: 'YM001', belongTown: '云溪镇', submersibleType: '漫水桥',
    localAxis: expect.stringMatching(/^118\.5\d+,24\.8\d+$/), localName: expect.stringContaining('云溪镇'), remark: '水深过膝',
    picFiles: [{ fileName: 'water.jpg', filePath: '/water.jpg', base64Code: expect.stringMatching(/^\/9j\//) }],
  })
  await settled()
  await expect.element(card('YM001')).not.toBeInTheDocument()
  await tab('已巡查').click()
  await expect.element(card('YM001')).toHaveTextContent('已漫水')

  await button('巡查记录').click()
  await shows('巡查记录')
  await card('YM001').click()
  await shows('巡查详情')
  await reads('水深过膝')
  for (const name of ['漫水点位置', '巡查位置']) await expect.element(top().getByRole('img', { name })).toBeVisible()
  await button('编辑').click()
  await shows('编辑巡查')
  await chooseStatus('已漫水', '即将漫水')
  await addPhoto()
  await button('提交').click()
  await shows('巡查记录')
  await expect.element(card('YM001')).toHaveTextContent('即将漫水')
  // The picture already stored stays in `picUrl`, and `picFiles` carries just the one added in
  // this edit.
  expect(await lastBody(path('updateInspect'))).toMatchObject({
    id: expect.any(Number), adminUserId: getUserInfo().userId, createTime: expect.any(Number), remark: '水深过膝',
    picUrl: expect.stringMatching(/^\/upload\/\d+\/water.jpg$/), picFiles: [{ fileName: 'water.jpg' }],
  })
})

test('the form names all that is missing, and a late position replaces no chosen place', async () => {
  // Keeps the first callback instead of answering it, so that the test decides when the position
  // arrives.
  let found!: PositionCallback
  const spy = vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation((callback) => { found ??= callback })
  onTestFinished(() => spy.mockRestore())
  await openClient('county-3', `${pages}/bridgeDailyAdd`)
  await button('提交').click()
  await says('当前位置、名称、现场图片不可为空')

  await button('点击获取定位').click()
  await shows('选择位置')
  await topPage()!.answer('mapLocation', { address: '桥头', longitude: 118.5, latitude: 24.8 })
  // Holds the lookup of the address, so the late position is still being named after the user has
  // chosen 桥头.
  const naming = holdNext('v3/geocode/regeo')
  found({ coords: { longitude: 118.571, latitude: 24.821 } } as GeolocationPosition)
  await naming.release()
  await button('提交').click()
  // The place is no longer among the missing fields, so the choice on the map has counted.
  await says('名称、现场图片不可为空')
  await expect.element(button('桥头')).toBeVisible()
})

test('the tick of the picker follows its point, and ends with its marker when that is not listed', async () => {
  playPosition()
  const handed = vi.fn()
  appBus.on('SectionItem', handed)
  onTestFinished(() => appBus.off('SectionItem', handed))
  await openWith('county-3', `${pages}/manshuidianList?areaid=990123`)
  await asked(path('getSub')).toEqual({ areaid: '990123', keyWord: '', statusType: 0 })
  await radio('YM003').click()
  await expect.element(pin()).toBeVisible()

  // Typed without Enter: the word reaches the server with the next change of status.
  await top().getByRole('searchbox').fill('漫水点')
  await button('已巡查').click()
  await asked(path('getSub')).toMatchObject({ keyWord: '漫水点', statusType: 2 })
  await expect.element(radio('YM003')).not.toBeInTheDocument()
  await expect.element(pin()).not.toBeInTheDocument()
  // YM003 has dropped out of the list and its tick with it, so there is nothing to hand over.
  await button('提交').click()
  expect(handed).not.toHaveBeenCalled()

  await radio('YM010').click()
  // A refused load leaves the old rows standing, and the tick on YM010 with them.
  await answerNext({ path: path('getSub'), body: refusal })
  await button('未巡查').click()
  await asked(path('getSub')).toMatchObject({ statusType: 1 })
  await expect.element(radio('YM010')).toBeChecked()
  await button('全部').click()
  // YM003 is listed again but does not regain its tick, which now belongs to YM010.
  await expect.element(radio('YM003')).not.toBeChecked()
  await button('提交').click()
  // Exactly one event in total, which also confirms that the earlier submit sent none.
  expect(handed.mock.calls).toEqual([[{ section: expect.objectContaining({ id: 10, bridgeName: '柳湾漫水点', statusType: 2 }), road: {} }]])
})

test('the history deletes a row in place, keeps one that the server refuses, and is where an edit from it ends', async () => {
  // In the history all three empty filters are empty texts, unlike the nulls of the patrolled tab.
  const unfiltered = { ...first, keyWord: '', submersibleType: '', subStatus: '' }
  await openClient('county-3', `${pages}/bridgeRecord`)
  await firstPage('getInspectDataPage').toEqual(unfiltered)
  expect(await offered(card('YM002'))).toEqual(['删除', '编辑'])
  await swipe(card('YM002'), '删除')
  await reply(DELETE, '删除')
  await says('删除失败')
  await expect.element(card('YM002')).toBeVisible()

  await tab('个人巡查').click()
  await search('YM004')
  // The personal tab differs from the other by the `userId` added to the same request.
  await firstPage('getInspectDataPage').toEqual({ ...unfiltered, keyWord: 'YM004', userId: getUserInfo().userId })
  await expect.poll(() => cards().elements().length).toBe(2)
  // Taken before the deletion: the number of list requests so far, and the card that should
  // remain.
  const [loads, older] = [await timesCalled(path('getInspectDataPage')), cards().last().element()]
  await swipe(card('YM004'), '删除')
  await reply(DELETE, '删除')
  await says('删除成功')
  await expect.poll(() => cards().elements()).toEqual([older])
  // The row was removed on the page itself, without loading the list again.
  expect(await timesCalled(path('getInspectDataPage'))).toBe(loads)

  await swipe(card('YM004'), '编辑')
  await shows('编辑巡查')
  // Takes the first button each time, because the row of pictures gets shorter with every removal.
  for (let left = 2; left; left--) await button('删除').first().click()
  await button('提交').click()
  await says('现场图片不可为空')
  await addPhoto()
  await chooseStatus('安全水位', '已漫水')
  await button('提交').click()
  await shows('巡查记录')
  await expect.element(card('YM004')).toHaveTextContent('已漫水')
  // Both stored pictures were removed, so an empty text replaces their paths.
  expect(await lastBody(path('updateInspect'))).toMatchObject({ picUrl: '' })
})

test('a point shows its file and its patrols; a record offers its buttons once loaded, and its deletion reloads the list', async () => {
  await openClient('county-1', `${pages}/bridgeDaily`)
  // Leaving the search box takes no card from under the finger.
  await top().getByRole('searchbox').click()
  await card('YM005').click()
  await shows('漫水点详情')
  await reads('省道218线')
  await tab('巡查记录').click()
  // The history of a point is narrowed by its code and sends no days or search word.
  await asked(path('getInspect')).toEqual({ pageNo: 1, pageSize: 10, areaid: 990123, subCode: 'YM005' })
  await expect.poll(() => cards().elements().length).toBe(2)

  await answerNext({ path: path('getInspectData'), drop: true })
  await cards().first().click()
  await reads('加载失败')
  // Without a loaded record there is nothing to edit or delete, so the bar stays empty until 重试
  // succeeds.
  expect(barButtons()).toEqual([])
  await button('重试').click()
  await button('删除').click()
  await reply(DELETE, '删除')
  await shows('漫水点详情')
  // Two records became one after the return to the point, so its list took in the deletion made on
  // the detail page.
  await expect.poll(() => cards().elements().length).toBe(1)
})
