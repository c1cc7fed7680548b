/*
 * Mounts the list view with a query that answers through `load.complete`, then taps, swipes and
 * deletes the second row and uses the add button. The order matters, as the mock counts add up:
 * the row's tap handler runs once at the start and must not run again while the row is open.
 */
import { expect, test, vi } from 'vitest'
import { page as screen } from 'vitest/browser'
import { h, nextTick, type Component } from 'vue'
import { mountOnPage } from '@/testing/mountOnPage'
import ListPageView from './ListPageView.vue'
import type { RowsLoad } from './usePagedRows'

test('asks the page for rows, lets rows be swiped and offers an add button', async () => {
  const add = vi.fn()
  const tap = vi.fn()
  const drop = vi.fn()
  const asked: [number, number][] = []
  const { root } = mountOnPage(ListPageView as Component, {
    fabEnable: true, fabFunc: add, pageSize: 3,
    queryFunc: (load: RowsLoad<string>, pageNo: number, pageSize: number) => {
      asked.push([pageNo, pageSize])
      // The delay keeps the loading text up long enough to be seen. Two rows for a page size of
      // three are a short page, so no second page is asked for.
      setTimeout(() => load.complete(['云溪大桥', '石塘桥']), 30)
    },
  }, {
    default: ({ itemData, itemIndex }: { itemData: string; itemIndex: number }) => h('p', { style: 'padding: 30px', onClick: () => tap(itemIndex) }, itemData),
    right: ({ itemData }: { itemData: string }) => h('button', { style: 'width: 80px', onClick: () => drop(itemData) }, '删除'),
  })
  await expect.element(screen.getByText('数据加载中...')).toBeVisible()
  const row = screen.getByText('石塘桥')
  await row.click()
  expect(asked).toEqual([[1, 3]])
  expect(tap).toHaveBeenCalledWith(1)

  const cells = root.querySelectorAll('.van-swipe-cell')
  await swipe(cells[1], -120)
  // The row slides open over some time, so the position is polled until the button has come into
  // view.
  await expect.poll(() => cells[1].querySelector('button')!.getBoundingClientRect().right).toBeLessThan(376)
  await row.click()
  expect(tap, 'a tap on an open row only closes it').toHaveBeenCalledTimes(1)
  await swipe(cells[1], -120)
  await expect.poll(() => cells[1].querySelector('button')!.getBoundingClientRect().right).toBeLessThan(376)
  // Both rows have such a button; the last one belongs to the swiped row.
  await screen.getByRole('button', { name: '删除' }).last().click()
  expect(drop).toHaveBeenCalledWith('石塘桥')
  expect(tap).toHaveBeenCalledTimes(1)

  await screen.getByRole('button', { name: '新增' }).click()
  expect(add).toHaveBeenCalledOnce()
})

async function swipe(target: Element, by: number) {
  const send = (type: string, x: number) => {
    const touch = new Touch({ identifier: 1, target, clientX: 300 + x, clientY: 100 })
    // On `touchend` the finger is no longer on the screen: `touches` is empty and `changedTouches`
    // alone carries it.
    target.dispatchEvent(new TouchEvent(type, { bubbles: true, cancelable: true, touches: type === 'touchend' ? [] : [touch], changedTouches: [touch] }))
  }
  send('touchstart', 0)
  // Moves in steps of 20 pixels: -120 gives seven moves, from 0 to -120.
  for (let x = 0; Math.abs(x) <= Math.abs(by); x += Math.sign(by) * 20) send('touchmove', x)
  await nextTick()
  send('touchend', by)
  await new Promise(done => setTimeout(done, 20))
}
