/*
 * Browser tests that drive the lists of objects, records and policies as a user would, then check
 * both the screen and the request bodies. The first four run once per edition; the others cover a
 * single edition or behaviour. Answers can be held, replaced, dropped or refused for the next
 * request to a path, so such a fault has to be set up before the step that sends the request.
 * Steps within a test build on each other, because filters, toggles and search words stay in force
 * until they are cleared.
 */
import { describe, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { pageBus } from '@/platform/bus'
import { topPage } from '@/platform/pages'
import { answerNext, asked, calls, holdNext, lastBody, openClient } from '@/testing/client'
import { barButtons, behind, button, card, cards, offered, root, says, settled, shows, tab, top } from '@/testing/screen'
import {
  countOf, COUNTY, filterBy, key, openObjects, openRecords, panel, question, showKind, slope, toggle, TOWN, TYPES,
} from '../patrolTesting'
import { drop, refuse, section, sees } from '../testing'

const noDays = { startTime: null, endTime: null }
const paging = { pageNo: 1, pageSize: 10 }
/**
 * Returns a polling assertion, so a following `.toBe` waits for the list to catch up.
 */
const shownCards = () => expect.poll(() => cards().elements().length)
const shownTab = () => top().getByRole('tab', { selected: true })

async function search(word: string) {
  await top().getByRole('searchbox').fill(word)
  await userEvent.keyboard('{Enter}')
}

/**
 * Moves one finger 200 pixels to the left at a constant height. At `touchend` the lifted finger is
 * no longer in `touches`, only in `changedTouches`, as in real touch events.
 */
function swipeLeft(target: Element) {
  for (const [type, clientX] of [['touchstart', 300], ['touchmove', 200], ['touchmove', 100], ['touchend', 100]] as const) {
    const touch = new Touch({ identifier: 1, target, clientX, clientY: 300 })
    target.dispatchEvent(new TouchEvent(type, { bubbles: true, cancelable: true, touches: type === 'touchend' ? [] : [touch], changedTouches: [touch] }))
  }
}

describe.each([key, slope])('the $name edition', (edition) => {
  const about = { baseType: 2, taskId: edition.taskId, ...edition.own }
  const bridgeFilters = { techStatus: null, isDanger: null, submersibleStatus: null, ...noDays }

  test('objects are narrowed by toggle, word and filter; the counts only by the filter', async () => {
    await openObjects(edition, '桥梁')
    const query = { ...paging, ...about, ...bridgeFilters, areaid: TOWN, isUserId: 2, keyWord: '', taskStatus: null, status: null }
    // Compares the newest first-page request, so that a request for a further page cannot take its
    // place.
    expect((await calls(edition.objects)).findLast(({ body }) => body.pageNo === 1)!.body).toEqual(query)
    await toggle('未巡查').click()
    await asked(edition.objects).toEqual({ ...query, status: 2 })
    await shownCards().toBe(countOf('未巡查'))
    await toggle('已巡查').click()
    await search('新湾')
    await shownCards().toBe(1)
    await expect.element(card('新湾桥')).toHaveTextContent(/重点.*已巡查.*1次.*安全危桥四类.*桥梁编码/)
    // Neither the word nor the toggle has reached the counts. Their `status` means the stage,
    // which is still null here, although the rows were asked with `status` 1.
    expect(await lastBody(edition.objectCounts)).toEqual({ ...about, ...bridgeFilters, areaid: TOWN, status: null })

    await filterBy('是', '雨中排查')
    // `status` 1 is the toggle "已巡查", still in force, and the stage travels as `taskStatus`. The
    // counts below carry the same stage as `status`.
    await asked(edition.objects).toEqual({ ...query, keyWord: '新湾', isDanger: 2, taskStatus: '2', status: 1 })
    await asked(edition.objectCounts).toEqual({ ...about, ...bridgeFilters, areaid: TOWN, isDanger: 2, status: '2' })
    expect(toggle('已巡查').query()).toBeNull()
    // Picking the chosen stage again clears it, which brings the count bar back. A click on the
    // active toggle then clears that too, hence the two nulls.
    await filterBy('雨中排查')
    await toggle('已巡查').click()
    await asked(edition.objects).toMatchObject({ taskStatus: null, status: null })
  })

  test('records are narrowed to my own, and only bridges and tunnels hide their counts', async () => {
    await openRecords(edition, '边坡', 'county-1')
    expect(section('任务').query()).toBeNull()
    await filterBy('雨后巡查', '已解决')
    // The part that rows and counts share. The rows add paging, word, `taskStatus` and `isFirst`;
    // the counts add just the stage, as `status`.
    const chosen = { ...about, baseType: 1, areaid: COUNTY, isUserId: 2, code014: null, submersibleStatus: null, disposeStatus: 3, ...noDays }
    await asked(edition.records).toEqual({ ...paging, ...chosen, keyWord: '', taskStatus: '3', isFirst: null })
    await asked(edition.recordCounts).toEqual({ ...chosen, status: '3' })
    // The count can still be read with a stage chosen, so on slopes the bar stays.
    await expect.poll(() => [countOf('初检'), cards().elements().length]).toEqual([1, 1])
    expect(await offered(cards().first())).toEqual([])

    await showKind('桥梁')
    await toggle('复检').click()
    await filterBy('是', '安全')
    // The bridges start without the slopes' stage and disposal. `isFirst` 2 stays in the query
    // although the bar with its toggle is hidden by the chosen state.
    await asked(edition.records).toMatchObject({ isDanger: 2, submersibleStatus: '1', disposeStatus: null, taskStatus: null, isFirst: 2 })
    expect(toggle('复检').query()).toBeNull()
    await top().getByRole(edition.mine, { name: '只看我' }).click()
    // "只看我" turns `isUserId` from 2 to 1, for the rows and the counts alike.
    await asked(edition.records).toMatchObject({ isUserId: 1 })
    await asked(edition.recordCounts).toMatchObject({ isUserId: 1 })
    await sees('暂无内容')
  })

  test('a dangerous bridge is told in its record and its detail, from where the record is deleted', async () => {
    await openRecords(edition, '桥梁')
    await expect.element(card('新湾桥')).toHaveTextContent('危桥')
    // Counted before the detail opens, so that the comparison below shows that a bridge record
    // asks for no steps.
    const steps = (await calls(edition.steps)).length
    await card('新湾桥').click()
    await shows('巡查详情')
    await tab('基本信息').click()
    await expect.poll(() => root().textContent).toContain('是否危桥是')
    expect([tab('处理过程').query(), (await calls(edition.steps)).length, barButtons()]).toEqual([null, steps, ['删除']])
    // Just one answer is lost: the first round of the loop fails and the second, with the same
    // clicks, succeeds. The page must therefore stay usable after a failure.
    await drop(edition.remove)
    for (const told of ['删除失败', '删除成功']) {
      await button('删除').click()
      await button('删除', question()).click()
      await says(told)
    }
    await shows(edition.recordsTitle)
    await expect.poll(() => card('新湾桥').query()).toBeNull()
    // With its record deleted, the bridge must count as not patrolled again in the list of
    // objects.
    await topPage()!.back()
    await showKind('桥梁')
    await search('新湾')
    await expect.element(card('新湾桥')).toHaveTextContent('未巡查')
  })

  test('of two tasks with one name the picked one is taken', async () => {
    await openClient('county-1', `${edition.pages}PolicyTabs`)
    await asked(edition.records).toMatchObject({ taskId: edition.taskId })
    await button('筛选').click()
    await button('强降雨防范专项巡查', panel()).click()
    // The name alone cannot tell the two tasks apart. The last one has an id 8 below the edition's
    // own, which the request further down proves.
    const twins = top().getByRole('button', { name: '雨后复查' })
    await expect.poll(() => twins.elements()).toHaveLength(2)
    ;(twins.last().element() as HTMLElement).click()
    // The last "确定" belongs to the choice of tasks and only puts the name into the panel; the
    // panel's own button then applies it to the list.
    await button('确定').last().click()
    await expect.element(button('雨后复查', panel())).toBeVisible()
    await button('确定', panel()).click()
    await asked(edition.records).toMatchObject({ taskId: edition.taskId - 8 })
    await expect.element(section('任务')).toHaveTextContent('雨后复查')

    // Another tab starts afresh, but with the same task.
    await tab('隧道').click()
    await filterBy('雨前巡查')
    // On the policy page the key edition sends the stage as `taskStatus`, the slope edition as
    // `status`.
    await asked(edition.records).toMatchObject({ baseType: 3, taskId: edition.taskId - 8, [edition === key ? 'taskStatus' : 'status']: expect.anything() })
  })
})

test('a picked area changes the rows, not the counts', async () => {
  await openObjects(key, '边坡', 'county-1')
  // The area's name takes taps only a moment after the page has opened.
  const opened = () => button('云溪县').elements().length > 1
  // `click()` returns undefined, so the poll keeps clicking until a second button with the
  // county's name shows that the choice of areas is open.
  await expect.poll(() => opened() || (button('云溪县').element() as HTMLElement).click()).toBeTruthy()
  await top().getByRole('listitem').getByRole('button', { name: '云溪县' }).click()
  await top().getByRole('listitem').getByRole('button', { name: '石塘镇' }).click()
  await asked(key.objects).not.toMatchObject({ areaid: COUNTY })
  await expect.element(cards().first()).toHaveTextContent('石塘镇')
  // The newest counts request still names the county, although the rows have moved on to the town.
  expect(await lastBody(key.objectCounts)).toMatchObject({ areaid: COUNTY })
})

test('stages that come late name the tags and the options; counts outlast a failure and an overtaken answer', async () => {
  // Both requests for types get a list with the single entry 甲, and both are held, so the objects
  // are shown before any type is known.
  await answerNext({ path: TYPES, times: 2, body: { code: 200, data: [{ name: '甲', value: 3 }] } })
  const types = [holdNext(TYPES), holdNext(TYPES)]
  await openObjects(key)
  await expect.element(card('BP0008')).not.toHaveTextContent('甲')
  for (const held of types) await held.release()
  await expect.element(card('BP0008')).toHaveTextContent('甲')
  await filterBy('甲', '隐患')
  // 甲 is at place 0 and sends 3. "隐患" is at place 1, where the one-entry list has no code, so null
  // is sent.
  await asked(key.objects).toMatchObject({ taskStatus: 3, submersibleStatus: null })
  await settled()

  // This answer with 99 is the one held on the next line. It must be overtaken by the request that
  // the reload sends.
  await answerNext({ path: key.objectCounts, body: { code: 200, data: { haveInspect: 99 } } })
  const late = holdNext(key.objectCounts)
  await filterBy('甲', '隐患')
  // Waits until the held request has really gone out; otherwise the reload's request might not be
  // the newer one.
  await late.asked
  pageBus.emit('reload')
  await expect.poll(() => countOf('已巡查') + countOf('未巡查')).toBe(6)
  await late.release()
  await drop(key.objectCounts)
  await refuse(key.objects)
  await toggle('未巡查').click()
  await expect.element(top().getByText('加载失败')).toBeVisible()
  // Still 6 after the released 99 and after the faults: the counts keep the last valid answer even
  // while the rows show a failure.
  expect(countOf('已巡查') + countOf('未巡查')).toBe(6)
})

test('an accepted answer without a list of rows is a failure', async () => {
  await openRecords(key)
  // Covers both no data at all and an object without rows. The toggle is switched on in the first
  // round and off in the second, so each round sends a new request.
  for (const data of [null, { total: 0 }]) {
    await answerNext({ path: key.records, body: { code: 200, data } })
    await toggle('初检').click()
    await button('加载失败，点击重试').click()
    await settled()
  }
})

test('a past task opens its records under a sheet, which stays where it is let go and no lower than at first', async () => {
  await openClient('county-1', `${key.pages}PatrolTask`)
  await tab('往期任务').click()
  await asked(key.taskPage).toEqual({ ...paging, taskStatus: 2 })
  await card('雨后复查').click()
  await shows(key.recordsTitle)
  await settled()
  const sheet = section('任务')
  const edge = () => sheet.element().getBoundingClientRect().top
  const scroller = root().querySelector('.scroller')!
  // The edge at opening is taken as the lowest position; the list must end above it so that the
  // sheet covers no row.
  const lowest = edge()
  expect(scroller.getBoundingClientRect().bottom).toBeLessThanOrEqual(lowest)
  await expect.element(sheet.getByText('据气象部门预报')).not.toBeInViewport()

  // Drags by the heading to a height measured from the top of the page. `force` skips the checks
  // that would wait for the target to be ready for the pointer.
  const dragTo = (y: number) => userEvent.dragAndDrop(sheet.getByRole('heading'), top(), { targetPosition: { x: 100, y }, force: true })
  await dragTo(400)
  await expect.element(sheet.getByText('据气象部门预报')).toBeInViewport()
  // The heading is let go at 400, so the sheet's edge lies slightly above that. A `scrollTop` of 0
  // shows that the drag did not scroll the list as well.
  expect([edge() > 340 && edge() < 400, scroller.scrollTop]).toEqual([true, 0])
  // Let go 2 pixels above the bottom of the page, the sheet must return to its first position.
  await dragTo(root().clientHeight - 2)
  expect(edge()).toBe(lowest)
})

test('a swipe turns the tab, except on a record, where it offers the deletion', async () => {
  await openObjects(key)
  swipeLeft(cards().first().element())
  await expect.element(shownTab()).toHaveTextContent('桥梁')

  await openRecords(key)
  // The same gesture that turned the tab above must now uncover the deletion and leave the slope
  // tab selected.
  swipeLeft(card('BP0016').element())
  const [deletion] = await behind(card('BP0016'))
  await expect.element(deletion).toBeInViewport()
  await expect.element(shownTab()).toHaveTextContent('边坡')
  deletion.click()
  await expect.element(question()).toHaveTextContent('删除后无法恢复，确认删除？')
  await button('删除', question()).click()
  await says('删除成功')
  await expect.poll(() => card('BP0016').query()).toBeNull()
  // The deletion names the kind by its code, as text: '1' for a slope.
  expect(await lastBody(key.remove)).toMatchObject({ specialType: '1' })
})

test('the key policies go by feedback, and their counts ignore the stage', async () => {
  // The address asks for another title, yet the key edition shows its own.
  await openClient('county-1', `${key.pages}PolicyTabs?title=别名`)
  await shows('处置建议反馈')
  const counts = { areaid: COUNTY, baseType: 1, taskId: key.taskId, isUserId: 2, ...noDays }
  // The page opens with `feedback` 3; the toggle "待反馈" changes it to 1, as the later request
  // shows.
  await asked(key.records).toEqual({ ...paging, ...counts, keyWord: '', taskStatus: null, feedback: 3 })
  await toggle('待反馈').click()
  // Gives false until there are as many "反馈" buttons as the bar counts, and then the number of
  // cards, so a result of 4 confirms both.
  await expect.poll(() => button('反馈').elements().length === countOf('待反馈') && cards().elements().length).toBe(4)
  await filterBy('雨中排查')
  await asked(key.records).toMatchObject({ taskStatus: '2', feedback: 1 })
  expect(await lastBody(key.recordCounts)).toEqual(counts)
})

test('policies whose tasks got no answer say so, and ask again', async () => {
  // Dropped before the page opens, so that its very first request for tasks fails.
  await drop(key.taskPage)
  await openClient('county-1', `${key.pages}PolicyTabs`)
  await button('加载失败，点击重试').click()
  await expect.element(section('任务')).toHaveTextContent('强降雨')
  await settled()
  expect(button('加载失败，点击重试').query()).toBeNull()
})

test('the slope policies open on what is unsolved; a failed step keeps its form and reloads nothing', async () => {
  await openClient('county-1', `${slope.pages}PolicyTabs?title=双巡检反馈`)
  await shows('双巡检反馈')
  const counts = { areaid: COUNTY, baseType: 1, taskId: slope.taskId, isUserId: 2, isKeynote: 1, status: null, ...noDays }
  // Without any click `disposeStatus` is already 2, so the click on "待解决" below switches the
  // toggle off and sends null.
  await asked(slope.records).toEqual({ ...paging, ...counts, keyWord: '', disposeStatus: 2 })
  await filterBy('雨后巡查')
  await asked(slope.recordCounts).toEqual({ ...counts, status: 3 })
  await toggle('待解决').click()
  await asked(slope.records).toMatchObject({ status: 3, disposeStatus: null })

  await button('反馈', card('BP0009')).click()
  await shows('建议反馈')
  // Records what the form tells the page that opened it, to be compared at the end.
  const told = vi.spyOn(topPage()!.opener, 'emit')
  await top().getByLabelText('处理建议').fill(' ')
  // Each fault is set up just before its submit. The form stays open with its text, so the same
  // button serves both failures and the final success.
  const faults = [[() => refuse(slope.addStep, { desc: '已有人反馈' }), '已有人反馈'], [() => drop(slope.addStep), '提交异常']] as const
  for (const [fault, text] of faults) {
    await fault()
    await button('提交').click()
    await says(text)
  }
  await button('提交').click()
  await shows('双巡检反馈')
  // The exact list matters: each failure tells "fail", and "reload" comes once, after the step was
  // accepted.
  await expect.poll(() => told.mock.calls.flat()).toEqual(['fail', 'fail', 'reload'])
  await expect.poll(() => card('BP0009').query() && !button('反馈', card('BP0009')).query()).toBe(true)
})

test('two steps of one time keep their own photos', async () => {
  await openRecords(slope)
  await card('已解决').click()
  await shows('巡查详情')
  await tab('处理过程').click()
  const steps = top().getByRole('listitem')
  // The numbers of buttons differ from step to step, so photos put under the wrong step would show
  // up here.
  await expect.poll(() => steps.elements().map(step => step.querySelectorAll('button').length)).toEqual([3, 1, 2])
  // Skips the first step and compares the other two: their times are equal, so a time cannot serve
  // as the key of a step's photos.
  const [, advice, measures] = steps.elements().map(step => step.querySelector('time')!.textContent)
  expect(advice).toBe(measures)
})
