/*
 * Follows special patrol tasks through the office pages in a browser: issuing, accepting, editing,
 * ending and deleting. Tests that run for both editions take paths, titles and type numbers from
 * the `key` and `slope` records of the shared helpers. Saving a task takes two requests, first the
 * task and then its check items, and many cases break one of the two to see what the pages keep.
 * Failures come in two sorts with different messages: `refuse` makes the server say no, `drop`
 * leaves a request without an answer.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { formatNow } from '@/core/text/TimeUtil'
import { goBack, openPages, topPage } from '@/platform/pages'
import { answerNext, asked, calls, holdNext, lastBody, openClient } from '@/testing/client'
import { answerChooser, pictureFile } from '@/testing/files'
import { barButtons, button, card, cards, cell, confirm, root, says, shows, tab, top } from '@/testing/screen'
import type { WordConfig } from '../records'
import { chooseTask, config, drop, key, refuse, section, sees, sent, slope, tick } from '../testing'

const setConfig = `${config}setModelConfig`
const submit = () => button('确认下达').click()
const nameBox = () => top().getByPlaceholder('请输入任务名称')
/**
 * The number of items sent for each kind, in the order of the configurations. A full set is 6 for
 * slopes, 7 for bridges and 5 for tunnels.
 */
const itemCounts = (configs: WordConfig[]) => configs.map(({ modelList }) => modelList.length)
const kindTabs = () => top().getByRole('tab', { name: /^(边坡|桥梁|隧道)$/ }).elements().map(element => element.textContent)

async function openForm(list: string, account = 'county-1') {
  await openClient(account, list)
  await button('新增').click()
  await shows('下达任务')
}
async function openDetail(list: string, name: string) {
  await openClient('county-1', list)
  await card(name).click()
  await shows('任务详情')
}
/** A detail drops a tap that follows another within half a second. */
const tapUntil = (name: string, done: () => unknown) => expect.poll(() => {
  // Taps again at each poll until `done` holds. A button that is missing for the moment is passed
  // over rather than failing the test.
  if (!done()) (button(name).query() as HTMLElement | null)?.click()
  return done()
}).toBeTruthy()
const edit = () => tapUntil('编辑', () => topPage()!.title.value === '编辑任务')
const question = () => page.getByRole('alertdialog').query()

test.each([key, slope])('a task of the $name edition is issued, accepted, counted, edited, ended and deleted', async (edition) => {
  const { tasks, type } = edition
  await openForm(edition.list)
  await cell('行政区划').click()
  await shows('选择区域')
  await expect.element(tick('全部')).toBeChecked()
  // Everything is ticked at first, so this clears all areas, and an empty choice can't be
  // confirmed.
  await tick('全部').click()
  await button('确定').click()
  await says('请选择区域')
  // The order of these ticks is the order of the ids in `areaList`, as the body checked below
  // shows.
  for (const name of ['柳湾镇', '云溪镇', '石塘镇']) await tick(name).click()
  await button('确定').click()
  await shows('下达任务')
  await sees('柳湾镇, 云溪镇, 石塘镇')
  await submit()
  await says('请输入任务名称')
  await nameBox().fill('暴雨前巡查')
  await tick('坡面是否有裂缝、沉陷').click()
  await tick('隧道').click()
  await submit()
  await shows(edition.listTitle)
  expect(await lastBody(`${tasks}insertTask`)).toEqual({
    areaList: [990123104, 990123101, 990123102], taskName: '暴雨前巡查', giveTime: formatNow('YYYY-MM-DD'), taskDescribe: null,
    picUrl: '', picList: [], fileUrl: '', fileList: [], zdType: '1,2', taskType: type,
  })
  // The templates are asked for one kind after another, so the last body is that of kind 3.
  expect(await lastBody(`${config}getAreWordConfig`)).toEqual({ areaid: 990123, taskType: type, wordNo: 3 })
  expect((await lastBody(`${config}getDbModelType`)).inspectType).toBe(String(type))
  const configs: WordConfig[] = await lastBody(setConfig)
  const { taskId } = configs[0]
  expect(configs).toMatchObject([1, 2, 3].map(wordNo => ({ areaid: 990123, taskId, taskType: type, wordNo })))
  // The tunnels were unticked, which leaves `zdType` at 1,2, yet their 5 items are sent too. The
  // slope item tapped above is also still among its 6: each item goes out with 是 or 否 rather than
  // being left out.
  expect(itemCounts(configs)).toEqual([6, 7, 5])
  expect(configs.flatMap(({ modelList }) => modelList).every(item => item.taskId === taskId && /是|否/.test(String(item.resultData)))).toBe(true)
  await expect.element(card('暴雨前巡查')).toHaveTextContent('进行中')
  expect(await lastBody(`${tasks}getTaskPage`)).toEqual({ pageNum: 1, pageNo: 1, pageSize: 10, taskType: 2 })

  await openClient('town-1', edition.inbox)
  await button('接收', card('暴雨前巡查')).click()
  await confirm()
  await expect.element(card('暴雨前巡查')).toHaveTextContent('已接收')

  await openClient('county-1', edition.statistics)
  await chooseTask('暴雨前巡查')
  await expect.element(section('任务接收情况')).toHaveTextContent('柳湾镇未接收云溪镇已接收石塘镇未接收')

  await openDetail(edition.list, '暴雨前巡查')
  await expect.element(top()).toHaveTextContent('柳湾镇未接收云溪镇已接收石塘镇未接收')
  await edit()
  // Arranged before the tap that opens the file chooser.
  answerChooser([await pictureFile()])
  await button('添加').click()
  await expect.element(button('查看图片')).toBeVisible()
  await tick('隧道').click()
  await tab('隧道').click()
  await sees('洞口排水沟是否畅通')
  await submit()
  await shows(edition.listTitle)
  const update = await lastBody(`${tasks}updateTask`)
  expect(update).toMatchObject({ id: taskId, areaList: [990123104, 990123101, 990123102], zdType: '1,2,3', taskType: type, picList: [{ fileName: 'road.jpg' }] })
  // The names that the detail uses to fill the form mustn't leak into the stored task.
  expect(Object.keys(update).filter(name => /^(data|alla|taskDesc|areaListData|inspectT.*|.*InspectData)$/.test(name))).toEqual([])
  expect(itemCounts(await lastBody(setConfig))).toEqual([6, 7, 5])

  // Waits until nothing is marked busy, so that the card is tapped in a settled list.
  await expect.poll(() => root().querySelector('[aria-busy=true]')).toBeNull()
  await card('暴雨前巡查').click()
  await shows('任务详情')
  await expect.element(button('查看图片')).toBeVisible()
  await button('结束任务').click()
  await confirm()
  await says('任务结束成功')
  await sees('已结束')
  expect(barButtons()).toEqual(['删除'])
  await tapUntil('删除', question)
  await button('删除', page.getByRole('alertdialog')).click()
  await shows(edition.listTitle)
  // Another card has to be there first; in a list still loading, the deleted task would be missing
  // anyway.
  await expect.element(card('强降雨')).toBeVisible()
  await expect.element(card('暴雨前巡查')).not.toBeInTheDocument()
})

test('"全部", the kinds, the tabs and the checklist follow each other; a village issues without areas', async () => {
  await openForm(slope.list, 'village-1')
  await sees('坡面是否有裂缝、沉陷')
  // This account gets no choice of areas, and the empty `areaList` sent below is accepted for it.
  expect(cell('行政区划').query()).toBeNull()
  await tick('边坡').click()
  await expect.element(tick('全部')).not.toBeChecked()
  await sees('泄水孔是否畅通')
  await tick('边坡').click()
  await expect.element(tick('全部')).toBeChecked()
  // A kind ticked again goes to the end. The tabs follow that order, and so does `zdType`, sent as
  // 2,3,1.
  expect(kindTabs()).toEqual(['桥梁', '隧道', '边坡'])
  await tab('隧道').click()
  await sees('洞口排水沟是否畅通')
  await expect.element(top().getByText('泄水孔是否畅通')).not.toBeVisible()

  await nameBox().fill('村道巡查')
  await refuse(`${slope.tasks}insertTask`)
  await submit()
  await says('提交失败')
  expect(await lastBody(`${slope.tasks}insertTask`)).toMatchObject({ areaList: [], zdType: '2,3,1' })

  // With every kind ticked, this tap clears them all. The tabs vanish and `zdType` is absent from
  // the body, not empty.
  await tick('全部').click()
  await expect.poll(() => top().getByRole('tab').elements()).toEqual([])
  await drop(`${slope.tasks}insertTask`)
  await submit()
  await says('确认下达异常')
  expect(await lastBody(`${slope.tasks}insertTask`)).not.toHaveProperty('zdType')

  // Accepted but without an id, so no check items can be stored. The page says so and still
  // returns to the list, as the task exists.
  await answerNext({ path: `${slope.tasks}insertTask`, body: { code: 200, data: null } })
  await submit()
  await says('下发成功，但巡查内容配置失败')
  await shows(slope.listTitle)
})

test.each([key, slope])('in the $name edition one task results however often its check items fail', async ({ list, listTitle, tasks }) => {
  // The server may already hold tasks issued by other tests, so only the difference counts.
  const before = (await sent(`${tasks}insertTask`)).length
  await openForm(list)
  await nameBox().fill('只下达一次')
  await refuse(setConfig)
  await submit()
  await says('下发失败')
  // The task is stored by now and only its items are missing. The form therefore locks: the name
  // can't be edited, the areas are gone and a tap on 隧道 changes no kind.
  await expect.element(nameBox()).toHaveAttribute('readonly')
  await tick('隧道').click()
  expect([kindTabs().length, cell('行政区划').query()]).toEqual([3, null])
  await drop(setConfig)
  await submit()
  await says('任务下发异常')
  await submit()
  await shows(listTitle)
  await expect.poll(() => cards().filter({ hasText: '只下达一次' }).elements()).toHaveLength(1)
  // Three submits led to one inserted task; the second and third sent only the items.
  expect(await sent(`${tasks}insertTask`)).toHaveLength(before + 1)
  expect(itemCounts(await lastBody(setConfig))).toEqual([6, 7, 5])
})

test.each([
  ['the areas get no answer', () => drop('road-slope-project/slope/task/getLowArea')],
  ['a template gets no answer', () => drop(`${config}getAreWordConfig`)],
  ['a gateway answers for a template', () => answerNext({ path: `${config}getAreWordConfig`, status: 502, body: 'Bad Gateway' })],
])('the form waits for a retry when %s', async (_, arrange) => {
  await arrange()
  await openForm(key.list)
  await sees('加载失败')
  expect(button('确认下达').query()).toBeNull()
  // Unlike silence, a refused template counts as an empty one. It hits the first kind asked for,
  // so the slopes show 暂无数据 while the bridges have their items. The stages dropped next are merely
  // logged and don't stop the form.
  await refuse(`${config}getAreWordConfig`)
  await drop('road-slope-project/db/inspect/getType')
  await button('重试').click()
  await sees('暂无数据')
  await tab('桥梁').click()
  await sees('墩台基础是否被冲刷')
})

test('late check items land under their own kind, and the records open with the task', async () => {
  await openClient('county-1', slope.list)
  // Bridges come first in this task, so the held request is theirs. The tunnel items arrive before
  // it, and the late answer mustn't land under the tab that is open by then.
  const bridgeItems = holdNext(`${config}getModelConfig`)
  await card('桥隧汛期').click()
  await shows('任务详情')
  await tab('隧道').click()
  await sees('洞口排水沟是否畅通')
  await bridgeItems.release()
  await tab('桥梁').click()
  await sees('泄水孔是否畅通')
  expect(kindTabs()).toEqual(['桥梁', '隧道'])
  await tab('隧道').click()
  await sees('洞口排水沟是否畅通')
  expect(top().getByText('泄水孔是否畅通').query()).toBeNull()
  await button('巡查记录').click()
  await shows('双巡检记录')
  const { taskId } = await lastBody(`${config}getModelConfig`)
  await asked('road-slope-project/db/taskInspect/slope/getSpecialDetailPage').toMatchObject({ taskId })
  // The records were opened for one task, so they offer no choice of a task.
  expect(section('任务').query()).toBeNull()
})

// The number is how many requests fail: half when the detail opens, half when 编辑 is tapped. Items
// are asked for once for each of three kinds, which makes 6; the receipts once, which makes 2.
test.each([
  ['items', `${config}getModelConfig`, 6, { drop: true }],
  ['items as a list', `${config}getModelConfig`, 6, { body: { code: 200, data: null } }],
  ['receipts', `${key.tasks}getTaskDetailNew`, 2, { drop: true }],
])('an edit opens only once the %s have come, and keeps all that the task has', async (_, path, times, failure) => {
  const before = (await calls(path)).length
  await answerNext({ path, times, ...failure })
  await openDetail(key.list, '强降雨')
  await expect.poll(async () => (await calls(path)).length).toBe(before + times / 2)
  await button('编辑').click()
  await says('网络异常')
  await expect.poll(async () => (await calls(path)).length).toBe(before + times)
  // The failing answers are used up, so this tap loads what is missing and the form opens.
  await edit()
  await submit()
  await shows(key.listTitle)
  const { areaList, picUrl, fileUrl } = await lastBody(`${key.tasks}updateTask`)
  // All 10 areas, 2 pictures and 2 files must survive. Had the form opened on incomplete data,
  // saving would have wiped the rest.
  expect([areaList.length, picUrl.split(';').length, fileUrl.split(';').length]).toEqual([10, 2, 2])
  expect(itemCounts(await lastBody(setConfig))).toEqual([6, 7, 5])
})

test('an edit drops what was removed; left half stored, it ends on the list, not on the old detail', async () => {
  await openDetail(key.list, '强降雨')
  await edit()
  await nameBox().fill('雨后再查')
  await button('删除').first().click()
  await button('删除巡查通知.pdf').click()
  // The task itself is still saved with its new name; only the second request, for the items, is
  // refused.
  await refuse(setConfig, { msg: '配置繁忙' })
  await submit()
  await says('配置繁忙')
  await goBack()
  await shows(key.listTitle)
  await expect.element(card('雨后再查')).toBeVisible()
  // The detail beneath the form would show the old task, so going back skips it and leaves the
  // list as the only page.
  expect(openPages()).toHaveLength(1)
  // The patterns allow no semicolon, so exactly one picture and one file are left of two each.
  expect(await lastBody(`${key.tasks}updateTask`))
    .toMatchObject({ picUrl: expect.stringMatching(/^[^;]+重点路段\.jpg$/), fileUrl: expect.stringMatching(/^[^;]+清单\.xlsx$/) })
})

test('a task that could not be ended keeps running', async () => {
  await openDetail(slope.list, '强降雨')
  for (const [arrange, text] of [[refuse, '任务结束失败'], [drop, '任务结束异常']] as const) {
    await arrange(`${slope.tasks}taskFinish`)
    await tapUntil('结束任务', question)
    await confirm()
    await says(text)
    // Both buttons are still there after either failure, so ending can be tried again, as the
    // second round does.
    expect(barButtons()).toEqual(['编辑', '结束任务'])
  }
})
