/*
 * Drives two survey pages in the browser with the folder's shared helpers, which open a page, tap
 * the area picker and prepare replies. The vehicle survey shows fixed sample rows, so its test
 * looks only at crumbs, open pages and search hits. The overview of persons does ask the backend,
 * so its test also checks the request body and the empty and failed states.
 */
import { expect, test } from 'vitest'
import { settings } from '@/settings'
import { button, card, cards, says, shows, top } from '@/testing/screen'
import { asks, drop, pickArea, sees, standsOn, start } from '../testing'

const crumbs = () => top().getByRole('navigation').getByRole('button').elements().map(crumb => crumb.textContent!.trim())

test('the crumbs walk down the areas, and a row opens the vehicles of the last one', async () => {
  await start('AreaVehicleList?title=摸排')
  await shows('摸排')
  await sees('示例数据')
  await button('云溪县').click()
  await pickArea('云溪镇')
  await button('云溪镇').click()
  await pickArea('北湾村')
  await button('北湾村').click()
  await sees('暂无可选区域')
  await pickArea('取消')
  expect(crumbs()).toEqual(['云溪县', '云溪镇', '北湾村'])
  await button('云溪县').click()
  await pickArea('石塘镇')
  expect(crumbs()).toEqual(['云溪县', '石塘镇'])

  await card('本级合计').click()
  await standsOn('AreaVehicleList', 'AreaVehicleDetailList')
  await expect.element(button('石塘镇')).toBeVisible()
  await top().getByRole('searchbox').fill('0236')
  // An exact match needs an element whose whole text is 0236, so the hit must stand apart within
  // the plate. 示A10236 and 示A30236 hold it, 示A20417 does not.
  await expect.poll(() => cards().getByText('0236', { exact: true }).elements().length).toBe(2)
})

test('the overview of persons asks for its set area and ends empty or failed; the magnifier searches', async () => {
  await start('use/information', 'town-1')
  await sees('暂无内容')
  await asks('user/getPage', { pageNo: 1, pageSize: 10, paramAreaid: settings.personSurveyArea, mpStatus: '已摸排', isExcel: 2, belongName: '' })
  await button('查找').click()
  await says('请输入搜索内容')
  // Prepared before the typing, because it is the typing that sends the request to be lost.
  await drop('user/getPage')
  await top().getByRole('textbox').fill('周')
  await sees('加载失败')
  await button('搜索').click()
  await sees('暂无内容')
})
