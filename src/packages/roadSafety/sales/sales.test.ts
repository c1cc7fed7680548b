/*
 * Follows one sale from registration through editing to its handing in, checking both the screen
 * and the bodies that were sent. The steps form a chain: each works on the record the previous one
 * left, so they cannot be reordered or run alone.
 */
import { expect, test } from 'vitest'
import { barButtons, card, offered, shows, swipe, tab } from '@/testing/screen'
import {
  addPhoto, asks, choose, COUNTY, fill, foot, lastSent, open, removePhoto, standsOn, start, tabTitles, told, upload, valueOf,
} from '../testing'

const LIST = 'tricycle/tricycleList'

test('a sale is registered, edited, handed in from its detail, and then final', async () => {
  await start(LIST)
  await expect.poll(tabTitles).toEqual(['已出售(14)', '待提交(14)'])
  await open('tricycle/salecarregister')
  await fill({ 车主姓名: '周大山', 车主身份证: '990123', 联系地址: '北湾村', 联系方式: '0001' })
  await choose('是否带牌销售', '是')
  for (const caption of ['上传车架号图片', '上传车辆照片', '上传发票照片', '合格证二维码']) await addPhoto(caption)
  // With "是" chosen the plate number is shown, required and still empty. Choosing "否" hides it,
  // and the form can be sent without it.
  await expect.element(foot('登记并提交')).toBeDisabled()
  await choose('是否带牌销售', '否')
  await expect.element(foot('登记并提交')).toBeEnabled()
  await foot('登记').click()
  await told('提交成功')
  const photo = upload('road.jpg')
  expect(await lastSent('sales/add')).toEqual({
    paramAreaid: COUNTY, isSales: 2, modelType: '', modelCode: '', powerCode: '', driverName: '周大山', driverId: '990123', address: '北湾村',
    phone: '0001', isHandle: 2, plateNum: null, salesTime: expect.stringMatching(/^\d{4}-\d\d-\d\d$/), carType: '三轮车',
    file01List: photo, file02List: photo, file03List: photo, file04List: photo,
  })
  await standsOn(LIST)

  await tab('待提交(15)').click()
  await asks('sales/getPage', { pageNo: 1, pageSize: 10, paramAreaid: COUNTY, isSales: 2, isExcel: 2, keyWord: '' })
  await swipe(card('周大山'), '编辑')
  await shows('销售登记')
  await removePhoto('上传发票照片')
  await expect.element(foot('登记')).toBeDisabled()
  await addPhoto('上传发票照片', 'bill.jpg')
  await foot('登记').click()
  await told('提交成功')
  const edited = await lastSent('sales/update')
  // One body shows both cases of `withKeptPaths`: the untouched first photo sends its path with an
  // empty list, and the replaced third one sends its new file and no path.
  expect(edited).toMatchObject({ id: 29, picUrl01: expect.stringMatching(/^\/upload/), file01List: [], file03List: upload('bill.jpg') })
  expect(edited).not.toHaveProperty('picUrl03')
  await standsOn(LIST)

  await card('周大山').click()
  await shows('销售详情')
  expect(barButtons()).toEqual(['删除', '编辑', '提交'])
  await foot('提交').click()
  await told('提交成功')
  expect(await lastSent('sales/update')).toMatchObject({ isSales: 1, picUrl01: edited.picUrl01, picUrl03: expect.stringMatching(/bill\.jpg$/) })
  await standsOn(LIST)

  await tab('已出售(15)').click()
  // Once `isSales` is 1, neither the row nor the detail offers an action.
  expect(await offered(card('周大山'))).toEqual([])
  await card('周大山').click()
  await shows('销售详情')
  expect([barButtons(), valueOf('状态')]).toEqual([[], '已出售'])
})
