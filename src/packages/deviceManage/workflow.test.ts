/*
 * Plays the workflow through the real pages against the test client, changing accounts where
 * another role has to act. In these tests county-3 files records, county-42 decides on repairs and
 * county-7 on transfers and scrappings. `answerNext` and `holdNext` bend a single coming request,
 * so they have to be set before the click that sends it. `lastBody` and `calls` then show what was
 * really sent.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { topPage } from '@/platform/pages'
import { answerNext, calls, holdNext, lastBody, openClient } from '@/testing/client'
import { reply } from '@/testing/dialogs'
import { deviceManageApi } from './deviceManageApi'
import {
  addPhoto, barButtons, button, card, cards, cell, confirm, equipment, material, offered, pickAsset, says, settled, shows, tab, top,
} from './testing'

const repairs = `${equipment}maintain/deviceManageMaintainTable`
const approval = `${equipment}maintain/deviceManageMaintainApproval`
const operate = 'vl/equipment/operate/'
/**
 * Queried anew at each call, since the lists reload and their checkboxes change.
 */
const marks = () => top().getByRole('checkbox')
const marked = () => top().getByRole('checkbox', { checked: true }).elements()

// One repair goes through its whole life here, and each part needs the state left by the one
// before. The record is found by its text, "更换铲斗" at first and "更换斗齿" after the correction.
test('a repair is filed, returned, corrected, passed in a batch, and gets its result', async () => {
  const code = 'SB-2017-001'
  await openClient('county-3', repairs)
  await button('新增').click()
  await shows('添加维修管理')
  await button('上报').click()
  await says('请选择资产名称')
  await pickAsset(code)
  // Nobody picked this place: a repair starts where the user is. Waiting for it here also ensures
  // that `axis01` is filled before the form is sent.
  await expect.element(cell('维修地点')).toHaveTextContent('云溪')
  await top().getByLabelText('维修项目').fill('更换铲斗')
  await top().getByLabelText('维修金额').fill('1200')
  await button('上报').click()
  // Pictures are asked for once the cells are complete; they are no cell of `sectionsOf`, so
  // `firstMissing` can't report them.
  await says('请上传设备图片')
  await addPhoto()
  await button('上报').click()
  await shows('维修管理')
  await expect.element(card('更换铲斗')).toHaveTextContent('已上报')
  // `isApp` 1 saves and reports in one request, which is why the list already says "已上报". The axis
  // is longitude, then latitude.
  expect(await lastBody(`${operate}addEquipmentOperate`)).toMatchObject({
    isApp: 1, equipCode: code, repairMoney: '1200', axis01: expect.stringMatching(/^118\.\d+,24\.\d+$/), picFiles: [{ fileName: 'road.jpg' }],
  })

  await openClient('county-42', approval)
  await card('更换铲斗').click()
  await shows('维修详情')
  await expect.poll(barButtons).toEqual(['退回', '通过'])
  await button('退回').click()
  // Confirming without a reason must keep the dialog open, so that the reason can still be typed
  // below.
  await confirm()
  await says('请输入退回原因')
  await page.getByPlaceholder('请输入退回原因').fill('金额有误')
  await confirm()
  await shows('维修审批')
  await expect.element(card('更换铲斗')).not.toBeInTheDocument()

  await openClient('county-3', repairs)
  await expect.element(card('更换铲斗')).toHaveTextContent('被退回')
  await card('更换铲斗').click()
  await shows('维修详情')
  await tab('退回记录').click()
  await expect.element(top().getByText('金额有误')).toBeVisible()
  await button('编辑').click()
  await shows('编辑维修管理')
  // A returned record is just saved from its form; it is reported again from the detail.
  expect(barButtons()).toEqual(['保存'])
  await top().getByLabelText('维修项目').fill('更换斗齿')
  await button('保存').click()
  await shows('维修详情')
  // The detail comes back with the tab that was open before editing, so the test has to change to
  // the basic facts itself.
  await expect.element(tab('退回记录')).toHaveAttribute('aria-selected', 'true')
  await tab('基本信息').click()
  await expect.element(top().getByText('更换斗齿')).toBeVisible()
  await button('上报').click()
  // Reporting from the detail asks first, unlike the form's own button above.
  await confirm()
  await shows('维修管理')
  await expect.element(card('更换斗齿')).toHaveTextContent('已上报')

  await openClient('county-42', approval)
  await button('批量通过').click()
  // With nothing marked, the batch button answers with a hint instead of a question.
  await says('请选择要通过项')
  await settled()
  // Asks for the same pending repairs as the page, so that a position in `waiting` stands for the
  // checkbox at that position.
  const waiting = (await deviceManageApi.getOperatePage({ operate: 2, appState: 6, areaid: 990123, keyWord: '', pageNo: 1, pageSize: 10 })).data!.list
  // Marks the third, second and first row and then takes the second back, which leaves the third
  // and the first.
  for (const at of [2, 1, 0, 1]) await marks().nth(at).click()
  await button('批量通过').click()
  await confirm()
  await expect.poll(() => cards().elements()).toHaveLength(waiting.length - 2)
  // The ids travel in the order of marking, not in that of the list: position 2 before position 0.
  expect(await lastBody(`${operate}toApp`)).toEqual({ ids: [waiting[2].id, waiting[0].id], review: 1 })

  await openClient('county-3', repairs)
  await expect.element(card('更换斗齿')).toHaveTextContent('未维修')
  await button('维修情况', card('更换斗齿')).click()
  await shows('维修情况')
  await top().getByLabelText('维修情况').fill('试车正常')
  await addPhoto()
  await button('提交').click()
  await shows('维修管理')
  await expect.element(card('更换斗齿')).toHaveTextContent('已维修')
  // Once the result is in, `isWx` is 1 and the button to enter it is gone.
  expect(button('维修情况', card('更换斗齿')).query()).toBeNull()
  expect(await lastBody(`${operate}toWX`)).toEqual({
    id: waiting[0].id, equipName: '轮式装载机', equipCode: code, areaName: '云溪县', isWx: 0, wxState: '试车正常', wxPicUrl: '', wxPicFiles: [expect.anything()],
  })

  await openClient('county-3', `${equipment}asset/deviceManageAssetTable`)
  await card(code).click()
  await shows('设备详情')
  await tab('维修').click()
  await expect.element(card('更换斗齿')).toHaveTextContent('审批通过已维修')
  await card('更换斗齿').click()
  await shows('维修详情')
  await tab('维修记录').click()
  await expect.element(top().getByText('试车正常')).toBeVisible()
  // Two pictures were added on the way, one to the repair and one to its result; this tab may show
  // just one.
  expect(button('查看图片').elements()).toHaveLength(1)
})

test('marks outlast a refusal and go with every reload', async () => {
  const path = 'vl/Material/operate/toApp'
  await openClient('county-7', `${material}allot/deviceManageAllotApproval`)
  await marks().first().click()
  // The next decision is answered with an error code. The list isn't reloaded then, so the mark
  // has to survive for another try.
  await answerNext({ path, body: { code: 500 } })
  await button('批量退回').click()
  await page.getByPlaceholder('请输入退回原因').fill('暂不调拨')
  await confirm()
  await says('退回失败')
  expect(await lastBody(path)).toEqual({ ids: [expect.any(Number)], review: 2, backExplain: '暂不调拨' })
  expect(marked()).toHaveLength(1)

  await top().getByRole('searchbox').fill('WZ')
  // A new search reloads the list. Marks left over from the old rows could otherwise send records
  // that are no longer in view.
  await expect.poll(marked).toHaveLength(0)
  await settled()
  await button('批量退回').click()
  await says('请选择要退回项')
  // Still the one refused request: the second click found nothing marked and sent nothing.
  expect(await calls(path)).toHaveLength(1)
})

// The two routes differ by `keepsTabs`: for equipment, scrappings keep a list for each tab and
// with it the word "SB", while transfers build the list anew and start with an empty search.
test.each([
  ['allot/deviceManageAllotApproval', ''],
  ['scrap/deviceManageScrapApproval', 'SB'],
])('%s: back from the other tab the search word is "%s", and no filter stays open', async (route, word) => {
  await openClient('county-7', equipment + route)
  await top().getByRole('searchbox').fill('SB')
  await button('筛选').click()
  await tab('已审批').click()
  await expect.element(top().getByRole('dialog')).not.toBeInTheDocument()
  await expect.element(card('退回')).toBeVisible()
  // The office made these returns itself, so it reads "退回" where others read "被退回".
  expect(top().getByText('被退回').elements()).toEqual([])
  expect(await offered(card('退回'))).toEqual([])
  await tab('待审批').click()
  await expect.element(top().getByRole('searchbox')).toHaveValue(word)
  expect(await offered(cards().first())).toEqual(['退回', '通过'])
})

// The last two columns count tabs and add buttons. Tabs appear just for the approver of the kind;
// county-42 gets them for repairs but sees the scrappings as a plain list with an add button.
// County-7 may add scrappings but no repairs, as `offersAdding` has it.
test.each([
  ['county-7', 'maintain/deviceManageMaintainApproval', 0, 0],
  ['county-3', 'maintain/deviceManageMaintainApproval', 0, 1],
  ['county-42', 'maintain/deviceManageMaintainApproval', 2, 0],
  ['county-42', 'scrap/deviceManageScrapApproval', 0, 1],
  ['county-7', 'scrap/deviceManageScrapTable', 0, 1],
])('%s on %s gets %i tabs and %i add buttons', async (account, route, tabs, adds) => {
  await openClient(account, material + route)
  await settled()
  expect([top().getByRole('tab'), button('新增')].map(found => found.elements().length)).toEqual([tabs, adds])
  expect(button('维修情况').elements().length > 0).toBe(account === 'county-3')
})

test('a detail keeps its row when it can\'t be read, and sends one action at a time without a mask', async () => {
  const path = `${operate}deleteOperateData`
  await openClient('county-3', `${equipment}scrap/deviceManageScrapTable`)
  // The detail's own request is lost, so what it shows has to come from the row that was clicked.
  // The tabs are missing then.
  await answerNext({ path: `${operate}getOperateData`, drop: true })
  await card('未上报').click()
  await shows('报废详情')
  await expect.element(top().getByText(/^所属区域：云溪县 \S+$/)).toBeVisible()
  expect(top().getByRole('tab').elements()).toEqual([])

  // A lost answer reads "删除异常", unlike the "失败" of a refusal, and the button has to work again
  // afterwards.
  await answerNext({ path, drop: true })
  await button('删除').click()
  await confirm()
  await says('删除异常')

  const detail = topPage()!
  const masks: unknown[] = []
  // Replaces the page's mask by a recorder; the empty list below proves that deleting never raised
  // one.
  detail.showLoading = (...shown) => void masks.push(shown)
  await button('删除').click()
  // The other action is locked as soon as the question is open, before anything is sent.
  await expect.element(button('编辑')).toBeDisabled()
  await confirm()
  await says('删除成功')
  expect(masks).toEqual([])
  await shows('报废管理')
  // The lost attempt and the successful one; the lock let no further request through.
  expect(await calls(path)).toHaveLength(2)
})

test('a record whose form is left while it saves is read anew before it can be changed again', async () => {
  await openClient('county-3', `${equipment}scrap/deviceManageScrapTable`)
  await card('未上报').click()
  await shows('报废详情')
  await button('编辑').click()
  await shows('编辑报废管理')
  const reason = () => top().getByLabelText('报废原因')
  await reason().fill('车架断裂')
  // The save is held back so that the form can be left while it runs. Waiting for `asked` makes
  // sure that the request is out before the step back.
  const saving = holdNext(`${operate}upDateEquipmentOperate`)
  await button('保存').click()
  await saving.asked
  // The detail reads its record again after the form, and this makes that reading fail, so it is
  // left with the old data.
  await answerNext({ path: `${operate}getOperateData`, drop: true })
  history.back()
  await reply('正在提交')
  await shows('报废详情')
  const retry = button('加载失败，点击重试')
  await expect.element(retry).toBeVisible()
  await button('编辑').click()
  // Editing from the old data could overwrite what was just saved, so it is refused until a
  // reading succeeds.
  await says('记录已修改，请刷新后再操作')
  await retry.click()
  await expect.element(top().getByText('车架断裂')).toBeVisible()
  await button('编辑').click()
  await shows('编辑报废管理')
  // The form must open with the saved reason, not with the one that the detail held before.
  await expect.element(reason()).toHaveValue('车架断裂')
})

// Calls the API directly, past the buttons that the pages would hide, so the refusals here are the
// server's own.
test('the server refuses the wrong role and the wrong state', async () => {
  await openClient('county-7', repairs)
  const first = async (appState: number) =>
    (await deviceManageApi.getOperatePage({ operate: 2, appState, areaid: 990123, keyWord: '', pageNo: 1, pageSize: 1 })).data!.list[0].id
  // These are the numbers of the query, not of `reState`: 1 finds reported repairs and 2 those not
  // yet reported.
  const [reported, saved] = [await first(1), await first(2)]
  expect((await deviceManageApi.toApp({ ids: [reported], review: 1 })).desc).toBe('没有审批权限')
  expect((await deviceManageApi.deleteOperateData({ id: reported })).code).toBe(400)
  expect((await deviceManageApi.toProgress({ id: reported })).code).toBe(400)
  expect((await deviceManageApi.toWX({ id: reported, wxPicFiles: [] })).code).toBe(403)
  await openClient('county-42', repairs)
  // One record in the wrong state refuses the whole batch. The next line checks that the valid one
  // wasn't passed along the way: it still heads the reported repairs.
  expect((await deviceManageApi.toApp({ ids: [reported, saved], review: 1 })).desc).toBe('记录不在待审批状态')
  expect(await first(1)).toBe(reported)
})
