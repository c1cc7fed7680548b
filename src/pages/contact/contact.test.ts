/*
 * Checks the row and card builders directly, then drives the contact pages in a browser against
 * prepared backend answers. A test queues an answer with `answerNext` before the step that will
 * ask for it, acts through visible buttons and texts, and then compares the screen, the shell's
 * store or the recorded calls. Counting calls before and after a step shows that it asked for
 * nothing.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerNext, calls, openClient } from '@/testing/client'
import { says } from '@/testing/screen'
import { playShell } from '@/testing/shell'
import { personCard, rosterRows } from './personRows'

/**
 * A string must match the whole name, a pattern may match part of it. Covered pages can stay in
 * the document, so the last match is taken.
 */
const button = (name: string | RegExp) => page.getByRole('button', { name, exact: typeof name === 'string' }).last()
const text = (content: string | RegExp) => page.getByText(content, { exact: typeof content === 'string' }).last()

test('the roster tells eleven things of a patroller and eight of others', () => {
  const roster = { userAuthType: '3', gender: 2, identity: ' 990123198001010102 ', workCode: '0102', sideline: 1, socialCard: 2, isParty: null }
  const rows = Object.fromEntries(rosterRows(roster))
  // Six shared rows, four for patrollers and the party row make 11. The identity is trimmed before
  // its last six characters are cut; a null `isParty` matches neither answer and stays undefined.
  expect([Object.keys(rows).length, rows.性别, rows.身份证号码后六位, rows.兼职其他岗位, rows.是否购买保险, rows.是否中共党员]).toEqual([11, '女', '010102', '是', '否', undefined])
  const others = Object.fromEntries(rosterRows({ ...roster, userAuthType: 7 }))
  // Type 7 gets one row in place of the four, so 8. A code shorter than six characters comes
  // through whole.
  expect([Object.keys(others).length, others.连续码]).toEqual([8, '0102'])
  // With an empty agency record the page's id '7' still wins over the roster's 9, and the role
  // falls through to `userAuthTypeStr`.
  expect(personCard('7', {}, { id: 9, displayName: '甲', userAuthTypeStr: '路长', workCode: 'w', company: '养护公司' }))
    .toMatchObject({ id: 'detail-7', userId: '7', name: '甲', role: '路长', org: '养护公司', work: 'w', mobile: '' })
})

const person = (id = '100') => openClient('county-1', `/pages/contact/ContactPeopleInfoPage?userId=${id}`)
const detail = 'road/agency/user/getUserDetail'

test('the agency\'s answer decides the page, the roster\'s only its card', async () => {
  await answerNext({ path: 'road-way/intell/getIntellRosterDetail', body: { code: 500 } })
  await person()
  await expect.element(text('花名册信息加载失败')).toBeVisible()
  await expect.element(text('云溪县路长办公室')).toBeVisible()

  // Now the agency call fails: its `desc` takes the place of the page, and the roster card must be
  // gone too.
  await answerNext({ path: detail, body: { code: 500, desc: '人员已停用' } })
  await person()
  await expect.element(text('人员已停用')).toBeVisible()
  expect(text('花名册信息').elements()).toHaveLength(0)
  await button('重新加载').click()
  await expect.element(text('花名册信息')).toBeVisible()

  const before = (await calls(detail)).length
  // An empty id has to be caught before any request, hence the unchanged count below.
  await person('')
  await expect.element(text('缺少人员标识')).toBeVisible()
  expect(await calls(detail)).toHaveLength(before)
})

test('a favourite is added once, before those stored meanwhile', async () => {
  await openClient('county-1', '/pages/mine/Mine')
  const { store, told } = playShell('ohh5')
  await person()
  const key = 'rural_contact_favorite_people'
  await expect.element(button('加入收藏')).toBeVisible()
  // Written after the page has loaded, so adding must read the store again; a list remembered from
  // loading would lose `detail-5`.
  store[key] = JSON.stringify([{ id: 'detail-5', userId: 5 }])
  await button('加入收藏').click()
  await says('丁静雨 已加入收藏')
  // A tap on the button in its new state must not write a second time.
  await button('已收藏').click()
  expect(JSON.parse(store[key]).map(({ id }: { id: string }) => id)).toEqual(['detail-100', 'detail-5'])
  expect(told('WRITE_OBJECT').filter(written => written.key === key)).toHaveLength(1)
})

test('mail groups: down and back along the path, the word stays in force, a failure keeps the rows', async () => {
  await openClient('county-1', '/pages/contact/Contact')
  // Reduces each call to group code, level and word; at the top of the tree the first two are
  // undefined.
  const asked = async () => (await calls('user/user/getMailList')).map(({ body }) => [body.mailGroupCode, body.mailGroupLevel, body.searchContent])
  await expect.element(text('云溪县 主任')).toBeVisible()
  expect(button('返回').elements()).toHaveLength(0)

  // Members come before the groups below.
  const rows = () => [...document.querySelectorAll('.page:not(.covered) .row')].map(row => row.textContent!)
  // The first row naming the town is the tenth from the end, so the members stand above the last
  // ten rows.
  expect(rows().findIndex(row => row.includes('云溪镇'))).toBe(rows().length - 10)

  await page.getByPlaceholder('搜索相关内容').fill('巡查')
  await expect.element(text('卢舟望')).toBeVisible()
  await button(/^云溪镇/).click()
  await button(/^北湾村/).click()
  await expect.poll(rows).toHaveLength(1)
  // Meant for the step back to the county, which is the next request for the list.
  await answerNext({ path: 'user/user/getMailList', body: { code: 500, data: null } })
  await page.getByRole('navigation', { name: '通讯录分组' }).getByRole('button', { name: '云溪县' }).click()
  await expect.element(button('加载失败，点击重试')).toBeVisible()
  // The single row of the village stays although the step away from it failed.
  expect(rows()).toHaveLength(1)
  await button('加载失败，点击重试').click()
  await expect.element(text('卢舟望')).toBeVisible()
  // In order: first load, search, town, village, the failed way back and its retry. The word '巡查'
  // goes along with each request after it was typed.
  expect(await asked()).toEqual([
    [undefined, undefined, ''], [undefined, undefined, '巡查'], [990123101, 3, '巡查'], [990123101200, 4, '巡查'], [undefined, undefined, '巡查'], [undefined, undefined, '巡查'],
  ])
})

test('groups that stayed after a failure still lead from their own place', async () => {
  await openClient('county-1', '/pages/contact/Contact')
  await expect.element(button(/^云溪镇/)).toBeVisible()
  await answerNext({ path: 'user/user/getMailList', drop: true, body: null })
  await button(/^云溪镇/).click()
  await expect.element(button('加载失败，点击重试')).toBeVisible()
  await button(/^石塘镇/).click()
  // The path names the second town directly under the county: the step into the first one failed
  // and must leave no trace in it.
  await expect.element(page.getByRole('navigation', { name: '通讯录分组' })).toHaveTextContent(/^云溪县石塘镇$/)
})

test('a member without a number is shown as such, and nothing is dialled', async () => {
  // Keeps the browser from following a `tel:` link, while the spy records which anchor was
  // clicked.
  const click = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(() => {})
  await answerNext({ path: 'user/user/getMailList', body: { code: 200, data: { adminUserVOS: [{ id: 1, displayName: '甲' }, { id: 2, displayName: '乙', mobile: '139', mailGroupCode: 7 }] } } })
  await openClient('county-1', '/pages/contact/Contact')
  await button('拨打甲').click()
  await expect.element(text('甲：')).toBeVisible()
  await button('拨打').click()
  expect(click).not.toHaveBeenCalled()
  await button('拨打乙').click()
  await button('拨打').click()
  // The contexts are the anchors themselves; the one entry belongs to the second member.
  expect(click.mock.contexts.map(link => (link as HTMLAnchorElement).href)).toEqual(['tel:139'])
  click.mockRestore()
})
