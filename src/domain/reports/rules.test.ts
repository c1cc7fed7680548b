/*
 * Checks the rules by which reports are filled into forms, sent, and shown in details and lists.
 * Most cases call the functions directly with small inputs and compare the whole result. The edit
 * and completeness tests share `stored`, which they copy by spreading and leave unchanged.
 */
import { expect, test } from 'vitest'
import { closeOutFiles } from './closeOutFiles'
import { boxesOfStored, commonBody, deadlineOf, draftOf, isComplete, pileToSend } from './draft'
import { mediaApart } from './facts'
import { statusTags } from './lists'
import { signIn } from '@/testing/signIn'

// Metres are read as a number, so '005' becomes '5'. A digit limit cuts the text first: '3456'
// with 3 digits gives '345'.
test.each([
  ['12.005', undefined, '12', '5'], ['12.5', undefined, '12', '5'], ['12', undefined, '12', ''], [null, undefined, '', ''],
  ['12.3456', 3, '12', '345'], ['12.3456', undefined, '12', '3456'],
])('the stored pile %s (%s digits read) fills %s and %s', (pile, digits, km, metres) => {
  expect(boxesOfStored(pile, digits)).toEqual({ km, metres })
})

// Boxes that still match the stored pile send it back untouched, so '12.5' stays '12.5'; with 13
// in the first box the same 5 becomes '13.005'. The comparison is by text: '005' differs from the
// filled '5' and counts as a change.
test.each([
  ['12', '5', undefined, '12.005'], ['12', '300', undefined, '12.300'], ['', '', undefined, '0.000'], ['', '40', '', '0.040'], ['007', '', null, '7.000'],
  ['12', '5', '12.5', '12.5'], ['12', '', '12', '12'], ['13', '5', '12.5', '13.005'], ['12', '005', '12.5', '12.005'], ['', '', '12.5', '0.000'],
  ['12', '3456', '12.3456', '12.3456'], ['13', '3456', '12.3456', '13.345'],
])('K%s+%s over the stored pile %s is sent as %s', (km, metres, stored, sent) => {
  expect(pileToSend({ km, metres }, stored)).toBe(sent)
})

test('a deadline ends its day once, and none is sent without a day', () => {
  expect(['2026-03-01', '2026-03-01 23:59:59', '', null].map(deadlineOf))
    .toEqual([{ reworkDeline: '2026-03-01 23:59:59' }, { reworkDeline: '2026-03-01 23:59:59' }, {}, {}])
})

/**
 * Every field that `isComplete` looks at is filled, so emptying one is enough to fail it.
 */
const stored = {
  id: 7, title: '坑槽', areaid: 5, areaName: '石塘镇', villName: '青坪村', positionName: '桥头', position: '118.5,24.8',
  pathName: '云石线', pathCode: 'X214', mobile: '1', remark: '两处', picUrls: '/a.jpg;/b.jpg', overdueStatus: 1,
}

test('an edit sends the record whole, and a village that was emptied as empty', () => {
  const draft = { ...draftOf(stored), villName: '' }
  // `overdueStatus` is in no draft and survives only because the body is laid over the stored
  // record.
  expect(commonBody(draft, { files: [], kept: ['/b.jpg'] }, stored))
    .toEqual({ ...stored, villName: '', position: '118.50000000,24.80000000', picUrls: '/b.jpg', fileAndVedio: [] })
  // Without a stored village there is nothing to overwrite, so the empty one is left out.
  expect(commonBody(draft, { files: [], kept: [] })).not.toHaveProperty('villName')
})

test.each(['title', 'areaName', 'positionName', 'pathName', 'mobile', 'remark', 'picUrls'])('a report needs its %s', (key) => {
  // The untouched record is checked beside each emptied one, so a false can only come from that
  // key. Empty `picUrls` count as 0 media.
  expect([isComplete(draftOf(stored)), isComplete(draftOf({ ...stored, [key]: '' }))]).toEqual([true, false])
})

test('videos are told by their endings in any case; all else is a picture', () => {
  expect(mediaApart('/a.jpg;/b.MP4;/c.mov;/d')).toMatchObject([{ media: ['/a.jpg', '/d'] }, { media: ['/b.MP4', '/c.mov'] }])
})

test('a close-out file has the name at its own place, else that of its path', async () => {
  await signIn('county-1')
  // The empty second path gives no file but still uses up the name '乙', so '/3.pdf' gets '丙'. The
  // fourth has no name left.
  expect(closeOutFiles({ dealFile: '/1.pdf;;/3.pdf;/4.pdf', dealFileName: '甲;乙;丙' }).map(({ name }) => name)).toEqual(['甲', '丙', '4.pdf'])
})

// Only an overdue status of 1 gives a tag, and it stands before the deal status.
test.each([[1, 2, ['已解决']], [2, 1, ['逾期', '未解决']], [3, 2, []]])('status %s, overdue %s has the tags %s', (dealStatus, overdueStatus, names) => {
  expect(statusTags({ id: 1, dealStatus, overdueStatus }).map(({ name }) => name)).toEqual(names)
})
