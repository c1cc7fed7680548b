/*
 * Mounts the checklist tree in a browser, once to be answered and once read-only. Answers are
 * written into the nodes passed in, so the first test checks the very objects that it handed over.
 */
import { expect, test } from 'vitest'
import { page as screen } from 'vitest/browser'
import { mountOnPage } from '@/testing/mountOnPage'
import CheckGroup from './CheckGroup.vue'
import type { CheckItemNode } from './nodes'

/**
 * A new tree for each call, because answering changes the nodes. It mixes `resultData`, `chile`
 * and `child` as places for nodes below, and ends with a nameless, empty group.
 */
const tree = (): CheckItemNode[] => [
  { typeName: '桥面', resultData: [{ typeName: '铺装', resultData: [{ id: 1, inspectContent: '有无坑槽', resultData: '否' }] }, { id: 2, inspectContent: '有无积水' }] },
  { typeName: '护栏', chile: [{ id: 3, inspectContent: '是否完好' }] },
  { typeName: '', child: [] },
]

test('the tree of check items is answered question by question, in the nodes', async () => {
  const items = tree()
  mountOnPage(CheckGroup, { modelValue: { title: '巡查内容', items } })
  // Groups open from the outside in, since 铺装 lies within 桥面. The nameless group appears as "-".
  for (const name of ['巡查内容', '桥面', '铺装', '护栏', '-']) await screen.getByRole('button', { name }).click()
  await expect.element(screen.getByText('暂无数据')).toBeVisible()
  const answers = (question: string) => screen.getByRole('radiogroup', { name: question })
  await expect.element(answers('有无坑槽').getByRole('radio', { name: '否' })).toHaveAttribute('aria-checked', 'true')
  await answers('是否完好').getByRole('radio', { name: '是' }).click()
  // A second tap on the chosen answer must leave it chosen.
  await answers('是否完好').getByRole('radio', { name: '是' }).click()
  await expect.element(answers('是否完好').getByRole('radio', { name: '是' })).toHaveAttribute('aria-checked', 'true')
  expect(items[1].chile![0].choiceValue).toEqual({ name: '是', value: '1' })
  // Nobody tapped this one: the stored text 否 was turned into the matching answer.
  expect((items[0].resultData as any)[0].resultData[0].choiceValue).toEqual({ name: '否', value: '2' })
})

test('read-only, the tree stands open and shows each answer', async () => {
  const items = tree()
  items[1].chile![0].choiceValue = { name: '是', value: '1' }
  const { root } = mountOnPage(CheckGroup, { modelValue: { title: '巡查内容', items }, readonly: true })
  for (const line of ['有无坑槽否', '有无积水-', '是否完好是']) expect(root.textContent).toContain(line)
  expect(root.querySelector('[role=radio]')).toBeNull()
})
