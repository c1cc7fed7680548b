/*
 * Drives the point pages in a browser against the test client's server, from the list through the
 * form to the detail. A test queues or holds an answer before the step that sends the request,
 * then acts by visible labels and checks what the screen says or the last body sent. A queued
 * answer serves one request for its path; after that the server's own data answers again, and
 * several tests count on this. The small helpers below carry the steps that the tests repeat, such
 * as reading the pile boxes or answering a page opened by the form.
 */
import { describe, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import type { RoadPoint } from '@/domain/points/records'
import { topPage } from '@/platform/pages'
import { answerNext, asked, holdNext, lastBody, openClient, timesCalled } from '@/testing/client'
import { addPhoto, box, confirmWheel } from '@/testing/office'
import { playPosition } from '@/testing/position'
import { barButtons, button, card, cards, cell, offered, reads, says, settled, shows, swipe, tab, top } from '@/testing/screen'
import { openWith } from '@/testing/structures'
import { mileageOf } from './form/record'
import { PointApi } from './PointApi'

const LIST = 'road/point/'
const FORM = '/packages/points/pages/pointAdd'
const PILE = 'road-pool/sectionPile/getSectionPileByCode'

/**
 * Given rows are queued before the client opens, because the list asks for them while it loads.
 * Without rows the server's stored points show.
 */
async function openList(account = 'county-1', rows?: Partial<RoadPoint>[]) {
  if (rows) await answerNext({ path: LIST, body: { code: 200, data: { list: rows } } })
  await openClient(account, '/packages/points/pages/pointList')
  await settled()
}
/**
 * Opens the list first, so that an account is signed in when the API is called directly. The
 * changes go onto a copy; the server keeps the point as it was.
 */
async function somePoint(changes: Partial<RoadPoint> = {}) {
  await openList()
  const { data } = await PointApi.getRoadPoints({ pointTypeCodeList: ['1103'] })
  return { ...data![0], ...changes }
}
const boxes = () => ['公里', '米'].map(part => (box(`路线桩号${part}`).element() as HTMLInputElement).value)
const deleteIt = () => button('删除', page.getByRole('alertdialog')).click()

/**
 * Ends on a title that merely starts with 添加, so it fits both the point form and the special
 * survey's form that some types lead to.
 */
async function chooseType(name: string) {
  await cell('类型').click()
  await shows('选择类型')
  await button(name).click()
  await reads(/^添加/)
}
/**
 * Keeps the form's page before the tap and waits until another page is on top and ready. Answering
 * sooner would reach the form itself or a page that isn't listening yet.
 */
async function answerPicker(label: string, name: string, choice: unknown) {
  const form = topPage()
  await cell(label).click()
  await expect.poll(() => topPage() !== form && topPage()?.isReady).toBe(true)
  await topPage()!.answer(name, choice)
}
async function refused(text: string) {
  await button('提交').click()
  await says(text)
}

describe('the list of points', () => {
  test('asks for the types in the order chosen, and for the word once its box is left', async () => {
    await openList()
    await tab('路产路权').click()
    await says('功能正在优化...')
    await expect.element(tab('信息点')).toHaveAttribute('aria-selected', 'true')
    await button('筛选').click()
    // 公厕 is tapped twice and so drops out. The two left are sent in the order tapped, 1103 before
    // 1101, not sorted by code.
    for (const name of ['公厕', '加油站', '风景区', '公厕']) await button(name).click()
    await asked(LIST).toEqual({ pageNo: 1, pageSize: 10, keyWord: '', pointTypeCodeList: ['1103', '1101'] })
    await top().getByRole('searchbox').fill('加油')
    // Filling the box asks for nothing yet; leaving it sends the word. The headings are compared
    // by their last three characters, whatever stands before the type.
    top().getByRole('searchbox').element().blur()
    await expect.poll(() => cards().elements().map(row => row.querySelector('h3')!.textContent!.slice(-3))).toEqual(['加油站', '加油站', '加油站'])
  })

  test.each([
    ['county-3', [['编辑'], [], ['编辑']]],
    ['county-1', [['编辑', '删除'], ['编辑', '删除'], ['编辑', '删除']]],
  ])('offers %s what the state allows, behind a row and in the detail', async (account, allowed) => {
    // `allowed` is indexed by the state: county-3 may edit in states 0 and 2 but not in 1,
    // county-1 may do both in all three.
    await openList(account, [0, 1, 2].map(status => ({ id: status + 1, name: `点${status}`, typeCode: '1113', status })))
    for (const status of [0, 1, 2]) {
      expect(await offered(card(`点${status}`))).toEqual(allowed[status])
      await card(`点${status}`).click()
      await shows('信息点详情')
      await reads(`点${status}`)
      // The detail's bar holds the actions in the opposite order to the row, hence the reversal.
      expect(barButtons().reverse()).toEqual(allowed[status])
      await topPage()!.back()
    }
  })

  test('deletes a point from its row or its detail, and tells a refusal', async () => {
    const point = await somePoint({ name: '旧加油站' })
    await openList('county-1', [point])
    // Refuses only the next deletion, the one from the row. The later one from the detail reaches
    // the server and succeeds.
    await answerNext({ path: 'road/point/delete', body: { code: 500, desc: '已被引用' } })
    await swipe(card('旧加油站'), '删除')
    await deleteIt()
    await says('已被引用')
    await card('旧加油站').click()
    await shows('加油站详情')
    await button('删除').click()
    await deleteIt()
    await says('删除成功')
    await shows('信息采集')
    // The list was opened with a single queued row, so more than one card proves that it was
    // loaded again.
    await expect.poll(() => cards().elements().length).toBeGreaterThan(1)
    expect((await PointApi.getRoadPoints({ pointTypeCodeList: ['1103'] })).data!.map(({ id }) => id)).not.toContain(point.id)
  })
})

describe('the form of a point', () => {
  // A pile is rewritten from the boxes only when they differ from it: "K12+050" with 12 and 50
  // stays as stored, while 045 typed over 300 gives "K12+45". Zero metres leave out the plus part,
  // and an empty pile stays empty while both boxes are 0.
  test.each([
    ['K12+050', '12', '50', 'K12+050'], ['K12', '12', '0', 'K12'], ['', '0', '0', ''],
    ['K12+300', '12', '045', 'K12+45'], ['K12+300', '13', '', 'K13'], ['', '', '5', 'K0+5'],
  ])('with the pile "%s" and the boxes %s and %s sends "%s"', (pile, km, metres, sent) => expect(mileageOf({ pile, km, metres })).toBe(sent))

  test('adds a point with a corrected pile, and edits it from its detail', async () => {
    playPosition()
    await openList('county-3')
    // The pile comes in kilometres: 12.3 fills the boxes with 12 and 300. Typing 350 over the
    // metres later gives K12+350.
    await answerNext({ path: PILE, body: { code: 200, data: 12.3 } })
    await button('添加信息点').click()
    await shows('添加信息点')
    await expect.poll(boxes).toEqual(['12', '300'])
    await refused('请填写信息点名称')
    await box('名称').fill('桥头公厕')
    await refused('请选择类型')
    await chooseType('公厕')
    await refused('请上传现场图片')
    await addPhoto()
    await box('路线桩号米').fill('350')
    await button('提交').click()
    await says('添加成功')
    const added = await lastBody('road/point/add')
    // Pins the number of fields sent, so a field added to or lost from the body shows up here.
    expect(Object.keys(added)).toHaveLength(19)
    expect(added).toMatchObject({ id: null, picUrl: null, typeCode: '1104', code: '1104', mileage: 'K12+350', rdPathId: expect.any(Number) })

    await shows('信息采集')
    await card('桥头公厕').click()
    await shows('公厕详情')
    await reads('K12+350')
    await button('编辑').click()
    await shows('编辑信息点')
    expect(cell('类型').elements()).toEqual([])
    await box('名称').fill('桥尾公厕')
    await button('提交').click()
    await shows('信息采集')
    await expect.element(card('桥尾公厕')).toBeVisible()
    // Position and route id must come back unchanged from the add. The photo is now a stored path
    // in `picUrl`, so no new picture is sent.
    expect(await lastBody('road/point/update')).toMatchObject({
      mileage: 'K12+350', mapAxis: added.mapAxis, rdPathId: added.rdPathId, base64List: [], picUrl: expect.stringMatching(/^\/upload\/[^;]+$/),
    })
  })

  test('without a position wants section, place and a known route', async () => {
    playPosition().longitude = undefined
    await openWith('county-3', FORM)
    await box('名称').fill('候车亭')
    expect(boxes()).toEqual(['0', '0'])
    await chooseType('公交站')
    await refused('请选择所在路段')
    await answerPicker('所在路段', 'selectedRoad', { roadSection: { code: 'Z1001', rdPathCode: 'Z1' } })
    await refused('请检查定位权限')
    // 3.005 km must become 3 and 5, not 3 and 005.
    await answerNext({ path: PILE, body: { code: 200, data: 3.005 } })
    await answerPicker('地址', 'mapLocation', { address: '村口', longitude: 118.1234567, latitude: 24.5 })
    // The longitude 118.1234567 is cut to six decimals; rounding would show 118.123457.
    await reads('118.123456°E，24.5°N')
    await expect.poll(boxes).toEqual(['3', '5'])
    await refused('请重新选择所在路段')
  })

  test('shows an old point as it is stored, and stays filled after a failed save', async () => {
    const point = await somePoint({ rdSectionCode: '', mileage: 'K12' })
    // Counted before the form opens and compared after the failed saves: a stored point isn't
    // given a nearest section, even when its own section code is empty.
    const lookUps = await timesCalled('road/section/getNearestSection')
    await openWith('county-1', FORM, { senderModel: point })
    await reads(`所在路段*${point.rdPathCode}`)
    await reads(point.mapAxis!)
    expect(boxes()).toEqual(['12', '0'])
    // No answer at all reads 编辑异常, a refusal by the server 编辑失败. The form must survive both with
    // its values.
    await answerNext({ path: 'road/point/update', drop: true })
    await refused('编辑异常')
    await answerNext({ path: 'road/point/update', body: { code: 500 } })
    await refused('编辑失败')
    expect(await lastBody('road/point/update')).toMatchObject({ id: point.id, mileage: 'K12', picUrl: point.picUrl })
    expect(await timesCalled('road/section/getNearestSection')).toBe(lookUps)

    await addPhoto()
    await button('删除').first().click()
    await answerNext({ path: 'road/point/update', body: { code: 500 } })
    await refused('编辑失败')
    // The first stored picture is gone from `picUrl` and the added one travels separately in
    // `base64List`.
    expect(await lastBody('road/point/update')).toMatchObject({ picUrl: point.picUrl!.split(';').slice(1).join(';'), base64List: [{}] })
  })

  test('gives a stored point the pile and the route id of another section that is picked', async () => {
    const point = await somePoint({ rdPathId: 1, mileage: 'K12' })
    await openWith('county-1', FORM, { senderModel: point })
    await shows('编辑信息点')
    // A pile of 0 is a real answer: it replaces K12 and is sent as K0. The position stays that of
    // the point.
    await answerNext({ path: PILE, body: { code: 200, data: 0 } })
    await answerPicker('所在路段', 'selectedRoad', { roadSection: { code: 'G371990123001', rdPathCode: 'G371' } })
    await expect.poll(boxes).toEqual(['0', '0'])
    await button('提交').click()
    await asked('road/point/update').toMatchObject({ rdSectionCode: 'G371990123001', rdPathId: 7001, mileage: 'K0', mapAxis: point.mapAxis })
  })

  test('keeps a typed pile from a late answer', async () => {
    playPosition()
    const held = await holdNext(PILE)
    await openWith('county-3', FORM)
    // Makes sure that the request is under way before the box is filled; otherwise the answer
    // wouldn't be late.
    await held.asked
    await box('路线桩号公里').fill('7')
    await held.release()
    await chooseType('码头')
    await reads('类型*码头')
    expect(boxes()).toEqual(['7', '0'])
  })

  test('gives way to the form of a special survey, which ends on the reloaded list', async () => {
    playPosition()
    await openList('county-3')
    await button('添加信息点').click()
    await shows('添加信息点')
    // This type has a form of its own, which takes the place of the point form. Saving there must
    // still lead back to a list that shows the new point.
    await chooseType('限高限宽')
    await shows('添加限高限宽')
    await box('名称').fill('村口限高架')
    await cell('类别').click()
    await confirmWheel('类别')
    await button('提交').click()
    await button('确定', page.getByRole('alertdialog')).click()
    await shows('信息采集')
    await card('村口限高架').click()
    await shows('限高限宽详情')
  })
})
