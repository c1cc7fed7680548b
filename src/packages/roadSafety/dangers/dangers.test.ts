/*
 * Drives the pages of hidden dangers as a user would, against prepared server answers, and checks
 * what the screen says as well as what was sent. One record is followed from registering to
 * handling, others are edited and deleted, and the list is tried with its tabs, area and dates. An
 * answer, a refusal or a dropped request is prepared before the step that sends the request it is
 * meant for.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { barButtons, button, card, cards, cell, offered, says, shows, swipe, tab, top } from '@/testing/screen'
import {
  addPhoto, answer, asks, choose, COUNTY, drop, fill, foot, hold, lastSent, open, refuse, removePhoto, sees, standsOn, start, tabTitles, told,
  upload, valueOf,
} from '../testing'

const LIST = 'pitfall/recordList'
const firstPage = { pageNo: 1, pageSize: 10, paramAreaid: COUNTY, isHandle: 2, isExcel: 2, keyWord: '', startTime: null, endTime: null }

test('the list has bare tabs until its counts come, follows every tapped area, and fails when it is refused', async () => {
  // Of a longer list the next page would follow by itself, and take the refusal.
  await answer('hidden/getPage', { list: [] })
  // The second empty list is for the query that follows the choice of dates.
  await answer('hidden/getPage', { list: [] })
  // While this answer is held back, the titles can be seen without numbers.
  const counts = hold('hidden/getTotal')
  await start(LIST)
  await asks('hidden/getPage', firstPage)
  expect(tabTitles()).toEqual(['待处理', '已处理'])
  await counts.release()
  await expect.poll(tabTitles).toEqual(['待处理(14)', '已处理(14)'])

  await button('筛选').click()
  await cell('开始').click()
  await button('确定', top().getByRole('dialog').last()).click()
  await expect.element(top().getByRole('dialog').getByText('请选择时间')).not.toBeInTheDocument()
  await button('确定').click()
  // Only the start was picked: it is sent as the first second of that day, and `endTime` stays
  // null.
  await asks('hidden/getPage', { ...firstPage, startTime: expect.stringMatching(/^\d{4}-\d\d-\d\d 00:00:00$/) })

  await refuse('hidden/getPage')
  await tab('已处理').click()
  await sees('加载失败')
  // The tap is repeated until the area picker is there, so one that opens nothing doesn't fail the
  // test.
  await vi.waitFor(async () => {
    await button('云溪县').click()
    expect(top().getByText('请选择区域').query()).not.toBeNull()
  })
  for (const name of ['云溪县', '石塘镇']) await button(name, top().getByRole('dialog')).click()
  // The counts take the area as text, the rows take it as a number. `isHandle` 1 shows that the
  // chosen tab outlasts both the failed load and the change of area.
  await asks('hidden/getTotal', { paramAreaid: '990123102' })
  expect(await lastSent('hidden/getPage')).toMatchObject({ paramAreaid: 990123102, isHandle: 1 })
})

test('a danger is registered, handled from the list, and read in both tabs', async () => {
  // A new danger takes its address from the position of the device. Without this one the required
  // address would stay empty and the form could not be sent.
  const position = vi.spyOn(navigator.geolocation, 'getCurrentPosition')
    .mockImplementation(found => found({ coords: { longitude: 118.571, latitude: 24.821 } } as GeolocationPosition))
  onTestFinished(() => position.mockRestore())
  await start(LIST)
  await open('pitfall/carregister')
  await choose('发现时间')
  await fill({ 主要隐患说明: '路肩塌陷', 计划整改措施: '回填' })
  await expect.element(cell('详细地址')).toHaveTextContent('云溪县')
  // The required texts are filled by now; what is still lacking is the photo.
  await expect.element(foot('登记')).toBeDisabled()
  await addPhoto('整改前照片')
  // The user is to read the fixed words of the form, not this reason. The second tap sends the
  // same draft again, so a refusal must not clear it.
  await refuse('hidden/add', '不给看的原因')
  await foot('登记').click()
  await told('提交失败')
  await foot('登记').click()
  await told('提交成功')
  // The exact keys matter: a new danger has neither `id` nor `picUrl01`, and `areaName` is left to
  // the server.
  expect(Object.keys(await lastSent('hidden/add')).sort())
    .toEqual(['address', 'file01List', 'hiddenRemark', 'inspectTime', 'mapAxis', 'paramAreaid', 'planInvestment', 'planRefor'])
  await standsOn(LIST)

  await button('处理', card('029')).click()
  await standsOn(LIST, 'pitfall/handle')
  await fill({ 处理措施: '已回填', 应急措施: '摆放锥桶' })
  await expect.element(foot('提交')).toBeDisabled()
  await addPhoto('整改后图片')
  // A request that breaks off is told in other words than one that is refused.
  await drop('hidden/toHandle')
  await foot('提交').click()
  await told('提交异常')
  await foot('提交').click()
  await told('提交成功')
  expect(await lastSent('hidden/toHandle')).toEqual({ id: 29, handlMeasure: '已回填', emergencyMeasure: '摆放锥桶', file02List: upload('road.jpg') })
  await standsOn(LIST)

  await tab('已处理(15)').click()
  await expect.element(cards().first()).toHaveTextContent(/029.*已处理/)
  // A handled danger has nothing behind its row and no button on it.
  expect([await offered(cards().first()), button('处理', cards().first()).query()]).toEqual([[], null])
  await cards().first().click()
  await standsOn(LIST, 'pitfall/resolvedrecords')
  expect(valueOf('主要隐患说明')).toBe('路肩塌陷')
  await tab('处理信息').click()
  await sees('摆放锥桶')
})

test('an edit sends the photos that stay and the new one, and ends on the list', async () => {
  await start(LIST)
  await cards().first().click()
  await standsOn(LIST, 'pitfall/unresolvedrecords')
  expect(barButtons()).toEqual(['删除', '编辑', '处理'])
  await foot('编辑').click()
  await shows('隐患登记')
  await removePhoto('整改前照片')
  await addPhoto('整改前照片')
  await foot('登记').click()
  await told('提交成功')
  await standsOn(LIST)
  // The photo taken away is missing from `picUrl01`, which lists the two that stay. The new one
  // travels apart from them, in `file01List`.
  expect(await lastSent('hidden/update'))
    .toMatchObject({ id: 28, picUrl01: '/roadSafety/danger/28-2.jpg;/roadSafety/danger/28-3.jpg', file01List: upload('road.jpg') })
})

test('list and detail delete in their own words; without the right only "处理" stays', async () => {
  // Both dangers are pending and differ only in `isPower`, so a difference in what they offer
  // comes from the right alone.
  await answer('hidden/getPage', { list: [{ id: 28, code: 'YH-A', isHandle: 2, isPower: 1 }, { id: 2, code: 'YH-B', isHandle: 2, isPower: 0 }] })
  await start(LIST)
  expect(await offered(card('YH-B'))).toEqual([])
  await expect.element(button('处理', card('YH-B'))).toBeVisible()
  await refuse('hidden/delete', '不给看的原因')
  await swipe(card('YH-A'), '删除')
  await told('删除不可恢复，是否确认删除？', '删除')
  await says('删除失败')

  await card('YH-A').click()
  await standsOn(LIST, 'pitfall/unresolvedrecords')
  await foot('删除').click()
  await told('确定删除?', '删除')
  await standsOn(LIST)
  // The count was 14. The refused deletion left it so, and the one from the detail brings it to
  // 13, which also shows that the list asks again on return.
  await expect.poll(tabTitles).toContain('待处理(13)')
})
