/*
 * Mounts the cell alone and reads its text: the star stands between title and title2, required set
 * to false removes it, and a tap on title2 counts as one on the cell.
 */
import { expect, test, vi } from 'vitest'
import { page as screen } from 'vitest/browser'
import { h } from 'vue'
import { mountOnPage } from '@/testing/mountOnPage'
import RequiredCell from './RequiredCell.vue'

test('a cell has its star unless it is optional, and tells a tap', async () => {
  const cellClick = vi.fn()
  const { root } = mountOnPage(RequiredCell, { title: '所在桩号', title2: '（米）', onCellClick: cellClick }, { default: () => h('span', 'K12') })
  expect(root.textContent!.trim()).toBe('所在桩号*（米）K12')
  await screen.getByText('（米）').click()
  expect(cellClick).toHaveBeenCalledWith('')
  expect(mountOnPage(RequiredCell, { title: '备注', required: false }).root.textContent!.trim()).toBe('备注')
})
