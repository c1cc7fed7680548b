/*
 * Tests what happens when a user reaches for a person: the people kept on the device, the three
 * contact actions and the user id behind a card. A played shell offers a store and records the
 * messages sent to it; without it the code takes the browser's way. Calls first ask the server for
 * the user, so those tests arrange its next answer and wait for the effect.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { answerNext } from '@/testing/client'
import { said, says } from '@/testing/messages'
import { playShell } from '@/testing/shell'
import { signIn } from '@/testing/signIn'
import type { ContactCard } from './cards'
import { getContactSheetTitle, handleContactAction, personId } from './ContactActionUtil'
import { addFavourite, addRecentContact, readFavourites, readRecentContacts, removeFavourite } from './keptPeople'

const card = (more: Partial<ContactCard> = {}): ContactCard => ({
  id: 'agency-1-100', userId: 100, name: '丁静雨', displayName: '丁静雨', position: '主任', role: '主任', area: '云溪县', areaId: 990123, org: '路长办', mobile: '1', work: 'yx100', tags: [], ...more,
})
const people = (...ids: number[]) => ids.map(id => card({ id: `search-${id}`, userId: id, name: String(id) }))
const ids = (list: ContactCard[]) => list.map(({ userId }) => userId)

beforeEach(() => signIn('county-1'))

describe('people kept on the device', () => {
  // Twelve additions hold eleven different people. The eleventh pushes out person 1, and adding 5
  // again moves it to the front instead of repeating it.
  test('ten recent ones without repeats, the last first', () => {
    playShell()
    for (const person of people(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 5)) addRecentContact(person)
    expect(ids(readRecentContacts())).toEqual([5, 11, 10, 9, 8, 7, 6, 4, 3, 2])
    // A record of another shape gets its card fields filled in: the id comes from the mobile
    // number and both names from `userName`.
    addRecentContact({ mobile: '139', userName: '甲' } as any)
    expect(readRecentContacts()[0]).toMatchObject({ id: 'contact-139', name: '甲', displayName: '甲', tags: [] })
  })

  // The store is changed behind the code's back between the steps; a list remembered from an
  // earlier call would lose person 2 or bring back person 1.
  test('each change starts from what is stored by then', () => {
    const { store } = playShell()
    const key = 'rural_contact_favorite_people'
    // Empty text, broken JSON and JSON that is no list all read as nobody.
    for (const text of ['', '{', '{"a":1}']) {
      store[key] = text
      expect(readFavourites()).toEqual([])
    }
    const [first, second, third] = people(1, 2, 3)
    addFavourite(first)
    store[key] = JSON.stringify([second, first])
    expect(ids(addFavourite(third))).toEqual([3, 2, 1])
    // The id differs but the user is the same, so person 1 moves to the front and isn't listed
    // twice.
    expect(ids(addFavourite({ ...first, id: 'detail-1' }))).toEqual([1, 3, 2])
    store[key] = JSON.stringify([third, second])
    expect(ids(removeFavourite(second))).toEqual([3])
  })

  test('outside the shell nothing is kept', () => {
    addRecentContact(card())
    expect(readRecentContacts()).toEqual([])
  })
})

describe('reaching a person', () => {
  // Differs from the card in mobile, position and area, which shows whose values win in the call.
  const user = { userId: 100, displayName: '丁静雨', positions: '路长', mobile: '2', paramAreaid: '990123101' }
  // In the first list user 7 stands ahead of the wanted one, so taking the first row would call
  // the wrong person.
  test.each([
    ['a list', [{ userId: 7 }, user]],
    ['a list in a record', { users: [user] }],
    ['the user alone', user],
  ])('a call takes the user from %s', async (_, data) => {
    const { told } = playShell()
    await answerNext({ path: 'user/user/getUserByIds', body: { code: 200, data } })
    // The result is true before the server has answered, so the message to the shell has to be
    // waited for.
    expect(handleContactAction(1, card())).toBe(true)
    await vi.waitFor(() => expect(told('VOICE_CALL')).toHaveLength(1))
    // The server's fields lie over the card's: mobile becomes 2, `positions` fills position and
    // role, and the area text turns into the number 990123101.
    expect(JSON.parse(told('VOICE_CALL')[0].users)).toEqual([{ ...card(), ...user, name: '丁静雨', position: '路长', role: '路长', areaId: 990123101 }])
    expect(said()).toBe('发起与丁静雨的语音通话')
  })

  // A refusal shows the server's own words; an empty list and a lost connection share the general
  // text, which starts with the action's name.
  test.each([
    ['a refusal', { body: { code: 500, desc: '用户已停用' } }, '用户已停用'],
    ['nobody', { body: { code: 200, data: [] } }, '视频通话用户信息获取失败'],
    ['no answer', { drop: true, body: null }, '视频通话用户信息获取失败'],
  ])('after %s no call is started, though the action counts as done', async (_, next, text) => {
    const { told } = playShell()
    await answerNext({ path: 'user/user/getUserByIds', ...next })
    expect(handleContactAction(2, card())).toBe(true)
    await says(text)
    expect(told('VIDEO_CALL')).toEqual([])
  })

  // Without a number the action is refused and nothing is dialled. An index outside the actions,
  // or no card at all, gives false too.
  test('a telephone call needs a number', () => {
    const { told } = playShell()
    expect(handleContactAction(0, card({ mobile: '' }))).toBe(false)
    expect(said()).toBe('暂无联系电话')
    expect(handleContactAction(0, card())).toBe(true)
    expect(told('TO_CALLPHONE')).toEqual([{ phoneNumber: '1', name: '丁静雨' }])
    expect([handleContactAction(-1, card()), handleContactAction(0)]).toEqual([false, false])
  })

  // No shell is played here, so dialling goes through a link. Its click is replaced to record the
  // address and keep the browser from following it.
  test('a browser dials by itself', () => {
    const dialled: string[] = []
    const click = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) { dialled.push(this.href) })
    expect(handleContactAction(0, card({ mobile: '0990-123' }))).toBe(true)
    click.mockRestore()
    expect(dialled).toEqual(['tel:0990-123'])
  })
})

// The user is the digits at the end of an id with a known prefix. An agency id needs a part
// between prefix and user, so agency-12 names nobody; neither do yx7, which is not all digits, and
// the prefix contact.
test('the user behind a card, and its title', () => {
  const of = (id: string) => personId({ id } as ContactCard)
  expect(['agency-12-345', 'search-7', 'duty-8', 'duty-component-9', 'search-yx7', 'agency-12', 'contact-5'].map(of)).toEqual(['345', '7', '8', '9', undefined, undefined, undefined])
  // The card's own `userId` goes before its id: the result is the number 100, not the text 100 cut
  // from the id.
  expect(personId(card())).toBe(100)
  expect([getContactSheetTitle(card()), getContactSheetTitle()]).toEqual(['丁静雨 · 联系方式已隐藏', '联系'])
})
