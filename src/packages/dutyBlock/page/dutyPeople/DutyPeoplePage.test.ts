/*
 * Drives the roster page in a browser and checks what it asks of the roster, and where a tap on a
 * person or on their call button leads.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { topPage } from '@/platform/pages'
import { walkAreas } from '@/testing/areas'
import { answerNext, asked, openClient } from '@/testing/client'
import { button, cell, reads, says, top } from '@/testing/screen'
import { playShell } from '@/testing/shell'

const ROUTE = '/packages/dutyBlock/page/dutyPeople/DutyPeoplePage'
const ROSTER = 'road-way/intell/getIntellRoster'

test('the persons of the named area, of one below it and of a word; a tap opens a person', async () => {
  await openClient('city-1', `${ROUTE}?areaId=990123&areaName=云溪县&title=${encodeURIComponent('100%责任人')}`)
  await reads('100%责任人')
  // The id from the query goes out as the string it came as, while one chosen in the sheet goes
  // out as a number.
  await asked(ROSTER).toMatchObject({ paramAreaid: '990123' })
  await button('确定', await walkAreas('云溪县', '云溪镇')).click()
  await top().getByPlaceholder('请输入姓名/编码').fill('99012301000')
  await asked(ROSTER).toMatchObject({ paramAreaid: 990123101, keyWord: '99012301000' })
  await cell('陈雨望').first().click()
  await expect.poll(() => topPage()!.url).toBe('/pages/contact/ContactPeopleInfoPage?userId=1000')
})

test('without a whole area it is the user\'s own; a person is called as the roster has them', async () => {
  const known = { userId: 7, displayName: '甲', mobile: '0001', areaName: '云溪县' }
  const unknown = { displayName: '乙', areaName: '云溪县' }
  await answerNext({ path: ROSTER, body: { code: 200, data: { list: [known, unknown], total: 2 } } })
  // An id without a name is no whole area, so the user's own county 990123 is asked for and not
  // 990124.
  await openClient('county-1', `${ROUTE}?areaId=990124`)
  await asked(ROSTER).toMatchObject({ paramAreaid: 990123 })
  const { told } = playShell()
  async function reach(name: string, way: string) {
    await button(`联系${name}`).click()
    await page.getByRole('button', { name: way }).click()
  }

  await reach('甲', '拨打电话')
  await reach('甲', '语音通话')
  await reach('乙', '视频通话')
  await reach('乙', '拨打电话')
  await says('暂无联系电话')
  // 乙 has no mobile, so dial stops at its message and the telephone is told of 甲 alone. The voice
  // and video calls get the roster's rows unchanged.
  expect([told('TO_CALLPHONE'), told('VOICE_CALL'), told('VIDEO_CALL')])
    .toEqual([[{ phoneNumber: '0001', name: '甲' }], [{ users: JSON.stringify([known]) }], [{ users: JSON.stringify([unknown]) }]])
  // Without a userId there is no page to open.
  await cell('乙').first().click()
  await says('暂无人员详情')
})
