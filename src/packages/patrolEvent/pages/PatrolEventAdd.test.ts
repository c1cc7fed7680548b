/*
 * Drives the bridge check form and the bridge chooser through a running client, the way a user
 * would. Answers are queued or held per path before the step that causes the request, and the body
 * that was sent is read back afterwards. The helpers each wait for the page or text they lead to,
 * so the steps of a test must stay in order. New checks, revised records and the chooser's paging
 * are covered in turn.
 */
import { expect, test } from 'vitest'
import { formatNow } from '@/core/text/TimeUtil'
import { getUserInfo } from '@/core/user'
import { readAsBase64 } from '@/platform/files'
import { topPage } from '@/platform/pages'
import { answerNext, asked, calls, holdNext, lastBody, timesCalled } from '@/testing/client'
import { answerChooser, pictureFile } from '@/testing/files'
import { shownPage } from '@/testing/reports'
import { button, cell, says, shows, top } from '@/testing/screen'
import { chooseRow, onTop, openWith, search, topText } from '@/testing/structures'
import { BridgeApi } from '../BridgeApi'

const FORM = '/packages/patrolEvent/pages/PatrolEventAdd'
const SAVE = 'inspect/rdBridgeExamineRecord'
const TEMPLATE = 'inspect/rdBridgeStructure/list'
const BRIDGES = 'inspect/assignSection/getRoadPageUser'
/**
 * Spread ahead of the fields that should differ, since the later key wins: `...SOUND, damageType:
 * '脱空'` changes that one field.
 */
const SOUND = { damageType: '', damageScope: '', advise: '', pictureOssId: '' }

/**
 * Goes through the group first because the same verdicts can be chosen for several parts.
 */
const judge = (part: string, verdict: string) => top().getByRole('radiogroup', { name: part }).getByRole('radio', { name: verdict }).click()

async function saveSays(text: string) {
  await button('保存').click()
  await says(text)
}

/**
 * Plays the map page. The wait is needed because `topPage()` must already be that page when the
 * answer is given.
 */
async function pickPlace() {
  await cell('检查位置').click()
  await shownPage('currentLocation')
  await topPage()!.answer('mapLocation', { address: '北桥桥头', longitude: 118.5, latitude: 24.8 })
}

async function pickBridge(name: string) {
  await cell('桥梁名称').click()
  await chooseRow(name)
  await shownPage('PatrolEventAdd')
  // Waits for the new name, so that a save right after can't run with the bridge chosen before.
  await expect.element(cell('桥梁名称')).toHaveTextContent(name)
}

test('a check is asked for field by field, and sent with its bridge and an abnormal card with a photo', async () => {
  await openWith('county-1', `${FORM}?title=桥梁登记`)
  await shows('桥梁登记')
  await saveSays('请完善检查位置')
  await pickPlace()
  await saveSays('请选择桥梁名称')
  // Replaces one answer only. This bridge has no code and is refused by the save, while the next
  // pick lists the ordinary bridges again.
  await answerNext({ path: BRIDGES, body: { code: 200, rows: [{ id: 9, bridgeName: '无编码桥' }], total: 1 } })
  await pickBridge('无编码桥')
  await saveSays('自动获取')
  await pickBridge('北桥大桥')

  await cell('巡查内容 展开').click()
  await judge('桥面铺装', '异常')
  // Filled in while the part is abnormal, then judged normal again: `details[0]` below must equal
  // `SOUND`, so this text may not be sent.
  await top().getByLabelText('缺损范围').fill('误填')
  await judge('桥面铺装', '正常')
  await judge('支座', '异常')
  await saveSays('请完善缺损类型')
  await top().getByRole('textbox', { name: '缺损类型' }).fill('脱空')
  const photo = await pictureFile()
  answerChooser([photo])
  await button('添加').first().click()
  await expect.element(button('查看图片')).toBeVisible()
  // The first save is refused and the second goes through without refilling anything, so a refusal
  // has to leave the form as it was.
  await answerNext({ path: SAVE, body: { code: 500, msg: '服务繁忙' } })
  await saveSays('服务繁忙')
  await saveSays('操作成功')
  await shownPage('first')

  // The details are split off so that the rest can be compared as a whole; `toMatchObject` would
  // let surplus keys pass.
  const { examineRecordDetailList: details, ...record } = await lastBody(SAVE)
  const { deptName, deptId, nickName, userId } = getUserInfo()
  const query = { pageNum: 1, pageSize: 10, roadType: 2, regionId: 4, isMaint: 1, isAssign: 1, keyWord: '北桥大桥', isInspect: null }
  // Asked for after the save, so `isInspect` below is the bridge's state afterwards and not the
  // one the chooser listed.
  const [bridge] = (await BridgeApi.getRoadPageUser(query)).rows!
  expect(record).toEqual({
    address: '北桥桥头', location: '118.5,24.8', longitude: 118.5, latitude: 24.8, mapAxis: bridge.mapAxis,
    bridgeRegionId: bridge.regionId, regionId: bridge.regionId, roadCode: 'G371', roadName: '国道371线', sysCode: bridge.sysCode,
    bridgeCode: 'G371990123L0001', bridgeName: '北桥大桥', detailType: 201, pile: 'K838+906', manageUnit: deptName, manageId: deptId,
    dutyPerson: '', recordPerson: nickName, recordPersonId: userId, examineTime: formatNow('YYYY-MM-DD'), videoOssId: '',
  })
  // All twelve parts are sent although only two were touched.
  expect(details).toHaveLength(12)
  expect(details[0]).toEqual({ structureId: 1, partName: '桥面铺装', ...SOUND })
  expect(details[6]).toEqual({ structureId: 7, partName: '支座', ...SOUND, damageType: '脱空', pictureOssId: await readAsBase64(photo) })
  expect(bridge.isInspect).toBe(1)
})

test('without an answer for its parts a check isn\'t sent until they have come', async () => {
  // Has to be set before opening, because the form asks for its template as it opens.
  await answerNext({ path: TEMPLATE, drop: true })
  await openWith('county-1', FORM)
  await pickPlace()
  await pickBridge('北桥大桥')
  // Counted right before the click, so the comparison holds whatever earlier steps have sent.
  const before = await timesCalled(SAVE)
  await saveSays('巡查内容加载失败，请点击重试')
  expect(await timesCalled(SAVE)).toBe(before)
  await cell('加载失败，点击重试').click()
  await cell('巡查内容 展开').click()
  await topText().toContain('锥坡护坡')
  await saveSays('操作成功')
  expect((await lastBody(SAVE)).examineRecordDetailList).toHaveLength(12)
})

/**
 * `location` and `mapAxis` differ on purpose: swapping the position of the check and that of the
 * bridge would show in the sent body.
 */
const item = {
  id: 7, address: '桥头', location: '118.5,24.8', mapAxis: '118.544,24.8177', bridgeName: '北桥大桥', bridgeCode: 'G371990123L0001', pile: 'K838+906',
  manageUnit: '养护站', recordPerson: '林晓舟', examineTime: '2026-03-09', videoOssId: '/a.mp4,/b.mp4',
}
const stored = [
  { id: 70, structureId: 1, partName: '桥面铺装', damageType: '坑槽', damageScope: '', advise: '', pictureOssId: '/a.jpg,/b.jpg' },
  { id: 71, structureId: 2, partName: '旧部件', ...SOUND, advise: '加强观测' },
]

test('a revised record keeps its bridge, its position and the media of cards that were never shown, also when the template comes late', async () => {
  // Held before the form opens and released once the record is on screen, so the template arrives
  // last and must not replace the stored cards.
  const template = holdNext(TEMPLATE)
  await openWith('county-1', FORM, { senderModel: { item: { ...item, examineRecordDetailList: stored } } })
  await topText().toContain('北桥大桥')
  template.release()
  // `query()` gives null for a missing element: a revised record offers neither cell for changing.
  expect([cell('检查位置').query(), cell('桥梁名称').query()]).toEqual([null, null])
  await answerNext({ path: SAVE, drop: true })
  await saveSays('保存异常')
  // Sent before the cards are unfolded, so the media texts must come back with the commas they
  // were stored with.
  expect(await lastBody(SAVE)).toMatchObject({ ...item, examineRecordDetailList: stored })

  await cell('巡查内容 展开').click()
  await expect.element(top().getByLabelText('保养措施意见').last()).toHaveValue('加强观测')
  await button('删除').first().click()
  // Judging the part normal clears its advice, while the first card only loses the deleted
  // '/a.jpg'.
  await judge('旧部件', '正常')
  await saveSays('操作成功')
  expect((await lastBody(SAVE)).examineRecordDetailList).toEqual([{ ...stored[0], pictureOssId: '/b.jpg' }, { ...stored[1], advise: '' }])
})

test('a revised record without details gets the cards of the template, and none of the defaults', async () => {
  // A new check takes its unit from the user's department. Here the unit is missing and must stay
  // so, which is why the save asks for it.
  await openWith('county-1', FORM, { senderModel: { item: { ...item, manageUnit: undefined } } })
  await cell('巡查内容 展开').click()
  await topText().toContain('锥坡护坡')
  await saveSays('请完善养护单位')
  await top().getByLabelText('养护单位').fill('二工区')
  await saveSays('操作成功')
  expect((await lastBody(SAVE)).examineRecordDetailList[0]).toEqual({ structureId: 1, partName: '桥面铺装', ...SOUND })
})

test('the chooser pages by `pageNum`, forgets its choice with the next page, and colours what is overdue', async () => {
  const before = await timesCalled(BRIDGES)
  await openWith('county-1', '/packages/patrolEvent/pages/PatrolEventSelect')
  await top().getByRole('radio').first().click()
  // `before` is the index of the first call this page makes, as the list of calls starts at 0.
  expect((await calls(BRIDGES))[before].body).toEqual({
    pageNum: 1, pageSize: 10, userId: getUserInfo().userId, roadType: 2, regionId: 4, isMaint: 1, keyWord: '', isAssign: 1, isInspect: null,
  })
  // Bringing the last row into view loads the next page, and more than 10 rows prove it since a
  // page has 10. The choice made above is gone by then.
  onTop('[role=radio]').at(-1)!.scrollIntoView()
  await expect.poll(() => onTop('[role=radio]').length).toBeGreaterThan(10)
  // Comparing sets demands that both colours occur and that no third one does.
  expect(new Set(onTop('[role=radio] time').map(({ style }) => style.color))).toEqual(new Set(['rgb(229, 72, 87)', 'rgb(96, 189, 88)']))
  await button('确定').click()
  await says('请选择桥梁')

  await button('已巡查').click()
  // Waits for the filter's own request. Otherwise that request could take the failure queued next,
  // which is meant for the search.
  await asked(BRIDGES).toMatchObject({ pageNum: 1, isInspect: 1 })
  await answerNext({ path: BRIDGES, body: { code: 500, msg: '查询失败' } })
  await search('新湖')
  await topText().toContain('加载失败')
})
