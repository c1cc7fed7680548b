/*
 * Drives the pages of persons as a user would and checks the requests that come of it. One person
 * is followed from registering through an edit and a search to deletion. The other tests leave a
 * form while it is being sent, and open the list with an area from outside.
 */
import { expect, test } from 'vitest'
import { reply } from '@/testing/dialogs'
import { holdReading } from '@/testing/files'
import { button, card, says, shows, swipe, top } from '@/testing/screen'
import { addPhoto, asks, choose, COUNTY, fill, foot, lastSent, open, standsOn, start, tabTitles, told, upload, valueOf } from '../testing'

const LIST = 'use/informationList'

test('a person is registered with both photos, edited, found and deleted', async () => {
  await start(LIST)
  // The counts spell the key `paramAraid` and take the area as text, unlike the query for the
  // rows.
  await asks('user/getTotal', { paramAraid: String(COUNTY) })
  await open('use/carregister')
  await fill({ 人员姓名: '周大山', 联系方式: '0001' })
  await choose('人员类型', '失驾人员')
  await addPhoto('上传宣传图片')
  // One photo is not enough: both slots must be filled.
  await expect.element(foot('登记')).toBeDisabled()
  await addPhoto('上传承认书或宣传内容')
  await foot('登记').click()
  await told('提交成功')
  const added = await lastSent('user/add')
  // The inspector and the time were never typed; the blank form brings them along.
  expect(added).toEqual({
    paramAreaid: COUNTY, userName: '周大山', phone: '0001', userType: '失驾人员', remark: '', inspectUser: '丁静雨',
    enrollTime: expect.stringMatching(/ \d\d:\d\d:\d\d$/), file01List: upload('road.jpg'), file04List: upload('road.jpg'),
  })
  await standsOn(LIST)
  // The new person counts among the first tab, which goes from 14 to 15.
  await expect.poll(tabTitles).toEqual(['已摸排(15)', '待摸排(14)'])

  await card('周大山').click()
  await shows('人员详情')
  expect([valueOf('备注'), valueOf('登记日期')]).toEqual(['-', added.enrollTime])
  await foot('编辑').click()
  await shows('人员登记')
  await choose('登记日期')
  await foot('登记').click()
  await told('提交成功')
  await standsOn(LIST)
  // A picked date has no time of day, unlike the one a blank form starts with. The untouched photo
  // stays as a path in `picUrl04`, so `file04List` has nothing new to send.
  expect(await lastSent('user/update'))
    .toMatchObject({ enrollTime: expect.stringMatching(/^\d{4}-\d\d-\d\d$/), picUrl04: expect.stringMatching(/^\/upload/), file04List: [] })

  await top().getByRole('searchbox').fill('大山')
  await asks('user/getPage', { pageNo: 1, pageSize: 10, paramAreaid: COUNTY, mpStatus: '已摸排', isExcel: 2, belongName: '大山' })
  await swipe(card('周大山'), '删除')
  await told('确定删除?', '删除')
  await says('删除成功')
  await expect.element(card('周大山')).not.toBeInTheDocument()
})

test('a form that is left while its photos are read still sends all of them', async () => {
  await start(LIST)
  await open('use/carregister')
  await fill({ 人员姓名: '周大山', 联系方式: '0001' })
  await choose('人员类型', '失驾人员')
  for (const caption of ['上传宣传图片', '上传承认书或宣传内容']) await addPhoto(caption)
  // Reading is halted so that the user can go back in the middle of the save. It is released only
  // when the list is on screen again, and the request must still carry both photos.
  const reading = holdReading()
  await foot('登记').click()
  await reading.asked
  history.back()
  await reply('正在提交')
  await standsOn(LIST)
  reading.release()
  await told('提交成功')
  expect(await lastSent('user/add')).toMatchObject({ file01List: upload('road.jpg'), file04List: upload('road.jpg') })
})

test('the list takes the area that its opener sends', async () => {
  await start('use/information')
  const list = await open(LIST)
  // The opener sends a town, while the list would otherwise begin with the user's own county.
  // Button, counts and rows must all follow it.
  list.emit('List', { detail: {}, area: { areaid: 990123102, pAreaid: COUNTY, level: 3, name: '石塘镇' } })
  await expect.element(button('石塘镇')).toBeVisible()
  await asks('user/getTotal', { paramAraid: '990123102' })
  await asks('user/getPage', expect.objectContaining({ paramAreaid: 990123102 }))
})
