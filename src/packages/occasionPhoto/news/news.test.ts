/*
 * Drives the news list, form and detail in a browser, and checks `newsToSave` once directly. What
 * can be done depends on the account: `county-1` adds, edits and deletes, while `town-4` can only
 * read. Changes are followed to their end, from the body that was sent to the list shown
 * afterwards.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { barButtons, button, card, cards, says, shows, top } from '@/testing/screen'
import { addPhoto, behind, box, confirmWheel, inFilter, openFilter, openList, service, swipe, told } from '../pieces/testing'
import { newsToSave } from './rules'

const server = service('message/work/')
const PAGE = 'getMessageWorkPage'
const LIST = '工作动态'
const open = (account: string) => openList(account, 'WorkTrendsList')
async function openDetail(at: number) {
  await cards().nth(at).click()
  await shows('详情')
}

test('a chosen area is sent as `selection` and outlives "重置"', async () => {
  await open('county-1')
  const asked = { pageNo: 1, pageSize: expect.any(Number), title: '' }
  // With no area chosen, `selection` must be missing from the body, not sent empty.
  expect((await server.sent(PAGE))[0]).toEqual(asked)
  await button('全部').click()
  await page.getByRole('dialog').getByRole('button', { name: '云溪县' }).click()
  await server.asked(PAGE).toEqual({ ...asked, selection: 990123 })
  await openFilter()
  await inFilter('结束时间').click()
  await confirmWheel('请选择时间')
  await inFilter('确定').click()
  // The end time runs to the last second of its day, so news from that day still falls within it.
  await server.asked(PAGE).toEqual({ ...asked, selection: 990123, endTime: expect.stringMatching(/ 23:59:59$/) })
  await openFilter()
  await inFilter('重置').click()
  await server.asked(PAGE).toEqual({ ...asked, selection: 990123 })
})

test('a town reads the news of others, markup included, and can neither add nor change', async () => {
  await open('town-4')
  expect([button('新增').elements(), behind('整治')]).toEqual([[], []])
  await openDetail(1)
  await expect.element(top().getByRole('heading', { name: '一、排查情况' })).toBeVisible()
  expect(barButtons()).toEqual([])
})

test('an edit from the detail keeps one picture, drops one, adds one, and ends on the list', async () => {
  await open('county-1')
  await openDetail(0)
  await button('编辑').click()
  await shows('编辑')
  await box('标题').fill('改过的标题')
  // The first picture goes, so `oldUrls` names just the second, while the added one travels as
  // Base64. One kept and one new make the two counted at the end.
  await button('删除').first().click()
  await addPhoto()
  await button('提交').click()
  await told('提交成功')
  await shows(LIST)
  await expect.element(card('改过的标题')).toBeVisible()
  expect(await server.last('update')).toMatchObject({
    id: 23, title: '改过的标题', provKeyno: 'LJ9023', oldUrls: '/workNews/23-2.jpg', imageList: [expect.stringMatching(/^[\w+/]+=*$/)],
  })
  await openDetail(0)
  expect(top().getByRole('img', { name: '图片' }).elements()).toHaveLength(2)
})

test('an edit without any picture sends neither key, whatever the item has brought', () => {
  const stored = { id: 1, urls: '/a.jpg', oldUrls: '/a.jpg', imageList: null }
  const draft = { title: '甲', content: '乙', summary: '丙' }
  // The round trip through JSON drops keys set to `undefined`, leaving the body as it would be
  // sent: the stored `oldUrls` and `imageList` are gone, `urls` stays.
  expect(JSON.parse(JSON.stringify(newsToSave(draft, { files: [], kept: [] }, stored)))).toEqual({ id: 1, urls: '/a.jpg', ...draft })
})

test('a new item needs its three texts, of which blanks count; deleting sends the key that an item carries', async () => {
  await open('county-1')
  await button('新增').click()
  await shows('添加')
  await box('标题').fill('新动态')
  await box('内容').fill('正文')
  await expect.element(button('提交')).toBeDisabled()
  await box('摘要').fill(' ')
  await button('提交').click()
  await told('提交成功')
  await shows(LIST)
  // A new item sends `oldUrls` as an empty string, whereas an edit that keeps no picture leaves
  // the key out.
  expect(await server.last('add')).toEqual({ areaid: 0, createTime: 0, createUserId: 0, title: '新动态', content: '正文', summary: ' ', oldUrls: '' })

  const confirm = () => told('删除后无法恢复，确认删除？', '删除')
  // The first deletion fails, so the card must still be there for the second swipe.
  await server.drop('delete')
  await swipe('新动态', '删除')
  await confirm()
  await says('删除失败')
  const loads = (await server.sent(PAGE)).length
  await swipe('新动态', '删除')
  await confirm()
  await expect.element(card('新动态')).not.toBeInTheDocument()
  expect([await server.last('delete'), (await server.sent(PAGE)).length]).toEqual([{ id: 24 }, loads])

  await openDetail(0)
  await button('删除').click()
  await confirm()
  await shows(LIST)
  expect(await server.last('delete')).toEqual({ id: 23, provKeyno: 'LJ9023' })
  // Unlike a deletion by swipe, one from the detail makes the list ask again.
  await expect.poll(async () => (await server.sent(PAGE)).length).toBeGreaterThan(loads)
})
