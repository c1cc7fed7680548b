/*
 * Checks the plain functions behind the notice pages, with neither a browser page nor a server:
 * which buttons a record gets, its statuses, the merging of loaded data and what a form sends. The
 * cases are mostly tables of input and expected result.
 */
import { expect, test } from 'vitest'
import { detailButtons, listButtons, reviewButtons } from './buttons'
import { statusesOf } from './codes'
import { draftOf, isComplete, noticeToSave } from './draft'
import { merged, type NoticeRecord } from './records'

/**
 * Splitting '' gives one empty text, which the filter drops, so '' means a record with no buttons.
 */
const offering = (texts: string) => ({ mobileBtn: texts.split(',').filter(Boolean).map(text => ({ text })) })

// List and detail keep their own order, the review the server's, with its decisions added last:
// 审核,转发 gives 转发 first, then 退回 and 呈报, which 审核 brings up. Repeated buttons show once, and a text
// must match exactly, so '发布 ' with a space counts for nothing.
test.each([
  // The server's buttons, then those of list, detail and review.
  ['撤回,发布,删除', '发布,删除,撤回', '发布,删除,撤回', '撤回,发布,删除'],
  ['执行情况,结束任务,编辑', '结束任务,编辑', '结束任务,执行情况', '编辑'],
  ['前往审核', '前往审核', '', '退回,通过'],
  ['修改审核', '修改审核', '修改审核', '退回'],
  ['审核,转发', '转发,审核', '转发,审核', '转发,退回,呈报'],
  ['呈报,撤回,撤回', '呈报,撤回', '呈报,撤回', '撤回,呈报'],
  ['通过,交办,前往审核', '交办,前往审核', '交办', '通过,交办,退回'],
  ['发布 ,删,toString', '', '', ''],
  ['', '', '', ''],
])('the buttons for "%s"', (given, list, detail, review) => {
  const record = offering(given)
  // `String` joins each array with commas, which makes it comparable with the table.
  expect([listButtons(record).map(({ label }) => label), detailButtons(record), reviewButtons(record)].map(String)).toEqual([list, detail, review])
})

test('a button has the colour of its first entry, else its own; a record may come without buttons', () => {
  // The second 删除 is ignored with its colour, and the `null` colour of 发布 falls back to the one in
  // `listColors`.
  const mobileBtn = [{ text: '删除', color: '#111' }, { text: '删除', color: '#222' }, { text: '发布', color: null }]
  expect(listButtons({ mobileBtn })).toEqual([{ label: '发布', color: '#26b3de' }, { label: '删除', color: '#111' }])
  expect([listButtons({}), detailButtons({ mobileBtn: null }), reviewButtons({})]).toEqual([[], [], []])
})

// The codes 0, 7 and 5 have no text in their fields, and null counts as 0. `publishState: 1` has
// one but isn't among the fields asked for.
test.each<[Partial<NoticeRecord>, string[]]>([
  [{ state: 2, receiveState: 8 }, ['进行中', '已呈报']],
  [{ state: 0, receiveState: 7 }, []],
  [{ state: 5, receiveState: null, publishState: 1 }, []],
])('the statuses of %o', (record, texts) => {
  expect(statusesOf({ id: 1, ...record }, ['state', 'receiveState']).map(({ text }) => text)).toEqual(texts)
})

test('loaded data lies over a row, but for its forwarding', () => {
  // Later data wins, so `url` ends as 'b', and a `null` among the loaded parts is skipped.
  expect(merged({ id: 1, forwardId: 7, title: '旧' }, { title: '新', forwardId: 8, url: 'a' }, null, { url: 'b' })).toEqual({ id: 1, forwardId: 7, title: '新', url: 'b' })
})

/**
 * `startTime` has its seconds and stays; `endTime` has 16 characters and gets ':00'.
 */
const notice = {
  id: 4, state: 2, isPublish: 1, url: '/a.pdf;/b.pdf', title: '通知', priority: 2, origin: '县路长办', content: '内容', description: null,
  startTime: '2026-03-01 09:00:00', endTime: '2026-03-09 18:30',
}
const file = { fileName: 'c.pdf', filePath: '/c.pdf', base64Code: 'Yw==' }

// With no file kept, `url` retains the notice's old value and only the empty `urlUpdated` says
// that none stays. Without new files the key `files` is left out.
test.each([
  [{ files: [], kept: ['/b.pdf'] }, { url: '/b.pdf', urlUpdated: '/b.pdf' }],
  [{ files: [file], kept: [] }, { url: '/a.pdf;/b.pdf', urlUpdated: '', files: [file] }],
])('a loaded notice is sent whole, with seconds, and with the files %j', (files, sent) => {
  expect(noticeToSave(notice, draftOf(notice), files)).toEqual({ ...notice, endTime: '2026-03-09 18:30:00', description: '', receivers: '', ...sent })
})

test('six fields make a notice complete', () => {
  // Blanks one field at a time and collects those without which the notice is incomplete.
  const needed = Object.keys(draftOf(notice)).filter(field => !isComplete({ ...notice, [field]: '' }))
  expect(needed).toEqual(['title', 'priority', 'origin', 'startTime', 'endTime', 'content'])
})
