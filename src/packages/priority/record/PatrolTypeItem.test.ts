/*
 * Checks how a tree of check items is drawn, once as a form that takes answers and once as a
 * read-only detail. Both are mounted directly with hand-made trees, and the expected strings list
 * the texts in the order of the page. The trees vary where children hang, since groups may use
 * `inspectItems`, `resultData`, `child` or `chile`.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { mountOnPage } from '@/testing/mountOnPage'
import type { CheckItemNode } from '../checkTree/nodes'
import PatrolTypeItem from './PatrolTypeItem.vue'
import RecordAnswers from './RecordAnswers.vue'

const yesNo = (inspectContent: string, resultData: string) => ({ inspectContent, resultData, resultType: '布尔型' })
/**
 * "落选" must never appear: `resultData` is used only where `inspectItems` is empty, as in the group
 * "护栏". The empty node at the end must draw nothing.
 */
const tree = (): CheckItemNode => ({
  typeName: '桥面',
  inspectItems: [yesNo('坑槽', '否'), { content: '宽度', resultType: '数值型', resultData: '3' }],
  resultData: [yesNo('落选', '是')],
  child: [{ typeName: '护栏', inspectItems: [], resultData: [yesNo('锈蚀', '不详')] }, yesNo('积水', '是'), {}],
})
const radio = (question: string, name: string) => page.getByRole('radiogroup', { name: question }).getByRole('radio', { name })

test('answers are written into the questions, at any depth; only yes-or-no questions take one', async () => {
  const item = tree()
  mountOnPage(PatrolTypeItem, { item })
  // Reads "question:answer" from each radio group. "不详" matches neither choice, so "锈蚀" starts
  // with nothing ticked.
  const ticked = () => page.getByRole('radiogroup').elements().map(group => `${group.ariaLabel}:${group.querySelector('[aria-checked=true]')?.textContent?.trim() ?? ''}`)
  expect(ticked()).toEqual(['坑槽:否', '锈蚀:', '积水:是'])
  await radio('锈蚀', '是').click()
  await radio('积水', '否').click()
  expect(ticked()).toEqual(['坑槽:否', '锈蚀:是', '积水:否'])
  // The component writes into the very object it was given, so the test looks at `item` itself.
  expect(item.child).toMatchObject([{ resultData: [{ resultData: '是' }] }, { resultData: '否' }, {}])
})

test('a detail only shows them, also those under `chile`', () => {
  const { root } = mountOnPage(RecordAnswers, { shownAs: 'groups', items: [tree(), { pidName: '河道', chile: [{ ...yesNo('堆积', '否'), pidName: '河道' }] }] })
  // "宽度" appears without its 3, and "河道", named by both group and item, appears once.
  expect(root.textContent).toBe('巡查内容桥面坑槽否宽度护栏锈蚀不详积水是河道堆积否')
  expect(root.querySelector('[role=radio]')).toBeNull()
})

test.each(['tree', 'groups'])('shown as %s, a detail misses no answer of a group within a group', (shownAs) => {
  const items = [
    { typeName: '上部', child: [{ typeName: '桥面', child: [yesNo('坑槽', '是')] }] },
    { typeName: '下部', resultData: [yesNo('冲刷', '否'), { typeName: '墩台', resultData: [yesNo('开裂', '是')] }] },
  ]
  const { root } = mountOnPage(RecordAnswers, { shownAs, items })
  // Removes the folding buttons' text and all white space, so both layouts can be held to one
  // string.
  expect(root.textContent!.replace(/收起|\s/g, '')).toBe('巡查内容上部桥面坑槽是下部冲刷否墩台开裂是')
})
