/*
 * Walks through the pages of both vehicle kinds as a user would, and checks the screen as well as
 * the bodies that were sent. Replies are prepared ahead of the step that needs them: `answer`,
 * `refuse` and `drop` each shape one coming reply for a path, after which the usual data returns.
 * That is why a second try succeeds without more setup.
 */
import { expect, test } from 'vitest'
import { barButtons, button, card, cards, offered, says, settled, shows, swipe, tab, top } from '@/testing/screen'
import {
  addPhoto, answer, asks, box, choose, COUNTY, drop, fill, foot, hold, lastSent, open, pickArea, refuse, removePhoto, sees, sent, standsOn, start,
  tabTitles, told, upload, valueOf,
} from '../testing'

const qrPicture = () => top().getByRole('img', { name: '二维码', exact: true })

test('the list asks for its area, tab and word; the counts follow the area alone', async () => {
  // Held before the page opens, or the first counts could arrive before the dashes are seen.
  const counts = hold('tricycle/getTotal')
  await start('VehicleList')
  await counts.asked
  expect(tabTitles()).toEqual(['待摸排 (-)', '待使用 (-)', '已摸排 (-)'])
  await counts.release()
  await expect.poll(tabTitles).toEqual(['待摸排 (16)', '待使用 (16)', '已摸排 (16)'])

  await tab('已摸排').click()
  await top().getByRole('searchbox').fill('澜A31')
  await button('云溪县').click()
  await pickArea('云溪县', '云溪镇', '北湾村')
  await asks('tricycle/getPage', {
    pageNo: 1, pageSize: 10, paramAreaid: 990123101200, carNo: '', plateNum: '', driverName: '', keyWord: '澜A31', mpStatus: '已摸排', isExcel: 2,
  })
  // The counts take the area as text, the page request above takes it as a number, and the
  // searched word is not part of this body.
  await asks('tricycle/getTotal', { paramAraid: '990123101200' })
  await expect.element(cards().first().getByText('澜A31', { exact: true })).toHaveStyle({ color: '#1CC218' })
})

test('a refused page is an empty list, a lost one a failure; a village keeps its area', async () => {
  await refuse('minibus/getPage')
  // Only one count is given; the two left out read as 0, not as the dash of counts still awaited.
  await answer('minibus/getTotal', { dhmpTotal: 4 })
  await start('CarVehicleList', 'village-3')
  await sees('暂无内容')
  await expect.poll(tabTitles).toEqual(['现场摸排 (0)', '电话摸排 (4)', '待摸排 (0)'])
  await drop('minibus/getPage')
  await tab('待摸排').click()
  await sees('加载失败')
  expect(await lastSent('minibus/getPage')).toEqual({ pageNo: 1, pageSize: 10, paramAreaid: 990123101200, keyWord: '', mpStatus: '待摸排', isExcel: 2 })
  await button('北湾村').click()
  expect(top().getByRole('dialog').elements()).toEqual([])
})

test('a tricycle is added with four photos, and edited from its detail without losing one', async () => {
  await start('VehicleList')
  await open('VehicleAddEdit')
  await choose('牌照类型', '本地牌照')
  await fill({ 车牌号: '澜A77777', 所属人: '周大山', 所属人电话: '00012345678' })
  // The owner's fields are filled first, since each button copies what stands there when it is
  // tapped.
  for (const copy of button('同所属人').all()) await copy.click()
  for (const caption of ['排查人照片', '车辆照片', '车主照片', '承诺书']) await addPhoto(caption)
  await foot('保存').click()
  await told('提交成功')
  await standsOn('VehicleList')
  const added = await lastSent('tricycle/add')
  // A new photo travels in its list and leaves its path empty, and a choice that was never made
  // goes as an empty text.
  expect(added).toMatchObject({
    paramAreaid: COUNTY, plateNum: '澜A77777', driverName: '周大山', driverPhone: '00012345678', carColor: '绿色', source: '',
    regTime: expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/), picUrl01: '', file04List: upload('road.jpg'),
  })
  expect(added).not.toHaveProperty('areaName')
  // The new vehicle, saved with all four photos, raises the usual 16 to 17. After the edit below
  // takes 承诺书 away, it is found under 待使用.
  await expect.poll(tabTitles).toContain('已摸排 (17)')

  await tab('已摸排').click()
  await card('澜A77777').click()
  await shows('三轮车详情')
  expect(barButtons()).toEqual(['二维码', '编辑', '报废', '删除'])
  await foot('编辑').click()
  await shows('三轮车车辆编辑')
  await removePhoto('车主照片')
  await addPhoto('车主照片', 'owner.jpg')
  await removePhoto('承诺书')

  // After a refusal or a lost reply the form stays open with its draft, so the third save still
  // carries the changed photos.
  await refuse('tricycle/update', '车牌号重复')
  await foot('保存').click()
  await told('车牌号重复')
  await drop('tricycle/update')
  await foot('保存').click()
  await told('提交异常:网络异常')
  await foot('保存').click()
  await told('提交成功')
  // The save closes the detail together with the form above it.
  await standsOn('VehicleList')
  const edited = await lastSent('tricycle/update')
  // One photo of each case: the kept one sends its stored path and an empty list, the replaced one
  // an empty path and the new file, the removed one an empty path and no list at all.
  expect(edited).toMatchObject({
    id: 49, picUrl02: expect.stringMatching(/^\/upload/), file02List: [], picUrl03: '', file03List: upload('owner.jpg'), picUrl04: '',
  })
  expect(edited).not.toHaveProperty('file04List')

  await tab('待使用').click()
  await card('澜A77777').click()
  await shows('三轮车详情')
  // The first figure is the surveyor's photo, whose caption `surveyorRow` blanks.
  expect(top().getByRole('figure').elements().map(figure => figure.textContent)).toEqual(['', '车辆照片', '车主照片'])
})

test.each(['SL00048', 'SL00047', 'SL00046'])('%s opens by its QR code, and shows its picture', async (carNo) => {
  await start(`VehicleDetail?qrcodeId=${carNo}&title=扫码`)
  await shows('扫码')
  expect([valueOf('车辆编号'), await lastSent('tricycle/qrcodeId')]).toEqual([carNo, { qrcodeId: carNo }])
  await foot('二维码').click()
  // `naturalWidth` stays 0 until a picture has loaded, and for a broken source too, so this shows
  // that the address from `qrSource` really yields an image.
  await expect.poll(() => (qrPicture().query() as HTMLImageElement | null)?.naturalWidth).toBeGreaterThan(100)
  expect(Object.keys(await lastSent('tricycle/getQRCodeAndMesg'))).toEqual(['areaid', 'id'])
  await button('关闭').click()
  await expect.element(qrPicture()).not.toBeInTheDocument()
})

test('a scanned detail tells its failures, and shows the edit that comes back to it', async () => {
  // Prepared before the start, because the page looks the code up as soon as it opens.
  await refuse('tricycle/qrcodeId', '二维码无效')
  await start('VehicleDetail?qrcodeId=SL00047')
  await says('二维码无效')
  await button('重试').click()
  await sees('SL00047')
  await drop('tricycle/getQRCodeAndMesg')
  await foot('二维码').click()
  await says('加载异常')

  await foot('编辑').click()
  await shows('三轮车车辆编辑')
  await fill({ 品牌: '远山' })
  await foot('保存').click()
  await told('提交成功')
  // No list lies below, so the save returns to this detail, which looks the vehicle up again; the
  // new brand arrives only with that reply.
  await expect.poll(() => valueOf('品牌')).toBe('远山')
})

test('the flags decide the actions of a row; a scrapped vehicle offers only its code', async () => {
  // The first row lacks both plate and `carNo`, so its heading is a dash, and its `bfPower` of 0
  // withholds 报废. The second has no flags and offers nothing.
  await answer('tricycle/getPage', { list: [{ id: 1, status: '报废', updPower: 1, bfPower: 0, delPower: 1 }, { id: 2, carNo: 'SL2' }] })
  await start('VehicleList')
  expect([await offered(card('报废')), await offered(card('SL2'))]).toEqual([['删除', '编辑'], []])
  await expect.element(card('报废').getByRole('heading')).toHaveTextContent('-')
  await card('报废').click()
  await shows('三轮车详情')
  // `updPower` and `delPower` are 1, yet the detail withholds their buttons because of the status.
  expect([barButtons(), valueOf('创建时间')]).toEqual([['二维码'], '-'])
})

test('a minibus needs its plate; it is scrapped from the list and deleted from its detail', async () => {
  await start('CarVehicleList')
  await open('CarVehicleAddEdit')
  await expect.element(foot('保存')).toBeDisabled()
  await fill({ 车牌号: '澜A88888', 异常说明: '曾经改装' })
  await choose('摸排方式', '现场摸排')
  await addPhoto('Vin 照片')
  await foot('保存').click()
  await told('提交成功')
  // 是否异常 was never touched, so its default 否 is what gets sent.
  expect(await lastSent('minibus/add')).toMatchObject({ isExce: '否', exceRemark: '曾经改装', vinUrl: '', vinList: upload('road.jpg'), carUrl: '' })
  await standsOn('CarVehicleList')

  await swipe(card('澜A88888'), '编辑')
  await shows('面包车车辆编辑')
  await expect.element(box('异常说明')).toHaveValue('曾经改装')
  await foot('保存').click()
  await told('提交成功')
  await standsOn('CarVehicleList')
  await settled()

  // Only the first attempt is refused. The row must still offer 报废 afterwards, and the second
  // attempt marks it.
  await refuse('minibus/toScrap', '车辆在用')
  await swipe(card('澜A88888'), '报废')
  await told('确定报废该数据？')
  await says('报废失败:车辆在用')
  await swipe(card('澜A88888'), '报废')
  await told('确定报废该数据？')
  await expect.element(card('澜A88888')).toHaveTextContent('报废')

  await card('澜A6239M').click()
  await shows('面包车详情')
  expect(barButtons()).toEqual(['编辑', '报废', '删除'])
  await foot('删除').click()
  // The button is named by the edition's `deleteWord`, so the 确定 that `told` taps by default would
  // not be found.
  await told('是否确认删除该条数据？', '删除')
  await standsOn('CarVehicleList')
  // `sent` gives every call to the path, so this also proves that a single delete went out.
  expect(await sent('minibus/delete')).toEqual([{ ids: [39] }])
  await expect.element(card('澜A6239M')).not.toBeInTheDocument()
})
