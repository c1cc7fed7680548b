/*
 * Runs the statistics page of both editions in a browser, with single requests made to fail, and
 * counts the requests for figures to tell cached answers from new ones. The last test drives
 * `useFigureSection` directly, because it must decide itself when each answer arrives.
 */
import { expect, test } from 'vitest'
import type { ApiResponse } from '@/core/request'
import { openClient } from '@/testing/client'
import { pull } from '@/testing/pull'
import { button, root, says, shows } from '@/testing/screen'
import { chooseTask, drop, key, refuse, section, sees, sent, slope } from '../testing'
import { useFigureSection } from './useFigureSection'

const completion = () => section('巡查完成情况')
const switchTo = (name: string) => completion().getByRole('tab', { name }).click()
/**
 * Waits for a text that stands in each section only once its figures have arrived.
 */
const drawn = async () => {
  await expect.element(completion()).toHaveTextContent('已巡查')
  await expect.element(section('风险隐患')).toHaveTextContent('共发现')
}

test('figures are asked once for a task and kind, and a failed choice shows no former figures', async () => {
  await openClient('county-1', key.statistics)
  await shows('专项巡查统计')
  await switchTo('边坡')
  // Before a task is chosen no figures are asked for, and the key edition has no archive section.
  expect([await sent(key.figures), section('档案总数').query()]).toEqual([[], null])
  await chooseTask('强降雨')
  await drawn()
  const asked = { taskId: expect.any(Number), areaid: 990123 }
  expect(await sent(key.figures)).toEqual(expect.arrayContaining([{ ...asked, zdType: 1 }, { ...asked, zdType: 2, isExSort: 1 }]))

  await drop(key.figures)
  await switchTo('隧道')
  await says('网络异常')
  await expect.element(completion()).toHaveTextContent('加载失败')
  expect(completion().element().textContent).not.toContain('云溪镇')
  await button('加载失败，点击重试', completion()).click()
  await drawn()
  await switchTo('边坡')
  await drawn()
  // Two requests for the first choice, one that was dropped and one for the retry make four; going
  // back to 边坡 is served from the cache.
  expect(await sent(key.figures)).toHaveLength(4)

  await refuse(`${key.tasks}getTaskDetailNew`)
  await chooseTask('桥隧')
  await expect.element(section('任务接收情况')).toHaveTextContent('加载失败')
})

test('pulling down counts the archives anew and empties the cache; the chosen task stays', async () => {
  const counts = 'road-slope-project/db/taskInspect/slope/getArchiveStatistics'
  await drop(`${slope.tasks}getAllTask`)
  await openClient('county-1', `${slope.statistics}?title=巡检汇总`)
  await sees('巡检汇总')
  await expect.element(section('档案总数')).toHaveTextContent('桥梁62隧道6边坡39')
  await expect.element(section('档案分布').getByRole('listitem').first()).toHaveTextContent('云溪镇15')
  // The task list was dropped at the start, so it has to be loaded again before a task can be
  // chosen.
  await button('加载失败，点击重试').click()
  await chooseTask('强降雨')
  await drawn()

  await drop(counts)
  const area = root().querySelector<HTMLElement>('.scroller')!
  area.scrollTop = 0
  await pull(area, 200)
  await says('网络异常')
  // A failed recount of the same choice leaves the former counts in place.
  await expect.element(section('档案总数')).toHaveTextContent('桥梁62')
  await drawn()
  // Still the two requests of the first choice: pulling empties the cache but does not ask for the
  // figures again. Choosing the same task afterwards does, which makes four.
  expect(await sent(slope.figures)).toHaveLength(2)
  await chooseTask('强降雨')
  await expect.poll(() => sent(slope.figures)).toHaveLength(4)
})

test('a late answer is kept for its own choice and not shown under another', async () => {
  const figures = useFigureSection<string>({ cached: true })
  let arrive!: (answer: ApiResponse<string>) => void
  const late = new Promise<ApiResponse<string>>((done) => { arrive = done })
  // Not awaited, since this load can't finish before `arrive` is called.
  void figures.load('1_bridge', () => late)
  await figures.load('1_slope', async () => ({ code: 200, data: 'slopes' }))
  arrive({ code: 200, data: 'bridges' })
  // A timer runs after the pending promise callbacks, so the late answer has been dealt with
  // before the check.
  await new Promise(done => setTimeout(done))
  expect(figures.data).toBe('slopes')
  // The late answer was cached under its own key, so `ask` must not be called here.
  await figures.load('1_bridge', () => expect.unreachable())
  expect(figures.data).toBe('bridges')
})
