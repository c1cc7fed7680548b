/*
 * Drives the road directory's list, form and detail in a browser and checks both what is shown and
 * what is sent to `road/leader/`. The tests enter through `open` with an account whose level
 * decides which areas can be picked. The area list has a path of its own and is also held by the
 * application, so tests that need it late or failing call `forgetAreas` after opening the list,
 * and before the form asks for it.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { useApplication } from '@/core/session'
import { answerNext, holdNext } from '@/testing/client'
import { button, card, cards, cell, says, shows, top } from '@/testing/screen'
import { box, confirmWheel, openList, service, swipe, told } from '../pieces/testing'

const server = service('road/leader/')
const AREAS = 'district/getP2VList'
const LIST = '路长名录'
const open = (account: string) => openList(account, 'RoadDirectoryList')
const forgetAreas = () => { useApplication().p2vList = null }
/**
 * Several values are here for what the form makes of them: grade -1 reads as 村道 and is saved as
 * its index 4, the numeric code becomes text, a mileage of 0 shows as an empty box, and `unseen`,
 * which has no row, must survive the save.
 */
const stored = {
  id: 3, roadCode: 201, roadName: '旧路', grade: -1, areaid: 990200, areaName: '北屏市', regionId: 990221, regionName: '屏南县', townName: '北镇',
  mileage: 0, unseen: 'x',
}

test('a town is asked for by its name too, and a town\'s user can\'t choose', async () => {
  const asked = { pageNo: 1, pageSize: expect.any(Number), keyWord: '' }
  await open('county-3')
  expect((await server.sent('getPage'))[0]).toEqual({ ...asked, areaid: 990123 })
  expect(button('筛选').elements()).toEqual([])
  await button('云溪县').click()
  for (const name of ['云溪县', '石塘镇']) await page.getByRole('dialog').getByRole('button', { name }).click()
  await server.asked('getPage').toEqual({ ...asked, areaid: 990123102, townName: '石塘镇' })

  await open('town-4')
  expect(await server.last('getPage')).toEqual({ ...asked, areaid: 990123101, townName: '云溪镇' })
  await button('云溪镇').click()
  expect(page.getByRole('dialog').elements()).toEqual([])
})

test('the province picks city and district for a new entry, and deletes it without a reload', async () => {
  await open('province-1')
  await button('新增').click()
  await shows('添加名录')
  await box('公路编码').fill('Y900')
  await box('公路名称').fill('新路')
  // Code and name alone are not enough; the button stays disabled until more rows are filled.
  await expect.element(button('提交')).toBeDisabled()
  await cell('所属市县').click()
  await confirmWheel('请选择所属市县')
  await cell('所属区').click()
  await confirmWheel('请选择所属区')
  await box('所属乡镇').fill('石塘镇')
  await box('负责里程').fill('3.5')
  await button('提交').click()
  await told('提交成功')
  await shows(LIST)
  await expect.element(cards().first()).toHaveTextContent('新路')
  // The whole body is compared. Grade 4 comes from the default draft: -1 reads as 村道, the fifth in
  // the list. Untouched people rows go as empty strings, and the mileage as a number.
  expect(await server.last('addRoadLeader')).toEqual({
    roadCode: 'Y900', roadName: '新路', grade: 4, areaid: 990100, areaName: '临澜市', regionId: 990123, regionName: '云溪县', townName: '石塘镇',
    villName: '', roadLeader: '', roadOffice: '', villOffice: '', roadLeaderName: '', roadJob: '', mileage: 3.5,
  })

  // Counted before the swipe, so the last check can tell a card removed in place from a list
  // fetched again.
  const loads = (await server.sent('getPage')).length
  await swipe('新路', '删除')
  await told('删除不可恢复，是否确认删除？', '删除')
  await says('删除成功')
  await expect.element(card('新路')).not.toBeInTheDocument()
  expect([await server.last('deleteRoadLeader'), (await server.sent('getPage')).length]).toEqual([[expect.any(Number)], loads])
})

test.each(['before', 'after'])('a record wins over the defaults when the areas come %s it', async (order) => {
  await server.rows('getPage', [stored])
  await open('town-4')
  if (order === 'after') forgetAreas()
  // Must be set up before the form opens, or its request for the areas would already be gone.
  const late = order === 'after' ? holdNext(AREAS) : undefined
  await swipe('旧路', '编辑')
  await shows('编辑名录')
  await expect.element(box('负责里程')).toHaveValue('')
  // In the `after` case this is typed while the areas are still held; their arrival must not
  // overwrite it.
  await box('所属乡镇').fill('南镇')
  await late?.release()
  await expect.element(top().getByText('屏南县')).toBeVisible()
  await button('保存').click()
  await told('提交成功')
  await shows(LIST)
  expect(await server.last('updateRoadLeader')).toMatchObject({ ...stored, roadCode: '201', grade: 4, townName: '南镇' })
})

test('without the areas the form says so, and gets its defaults on a second try', async () => {
  await open('town-4')
  forgetAreas()
  await answerNext({ path: AREAS, drop: true })
  await button('新增').click()
  await shows('添加名录')
  await top().getByText('点击重试').click()
  await expect.element(box('所属乡镇')).toHaveValue('云溪镇')
})

test('the detail of a county\'s entry has no district; an edit from it ends on the list, and a refusal stays', async () => {
  await server.rows('getPage', [{ ...stored, areaid: 990123, areaName: '云溪县' }])
  await open('county-3')
  await card('旧路').click()
  await shows('名录详情')
  await expect.element(top().getByText('0公里')).toBeVisible()
  await expect.element(top().getByText('村道')).toBeVisible()
  await expect.element(top().getByText('所属区')).not.toBeInTheDocument()
  await button('编辑').click()
  await shows('编辑名录')
  await box('公路名称').fill('改名路')
  // The refusal is meant for the first save alone: the form stays open with its text, and the
  // second press goes through.
  await server.refuse('updateRoadLeader')
  await button('保存').click()
  await told('提交失败')
  await button('保存').click()
  await told('提交成功')
  await shows(LIST)
  await expect.element(card('改名路')).toBeVisible()
})
