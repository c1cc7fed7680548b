/*
 * Tests the photo reports at two levels: the pure rules with plain values, then list, form and
 * details through the pages themselves. The page tests either use the rows that the service has of
 * its own or plant rows to get a certain mix of flags. What is sent matters as much as what is
 * shown, so many steps end by comparing the last request. Held, refused and dropped answers bring
 * about the orders of events and the failures that a normal run would not show.
 */
import { describe, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { getNativeBridge } from '@/core/shell/bridge'
import { draftOf } from '@/domain/reports/draft'
import { appBus } from '@/platform/bus'
import { openPages } from '@/platform/pages'
import { answerNext, holdNext, openClient } from '@/testing/client'
import { addFiles, addMedia, facts, fill, holds, isOn, pileBoxes } from '@/testing/roadReports'
import { barButtons, button, card, cards, cell, offered, says, settled, swipe, tab, top } from '@/testing/screen'
import { playShell } from '@/testing/shell'
import { routeOf } from '../pieces/messages'
import { confirmWheel, dismissFilter, inFilter, openFilter, openList, pickPlace, service, told } from '../pieces/testing'
import { computedBoxes, gradeNameOf, grants, photoToSave } from './rules'

const server = service('road-pool/randomClap/')
const NEAREST = 'road/section/getNearestSection'
/**
 * The base of planted rows. A row that names no `id` gets 900, so at most one row of a listing may
 * leave it out.
 */
const photo = { id: 900, title: '样例', pathName: '云石线', dealStatus: 2 }

async function listing(...rows: object[]) {
  // Planted before the list opens, because opening it sends the request that takes these rows.
  await server.rows('getPage', rows.map(row => ({ ...photo, ...row })))
  await openList('county-1', 'OccasionPhotoList')
}

describe('rules', () => {
  // Metres are rounded: 0.3456 km gives 346. In 12.9996 they round to 1000, which has to carry
  // into the kilometres as 13 and 0 and must not appear as 12+1000. A negative pile becomes 0+0.
  test.each([[12.3456, '12', '346'], [12.9996, '13', '0'], [-0.2, '0', '0']])('a computed pile %s fills K%s+%s', (pile, km, metres) => {
    expect(computedBoxes(pile)).toEqual({ km, metres })
  })

  test('the grade is named by a picked route, the dictionary, or the technical grade', () => {
    // The sections go down the order of preference: a name of its own wins over the dictionary;
    // type "3" as text still finds the entry with the number 3; type 9 is not in the dictionary
    // and falls back to the technical grade; no section gives no name.
    const sections = [{ type: 3, namedGrade: '省道' }, { type: '3', techGrade: '二级' }, { type: 9, techGrade: '二级' }, null]
    expect(sections.map(section => gradeNameOf(section, [{ type: 3, name: '县道' }]))).toEqual(['省道', '县道', '二级', undefined])
  })

  test('a check type that the list no longer has is 0, or stays the record\'s', () => {
    // The name is looked up in the list of check types, which is left empty here, so it cannot be
    // found.
    const draft = { ...draftOf({}), checkName: '旧类型', deadline: '' }
    const media = { files: [], kept: [] }
    expect(photoToSave(draft, media).checkType).toBe(0)
    expect(photoToSave(draft, media, [], { id: 1, checkType: 8, grade: 4 })).toMatchObject({ checkType: 8, grade: 4 })
    // With no check type chosen, the keys for check, grade and rework are absent altogether, not
    // sent as empty values.
    expect(Object.keys(photoToSave({ ...draft, checkName: '' }, media)).filter(key => /check|grade|rework/.test(key))).toEqual([])
  })

  test('the detail grants on 1 and on nothing', () => {
    // A missing flag or a 0 grants as well as a 1. The text "1" does not: the comparison is strict
    // about the type.
    expect([1, 0, '', null, undefined, 2, '1'].map(grants)).toEqual([true, true, true, true, true, false, false])
  })
})

describe('list', () => {
  test('sends codes for its options, takes a dismissed one back, and keeps "只看我的" over a reset', async () => {
    await openList('county-1', 'OccasionPhotoList')
    await expect.element(cards().first()).toHaveTextContent('检查类型：路面养护')
    await openFilter()
    // The last name in the row is the button that applies the four options before it.
    for (const name of ['未解决', '正常', '县道', '路域环境', '确定']) await inFilter(name).click()
    const chosen = { areaid: 990123, pageNo: 1, dealStatus: '2', overdueStatus: '2', grade: '3', checkType: '22' }
    await server.asked('getPage').toMatchObject(chosen)

    await openFilter()
    // This choice is dismissed unapplied. The request that the checkbox then causes must still
    // carry the earlier options, with `dealStatus` at "2".
    await inFilter('已解决').click()
    await dismissFilter()
    await top().getByRole('checkbox', { name: '只看我的' }).click()
    await server.asked('getPage').toMatchObject({ ...chosen, userId: expect.any(Number) })

    await openFilter()
    await inFilter('重置').click()
    // `toEqual` would show any option that survived the reset; `userId` is the one that must.
    await server.asked('getPage').toEqual({ areaid: 990123, pageNo: 1, pageSize: 10, keyWord: '', userId: expect.any(Number) })
  })

  test('sends whole days for both of its ranges, and the area that was picked', async () => {
    await openList('county-1', 'OccasionPhotoList')
    await openFilter()
    // One end of each range is set and the other left open, so just a start and just an end may be
    // sent. The start is widened to 00:00:00 and the end to 23:59:59, which keeps the whole picked
    // day inside.
    for (const [range, end] of [['记录时间', '开始时间'], ['处理时间', '结束时间']]) {
      await button(end, page.getByRole('group', { name: range })).click()
      await confirmWheel('请选择时间')
    }
    await inFilter('确定').click()
    await button('云溪县').click()
    for (const name of ['云溪县', '石塘镇', '确定']) await button(name, top().getByRole('dialog')).click()
    await server.asked('getPage').toEqual({
      areaid: 990123102, pageNo: 1, pageSize: 10, keyWord: '',
      startTime: expect.stringMatching(/^[\d-]{10} 00:00:00$/), dealEndTime: expect.stringMatching(/^[\d-]{10} 23:59:59$/),
    })
  })

  test('offers what the flags grant, and deletes one row without a reload', async () => {
    await listing(
      { id: 3, title: '甲', deleteStatus: 1, updateStatus: 1 }, { title: '乙', deleteStatus: 1, updateStatus: 0 },
      { id: 901, title: '丙', deleteStatus: 1, updateStatus: 1, dealStatus: 1 }, { id: 902, title: '丁' },
    )
    // The list is stricter than the detail: a missing flag grants nothing here, as the last row
    // shows. The third has both flags at 1 but is resolved (`dealStatus` 1), which takes its
    // buttons away.
    expect(await Promise.all(['甲', '乙', '丙', '丁'].map(title => offered(card(title))))).toEqual([['删除', '编辑'], ['删除'], [], []])
    // This row has the id 900 from `photo`, which the service does not know, so the refusal is its
    // own answer and needs no planting.
    await swipe(card('乙'), '删除')
    await told('删除后无法恢复，确认删除？', '删除')
    await says('删除失败:数据不存在')

    // Id 3 gets a planted success, so that the row goes whatever the service holds under that id.
    await answerNext({ path: 'road-pool/randomClap/delete', body: { code: 200 } })
    await swipe(card('甲'), '删除')
    await told('删除后无法恢复，确认删除？', '删除')
    await says('删除成功')
    // The body is a list of ids, even for one row.
    expect(await server.last('delete')).toEqual([3])
    // The refused row stays, and the others keep their order.
    await expect.poll(() => cards().elements().map(row => row.querySelector('h3')!.textContent)).toEqual(['乙', '丙', '丁'])
  })

  test('says which dictionary was refused', async () => {
    await server.refuse('getDictGrade', '忙')
    await openClient('county-1', routeOf('OccasionPhotoList'))
    await says('行政等级获取失败:忙')
  })

  test('an empty dictionary leaves the other one its options', async () => {
    await answerNext({ path: 'road-pool/randomClap/getDictRandom', times: 2, body: { code: 200, data: null } })
    await openClient('county-1', routeOf('OccasionPhotoList'))
    await button('筛选').click()
    // The grade options come from the other dictionary and must not be lost with the empty one.
    await expect.element(button('县道')).toBeVisible()
  })
})

describe('form', () => {
  test('a place fills route, grade and pile; the report is edited from its detail, closed out, and its file downloaded', async () => {
    await openList('county-1', 'OccasionPhotoList')
    await button('新增').click()
    await isOn('OccasionPhotoAdd')
    await fill({ 标题: '桥头跳车', 所属村: '青坪村', 联系电话: '12328', 现场描述: '搭板下沉' })
    await pickPlace(118.571, 24.821)
    // The pile arrives with the answer to the place, so the boxes are polled until they are
    // filled, and read only then.
    await expect.poll(pileBoxes).not.toEqual(['', ''])
    const [km, metres] = pileBoxes()
    await cell('检查类型').click()
    await confirmWheel('请选择', '桥涵排水')
    await cell('整改期限').click()
    await confirmWheel('请选择整改期限')
    // Without a picture or video the report cannot be sent, though the fields are filled.
    await expect.element(button('提交')).toBeDisabled()
    await addMedia()
    // The first attempt is refused; the second click works only if the form has kept its content.
    await server.refuse('add')
    await button('提交').click()
    await told('提交失败')
    await button('提交').click()
    await told('提交成功')
    const added = await server.last('add')
    // Metres are padded to three digits to make a decimal of kilometres: 12 and 5 become "12.005".
    // The new file goes along in `fileAndVedio`, while `picUrls` is empty because nothing is
    // stored yet.
    expect(added).toEqual({
      title: '桥头跳车', areaid: 990123, areaName: '澜江省-临澜市-云溪县', villName: '青坪村', positionName: '石塘镇桥头', position: '118.57100000,24.82100000',
      pathName: expect.any(String), pathCode: expect.any(String), grade: expect.any(Number), rdPathPile: `${km}.${metres.padStart(3, '0')}`,
      checkType: 24, checkName: '桥涵排水', reworkDeline: expect.stringMatching(/^[\d-]{10} 23:59:59$/), mobile: '12328', remark: '搭板下沉',
      picUrls: '', fileAndVedio: [{ fileName: 'road.jpg', filePath: '/road.jpg', base64Code: expect.any(String) }],
    })

    // A close-out that was refused leaves nothing on the record that the edit sends.
    await card('桥头跳车').click()
    await isOn('OccasionPhotoDetail')
    await button('办结').click()
    await isOn('OccasionPhotoToDeal')
    await top().getByRole('radio', { name: '否' }).click()
    await server.refuse('dealFeedback')
    await button('提交').click()
    await told('办结失败')
    // A choice made by hand is sent as the text "2"; the untouched default further down goes out
    // as the number 1.
    expect(await server.last('dealFeedback')).toMatchObject({ completed: '2', dealFileAndVedio: [], dealFiles: [] })
    await button('返回').click()
    await isOn('OccasionPhotoDetail')
    await button('编辑').click()
    await isOn('OccasionPhotoEdit')
    await fill({ 标题: '' })
    // The label of the button itself changes while a required field is empty.
    await expect.element(button('保存（必填项*未填写）')).toBeDisabled()
    await fill({ 标题: '桥头沉降', 所属村: '' })
    await button('保存').click()
    await told('提交成功')
    await isOn('OccasionPhotoList')
    const updated = await server.last('update')
    // Besides the two changed fields, the edit sends what was added. The picture has moved to
    // `picUrls` as a stored file, so no file is sent again.
    expect(updated).toMatchObject({ ...added, title: '桥头沉降', villName: '', picUrls: expect.stringContaining('road.jpg'), fileAndVedio: [] })
    expect(updated).not.toHaveProperty('dealTime')

    await card('桥头沉降').click()
    await isOn('OccasionPhotoDetail')
    await button('办结').click()
    await isOn('OccasionPhotoToDeal')
    await fill({ 办结描述: '已注浆' })
    await addFiles(new File(['验收合格'], '验收单.txt'))
    await button('提交').click()
    await told('办结成功')
    await isOn('OccasionPhotoList')
    expect(await server.last('dealFeedback')).toMatchObject({ completed: 1, dealTime: expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/) })
    await expect.element(card('桥头沉降')).toHaveTextContent('已解决')
    // The detail and the form beneath are closed too, so going back cannot reach the unresolved
    // report.
    expect(openPages()).toHaveLength(1)

    await card('桥头沉降').click()
    // A resolved report opens another page than the open one did.
    await isOn('OccasionPhotoHadDeal')
    await tab('办结详情').click()
    await expect.poll(facts).toMatchObject({ 是否办结: '是', 办结描述: '已注浆' })
    await cell('验收单.txt').click()
    await told('文件: 验收单.txt', '下载')
    await expect.element(top().getByRole('img', { name: '已下载' })).toBeVisible()
    // The same cell offers to view once the file is there, instead of downloading it again.
    await cell('验收单.txt').click()
    await told('文件: 验收单.txt', '查看')
    await expect.element(page.getByText('验收合格')).toBeVisible()
  })

  test('an edit from the list sends an untouched pile as it came, also past a picked route', async () => {
    await openList('county-3', 'OccasionPhotoList')
    await swipe(cards().filter({ hasText: '路肩堆放杂物' }).first(), '编辑')
    await isOn('OccasionPhotoEdit')
    // The boxes read the decimals as they stand, 12 and 5. Put together again they would give
    // "12.005", another place than "12.5", so an untouched pile has to be sent as it came, even
    // after a route is picked.
    expect(pileBoxes()).toEqual(['12', '5'])
    await cell('所在路线').click()
    await isOn('ChooseRoad')
    expect(openPages().at(-1)!.query).toMatchObject({ level: '3', useChooseRoadAreaid: 'true' })
    await top().getByText(/^[GSXYC]\d+/).first().click()
    await isOn('ChooseRoadSection')
    await top().getByRole('button').filter({ hasText: /[GSXYC]\d+/ }).first().click()
    await isOn('OccasionPhotoEdit')
    await button('保存').click()
    await told('提交成功')
    await isOn('OccasionPhotoList')
    expect((await server.last('update')).rdPathPile).toBe('12.5')
  })

  test('a late nearest section leaves a typed pile and a picked route alone', async () => {
    await openClient('county-1', routeOf('OccasionPhotoAdd'))
    // The answer is held back so that the user's typing surely comes before it.
    const first = holdNext(NEAREST)
    await pickPlace(118.571, 24.821)
    await fill({ 路线桩号公里: '77' })
    await first.release()
    // The route is filled by the released answer, so waiting for it makes sure that the answer has
    // been handled before the pile is checked. The metres stay empty too: a pile typed in part is
    // not completed.
    await expect.element(cell('所在路线')).not.toHaveTextContent('请选择所在路线')
    expect(pileBoxes()).toEqual(['77', ''])

    const second = holdNext(NEAREST)
    await pickPlace(118.6, 24.83)
    // Stands in for the road chooser, whose pick arrives over the bus while the second answer is
    // still held.
    appBus.emit('SectionItem', { section: { rdPathName: '自选线', rdPathCode: 'Y9', type: 4 }, road: { adminGrade: '乡道' } })
    await second.release()
    // The picked route must stay although the nearest section came later.
    await holds('所在路线', '自选线')
    expect(pileBoxes()).toEqual(['77', ''])
  })
})

describe('details', () => {
  test('the buttons follow the flags; a deletion leads back to the list', async () => {
    // None of the three values grants: 2 means no, and "1" is text, not the number.
    await listing({ title: '甲', deleteStatus: 2, updateStatus: '1', operateStatus: 2 }, { id: 2, title: '乙' })
    await card('甲').click()
    await isOn('OccasionPhotoDetail')
    expect(barButtons()).toEqual([])
    expect(facts()).toMatchObject({ 标题: '甲', 行政等级: '-', 现场描述: '' })
    // A report without media has no such line at all, whereas a missing grade is shown as "-".
    expect(facts()).not.toHaveProperty('图片/视频')
    await button('返回').click()
    await isOn('OccasionPhotoList')

    await card('乙').click()
    await isOn('OccasionPhotoDetail')
    // The second row has no flags, which the detail takes as a grant of all three buttons.
    await expect.poll(barButtons).toEqual(['删除', '办结', '编辑'])
    // A lost connection must leave the page open, with the button ready for the second attempt.
    await server.drop('delete')
    await button('删除').click()
    await told('确定删除?', '删除')
    await says('删除异常')
    await button('删除').click()
    await told('确定删除?', '删除')
    await isOn('OccasionPhotoList')
    // Only the other row was deleted, so the absence of this one shows that the list was loaded
    // anew.
    await expect.element(card('甲')).not.toBeInTheDocument()
    await settled()
  })

  // The three media cover an ending in capitals, a plain picture and a path with no ending. The
  // first is a video, the other two count as pictures.
  const resolved = { dealStatus: 1, rdPathPile: '12.5', picUrls: '/a.MP4;/b.jpg;/c', dealFile: '/gone.xyz', dealFileName: '旧件' }
  async function download() {
    await cell('旧件').click()
    await told('文件: 旧件', '下载')
  }

  test('a resolved report shows pictures and videos apart, and a file that is gone stays undownloaded', async () => {
    await listing(resolved)
    await card('样例').click()
    await isOn('OccasionPhotoHadDeal')
    // Here the decimal is read as kilometres, so 12.5 is shown as K12+500.
    await expect.poll(facts).toMatchObject({ 路线桩号: 'K12+500', 图片: '查看图片,查看图片', 视频: '播放视频' })
    await tab('办结详情').click()
    await expect.poll(facts).toEqual({ 是否办结: '否', 办结描述: '-', 处理时间: '-', 处理人: '-' })
    await download()
    await says('下载失败')
    // A failed download must not mark the file as present.
    await expect.element(top().getByRole('img', { name: '未下载' })).toBeVisible()
  })

  test('the shell that downloads by itself is asked to, each time anew', async () => {
    await listing(resolved)
    await card('样例').click()
    await isOn('OccasionPhotoHadDeal')
    await tab('办结详情').click()
    playShell('ohh5')
    // One reply for each download, taken in this order: the first has no error and counts as a
    // success, the second carries one.
    const replies = ['{"type":"DOWNLOAD_FILE"}', '{"data":{"error":404}}']
    const shell = vi.spyOn(getNativeBridge(), 'callFuncAsync').mockImplementation((_, answer) => answer(replies.shift()!))
    await download()
    await says('下载成功，请到文档中查看')
    // The question offers "下载" once more, even after the success: a file that the shell has stored
    // is not marked as downloaded here.
    await download()
    await says('下载失败')
    expect(JSON.parse(shell.mock.calls[0][0])).toMatchObject({ type: 'DOWNLOAD_FILE', data: { url: expect.stringMatching(/files\/gone.xyz$/), fileName: '旧件' } })
    shell.mockRestore()
  })
})
