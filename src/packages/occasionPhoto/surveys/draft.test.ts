/*
 * Checks how a survey turns from form texts into the record that is sent. `entriesOf` reads stored
 * values into texts and `payloadOf` writes them back, so the same facts serve as input and as
 * expected output. Further tables cover what makes a form complete for each kind and how a pile is
 * split into boxes.
 */
import { expect, test } from 'vitest'
import { surveyKind } from '@/domain/points/surveyKinds'
import { boxesOf, entriesOf, isComplete, payloadOf, type SurveyPlace } from './draft'

/**
 * The metres "050" are deliberate: they must leave as "K12+50", without the leading zero.
 */
const place: SurveyPlace = {
  address: '桥头', mapAxis: '118.50000000,24.80000000', pile: { km: '12', metres: '050' }, start: { km: '11', metres: '0' },
  road: { rdPathCode: 'X1', rdPathName: '云石线', rdSectionCode: 'X1001', townName: '石塘镇', townCode: '1', rdTechnicalGrade: '无' },
}
const common = {
  address: '桥头', mapAxis: place.mapAxis, mileage: 'K12+50', rdPathCode: 'X1', rdPathName: '云石线', rdSectionCode: 'X1001',
  townName: '石塘镇', townCode: '1', rdPathId: 7, status: 0,
}
/**
 * Numbers such as `width: 0` must survive the way through text and come back as numbers; an empty
 * `objectCode` is sent too.
 */
const facts = {
  10461: { rdLevel: 3, wellLidFunction: 7, wellLidProperty: 11, wellLidManagement: 1, wellLidStatus: 2, remark: '缺', direction: '上行' },
  10462: { name: '墩', type: '限宽墩', wellLidProperty: 2 },
  10463: { name: '管道', width: 0, projectCondition: '半幅', projectOwner: '镇', improvement: '设牌', remark: '月底' },
  10464: { objectCode: '', objectName: '云溪桥', objectType: '桥梁', type: '漫水', remark: '涨水' },
  10465: { name: '杆', wellLidProperty: 3, remark: '路肩' },
}
type Code = keyof typeof facts
const kindOf = (code: Code) => surveyKind(String(code))!
const entries = (code: Code) => entriesOf(kindOf(code), facts[code])
const file = { fileName: 'a.jpg', filePath: '/a.jpg', base64Code: 'AA' }

// Lids send a numeric `typeCode`, the technical grade and `base64List` even when it is empty. The
// others send the code as text and `picUrl`, and leave out `base64List` without new files. Only
// the stretch, 10463, adds a start and an end, the end being the pile itself.
test.each<[Code, object]>([
  [10461, { typeCode: 1108, base64List: [], rdTechnicalGrade: '无' }],
  [10462, { typeCode: '1109', picUrl: '' }],
  [10463, { typeCode: '1110', picUrl: '', type: '', startMileage: 'K11+0', endMileage: 'K12+50' }],
  [10464, { typeCode: '1111', picUrl: '' }],
  [10465, { typeCode: '1112', picUrl: '' }],
])('a new survey of kind %s sends its own keys and no others', (code, own) => {
  expect(payloadOf(kindOf(code), { place, entries: entries(code), photos: { files: [], kept: [] }, rdPathId: 7 })).toEqual({ ...common, ...facts[code], ...own })
})

test('an edit is pending again; a lid carries its whole record, the others their identity', () => {
  // `status: 1` shows that an edit resets the state to 0.
  const stored = { id: 5, status: 1, createTime: 9, areaid: 2, code: '1112', pointTypeId: 12, adminUserId: 3, rdTechnicalGrade: '四级公路', imgurl: '/old.jpg' }
  const edit = (code: Code, kept: string[]) => payloadOf(kindOf(code), { place, entries: entries(code), photos: { files: [file], kept }, rdPathId: 7, stored, userId: 4 })
  // A lid starts from the whole stored record, so `createTime` and `adminUserId` 3 remain despite
  // `userId` 4. Keeping no old picture empties `imgurl`.
  expect(edit(10461, [])).toMatchObject({ id: 5, status: 0, createTime: 9, adminUserId: 3, imgurl: '', base64List: [file] })
  // `toEqual` also proves that `createTime` is not sent here. The grade is the stored one, not the
  // place's, and the editing user 4 replaces 3.
  expect(edit(10465, ['/1.jpg', '/2.jpg'])).toEqual({
    ...common, ...facts[10465], typeCode: '1112', picUrl: '/1.jpg;/2.jpg', base64List: [file],
    id: 5, areaid: 2, code: '1112', pointTypeId: 12, adminUserId: 4, rdTechnicalGrade: '四级公路',
  })
})

// Each row takes one thing away from a complete survey. A stretch needs a start instead of an
// address. A width needs at least one digit, so "." fails, and a remark of blanks counts as empty.
test.each<[Code, string, Partial<SurveyPlace>, object, number, boolean]>([
  [10461, 'a direction', {}, { direction: '' }, 1, true],
  [10461, 'a photo', {}, {}, 0, false],
  [10464, 'a photo', {}, {}, 0, false],
  [10462, 'a photo', {}, {}, 0, true],
  [10462, 'metres', { pile: { km: '12', metres: '' } }, {}, 0, false],
  [10462, 'an address', { address: '' }, {}, 0, false],
  [10463, 'an address', { address: '' }, {}, 0, true],
  [10463, 'a start', { start: { km: '', metres: '' } }, {}, 0, false],
  [10463, 'a width', {}, { width: '.' }, 0, false],
  [10465, 'a route', { road: {} }, {}, 0, false],
  [10465, 'a remark', {}, { remark: ' ' }, 0, false],
])('kind %s without %s', (code, _, where, what, photos, complete) => {
  expect(isComplete(kindOf(code), { ...place, ...where }, { ...entries(code), ...what }, photos)).toBe(complete)
})

// Zero kilometres is a pile and fills "0+0", while null gives no boxes at all. Metres lose their
// leading zeros: 1.001 km fills 1 and 1.
test.each([[12.345, '12+345'], [1.001, '1+1'], [12, '12+0'], [0, '0+0'], ['K3+050', '3+50'], [null, undefined]])('the pile %s fills %s', (pile, filled) => {
  const boxes = boxesOf(pile)
  expect(boxes && `${boxes.km}+${boxes.metres}`).toBe(filled)
})
