/*
 * Runs the red and black list, its detail and its add form in a browser against prepared server
 * answers. The accounts show the two ways to delete: an administrator applies, the office deletes
 * at once and reviews applications. The form tests follow a pile from the picked place through the
 * two boxes to the metres that are sent. Answers are prepared before the step that asks for them,
 * so the order of lines within a test matters.
 */
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { appBus } from '@/platform/bus'
import { answerNext, holdNext, openClient } from '@/testing/client'
import { button, card, cards, cell, says, settled, shows, top } from '@/testing/screen'
import { routeOf } from '../pieces/messages'
import {
  addPhoto, behind, box, confirmWheel, decide, dismissFilter, inFilter, openFilter, openList, pickPlace, service, swipe, told,
} from '../pieces/testing'
import { pileMetres } from './rules'

const server = service('road/path/redBlackRanking/')
const NEAREST = 'road/section/getNearestSection'
/**
 * The tests lean on the contrast: 甲线 has a point and a picture and no application, 乙线 has neither
 * and its application waits.
 */
const entries = [
  { id: 24, name: '甲线', code: 'X1', pile: 12300, type: 1, deleteApply: 0, mapAxis: '118.50000000,24.90000000', urls: '/a.jpg' },
  { id: 23, name: '乙线', code: 'X2', pile: 30, type: 2, deleteApply: 1, mapAxis: '', urls: '' },
]
async function open(account: string) {
  await server.rows('getPage', entries)
  await openList(account, 'RedBlackList')
}

// Zero is a valid pile and must not pass for an empty box. The pair -1 and 750 is how the boxes
// show -0.25 km, and it yields nothing to send.
test.each([['12', '30', 12030], ['0', '0', 0], ['12', '', undefined], ['', '5', undefined], ['-1', '750', undefined], ['-', '0', undefined]])(
  'the boxes %j and %j are %s metres', (km, metres, pile) => expect(pileMetres(km, metres)).toBe(pile),
)

test('a dismissed filter takes the list type back and keeps the month; "重置" drops both', async () => {
  await open('county-3')
  await openFilter()
  await inFilter('黑榜').click()
  await inFilter('确定').click()
  await openFilter()
  await inFilter('红榜').click()
  await inFilter('月份').click()
  await confirmWheel('请选择时间')
  await dismissFilter()
  // The search sends a new request, which reveals the filter that is really in force: type 2 from
  // the confirmed choice, not the dismissed 1.
  await top().getByRole('searchbox').fill('C')
  const asked = { pageNo: 1, pageSize: expect.any(Number), keyWord: 'C' }
  await server.asked('getPage').toEqual({ ...asked, type: '2', yearmonth: expect.stringMatching(/^\d{4}-\d\d$/) })
  await openFilter()
  await inFilter('重置').click()
  // The search word outlives the reset; just type and month are gone.
  await server.asked('getPage').toEqual(asked)
})

test('an administrator only applies; the row then waits and can\'t be swiped', async () => {
  await open('county-1')
  await expect.element(card('甲线 X1')).toHaveTextContent('K12+300')
  // 乙线 already waits, so nothing lies behind its row, and the review button is missing for this
  // account.
  expect([behind('乙线'), button('审核').elements()]).toEqual([[], []])
  await card('甲线').click()
  await shows('红黑榜详情')
  await button('删除').click()
  // Cancelling leaves the detail open, from where the test goes back and applies on the list
  // instead.
  await told('申请删除该条数据？', '取消')
  await button('返回').click()
  await shows('红黑榜')
  await swipe('甲线', '删除')
  await told('申请删除该条数据？', '申请删除')
  await says('提交成功')
  await expect.element(card('甲线')).toHaveTextContent('删除中')
  // The id travels in the query string, hence the text "24" and not a number.
  expect([behind('甲线'), await server.last('applyDelete')]).toEqual([[], { id: '24' }])
})

test('the office reviews on the list, and its deletion finds the row after a reload', async () => {
  await open('county-7')
  await server.rows('getPage', entries)
  await button('审核').click()
  await decide('不通过')
  await says('审核完成')
  // State 2 is the rejection; here the id is in the body and stays a number.
  expect(await server.last('examineDeleteApply')).toEqual({ id: 23, examineState: 2 })
  await settled()

  await swipe('乙线', '删除')
  // The rows change while the question is about to be answered: 乙线 moves from the second place to
  // the first and 丙线 takes the second. A deletion by position would now hit 丙线, so it has to go by
  // id.
  await server.rows('getPage', [entries[1], { id: 99, name: '丙线' }])
  appBus.emit('RefreshData', {})
  await expect.element(card('丙线')).toBeInTheDocument()
  await told('是否确认删除', '删除')
  await says('删除成功')
  await expect.poll(() => cards().elements().map(row => row.querySelector('h3')!.textContent)).toEqual(['丙线'])
  expect(await server.ids('delete')).toEqual(['23'])
})

test('the detail shows a valid point and deletes, but not while an application waits', async () => {
  await open('county-7')
  await card('乙线').click()
  await shows('红黑榜详情')
  await expect.element(top().getByText('K0+30')).toBeVisible()
  // 乙线 has an empty `mapAxis` and empty `urls`, so neither coordinates nor a picture heading
  // appear, and its waiting application hides the button.
  expect([button('删除').elements(), top().getByText(/°E|图片/).elements()]).toEqual([[], []])
  await button('返回').click()
  await shows('红黑榜')

  await card('甲线').click()
  await shows('红黑榜详情')
  await expect.element(top().getByText('118.50000000°E,24.90000000°N')).toBeVisible()
  // The first deletion gets no answer. The detail must stay open and usable, since the second
  // attempt is made from the same page.
  await server.drop('delete')
  await button('删除').click()
  await told('是否确认删除', '删除')
  await says('删除异常')
  await button('删除').click()
  await told('是否确认删除', '删除')
  await shows('红黑榜')
  await expect.element(card('甲线')).not.toBeInTheDocument()
})

/** The next place lies at the very start of a section that begins at this pile. */
function nextSection(startPile: number, more = {}) {
  const [startAxis, endAxis] = ['118.5,24.9', '118.6,24.9']
  const data = { rdPathName: '甲线', rdPathCode: 'X1', mapAxis: `${startAxis};${endAxis}`, startAxis, endAxis, startPile, endPile: 20, ...more }
  return answerNext({ path: NEAREST, body: { code: 200, data } })
}
/**
 * Polls, because the boxes are filled only after the section request has been answered.
 */
const pileIs = (...boxes: string[]) =>
  expect.poll(() => ['桩号公里', '桩号米'].map(name => (box(name).element() as HTMLInputElement).value)).toEqual(boxes)
/**
 * Enters through the list, so that a successful save has a page to return to.
 */
async function openForm() {
  await openClient('county-3', routeOf('RedBlackList'))
  await button('新增').click()
  await shows('添加红黑榜')
}

test('a picked place fills route and pile, a picked route keeps the pile, and a picture is needed', async () => {
  await openForm()
  // 12.9996 km becomes 13000 whole metres, shown as 13 and 0. The same 13000 is expected in the
  // request, although the route is changed in between.
  await nextSection(12.9996)
  await pickPlace(118.5, 24.9)
  await pileIs('13', '0')
  await expect.element(top().getByText('118.50000000°E, 24.90000000°N')).toBeVisible()
  await cell('线路名称').click()
  await page.getByRole('button', { name: 'G371' }).click()
  await shows('添加红黑榜')
  await expect.element(button('确定')).toBeDisabled()
  await addPhoto()

  // After a refusal the form keeps its contents, so a second tap is enough to send them again.
  await server.refuse('add', '重复')
  await button('确定').click()
  await told('提交失败:重复')
  await button('确定').click()
  await told('提交成功')
  await shows('红黑榜')
  await expect.element(card('国道371线 G371')).toHaveTextContent('K13+0')
  // Type 1 and a month are sent although the test has chosen neither; the coordinates go out with
  // eight decimals.
  expect(await server.last('add')).toEqual({
    position: '石塘镇桥头', mapAxis: '118.50000000,24.90000000', name: '国道371线', code: 'G371', pile: 13000, type: 1,
    yearmonth: expect.stringMatching(/^\d{4}-\d\d$/), files: [expect.objectContaining({ fileName: 'road.jpg' })],
  })
})

test('a pile below zero blocks until it is typed anew; no line, a refusal or a late answer replaces the boxes', async () => {
  await openForm()
  await addPhoto()
  // -0.25 km is -250 metres, which splits into -1 km and 750 metres. `pileMetres` gives nothing
  // for a negative box, so the button stays disabled.
  await nextSection(-0.25)
  await pickPlace(118.5, 24.9)
  await pileIs('-1', '750')
  await expect.element(button('确定')).toBeDisabled()
  await box('桩号公里').click()
  // Two backspaces remove "-1", sign included, before the new kilometres are typed.
  await userEvent.keyboard('{End}{Backspace}{Backspace}1234567')
  await pileIs('1234567', '750')
  await expect.element(button('确定')).toBeEnabled()

  // Without a line no pile can be computed: the route changes to 乙线 and the typed boxes stay.
  await nextSection(3, { rdPathName: '乙线', mapAxis: null })
  await pickPlace(118.5, 24.9)
  await expect.element(cell('线路名称')).toHaveTextContent('乙线')
  // A refused section lookup still lets the new address in.
  await answerNext({ path: NEAREST, body: { code: 400 } })
  await pickPlace(118.5, 24.9, '别处')
  await expect.element(cell('当前位置')).toHaveTextContent('别处')
  await pileIs('1234567', '750')

  await nextSection(3)
  // Holding the answer back leaves time to type. Once released it may set the route, but its pile
  // of 3 km must not overwrite the typed 8.
  const late = holdNext(NEAREST)
  await pickPlace(118.5, 24.9)
  await box('桩号公里').fill('8')
  await late.release()
  await expect.element(cell('线路名称')).toHaveTextContent('甲线')
  await pileIs('8', '750')
})
