/*
 * Drives the maintenance pages in a browser and compares the bodies they send with what was
 * entered. The form's place and section pickers are not operated: the test opens them and answers
 * in their stead, while the type picker is walked by hand. Each scripted answer is set before the
 * action that asks for it. Together the tests follow a record from list to form, detail and
 * deletion, and check what an edit may change.
 */
import dayjs from 'dayjs'
import { expect, onTestFinished, test } from 'vitest'
import { page } from 'vitest/browser'
import { getUserInfo } from '@/core/user'
import { topPage } from '@/platform/pages'
import { settings } from '@/settings'
import { answerNext, asked, holdNext, lastBody, openClient, timesCalled } from '@/testing/client'
import { answerChooser, pictureFile } from '@/testing/files'
import { box, shownPage } from '@/testing/reports'
import { button, cards, cell, reads, says, settled, shows, top } from '@/testing/screen'
import { openWith, search } from '@/testing/structures'
import { confirmWheel } from '@/testing/wheels'
import { mainManageApi } from './mainManageApi'

const [LIST, DETAIL, ADD, UPDATE, DELETE] = ['getPageList', 'findById', 'add', 'update', 'delete']
  .map(action => `road-event/maintenance/operation/${action}`)
const [NEAREST, PILE] = ['road/section/getNearestSection', 'road-pool/sectionPile/getSectionPileByCode']
const FORM = '/packages/maintainManage/pages/mmAdd'

async function openList(account = 'county-1') {
  await openClient(account, '/packages/maintainManage/pages/mmList')
  await settled()
}
/**
 * Waits for the picker's page before answering, because the answer goes to whichever page is on
 * top.
 */
async function answerPicker(label: string, route: string, message: string, payload: unknown) {
  await cell(label).click()
  await shownPage(route)
  await topPage()!.answer(message, payload)
}
const pickPlace = (address: string, longitude = 118.571) =>
  answerPicker('所在位置', 'currentLocation', 'mapLocation', { address, longitude, latitude: 24.821 })
/**
 * Each name opens the next level of the tree; with no names the picker is confirmed on an empty
 * path.
 */
async function walkTypes(...names: string[]) {
  await shows('养护类型')
  for (const name of names) await top().getByText(name, { exact: true }).click()
  await button('确定').click()
}
async function pickType(...names: string[]) {
  await cell('养护类型').click()
  await walkTypes(...names)
  await shownPage('mmAdd')
}
/**
 * Presses submit and expects this message; the form stays open, so the next rule can be tried.
 */
async function refused(text: string) {
  await button('提交').click()
  await says(text)
}

test('the list asks by area, word, type and days; an empty path keeps the type, and a reset leaves neither', async () => {
  await openList()
  expect(await lastBody(LIST)).toEqual({ pageNo: 1, pageSize: 10, paramAreaid: 990123, areaid: null })
  const panel = page.getByRole('dialog', { name: '筛选' })
  await button('筛选').click()
  await button('请选择', panel).click()
  await walkTypes('小修工程')
  // The button now bears the chosen type, and confirming without a path must leave that type in
  // place.
  await button('小修工程', panel).click()
  await walkTypes()
  for (const bound of ['开始时间', '结束时间']) {
    await button(bound, panel).click()
    await confirmWheel()
  }
  await button('确定', panel).click()
  await asked(LIST).toMatchObject({
    eventTypeId: expect.any(Number), startTime: expect.stringMatching(/^\S{10} 00:00:00$/), endTime: expect.stringMatching(/^\S{10} 23:59:59$/),
  })

  await button('筛选').click()
  await button('重置', panel).click()
  await button('确定', panel).click()
  // After a reset the key is absent altogether, not sent as null.
  await asked(LIST).not.toHaveProperty('eventTypeId')
  await answerNext({ path: LIST, body: { code: 500, desc: '服务繁忙' } })
  await search('X2')
  await asked(LIST).toEqual({ pageNo: 1, pageSize: 10, paramAreaid: 990123, areaid: null, keyword: 'X2' })
  await reads('加载失败')
})

test('an operation is recorded, edited back onto the list, and deleted', async () => {
  await openList()
  await button('新增').click()
  await shownPage('mmAdd')
  await refused('请完善所在位置')
  // The pile comes as kilometres in one number: 12.05 is 12 km and 50 m, hence `K12+50` below.
  await answerNext({ path: PILE, body: { code: 200, data: 12.05 } })
  await pickPlace('北湾村口')
  await expect.element(box('所在桩号米')).toHaveValue('50')
  await refused('请选择养护类型')
  await pickType('小修工程', '路面修补', '坑槽修补')
  await refused('请上传现场图片')
  const film = new File(['film'], 'site.mp4', { type: 'video/mp4' })
  // The last batch is for the edit; the first two go into the new record.
  answerChooser([await pictureFile('a.jpg'), await pictureFile('b.jpg')], [film], [await pictureFile('c.jpg')])
  await button('添加').first().click()
  await expect.element(button('查看图片').nth(1)).toBeVisible()
  await button('添加').last().click()
  await expect.element(button('播放视频')).toBeVisible()
  await button('提交').click()
  await shownPage('mmList')
  await expect.element(cards().first()).toHaveTextContent(/坑槽修补\s*K12\+50/)
  const added = await lastBody(ADD)
  expect(added).toMatchObject({
    locationDesc: '北湾村口', mapAxis: '118.571,24.821', faultFile: 'K12+50', roadType: '道路', paramAreaid: 990123,
    sectionCode: expect.stringContaining(added.pathCode), sectionName: expect.stringMatching(/.-./),
    maintenancePerson: getUserInfo().displayName, maintenanceDate: dayjs().format('YYYY-MM-DD'),
    imageList: [{ fileName: 'a.jpg' }, { fileName: 'b.jpg' }], videoList: [{ fileName: 'site.mp4' }],
  })
  // None of these belongs in a new record: it has no id or stored pictures yet, and the server
  // derives location and latitude from the place.
  expect(Object.keys(added).filter(key => ['id', 'location', 'latitude', 'imagePaths'].includes(key))).toEqual([])

  await cards().first().click()
  await shownPage('mmDetail')
  await button('编辑').click()
  await shows('编辑养护作业')
  await box('养护人员').fill('何青禾')
  // Removes the only film, and the next line the first picture, so `b.jpg` is what remains stored.
  await button('删除').last().click()
  await button('删除').first().click()
  await button('添加').first().click()
  await expect.element(button('查看图片').nth(1)).toBeVisible()
  await button('提交').click()
  await shownPage('mmList')
  await expect.element(cards().first()).toHaveTextContent('何青禾')
  const { id, imagePaths, imageList, videoPaths } = await lastBody(UPDATE)
  expect([imagePaths, videoPaths]).toEqual([expect.stringMatching(/^[^;]+b\.jpg$/), ''])
  expect(imageList).toMatchObject([{ fileName: 'c.jpg' }])

  // Both reads of the detail fail, yet the page shows what the list's row had, and the record can
  // still be deleted from there.
  await answerNext({ path: DETAIL, times: 2, body: { code: 500, desc: '服务繁忙' } })
  await cards().first().click()
  await says('服务繁忙')
  await reads('何青禾')
  await button('删除').click()
  await button('删除', page.getByRole('alertdialog')).click()
  await shownPage('mmList')
  expect(await lastBody(DELETE)).toEqual({ ids: [id] })
  await expect.element(cards().first()).not.toHaveTextContent('K12+50')
})

test('an untouched edit goes back as loaded; a new place brings a new section', async () => {
  await openList()
  const { data } = await mainManageApi.getMaintenanceOperation(24)
  // Values that a form might rewrite: a name in three parts, a short pile and a null path.
  const item = { ...data!, sectionName: '云溪-北站-石塘', faultFile: 'K3+5', videoPaths: null }
  await openWith('county-1', FORM, { senderModel: { item } })
  await reads('云溪-北站-石塘')
  await answerNext({ path: UPDATE, body: { code: 500, msg: '记录已锁定' } })
  await refused('记录已锁定')
  // Only the two empty upload lists are added. The pile stays `K3+5`, and null does not become an
  // empty text.
  expect(await lastBody(UPDATE)).toEqual({ ...item, imageList: [], videoList: [] })

  await pickPlace('北湾村口')
  await expect.element(cell('名称')).not.toHaveTextContent('北站')
  // With no answer at all there is no server text to show, so the general message appears.
  await answerNext({ path: UPDATE, drop: true })
  await refused('提交异常')
})

test('a section chosen by hand stays, with its pile, whatever place follows; the set area needs no photo; who has left hears what is lost', async () => {
  settings.photosOptionalArea = '990100'
  // The settings are shared with the other tests, so the value is put back even when this one
  // fails.
  onTestFinished(() => { settings.photosOptionalArea = '' })
  await openWith('city-1', FORM)
  // Counted before the section is picked; the same counts at the end prove that neither section
  // nor pile was looked up for the new place.
  const before = [await timesCalled(NEAREST), await timesCalled(PILE)]
  const roadSection = { code: 'X9001', rdPathCode: 'X9', rdPathName: '环湖线', startPosition: '东岸', endPosition: '西岸' }
  await answerPicker('名称', 'routeSelection', 'selectedRoad', { roadSection })
  await expect.element(box('编码')).toHaveValue('X9001')
  await pickPlace('湖边')
  await pickType('日常保养')
  await refused('请完善所在桩号')
  await box('所在桩号公里').fill('0')
  await box('所在桩号米').fill('045')
  // The box keeps the digits as typed; only the saved pile is shortened, to `K0+45`.
  await expect.element(box('所在桩号米')).toHaveValue('045')
  await answerNext({ path: ADD, body: { code: 500, msg: '记录重复' } })
  // `answerNext` settles what the save will say and `holdNext` when it says it, which leaves time
  // to go back in between.
  const saving = holdNext(ADD)
  await button('提交').click()
  await saving.asked
  history.back()
  await button('确定', page.getByRole('alertdialog')).click()
  await shownPage('first')
  await saving.release()
  // The form is gone by now, so the refusal is told with the addition that the content was not
  // saved.
  await says('记录重复，内容未能保存')
  await asked(ADD).toMatchObject({ sectionName: '东岸-西岸', sectionCode: 'X9001', pathName: '环湖线', faultFile: 'K0+45', imageList: [] })
  expect([await timesCalled(NEAREST), await timesCalled(PILE)]).toEqual(before)
})
