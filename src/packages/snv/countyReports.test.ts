/*
 * Tests the county reports from the rules up to whole journeys through list, form, route chooser
 * and detail. The first cases call the rules directly; the others open a page with a test account
 * and act as a user would, while helpers refuse, drop, hold or replace single server answers. Such
 * an answer has to be arranged before the action that triggers its request. What was sent is then
 * checked at the server, and what was shown is checked on the page.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { useApplication } from '@/core/session'
import { draftOf } from '@/domain/reports/draft'
import { settings } from '@/settings'
import { answerNext, calls, holdNext, openClient } from '@/testing/client'
import { box, confirmWheel, inFilter, openFilter, pickPlace, service, told } from '@/testing/office'
import { addMedia, facts, fill, holds, isOn } from '@/testing/roadReports'
import { button, card, cards, cell, offered, says, settled, tab, top } from '@/testing/screen'
import { areaNodes, areaOfAddress, countyReportOf, maskedPhone } from './rules'

const server = service('road-pool/eventReport/')
const { openid } = settings.countyReports
const open = (name: string, account = 'town-1') => openClient(account, `/packages/snv/pages/${name}`)
const ROUTES = 'road/path/getRoadPathPageFree'

/**
 * Takes the names from the county downwards, then waits until the picker's prompt is gone, so that
 * the next step does not click into the closing dialog.
 */
async function chooseArea(...names: string[]) {
  await cell('行政区划').click()
  for (const name of names) await button(name, page.getByRole('dialog')).click()
  await expect.element(page.getByText('请选择所在地区')).not.toBeVisible()
}

// The fourth to sixth digits give way to three stars, so 13012345678 keeps 130 and 45678. Ten
// digits stay as they are, and null becomes an empty text.
test('only eleven digits are masked', () => {
  expect(['13012345678', '1301234567', null].map(maskedPhone)).toEqual(['130***45678', '1301234567', ''])
})

// The village of level 4 disappears and its town becomes a leaf, which carries its parent's id in
// pAreaid and repeats name and id as text and value.
test('the picker offers no villages', () => {
  const [county] = areaNodes([{ areaid: 1, name: '县', level: 2, child: [{ areaid: 2, name: '镇', level: 3, child: [{ areaid: 3, name: '村', level: 4 }] }] }])
  expect(county.children).toEqual([{ areaid: 2, pAreaid: 1, name: '镇', text: '镇', value: 2, level: 3 }])
})

// The adcode arrives as text and becomes the number 12; the second case has none and falls back to
// the 7 passed in. Empty parts are skipped in areaText, areaName is the last part that is filled,
// and an address without parts gives no area.
test.each([
  [{ province: '省', city: '市', district: '县', township: '镇', adcode: '12' }, { areaid: 12, areaName: '镇', areaText: '省-市-县-镇' }],
  [{ province: '省', city: '', district: '县', township: '', adcode: '' }, { areaid: 7, areaName: '县', areaText: '省-县' }],
  [{ province: '', city: '', district: '', township: '', adcode: '' }, undefined],
])('the address %o lies in %o', (address, area) => {
  expect(areaOfAddress(address, 7)).toEqual(area)
})

test('pile, type and contact are sent only when given; the grade always', () => {
  const bare = { ...draftOf({}), grade: '', eventName: '', contactName: '' }
  const sent = (change: object) => countyReportOf({ ...bare, ...change }, { files: [], kept: [] }, [])
  // The empty grade is still among the keys, whereas pile, type and contact are missing entirely
  // rather than sent empty.
  expect(Object.keys(sent({})).sort())
    .toEqual(['areaName', 'areaid', 'fileAndVedio', 'grade', 'mobile', 'openid', 'picUrls', 'position', 'positionName', 'remark', 'title'])
  // Five metres are written as 0.005 of a kilometre.
  expect(sent({ metres: '5', eventName: '旧类型' })).toMatchObject({ rdPathPile: '0.005', eventType: 0 })
})

test('each tab has its own filter, asks for the configured county and offers no action', async () => {
  await open('SNVOccasionPhotoList')
  await settled()
  expect(await offered(cards().first())).toEqual([])
  await openFilter()
  for (const name of ['县道', '路基边坡', '确定']) await inFilter(name).click()
  const asked = { areaid: 990123, pageNo: 1, pageSize: 10, keyWord: '', openid }
  await server.asked('getPage').toEqual({ ...asked, dealStatus: '2', grade: '3', eventType: 32 })
  await tab('已解决').click()
  // The grade and type chosen on the first tab must not travel along; toEqual would fail on either
  // of them.
  await server.asked('getPage').toEqual({ ...asked, dealStatus: '1' })
})

test('a report with area and route picked comes into the list, and leaves the flat area list alone', async () => {
  await open('SNVOccasionPhotoList')
  // Kept to compare by identity at the end: toBe fails if the picker puts another list in its
  // place.
  const areas = useApplication().p2vList
  await button('新增').click()
  await isOn('SNVOccasionPhotoAddEdit')
  // Waits for the area found from the position, so that the choice below is made on a form that
  // has already been filled.
  await holds('行政区划', '澜江省-')
  await chooseArea('云溪县', '石塘镇')
  await pickPlace(118.6, 24.83)
  await holds('行政区划', '云溪县-石塘镇')
  await button('选择路线').click()
  await isOn('SNVChooseRoad')
  await top().getByText('X206').click()
  await isOn('SNVOccasionPhotoAddEdit')
  await expect.element(box('路线编码')).toHaveValue('X206')
  await cell('事件类型').click()
  await confirmWheel('路面病害', '路域环境')
  await fill({ 事件标题: '树木倒伏', 联系电话: '13012345678', 现场描述: '挡住半幅路面' })
  // All the text is in place, yet submitting stays closed until a picture or video is added.
  await expect.element(button('提交')).toBeDisabled()
  await addMedia()
  // The first attempt is refused and the second is sent without filling anything in again, so the
  // form must keep its contents after a failure.
  await server.refuse('add', '忙')
  await button('提交').click()
  await told('提交失败:忙')
  await button('提交').click()
  await told('提交成功')
  await isOn('SNVOccasionPhotoList')
  // Only the town's own id and name are sent, not the joined text on the form. The position is
  // longitude, then latitude, with eight decimals each.
  expect(await server.last('add')).toMatchObject({ areaid: 990123102, areaName: '石塘镇', position: '118.60000000,24.83000000', grade: '县道', openid })
  expect(useApplication().p2vList).toBe(areas)

  await card('树木倒伏').click()
  await isOn('SNVOccasionPhotoDetail')
  await expect.poll(facts).toMatchObject({ 行政区划: '云溪县-石塘镇', 事件类型: '路域环境', 联系电话: '130***45678', '图片/视频': '查看图片' })
})

test('a late position keeps the area that was chosen meanwhile', async () => {
  // Holds back the address lookup. Waiting for `asked` makes sure the request is already out
  // before the user chooses an area, which is the overlap under test.
  const address = holdNext('geocode/regeo')
  await open('SNVOccasionPhotoAddEdit')
  await address.asked
  await chooseArea('云溪县', '确认')
  await address.release()
  // The position cell changes only once the late answer has been handled; checking the area
  // earlier would prove nothing. The pattern below is anchored, so a town added by that answer
  // would fail.
  await expect.element(cell('当前位置')).not.toHaveTextContent('点击获取定位')
  await expect.element(cell('行政区划')).toHaveTextContent(/^行政区划\*云溪县$/)
})

test('the detail shows the handling once it is fetched, behind the county\'s own file domain', async () => {
  await open('SNVOccasionPhotoList')
  await settled()
  const domain = `${settings.backend}files/county`
  await answerNext({ path: 'road-pool/eventReport/getDefaultDomain', body: { code: 200, data: domain } })
  await tab('已解决').click()
  // The detail opens even though its request fails, but without the handling. Going back and
  // opening the card again fetches it anew.
  await server.drop('getDetail')
  await card('路口凸面镜损坏').click()
  await isOn('SNVOccasionPhotoDetail')
  await says('发生了点异常')
  expect(facts()).not.toHaveProperty('处理说明')
  await button('返回').click()
  await isOn('SNVOccasionPhotoList')
  await card('路口凸面镜损坏').click()
  await isOn('SNVOccasionPhotoDetail')
  await expect.poll(facts).toMatchObject({ 处理说明: '已更换凸面镜。', '现场图片/视频': '查看图片,查看图片,播放视频' })
  await expect.element(cell('22-1.pdf')).toBeVisible()
  // The file domain arranged above has to reach the picture's address.
  expect(button('查看图片').last().element().querySelector('img')!.src).toContain(`${domain}/public/done/`)
})

test('the route chooser asks again for a page that failed, and searches every page', async () => {
  // Each answer says that there are two pages, with one route starting with X and one with Y on
  // each.
  const routes = (...codes: string[]) => ({ code: 200, data: { totalPage: 2, list: codes.map(code => ({ code, name: '线' })) } })
  await answerNext({ path: ROUTES, body: routes('X1', 'Y1') })
  await answerNext({ path: ROUTES, body: { code: 500, desc: '忙' } })
  await answerNext({ path: ROUTES, body: routes('X2', 'Y2') })
  // Calls made earlier may already be on record, so only those after this count are compared.
  const before = (await calls(ROUTES)).length
  await open('SNVChooseRoad?areaid=5')
  await says('获取路线错误:忙')
  await top().getByRole('searchbox').fill('X')
  await top().getByRole('button', { name: /重试|重新/ }).click()
  await expect.poll(() => top().getByText(/^[XY]\d$/).elements().map(({ textContent }) => textContent)).toEqual(['X1', 'X2'])
  // The retry asks for page 2 again and does not start over at page 1. The areaid=5 in the page's
  // address has no effect on the county that is asked for.
  expect((await calls(ROUTES)).slice(before).map(({ body }) => [body.areaid, body.pageNo])).toEqual([[990123, 1], [990123, 2], [990123, 2]])
  // The search minds upper and lower case: 'x' finds none of the X routes.
  await top().getByRole('searchbox').fill('x')
  await expect.element(top().getByText('暂无内容')).toBeVisible()
})
