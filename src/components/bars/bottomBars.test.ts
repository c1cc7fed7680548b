/*
 * Mounts the two bottom bars with different props and compares the texts of their buttons, in
 * document order, with those expected. A last mount taps a button and looks at what its handler
 * receives.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import type { Component } from 'vue'
import { mountOnPage } from '@/testing/mountOnPage'
import BottomBtn from './BottomBtn.vue'
import NxBottomBtn from './NxBottomBtn.vue'

test('bottom bars show the buttons asked for, and none take no space', async () => {
  const mode = (name: string, shown = true) => ({ name, show: shown })
  // A mode without `show` gives no button, as '没有' shows. With 'single' one button stands alone,
  // whatever the left and right props say, and an unknown `btnModel` gives none.
  const cases: [Component, Record<string, any>, string[]][] = [
    [NxBottomBtn, { leftMode: mode('删除'), centerMode: mode('转发'), rightMode: mode('签收') }, ['删除', '转发', '签收']],
    [NxBottomBtn, { centerMode: mode('确定'), rightMode: { name: '没有' } }, ['确定']],
    [NxBottomBtn, { leftMode: mode('删除', false) }, []],
    [BottomBtn, {}, ['取消', '提交']],
    [BottomBtn, { leftShow: false, rightText: '保存' }, ['保存']],
    [BottomBtn, { btnModel: 'single', leftText: '左', rightShow: false }, ['确定']],
    [BottomBtn, { btnModel: 'other' }, []],
  ]
  for (const [component, props, names] of cases) {
    const { root, unmount } = mountOnPage(component, props)
    expect([...root.querySelectorAll('button')].map(button => button.textContent!.trim()), JSON.stringify(props)).toEqual(names)
    // Without buttons nothing may reach beyond the root, such as a spacer kept for the bar.
    if (!names.length) expect(root.scrollHeight - root.clientHeight).toBe(0)
    unmount()
  }
  const rightClick = vi.fn()
  // No texts are passed, so the button is found by its default label.
  mountOnPage(BottomBtn, { onRightClick: rightClick })
  await page.getByRole('button', { name: '提交' }).click()
  expect(rightClick).toHaveBeenCalledWith('')
})
