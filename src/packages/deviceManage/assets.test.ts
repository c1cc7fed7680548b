/*
 * Drives the asset pages in a browser as a user would, and checks both what the screen says and
 * what the requests carried. A test opens a client as one user on a route, taps through ledger,
 * form, detail or picker with the helpers of ./testing, and looks up request bodies by their path.
 * Steps within a test build on each other: the first one adds an asset, scraps it, and only then
 * looks at what is still allowed.
 */
import { expect, test, vi } from 'vitest'
import { openPage, topPage } from '@/platform/pages'
import { answerNext, asked, lastBody, openClient } from '@/testing/client'
import { placedIn } from './assets/assetForm'
import {
  addPhoto, button, card, cards, cell, confirm, equipment, material, offered, pickAsset, says, settled, shows, swipe, tab, top,
} from './testing'

const ledger = 'asset/deviceManageAssetTable'
const machines = 'vl/equipment/getEquipmentPage'

test('a material is added in a village and scrapped, and then no record can be filed for it', async () => {
  const code = 'WZ-NEW-1'
  await openClient('county-7', `${material}${ledger}?menuName=应急物资`)
  await shows('应急物资')
  await button('新增').click()
  await shows('添加物资')
  // Filled before anything is chosen: newAsset gives a material the user's own area, and without a
  // townName the cell shows areaName.
  await expect.element(cell('所属区域')).toHaveTextContent('云溪县')
  await top().getByLabelText('资产名称').fill('冲锋舟')
  // Name and area are filled by now, so the code is the first empty cell and its warning is the
  // one shown.
  await button('提交').click()
  await says('请输入统一编号')
  await top().getByLabelText('统一编号').fill(code)
  await cell('所属区域').click()
  for (const name of ['云溪县', '云溪镇', '北湾村']) await top().getByRole('dialog').getByText(name, { exact: true }).last().click()
  await expect.element(cell('所属区域')).toHaveTextContent('北湾村')
  await addPhoto()
  await button('提交').click()
  await shows('应急物资')
  await expect.element(card(code)).toHaveTextContent('冲锋舟正常')
  // The chosen village goes into the town fields and the town above it into the area fields:
  // 990123101200 is sent as townId, 990123101 as areaid.
  await asked('vl/material/addMaterial').toMatchObject({ id: null, areaid: 990123101, areaName: '云溪镇', townId: 990123101200, townName: '北湾村', picUrl: '' })

  await openPage(`${material}scrap/deviceManageScrapAdd`)
  await shows('添加报废管理')
  await pickAsset(code)
  await cell('报废地点').click()
  await shows('选择位置')
  // The test answers in place of the map page. The form joins the coordinates with the longitude
  // first, as "118.5,24.8".
  await topPage()!.answer('mapLocation', { address: '北湾村库房', longitude: 118.5, latitude: 24.8 })
  await top().getByLabelText('报废原因').fill('船体开裂')
  await addPhoto()
  await button('上报').click()
  await shows('应急物资')
  await asked('vl/Material/operate/addMaterialOperate').toMatchObject({ operate: 4, isApp: 1, location01: '北湾村库房', axis01: '118.5,24.8' })

  await openClient('county-7', `${material}scrap/deviceManageScrapApproval`)
  await swipe(card(code), '通过')
  await confirm()
  await says('通过成功')
  await tab('已审批').click()
  await expect.element(card(code)).toHaveTextContent('冲锋舟统一编码')

  await openClient('county-7', material + ledger)
  await expect.element(card(code)).toHaveTextContent('冲锋舟已报废')
  // Once scrapped, the asset can no longer be edited from its row, only deleted.
  expect(await offered(card(code))).toEqual(['删除'])

  // The picker lists a scrapped asset and closes when it is confirmed, but its opener is told
  // nothing, so no form receives it.
  const selectSuccess = vi.fn()
  await openPage(`${material}deviceManageSelect`, { selectSuccess })
  await shows('选择资产')
  await expect.element(card(code)).toHaveTextContent('已报废')
  await top().getByText(code).click()
  await button('确定').click()
  // This ledger was opened without a menuName, so it bears its own title instead of 应急物资.
  await shows('物资台账')
  expect(selectSuccess).not.toHaveBeenCalled()
})

test('an area above the towns leaves no town behind', () => {
  const village = placedIn({ areaid: 4, name: '北湾村', level: 4, pAreaid: 3, pName: '云溪镇' })
  // The spread stands for a second choice in the same form. The town fields must come back as
  // null, not be left out, or the village of the first choice would survive.
  expect({ ...village, ...placedIn({ areaid: 2, name: '云溪县', level: 2, pAreaid: 1 }) }).toEqual({ areaid: 2, areaName: '云溪县', townId: null, townName: null })
})

test('the ledger asks anew at every closing of its filter', async () => {
  await openClient('county-3', equipment + ledger)
  await settled()
  // Untouched filter groups are sent as null, which differs from the 0 that a tapped 全部 sends
  // further down.
  expect(await lastBody(machines)).toEqual({ pageNo: 1, pageSize: 10, areaid: 990123, keyWord: '', gaveUp: null, state: null, startTime: null, endTime: null })
  // This user gets neither the button for adding nor any swipe action.
  expect([button('新增').elements(), await offered(cards().first())]).toEqual([[], []])

  await button('筛选').click()
  for (const name of ['未报废', '调拨中']) await button(name).click()
  // A second tap on the filter button closes the filter, and that alone applies the choices: 未报废
  // is sent as 2 and 调拨中 as 4.
  await button('筛选').click()
  await asked(machines).toMatchObject({ gaveUp: 2, state: 4 })
  await expect.poll(() => cards().elements().map(row => row.textContent!.includes('调拨中'))).toEqual([true, true, true])

  await button('筛选').click()
  // Tapping a chosen option again takes it back, so state returns to null. The first 全部 belongs to
  // the group 是否报废 and sets gaveUp to 0.
  await button('调拨中').click()
  await button('全部').first().click()
  await button('结束时间').click()
  await top().getByRole('dialog').last().getByRole('button', { name: /确[定认]/ }).click()
  await button('确定', top().getByRole('dialog', { name: '筛选' })).click()
  // The end is moved to the last second of the chosen day, so that the whole day counts. The start
  // was never chosen and stays null.
  await asked(machines).toMatchObject({ gaveUp: 0, state: null, startTime: null, endTime: expect.stringMatching(/^\d{4}-\d\d-\d\d 23:59:59$/) })
})

test('an asset is edited as a whole, but for a removed picture, and stays in the ledger until its deletion succeeds', async () => {
  const code = 'SB-2019-003'
  await openClient('county-7', equipment + ledger)
  await swipe(card(code), '编辑')
  // The list is held as an element because the form now covers it. Typing into the form must not
  // show through in the row beneath.
  const list = document.querySelector('.paged-list')!
  await shows('编辑设备')
  await expect.element(cell('所属区域')).toHaveTextContent('青坪乡')
  await top().getByLabelText('资产名称').fill('扫地王')
  expect(list.textContent).not.toContain('扫地王')
  await button('删除').first().click()
  await button('保存').click()
  await shows('设备台账')
  await expect.element(card(code)).toHaveTextContent('扫地王')
  // Fields without a cell in the form, such as state, power and num01, are sent along unchanged.
  // Of the pictures only the second is left, and picFiles is empty since none was added.
  await asked('vl/equipment/updateEquipment').toMatchObject({ state: 1, power: 1, num01: 3, picFiles: [], picUrl: `/equipment/${code}-2.jpg` })

  // Only the next deletion is refused, so the loop fails first and succeeds second. The second
  // swipe works only if the row outlived the failure.
  await answerNext({ path: 'vl/equipment/deleteEquipment', body: { code: 500 } })
  for (const said of ['删除失败', '删除成功']) {
    await swipe(card(code), '删除')
    await confirm()
    await says(said)
  }
  await settled()
  await expect.element(card(code)).not.toBeInTheDocument()
})

test('the detail counts the records of each kind, and follows one that is deleted from there', async () => {
  const tabs = () => top().getByRole('tab').elements().map(found => found.textContent)
  await openClient('county-7', equipment + ledger)
  await card('SB-2021-005').click()
  await shows('设备详情')
  // A kind without records keeps its tab and shows 0.
  await expect.poll(tabs).toEqual(['保养 3', '维修 1', '调拨 1', '报废 0'])
  expect(await lastBody('vl/equipment/operate/getOperateList')).toMatchObject({ appState: 0, equipCode: 'SB-2021-005' })
  expect((await lastBody('vl/equipment/getEquipmentDetail')).id).toBe('1032')

  await cards().first().click()
  await shows('保养详情')
  await button('删除').click()
  await confirm()
  await shows('设备详情')
  // Polled, because the detail counts again only after the deleted record's page has closed: 3
  // becomes 2.
  await expect.poll(tabs).toContain('保养 2')
})

test('of several scrappings the detail shows the first, which opens', async () => {
  await openClient('county-7', material + ledger)
  await card('WZ-2019-003').click()
  await shows('物资详情')
  await tab('报废 2').click()
  // The tab counts both scrappings, though a single card is listed.
  expect(cards().elements()).toHaveLength(1)
  await top().getByText('报废地点').click()
  await shows('报废详情')
})

test('the asset picker keeps one tag, and its choice when that is no longer listed', async () => {
  const selectSuccess = vi.fn()
  await openClient('county-3', '/pages/other/Other')
  await openPage(`${equipment}deviceManageSelect`, { selectSuccess })
  await shows('选择资产')
  await top().getByRole('radio', { name: 'SB-2017-001' }).click()
  await asked(machines).toMatchObject({ state: 1 })
  // A tag replaces the one before it and starts again at page 1. The second tap on 报废中 switches it
  // off, which asks for 0, the value of 全部.
  for (const [name, state] of [['维修中', 3], ['报废中', 2], ['报废中', 0], ['调拨中', 4]] as const) {
    await button(name).click()
    await asked(machines).toMatchObject({ pageNo: 1, state })
  }
  // An asset in transfer can't be taken: the tap leaves the earlier choice standing, and that one
  // is handed over although the current tag no longer lists it.
  await card('调拨中').click()
  await button('确定').click()
  await vi.waitFor(() => expect(selectSuccess).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ equipCode: 'SB-2017-001' })))
})

test('the squad picker takes several squads in their order when its opener says so', async () => {
  const selectSuccess = vi.fn()
  await openClient('county-3', '/pages/other/Other')
  ;(await openPage(`${equipment}deviceManageDaoBan`, { selectSuccess })).emit('senderModel', { isMultiple: true, id: 7001 })
  await shows('选择道班')
  for (const name of ['柳湾道班', '青坪道班', '石塘道班']) await top().getByRole('checkbox', { name }).click()
  // The search hides two of the three ticked squads. They must stay chosen while the visible one
  // is unticked.
  await top().getByRole('searchbox').fill('青坪')
  await asked('vl/equipment/getAdminUser').toMatchObject({ id: 7001, keyWord: '青坪', areaid: 990123 })
  await expect.poll(() => top().getByRole('checkbox').elements()).toHaveLength(1)
  await top().getByRole('checkbox', { checked: true }).click()
  await button('确定').click()
  // The order is that of the taps, not of the ids: 7004 was ticked before 7002. Until the picker
  // answers, lastCall is undefined and the poll tries again.
  await expect.poll(() => selectSuccess.mock.lastCall?.[0].map(({ id }: { id: number }) => id)).toEqual([7004, 7002])
})
