/*
 * Checks the text helpers of this folder: placeholders, Chinese numerals, stored file lists,
 * marked search words and deep copies. Only the path helpers need state, because they read the
 * file server's address from the login record at each call. Their tests therefore start from a new
 * Pinia store with that address filled in; the others are plain calls with expected results.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, test } from 'vitest'
import { useToken } from '@/core/session'
import { toChineseNumeral } from './NumberUtil'
import * as PathUtil from './PathUtil'
import { firstCharOrNone, getValueByKey, valueOrPlaceholder } from './StringUtil'
import { deepCopy } from './WCopyUtil'
import { colorKeyword, colorKeywords, highlightKeyword } from './WStringUtil'

test('empty values are shown as a placeholder, and 0 is none', () => {
  // The arrow function keeps the index that `map` passes from becoming the placeholder.
  expect([0, '', null, undefined, false, 'x'].map(value => valueOrPlaceholder(value))).toEqual([0, '-', '-', '-', '-', 'x'])
  expect([valueOrPlaceholder('', '无'), valueOrPlaceholder(null, '无', false)]).toEqual(['无', ''])
  expect([firstCharOrNone('卢舟望'), firstCharOrNone(''), firstCharOrNone(null)]).toEqual(['卢', '无', '无'])
  // The fallback is for a missing record only: a key that the record lacks gives null, and an
  // empty value is returned as it is.
  expect([getValueByKey('a', { a: '' }, 1), getValueByKey('b', { a: '' }, 1), getValueByKey('a', null, 1)]).toEqual(['', null, 1])
})

test('numerals of ranks', () => {
  // 1001 is first put together as 一千零零一, then the run of zeros shrinks to one. 110 gives 一百一十零 and
  // loses the zero at its end; 10 gives 一十零 and loses the leading 一 as well.
  const cases = { 0: '零', 5: '五', 10: '十', 11: '十一', 20: '二十', 105: '一百零五', 110: '一百一十', 1000: '一千', 1001: '一千零一', 1010: '一千零一十', 9999: '九千九百九十九' }
  for (const [n, text] of Object.entries(cases)) expect(toChineseNumeral(Number(n))).toBe(text)
  // The very same value must come back. `Number('')` and `Number(null)` are 0, so without a check
  // of their own both would turn into 零.
  for (const other of [10000, -1, 1.5, '-', '', null, undefined]) expect(toChineseNumeral(other)).toBe(other)
})

describe('file paths', () => {
  beforeEach(() => {
    setActivePinia(createPinia())
    // The address ends in a slash: `fileAddress` drops it before joining, while
    // `stripSystemDomain` removes it along with the rest.
    useToken().loginData = { systemDomain: 'https://files.example/road/' }
  })

  test('stored lists become addresses and back', () => {
    // One entry without a leading slash, one with it, a whole address after a blank, and a last
    // ";" that must not add a fourth file.
    const list = 'a/1.jpg;/a/2.jpg; https://other.example/3.jpg;'
    const addresses = ['https://files.example/road/a/1.jpg', 'https://files.example/road/a/2.jpg', 'https://other.example/3.jpg']
    expect(PathUtil.splitFileUrls(list)).toEqual(addresses)
    expect(PathUtil.splitFileUrls('a/1.jpg;b/2.jpg', false)).toEqual(['a/1.jpg', 'b/2.jpg'])
    expect(PathUtil.splitFileUrls('')).toEqual([])
    // The way back is not exact: "/a/2.jpg" returns without its first slash. An address on another
    // server stays whole.
    expect(PathUtil.joinRelativePaths(addresses)).toBe('a/1.jpg;a/2.jpg;https://other.example/3.jpg')
    expect(PathUtil.joinRelativePaths(['https://files.example/road/a'], false)).toBe('https://files.example/road/a')
    // A blob address is not http, so it is left out of what is sent.
    expect(PathUtil.joinRemotePaths(['blob:x', addresses[0]])).toBe('a/1.jpg')
    expect([PathUtil.joinRelativePaths([]), PathUtil.joinRelativePaths(null), PathUtil.joinRemotePaths(['blob:x'])]).toEqual(['', '', ''])
  })

  test.each([
    ['a b.jpg;c d e.jpg', 'a b.jpg;c d e.jpg'],
    [' a b.jpg; c.jpg ; d.jpg', 'a b.jpg;c.jpg;d.jpg'],
  ])('the stored list "%s" still names its files after an edit', (stored, sent) => {
    // A blank inside a name must survive the way to an address and back, or the list sent would
    // name another file.
    expect(PathUtil.joinRemotePaths(PathUtil.splitFileUrls(stored))).toBe(sent)
    expect(PathUtil.splitFileUrls(stored, false)).toEqual(sent.split(';'))
  })

  test('without a file server paths stay paths', () => {
    useToken().loginData = {}
    expect(PathUtil.splitFileUrls('a;/b')).toEqual(['/a', '/b'])
    expect(PathUtil.stripSystemDomain('/a')).toBe('/a')
  })

  test('names, addresses and contents', () => {
    expect(['a/b/c.pdf', 'c.pdf', '', null].map(PathUtil.getFileName)).toEqual(['c.pdf', 'c.pdf', '', ''])
    expect(['http://a', 'https://a', 'ftp://a', 'xhttp://a', '', null].map(PathUtil.isHttpUrl)).toEqual([true, true, false, false, false, false])
    expect(['data:image/png;base64,iVBO', 'iVBO', '', undefined].map(PathUtil.getBase64Payload)).toEqual(['iVBO', 'iVBO', '', ''])
  })
})

test('search words are marked as they stand', () => {
  const green = { color: '#1CC218', bold: true }
  // The keyword is split on as plain text; as a regular expression "(" would throw. The empty
  // piece after the last match is dropped.
  expect(highlightKeyword('a(b(', '(')).toEqual([{ text: 'a' }, { text: '(', ...green }, { text: 'b' }, { text: '(', ...green }])
  // Upper and lower case differ: the "X" stays unmarked.
  expect(colorKeyword('X201 x', 'x')).toEqual([{ text: 'X201 ' }, { text: 'x', color: '#64a45f' }])
  expect([highlightKeyword('<b>', ''), colorKeyword(null, 'a'), colorKeyword(7, null)]).toEqual([[{ text: '<b>' }], [], [{ text: '7' }]])
  // "b" is marked first and leaves "a" and "ca", so "ab" is no longer found anywhere, while "c"
  // still is.
  expect(colorKeywords('abcab', ['b', 'ab', 'c'], '#999999')).toEqual([
    { text: 'a' }, { text: 'b', color: '#999999' }, { text: 'c', color: '#999999' }, { text: 'a' }, { text: 'b', color: '#999999' },
  ])
})

test('a copy shares nothing with its source', () => {
  const source = { list: [{ a: 1 }], hook: () => 1, at: new Date(0) }
  const copy = deepCopy(source)
  copy.list[0].a = 2
  // The source still holds 1 after the copy's nested entry was changed to 2.
  expect([source.list[0].a, copy]).toEqual([1, { list: [{ a: 2 }], at: '1970-01-01T00:00:00.000Z' }])
  expect([deepCopy(null), deepCopy(''), deepCopy(0)]).toEqual([null, '', 0])
})
