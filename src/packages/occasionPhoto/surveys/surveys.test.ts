/*
 * Drives the list, detail and form of the surveys in a browser, against a test client that records
 * requests and lets a test prepare or hold the next answer. A test opens a page under an account,
 * taps and types as a user would, and then compares the screen and the last request body with what
 * was chosen. Prepared answers have to be queued before the step that asks for them, and counts of
 * calls are taken before the step they measure.
 */
import { describe, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { appBus } from '@/platform/bus'
import { topPage } from '@/platform/pages'
import { answerNext, asked, holdNext, lastBody, openClient, timesCalled } from '@/testing/client'
import { reply } from '@/testing/dialogs'
import { playPosition } from '@/testing/position'
import { button, card, cards, cell, confirm, offered, reads, says, settled, shows, swipe, top } from '@/testing/screen'
import { chooseTown, openWith } from '@/testing/structures'
import { routeOf } from '../pieces/messages'
import { addPhoto, box, confirmWheel, dismissFilter, inFilter, openFilter, openList, pickPlace } from '../pieces/testing'

const POINTS = 'road/point'
const lids = (action: string) => `RoadPointWellLidController/${action}`
const LIDS = lids('getRoadPointWellLidPage')
const PILE = 'road-pool/sectionPile/getSectionPileByCode'

const openKind = (account: string, type: number) => openList(account, `SpecialRepairList?type=${type}`)
/**
 * Reads both boxes of a pile, so K7+005 comes out as `7+5` and two empty boxes as a bare `+`.
 */
const pile = (label = '桩号') => ['公里', '米'].map(part => (box(label + part).element() as HTMLInputElement).value).join('+')
const dialog = () => page.getByRole('alertdialog')

async function choose(label: string, option?: string) {
  await cell(label).click()
  await confirmWheel(label, option)
}
/**
 * The filter stays open unless 确定 is among the options, which lets a test tap an option and then
 * dismiss it.
 */
async function filterBy(...options: string[]) {
  await openFilter()
  for (const option of options) await inFilter(option).click()
}
/**
 * Waits until the dialog has gone, so that a second `submit` can't read the outcome of the first.
 */
async function submit(outcome = '提交成功') {
  await button('提交').click()
  await expect.element(dialog()).toHaveTextContent(outcome)
  await confirm()
  await expect.element(dialog()).not.toBeInTheDocument()
}

describe('the list of a survey', () => {
  test('asks for well lids in their own way, for a village patroller in the whole county', async () => {
    await openKind('village-3', 10461)
    await shows('井盖采集')
    await reads(/今天 \d\d:\d\d|昨天 \d\d:\d\d/)
    expect(await offered(cards().first())).toEqual([])
    await filterBy('同意', '确定')
    // Lids are asked with `areaLevel`, a list of states and `keyWord`, where the other surveys
    // send `level`, a single state and, for floodings, `objectName`.
    await asked(LIDS).toEqual({ areaid: 990123, areaLevel: 2, pageNo: 1, pageSize: 10, keyWord: '', status: [1], pointTypeCodeList: ['1108'] })
    // The rows are read once below, without polling, so the filtered answer must be on the screen
    // first.
    await settled()
    expect(cards().elements().every(row => row.querySelector('header')!.textContent!.includes('通过'))).toBe(true)
  })

  test('filters floodings by three groups and the name of the object; a tap beside the filter takes its options back', async () => {
    await openKind('county-1', 10464)
    expect(button('新增').elements()).toEqual([])
    // One option comes from each group: the object, the type and the state. 待审批 is sent as 0, so
    // the request must not drop a 0 as if nothing were chosen.
    await filterBy('桥梁', '漫水', '待审批', '确定')
    const chosen = { areaid: 990123, level: 2, pageNo: 1, pageSize: 10, objectType: '桥梁', type: '漫水', status: 0, pointTypeCodeList: ['1111'] }
    await asked(POINTS).toEqual({ ...chosen, objectName: '' })
    // 隧道 is tapped but not applied. The search that follows sends the filter along and so shows
    // that 桥梁 still counts.
    await filterBy('隧道')
    await dismissFilter()
    await top().getByRole('searchbox').fill('桥')
    await asked(POINTS).toEqual({ ...chosen, objectName: '桥' })
  })

  test('asks a patroller\'s chosen town by its own id and level, and keeps the days of a dismissed filter', async () => {
    // The `sv` locale writes the local day as YYYY-MM-DD, the form in which `endTime` begins.
    const today = new Date().toLocaleDateString('sv')
    await openKind('county-3', 10465)
    await filterBy('结束时间')
    await confirmWheel('取消')
    await dismissFilter()
    await chooseTown('白鹭镇')
    // The town brings level 3 along with its id, where the county is asked with level 2. The
    // chosen last day runs to 23:59:59.
    await asked(POINTS).toMatchObject({ areaid: 990123106, level: 3, endTime: `${today} 23:59:59` })
    expect(getComputedStyle(top().getByRole('img', { name: '筛选' }).element()).color).toBe('rgb(119, 119, 119)')
  })

  test('of an unknown kind keeps the title of its menu entry and asks for no type', async () => {
    await openClient('county-1', routeOf('SpecialRepairList?type=1&title=别的采集'))
    await shows('别的采集')
    await expect.element(top().getByPlaceholder('请输入搜索关键字')).toBeVisible()
    // The list of type codes isn't left out for an unknown kind; it holds a single 0.
    await asked(POINTS).toMatchObject({ pointTypeCodeList: [0] })
  })

  test('reloads after a deletion in the detail', async () => {
    await openKind('county-1', 10465)
    const name = cards().first().element().querySelector('h3')!.textContent!
    await card(name).click()
    await shows('线杆占道详情')
    // The first deletion gets no answer, so the detail has to stay open after 删除异常 and let the
    // second pass of the loop try again.
    await answerNext({ path: 'road/point/delete', drop: true })
    for (const outcome of ['删除异常', '删除成功']) {
      await button('删除').click()
      await button('删除', dialog()).click()
      await says(outcome)
    }
    await shows('线杆占道')
    // The pattern refuses a first row that still begins with the deleted name. The length is
    // tested first, so that no text is read from a list that is empty while it reloads.
    await expect.poll(() => cards().elements().length && cards().first().element().textContent).toMatch(new RegExp(`^(?!${name}).+线杆`))
  })
})

describe('the form of a survey', () => {
  test('adds a well lid, which is then edited from its detail with its photo replaced', async () => {
    playPosition()
    await openKind('county-3', 10461)
    await button('新增').click()
    await shows('添加井盖采集')
    await cell('所在路段').click()
    // The user's own routes, and of them the own sections.
    await expect.poll(() => topPage()!.query).toMatchObject({ areaid: '990123', inspect: '1', useRoadChildren: 'true' })
    // Nothing is picked here, so the road found from the position stays, and the addition below
    // still carries its `rdPathId`.
    await topPage()!.back()
    for (const label of ['方向', '公路等级', '井盖功能', '井盖权属', '管理单位']) await choose(label)
    await choose('井盖状况', '破损')
    await box('备注').fill('盖板开裂')
    // Everything else is filled in by now, so the missing photo alone keeps the button disabled.
    await expect.element(button('提交')).toBeDisabled()
    await addPhoto()
    await submit()
    const added = await lastBody(lids('addRoadPointWellLid'))
    expect(added).toMatchObject({ direction: '下行', wellLidStatus: 3, rdPathId: expect.any(Number), mapAxis: expect.stringMatching(/^\d+\.\d{8},\d+\.\d{8}$/) })

    await shows('井盖采集')
    await expect.element(cards().first()).toHaveTextContent('破损')
    await cards().first().click()
    await reads('盖板开裂')
    await button('编辑').click()
    await shows('编辑井盖采集')
    await cell('删除').click()
    await expect.element(button('提交')).toBeDisabled()
    await addPhoto()
    await choose('井盖状况', '变形')
    await submit()
    await shows('井盖采集')
    await expect.element(cards().first()).toHaveTextContent('变形')
    const { mileage, mapAxis, rdPathId, rdSectionCode } = added
    // Place, pile and section go back as they were added, because the edit touched only the photo
    // and the state. The removed photo leaves `imgurl` empty, and the new one is the single entry
    // of `base64List`.
    expect(await lastBody(lids('updRoadPointWellLid'))).toMatchObject({ mileage, mapAxis, rdPathId, rdSectionCode, direction: '下行', imgurl: '', base64List: [{}] })
  })

  test('opened from a row ends on its list; a road picked there gives section, pile and route id anew', async () => {
    await openKind('county-3', 10462)
    await swipe(cards().first(), '修改')
    await shows('编辑限高限宽')
    // Both values are taken before the place moves: a new point on the map must neither change the
    // pile of a stored record nor look one up.
    const [before, lookUps] = [pile(), await timesCalled(PILE)]
    await pickPlace(118.571, 24.821)
    expect([pile(), await timesCalled(PILE)]).toEqual([before, lookUps])

    // Picking the section sets off the look-up, so its answer is prepared first. K7+005 fills the
    // boxes with 7 and 5, and the form later sends K7+5, without the zeros.
    await answerNext({ path: PILE, body: { code: 200, data: 'K7+005' } })
    await cell('所在路段').click()
    await reads('X201')
    await cell('X2').first().click()
    await reads('石塘-白鹭')
    await cell('石塘-白鹭').click()
    await shows('编辑限高限宽')
    await expect.poll(pile).toBe('7+5')
    await box('名称').fill('新限高架')
    // A refusal must leave the form open with its entries, since the same form is submitted again
    // right after it.
    await answerNext({ path: 'road/point/update', body: { code: 500, desc: '名称重复' } })
    await submit('提交失败: 名称重复')
    await submit()
    await shows('限高限宽')
    await expect.element(card('新限高架')).toHaveTextContent('待审批')
    // The address belongs to the place picked on the map, the route code to the road that was
    // chosen afterwards.
    expect(await lastBody('road/point/update')).toMatchObject({ mileage: 'K7+5', address: '石塘镇桥头', rdPathCode: expect.stringMatching(/^X2/) })
  })

  test('uses no refused pile, and names no route id that it has not found', async () => {
    playPosition()
    // The refused answer carries a pile all the same; 9.9 must not reach the boxes.
    await answerNext({ path: PILE, body: { code: 500, data: 9.9 } })
    // With an empty list of routes no id can be found, and the addition has to go out without
    // `rdPathId`.
    await answerNext({ path: 'road/path/getRoadPathList', body: { code: 200, data: [] } })
    const lookUps = await timesCalled(PILE)
    await openWith('county-3', routeOf('SpecialRepairAddEdit?fromType=10462'))
    // Empty boxes would prove nothing before the look-up has been made, so the test waits for the
    // call.
    await expect.poll(() => timesCalled(PILE)).toBe(lookUps + 1)
    await box('名称').fill('限宽墩')
    await choose('类别')
    expect(pile()).toBe('+')
    await box('桩号公里').fill('4')
    await expect.element(button('提交')).toBeDisabled()
    // A typed 0 counts as filled in: 4 alone isn't enough, 4+0 is.
    await box('桩号米').fill('0')
    await submit()
    expect(await lastBody('road/point/add')).not.toHaveProperty('rdPathId')
  })

  test('takes the piles of works from the section, and wants them in order', async () => {
    playPosition()
    // Piles of a section are kilometres with decimals: 2.05 becomes 2+50 and 3 becomes 3+0. The
    // two ends fill the start and the end of the works.
    const section = { id: 1, code: 'X1001', rdPathCode: 'X1', rdPathName: '云石线', startPosition: '甲', endPosition: '乙', startPile: 2.05, endPile: 3 }
    await answerNext({ path: 'road/section/getNearestSection', body: { code: 200, data: section } })
    const lookUps = await timesCalled(PILE)
    await openWith('county-3', routeOf('SpecialRepairAddEdit?fromType=10463'))
    await reads('云石线 甲-乙')
    await expect.poll(() => [pile('起点桩号'), pile('终点桩号')]).toEqual(['2+50', '3+0'])
    for (const label of ['名称', '宽度', '业主单位', '施工情况', '整改措施', '备注']) await box(label).fill('2')
    // The start becomes 3+50, beyond the end at 3+0, and is refused. With 0 metres both ends are
    // K3+0, and equal ends are accepted.
    await box('起点桩号公里').fill('3')
    await button('提交').click()
    await says('起点桩号应小于终点桩号，请修改')
    await box('起点桩号米').fill('0')
    await submit()
    expect(await lastBody('road/point/add')).toMatchObject({ startMileage: 'K3+0', endMileage: 'K3+0', width: 2 })
    // A stretch has its piles from the section, so the look-up of a single pile is never called.
    expect(await timesCalled(PILE)).toBe(lookUps)
  })

  test('keeps neither a pile nor the route id of the road that edited works have left', async () => {
    const detail = {
      id: 1, name: '挖沟', rdPathCode: 'X1', rdPathName: '云石线', rdPathId: 7, rdSectionCode: 'X1001', startMileage: 'K1+200', endMileage: 'K2+0',
      width: 2, projectOwner: '水厂', projectCondition: '开挖', improvement: '回填', remark: '无',
    }
    await openWith('county-3', routeOf('SpecialRepairAddEdit?fromType=10463&edit=1'), { SpecialRepairAddEdit: { detail } })
    await reads('云石线')
    // The stored start 1+200 belongs to the old section. The new one begins at 0, which isn't
    // filled in, so the start has to end up empty, while 4.5 becomes 4+500.
    appBus.emit('SectionItem', { road: { code: 'Z9', name: '新线' }, section: { code: 'Z9001', startPile: 0, endPile: 4.5 } })
    await expect.poll(() => [pile('起点桩号'), pile('终点桩号')]).toEqual(['+', '4+500'])
    await expect.element(button('提交')).toBeDisabled()
    for (const part of ['公里', '米']) await box(`起点桩号${part}`).fill('0')
    await answerNext({ path: 'road/point/update', body: { code: 200 } })
    await submit()
    const sent = await lastBody('road/point/update')
    expect(sent).toMatchObject({ rdPathCode: 'Z9', startMileage: 'K0+0', mapAxis: '' })
    // The stored id 7 names the route X1. The record now lies on Z9, for which neither the list
    // nor the picked road gives an id, so none is sent.
    expect(sent).not.toHaveProperty('rdPathId')
  })

  test('left while its route is looked up, a new record is still sent, and an edit never', async () => {
    playPosition()
    const routes = 'road/path/getRoadPathList'
    // Sending needs the route id, so holding back the list of routes keeps the form submitting for
    // as long as the test wants.
    let lookUp = holdNext(routes)
    await openWith('county-3', routeOf('SpecialRepairAddEdit?fromType=10462'))
    await box('名称').fill('限宽墩')
    await choose('类别')
    for (const part of ['公里', '米']) await box(`桩号${part}`).fill('4')
    // Goes back in the middle of sending and answers the dialog about 正在提交.
    const leave = async () => {
      await button('提交').click()
      history.back()
      await reply('正在提交')
    }
    const added = await timesCalled('road/point/add')
    await leave()
    // Only now can the route id be settled. The addition then goes out and reports its success,
    // although the user has already left.
    await lookUp.release()
    await expect.element(dialog()).toHaveTextContent('提交成功')
    expect(await timesCalled('road/point/add')).toBe(added + 1)
    await confirm()

    lookUp = holdNext(routes)
    const detail = { id: 1, name: '挖沟', startMileage: 'K1+200', endMileage: 'K2+0', width: 2, projectOwner: '水厂', projectCondition: '开挖', improvement: '回填', remark: '无' }
    await openWith('county-3', routeOf('SpecialRepairAddEdit?fromType=10463&edit=1'), { SpecialRepairAddEdit: { detail } })
    appBus.emit('SectionItem', { road: { code: 'Z9', name: '新线' }, section: { code: 'Z9001', startPile: 1, endPile: 4.5 } })
    await expect.element(button('提交')).toBeEnabled()
    const updated = await timesCalled('road/point/update')
    await leave()
    await lookUp.release()
    // An update that isn't sent leaves nothing to wait for, so the test allows it a moment in
    // which it would have shown up.
    await new Promise(done => setTimeout(done, 100))
    expect(await timesCalled('road/point/update')).toBe(updated)
  })
})
