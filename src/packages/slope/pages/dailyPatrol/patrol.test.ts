/*
 * Follows the slope patrol through its lists, detail, form and chooser in a browser, checking the
 * visible text and the bodies sent. Most helpers look at the topmost page, so a test waits for a
 * page's title before it acts there. Answers and holds are arranged before the step that asks for
 * them.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { getUserInfo } from '@/core/user'
import { answerNext, asked, calls, holdNext, lastBody, openClient } from '@/testing/client'
import { answerChooser, pictureFile } from '@/testing/files'
import { button, card, cards, cell, root, says, settled, shows, tab, top } from '@/testing/screen'
import { pickPlace } from '@/testing/structures'
import { weekStart } from './lists'

const at = (name: string) => `/packages/slope/pages/dailyPatrol/${name}`
const inspect = (action: string) => `road-slope-project/rca/submersible/inspect/${action}`
const SLOPES = 'road-slope-project/rca/submersible/getSubmersiblePage'
const slope = (code: string) => top().getByRole('radio', { name: code })

/**
 * Returns once a preview is there, so a submit that follows finds the photo in the form.
 */
async function addPhoto() {
  answerChooser([await pictureFile()])
  await top().getByRole('button', { name: '添加' }).first().click()
  await expect.poll(() => root().querySelector('img[src^="data:"], img[src^="blob:"]')).toBeTruthy()
}

test('the four lists send their filters; only the week has its start, only the own list its user', async () => {
  // What all four lists send. The bodies are compared whole, so a start time or a user id in the
  // wrong list would fail.
  const usual = { pageNo: 1, pageSize: 10, statusType: 0, areaid: 990123, level: 2, keyWord: '' }
  await openClient('county-3', at('dailPatrolTab'))
  await settled()
  expect(await lastBody(inspect('getInspectPage'))).toEqual({ ...usual, startTime: weekStart() })
  expect(root().textContent).not.toContain('巡查时间')

  await tab('全部').click()
  await expect.element(card('BP0001')).toHaveTextContent('巡查时间')
  expect(await lastBody(inspect('getInspectPage'))).toEqual(usual)
  await top().getByPlaceholder('搜索名称/编号/巡查员').fill('BP000')
  await button('筛选').click()
  for (const option of ['未巡查', '欠稳定', '是', '确定']) await button(option).click()
  // The options arrive as their values: 未巡查 as 1 and 是 as 1, the evaluation as its text. The
  // search text is sent under both spellings.
  await asked(inspect('getInspectPage'))
    .toEqual({ ...usual, statusType: 1, code014: '欠稳定', isKeynote: 1, keyWord: 'BP000', keyword: 'BP000' })
  await expect.poll(() => cards().elements().map(found => found.textContent)).toEqual([expect.stringContaining('BP0004')])

  await button('巡查记录').click()
  await shows('巡查记录')
  await settled()
  expect(await lastBody(inspect('getInspectDataPage'))).toEqual(usual)
  await tab('个人巡查').click()
  await asked(inspect('getInspectDataPage')).toEqual({ ...usual, userId: getUserInfo().userId })
  await expect.element(cards().first()).toHaveTextContent(getUserInfo().displayName!)
})

test('a visit makes its slope visited, keeps its point over an edit, and is deleted again', async () => {
  await openClient('county-3', at('dailPatrolTab'))
  await expect.element(card('BP0001')).toHaveTextContent('未巡查')
  // The list is kept as an element because other pages will cover it. `firstTag` then shows
  // whether it is reloaded underneath, without going back to it.
  const listed = card('BP0001').element().closest('.paged-list')!
  const firstTag = () => listed.querySelector('article li')?.textContent
  await card('BP0001').click()
  await shows('边坡详情')
  await tab('巡查记录').click()
  await expect.element(top().getByText('暂无巡查记录')).toBeVisible()
  // The slope was opened from the list of the week, so its visits are also asked for from Monday
  // on.
  expect(await lastBody(inspect('getInspect'))).toEqual({ pageNo: 1, pageSize: 10, areaid: 990123, subCode: 'BP0001', startTime: weekStart() })

  await button('开始巡查').click()
  await shows('边坡巡查')
  // The form names what is missing one thing at a time: first the place, then the photo.
  await button('提交').click()
  await says('请选择当前位置')
  await pickPlace(118.36, 24.76)
  await button('提交').click()
  await says('请上传现场图片')
  await addPhoto()
  answerChooser([new File(['film'], 'slide.mp4', { type: 'video/mp4' })])
  await button('添加').last().click()
  await expect.element(button('播放视频')).toBeVisible()
  await button('提交').click()
  await shows('边坡详情')
  const point = { mapAxis: '118.358636,24.762113', belongTown: '云溪县 望岭乡 西墩村', localName: '手选的位置', localAxis: '118.36,24.76' }
  // No state was chosen, so the visit goes out with the preset 安全.
  expect(await lastBody(inspect('addInspect'))).toMatchObject({ ...point, subCode: 'BP0001', subStatus: '安全', picFiles: [{ fileName: expect.any(String) }] })
  await expect.poll(firstTag).toBe('已巡查')

  await card('安全').click()
  await shows('巡查详情')
  await button('编辑').click()
  await shows('边坡巡查')
  await top().getByText('隐患').click()
  await button('提交').click()
  await shows('边坡详情')
  // The edit does not pick the place again, yet sends the same point. Files already uploaded stay
  // as addresses, and the lists of new files are empty.
  expect(await lastBody(inspect('updateInspect'))).toMatchObject({ ...point, subStatus: '隐患', picFiles: [], picUrl: expect.stringContaining('/upload/'), videoFiles: [], videoUrl: expect.stringContaining('slide.mp4') })

  await card('隐患').click()
  await shows('巡查详情')
  await button('删除').click()
  await button('删除', page.getByRole('alertdialog')).click()
  await shows('边坡详情')
  await expect.element(top().getByText('暂无巡查记录')).toBeVisible()
  // With its one visit deleted, the slope counts as unvisited again in the list below.
  await expect.poll(firstTag).toBe('未巡查')
})

test('from "全部" a slope lists all its visits; a record whose reload fails stays as it came', async () => {
  await openClient('county-3', at('dailPatrolTab'))
  await tab('全部').click()
  await card('BP0001').click()
  await shows('边坡详情')
  await tab('巡查记录').click()
  await expect.poll(() => cards().elements()).toHaveLength(4)
  // Opened from "全部", the slope sends null for the start, and visits from before this week are
  // listed too.
  expect((await lastBody(inspect('getInspect'))).startTime).toBeNull()

  // The refused answer carries data of another slope on purpose: the code decides, so that name
  // must not appear.
  await answerNext({ path: inspect('getInspectData'), body: { code: 500, data: { id: 1, subName: '别的边坡' } } })
  const reload = holdNext(inspect('getInspectData'))
  await cards().first().click()
  await reload.release()
  await shows('巡查详情')
  await expect.element(top().getByRole('heading', { name: '西墩边坡' })).toBeVisible()
})

test('an edit that starts from the row of the record list keeps the village of its area, and drops a removed photo', async () => {
  await openClient('county-3', at('dailyPatrolRecordTab'))
  // The detail page gets no answer of its own and has to work from the row it was handed, as does
  // the edit after it.
  await answerNext({ path: inspect('getInspectData'), drop: true })
  await top().getByPlaceholder('搜索名称/编号/巡查员').fill('BP0001')
  // Waits for the search to take effect; before that, the click could hit a list about to be
  // replaced.
  await expect.element(card('BP0003')).not.toBeInTheDocument()
  await card('BP0001').first().click()
  await shows('巡查详情')
  await button('编辑').click()
  await shows('边坡巡查')
  await button('删除').first().click()
  await addPhoto()
  await button('提交').click()
  await shows('巡查记录')
  // The old photo's address is emptied and one new file is sent; `{}` matches a file of any
  // content. The village is still part of the place.
  expect(await lastBody(inspect('updateInspect'))).toMatchObject({ picUrl: '', picFiles: [{}], belongTown: '云溪县 望岭乡 西墩村', mapAxis: '118.358636,24.762113' })
})

test('the form takes its slope from the chooser, whose tick stays with the slope over a search', async () => {
  await openClient('county-3', at('dailyPatrolRecordTab'))
  await button('新增').click()
  await shows('边坡巡查')
  await pickPlace(118.36, 24.76)
  // The place is set but neither slope nor photo is, and the slope is asked for first.
  await button('提交').click()
  await says('请选择边坡名称')

  await cell('边坡名称').click()
  await shows('选择边坡')
  await button('确定').click()
  await says('请选择边坡')
  await slope('BP0002').click()
  await expect.element(top().getByRole('img', { name: '标记' })).toBeVisible()
  await top().getByPlaceholder('请输入关键字').fill('BP001')
  await expect.element(slope('BP0002')).not.toBeInTheDocument()
  // The tick goes with the slope's code and not with a position in the list, so it is gone from
  // this result and back once BP0002 is listed again.
  await expect.element(slope('BP0011')).not.toBeChecked()
  await top().getByPlaceholder('请输入关键字').fill('望岭')
  await expect.element(slope('BP0002')).toBeChecked()
  // No page number is sent with the size of 10.
  expect(await lastBody(SLOPES)).toEqual({ pageSize: 10, statusType: 0, areaid: 990123, level: 2, keyWord: '望岭' })
  await button('确定').click()
  await shows('边坡巡查')
  await expect.element(top().getByRole('textbox', { name: '边坡编号' })).toHaveValue('BP0002')

  await addPhoto()
  await button('提交').click()
  await shows('巡查记录')
  await expect.element(cards().first()).toHaveTextContent('BP0002')
})

test('the chooser asks once for all slopes; one without a point takes the marker away', async () => {
  await openClient('county-3', at('slopeSelect'))
  await slope('BP0005').click()
  await expect.element(top().getByRole('img', { name: '标记' })).toBeVisible()
  await slope('BP0022').click()
  await expect.element(top().getByRole('img', { name: '标记' })).not.toBeInTheDocument()

  // Counted after the first load; this number hides the imported helper of the same name.
  // Scrolling far down and choosing BP0039 must not ask again.
  const asked = (await calls(SLOPES)).length
  slope('BP0030').element().scrollIntoView()
  await slope('BP0039').click()
  expect(await calls(SLOPES)).toHaveLength(asked)
})
