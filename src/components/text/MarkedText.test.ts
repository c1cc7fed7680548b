/*
 * Mounts the component in a browser page and checks that tags in its source text show up as
 * literal characters, while the search word gets its own colour and weight.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { highlightKeyword } from '@/core/text/WStringUtil'
import { mountOnPage } from '@/testing/mountOnPage'
import MarkedText from './MarkedText.vue'

test('markup in a text stays text, and the search word stands out', async () => {
  const { root } = mountOnPage(MarkedText, { pieces: highlightKeyword('<b>北桥</b>大桥', '桥') })
  expect(root.textContent).toBe('<b>北桥</b>大桥')
  await expect.element(page.getByText('桥', { exact: true }).first()).toHaveStyle({ color: 'rgb(28, 194, 24)', fontWeight: '700' })
})
