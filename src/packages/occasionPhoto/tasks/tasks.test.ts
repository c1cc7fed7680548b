/*
 * Drives the pages of the tasks in a browser, against a service that records its requests and can
 * refuse or drop the next one. Each test opens the list under an account whose role decides what
 * can be done, acts on rows, the detail or the form, and checks the words shown together with the
 * requests sent. Rows are found by a text such as 26号, whose number is also the id of the task.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { formatNow } from '@/core/text/TimeUtil'
import { barButtons, button, card, cards, cell, says, settled, shows, top } from '@/testing/screen'
import {
  addPhoto, behind, box, confirmWheel, decide, dismissFilter, inFilter, openFilter, openList, pickPlace, service, swipe, told,
} from '../pieces/testing'

const server = service('message/task/')
const LIST = '动态任务清单'
const open = (account: string) => openList(account, 'DynamicTaskList')
async function openDetail(text: string) {
  await card(text).click()
  await shows('动态任务清单详情')
}

test('the list asks for the user\'s area, and then for what the header has chosen, which it shows as tags', async () => {
  await open('county-3')
  const first = { areaid: 990123, level: 2, pageNo: 1, pageSize: expect.any(Number), keyWord: '' }
  expect((await server.sent('getPage'))[0]).toEqual(first)

  await openFilter()
  await inFilter('未申请').click()
  await inFilter('结束时间').first().click()
  await confirmWheel('请选择时间')
  await inFilter('确定').click()
  const day = formatNow('YYYY-MM-DD')
  // Only an end day was chosen, so no start goes out beside it, and the tag reads 之前.
  await server.asked('getPage').toEqual({ ...first, appStatus: 2, appEndTime: day })
  const tags = top().getByRole('list', { name: '已选条件' })
  await expect.element(tags).toHaveTextContent(`未申请${day}之前`)

  await openFilter()
  // 待审核 is tapped but the filter is dismissed, so the tags must go on naming what was last
  // applied.
  await inFilter('待审核').click()
  await dismissFilter()
  await expect.element(tags).toHaveTextContent(`未申请${day}之前`)
  await openFilter()
  await inFilter('重置').click()
  await expect.element(tags).not.toBeInTheDocument()
  await top().getByRole('searchbox').fill('护栏')
  // After the reset the search must bring back neither the state nor the day.
  await server.asked('getPage').toEqual({ ...first, keyWord: '护栏' })
})

test('an application marks its row without a reload; failures leave it', async () => {
  await open('county-102')
  // Task 25 is already waiting, and this account may not review, so it is left with 编辑 alone.
  expect([behind('26号'), behind('25号')]).toEqual([['编辑', '销号'], ['编辑']])
  // Counted before the application, to prove at the end that the row was marked without another
  // `getPage`.
  const loads = (await server.sent('getPage')).length
  const apply = async () => {
    await swipe('26号', '销号')
    await told('申请销号该条数据？')
  }
  await server.refuse('applyDeleteTask', '忙')
  await apply()
  await says('提交失败:忙')
  // A refusal passes on the words of the service, while a request without an answer ends in 提交异常.
  // Neither may mark the row.
  await server.drop('applyDeleteTask')
  await apply()
  await says('提交异常')
  await expect.element(card('26号')).not.toHaveTextContent('待审核')
  await apply()
  await says('提交成功')
  await expect.element(card('26号')).toHaveTextContent('待审核')
  // The id travels in the query of the address and so is compared as text.
  expect((await server.ids('applyDeleteTask')).at(-1)).toBe('26')
  expect(await server.sent('getPage')).toHaveLength(loads)
})

test('the office applies in the words of a close-out, and reviews with its last choice', async () => {
  await open('county-7')
  await swipe('24号', '销号')
  await told('是否确认销号？', '销号')
  await says('销号成功')
  await expect.element(card('24号')).not.toBeInTheDocument()
  // The dialog spoke of 销号 and the row has gone, yet only an application was sent and nothing
  // deleted.
  expect([(await server.ids('applyDeleteTask')).at(-1), await server.sent('delete')]).toEqual(['24', []])

  await server.refuse('examineDeleteTaskApply', '忙')
  await swipe('25号', '审核')
  await decide('不通过')
  await says('审核失败:忙')
  await swipe('25号', '审核')
  // No choice is named this time. The 不通过 of the refused try still stands, so the review is sent
  // with 2 and the row turns to 销号驳回.
  await decide()
  await expect.element(card('25号')).toHaveTextContent('销号驳回')
  expect(await server.last('examineDeleteTaskApply')).toEqual({ id: 25, examineState: 2 })

  // The task was only applied for, so it can be found again and now waits for its review.
  await openDetail('24号')
  expect(barButtons()).toEqual([])
  await button('审核').click()
  // The same call approves here: the choice left behind in the list doesn't carry over to the
  // detail.
  await decide()
  await shows(LIST)
  await expect.element(card('24号')).toHaveTextContent('销号通过')
})

test('an administrator\'s close-out deletes, from the detail as the delete of a row does', async () => {
  await open('county-101')
  expect([behind('23号'), behind('20号')]).toEqual([['编辑', '销号', '删除'], ['编辑', '审核', '删除']])
  await openDetail('23号')
  expect(barButtons()).toEqual(['删除'])
  await button('销号').click()
  await told('是否确认销号')
  await shows(LIST)
  await expect.element(card('23号')).not.toBeInTheDocument()
  await swipe('21号', '删除')
  await told('删除不可恢复，是否确认删除？', '删除')
  await expect.element(card('21号')).not.toBeInTheDocument()
  // 销号 in the detail and 删除 on a row end in the same request, each with its one id in a list.
  expect(await server.sent('delete')).toEqual([{ ids: [23] }, { ids: [21] }])
})

test('the detail of a waiting task offers others nothing; its map grows, and marks only a task with a point', async () => {
  await open('county-3')
  await openDetail('20号')
  const map = top().getByRole('region', { name: '地图' })
  await expect.element(map.getByRole('img', { name: '标记' })).toHaveAttribute('src', expect.stringContaining('icon_dtrwqd_point.png'))
  expect(top().getByRole('button', { name: /销号|审核|删除/ }).elements()).toEqual([])
  await button('放大').click()
  await expect.poll(() => map.element().clientHeight).toBeGreaterThan(700)
  // The first step back only shrinks the map to its 250 pixels; the detail stays open until 返回 is
  // tapped.
  history.back()
  await expect.poll(() => map.element().clientHeight).toBe(250)
  await expect.element(button('放大')).toBeVisible()
  await button('返回').click()
  await shows(LIST)

  await openDetail('22号')
  await expect.element(top().getByText('ZG-022')).toBeVisible()
  await expect.element(top().getByText('图片')).not.toBeInTheDocument()
  await button('定位').click()
  const marks = () => top().getByRole('img', { name: '标记' }).elements().map(mark => mark.getAttribute('src'))
  // Task 22 has no point, so the one mark on the map is that of the location just asked for.
  await expect.poll(marks).toEqual([expect.stringContaining('map_icon_location.png')])
})

test('a new task needs its place, and stands in the list after the dialog', async () => {
  await open('county-3')
  await button('新增').click()
  await shows('添加动态任务')
  for (const label of ['编号', '片区管理区', '管养情况', '存在问题']) await box(label).fill(`新${label}`)
  // The area, result, type and day are filled in from the start, so the address is all that is
  // still missing.
  await expect.element(button('确定')).toBeDisabled()
  await pickPlace(118.5, 24.9)
  await cell('行政区划').click()
  await page.getByRole('dialog').getByRole('button', { name: '云溪县' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '石塘镇' }).click()
  await confirmWheel('请选择区域')
  await expect.element(cell('行政区划')).toHaveTextContent('澜江省-临澜市-云溪县-石塘镇')
  await top().getByRole('radio', { name: '红黑榜' }).click()
  await addPhoto()

  // The failed try must keep the form as it is, because the second tap sends the same entries.
  await server.drop('add')
  await button('确定').click()
  await told('提交异常')
  await button('确定').click()
  expect(await told('提交成功')).toEqual(['确定'])
  await shows(LIST)
  await expect.element(cards().first()).toHaveTextContent('新片区管理区')
  // The address comes from the place on the map, while the area is the town chosen afterwards
  // instead of the user's county. 红黑榜 is sent as type 2, and a new task has no `urls`.
  expect(await server.last('add')).toEqual({
    position: '石塘镇桥头', mapAxis: '118.50000000,24.90000000', areaid: 990123102, areaName: '石塘镇', indexNo: '新编号', area: '新片区管理区',
    maintSituation: '新管养情况', problem: '新存在问题', measures: '', remark: '', term: '', result: 1, type: 2,
    appTime: expect.stringMatching(/^\d{4}-\d\d-\d\d$/), files: [expect.objectContaining({ fileName: 'road.jpg', base64Code: expect.any(String) })],
  })
})

test('an edit starts from the record and keeps the pictures still shown; a waiting task is refused', async () => {
  await open('county-3')
  await swipe('20号', '编辑')
  await shows('编辑动态任务')
  // Task 20 is waiting for its review. Its form opens all the same, and the refusal comes only on
  // saving.
  await button('保存').click()
  await told('销号申请中禁止编辑')
  await button('取消').click()
  await shows(LIST)
  await settled()

  await swipe('17号', '编辑')
  await shows('编辑动态任务')
  await expect.element(cell('行政区划')).not.toHaveTextContent('云溪县')
  await button('删除').first().click()
  await box('存在问题').fill('已复查')
  await button('保存').click()
  await told('提交成功')
  await shows(LIST)
  await expect.element(card('17号')).toHaveTextContent('已复查')
  // Of the stored pictures the first was removed, so `urls` names the second alone. Fields that
  // the form doesn't show, such as `createTime`, go back with the record.
  expect(await server.last('update')).toMatchObject({ id: 17, indexNo: 'ZG-017', urls: '/tasks/17-2.jpg', files: [], createTime: expect.any(Number) })
})
