/*
 * Runs the statistics page in its table and pie forms against the test server, checking what is
 * asked for and what is drawn. It also covers a refused query and a type that has no meaning.
 */
import { getInstanceByDom } from 'echarts/core'
import { expect, test } from 'vitest'
import { button, root, says, top } from '@/testing/screen'
import { asks, choose, COUNTY, foot, lastSent, open, pickArea, refuse, sees, sent, standsOn, start, told } from '../testing'

const PATH = 'total/getMinibusTotal'

test('the table has a row for each area below, and the filter is sent', async () => {
  await start('Statistics?type=1')
  await sees('石塘镇')
  expect(await lastSent(PATH)).toEqual({ paramAreaid: COUNTY })
  expect([...top().element().querySelectorAll('thead th')].map(head => head.textContent)).toEqual(['区域', '电话摸排', '现场摸排', '待摸排'])
  // A cell whose text is no number, such as an area's name, adds 0, so the sum covers the counts
  // alone.
  expect(top().getByRole('cell').elements().reduce((sum, count) => sum + (Number(count.textContent) || 0), 0)).toBe(39)

  const lastYear = new Date().getFullYear() - 1
  await choose('开始时间')
  await asks(PATH, { paramAreaid: COUNTY, startTime: expect.stringMatching(/^\d{4}-\d\d-\d\d 00:00:00$/) })
  await choose('结束时间', `${lastYear}年`)
  await says('结束时间需要大于开始时间')
  // Taken after the warning, so the last comparison shows that picking another area sends exactly
  // one more query. That query still carries both times, including the end that was complained
  // about.
  const before = (await sent(PATH)).length

  // The period stays as it was chosen.
  await button('云溪县').click()
  await pickArea('云溪县', '石塘镇', '确定')
  await asks(PATH, { paramAreaid: 990123102, startTime: expect.any(String), endTime: expect.stringMatching(`^${lastYear}.* 23:59:59$`) })
  expect(await sent(PATH)).toHaveLength(before + 1)

  await refuse(PATH, '统计维护中')
  await button('清除结束时间').click()
  await says('统计维护中')
  // A failed query has to take the old table away, or its figures would seem to belong to the new
  // filter.
  expect(top().getByRole('table').query()).toBeNull()
})

/** The legend of the pie that is drawn. */
function slices() {
  // ECharts marks the element it draws into with this attribute. Until a chart exists the function
  // gives undefined, which is why the tests poll it.
  const place = root().querySelector<HTMLElement>('[_echarts_instance_]')
  const series = place && getInstanceByDom(place)?.getOption().series as { data: { name: string }[] }[] | undefined
  return series?.[0]?.data.map(({ name }) => name)
}

test('the pie counts a tricycle that was added', async () => {
  await start('Statistics')
  await expect.poll(slices).toEqual(['有牌(已摸排) 12', '无牌(已摸排) 4', '有牌(待摸排) 24', '无牌(待摸排) 8'])
  await open('VehicleAddEdit')
  await foot('保存').click()
  await told('提交成功')
  await standsOn('Statistics')
  await open('Statistics?type=0')
  // Only the last count grows, from 8 to 9. `type=0` reads the same totals as no type.
  await expect.poll(slices).toEqual(['有牌(已摸排) 12', '无牌(已摸排) 4', '有牌(待摸排) 24', '无牌(待摸排) 9'])
})

test('a type that means nothing is a failure', async () => {
  // The kinds end at index 2, so `kindOf` finds nothing for 7.
  await start('Statistics?type=7')
  await says('请求异常')
})
