/*
 * Checks where a tap on the back arrow of the bar goes and what the bar tells the shell and the
 * screen. The shell and page modules are spied on, not replaced, so their real code runs while
 * calls are counted. Each bar is mounted on a page of its own, and the mode is then set on the
 * application before the arrow is tapped.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page as screen } from 'vitest/browser'
import { h } from 'vue'
import { leavePage } from '@/core/leavePage'
import type { LoginMode } from '@/core/mode'
import { useApplication } from '@/core/session'
import * as shell from '@/core/shell'
import { mountOnPage } from '@/testing/mountOnPage'
import NxNavBar from './NxNavBar.vue'

vi.mock('@/core/shell', { spy: true })
vi.mock('@/core/leavePage', { spy: true })

beforeEach(() => { vi.clearAllMocks() })

test('steps back by the rule of its page: in the page stack, or through the shell, which a double tap asks once', async () => {
  // A mode with the props of the bar and the one way that must be taken: `shellBack: 'ohh5'` leads
  // through the shell under 'ohh5' but to the page stack under 'androidh5', and even 'always'
  // stays in the page stack under 'manual'.
  const cases: [string, Record<string, unknown>, ('shell' | 'pages' | 'clickLeft')][] = [
    ['androidh5', {}, 'shell'],
    ['iosh5', {}, 'pages'],
    ['manual', {}, 'pages'],
    ['androidh5', { shellBack: 'never' }, 'pages'],
    ['androidh5', { shellBack: 'ohh5' }, 'pages'],
    ['ohh5', { shellBack: 'ohh5' }, 'shell'],
    ['iosh5', { shellBack: 'always' }, 'shell'],
    ['manual', { shellBack: 'always' }, 'pages'],
    ['androidh5', { canBack: false }, 'clickLeft'],
  ]
  for (const [mode, props, way] of cases) {
    vi.clearAllMocks()
    const clickLeft = vi.fn()
    const { unmount } = mountOnPage(NxNavBar, { title: '任务详情', onClickLeft: clickLeft, ...props })
    useApplication().mode = mode as LoginMode
    const arrow = screen.getByRole('button', { name: '返回' }).element() as HTMLElement
    arrow.click()
    // The second tap must add no call: two taps still have to count as 1 below.
    if (way === 'shell') arrow.click()
    const took = { shell: vi.mocked(shell.webBackward), pages: vi.mocked(leavePage), clickLeft }
    // The ways not taken must show 0 calls, so a tap that went two ways fails too; the message
    // names the mode, props and way.
    for (const [name, fn] of Object.entries(took)) expect(fn.mock.calls.length, `${mode} ${JSON.stringify(props)}: ${name}`).toBe(name === way ? 1 : 0)
    // A bar left standing would give the next case two arrows of the same name.
    unmount()
  }
})

test('colours the status bar of the shell, shows its title with a count and both slots', async () => {
  const { props, root } = mountOnPage(NxNavBar, { title: '事件处理', badge: 120 } as { title: string; badge: number }, { right: () => h('button', '巡查记录'), bottom: () => '标签' })
  expect(shell.setStatusBarColor).toHaveBeenCalledWith('#2E5BFE')
  await expect.element(screen.getByRole('heading', { name: '事件处理' })).toBeVisible()
  await expect.element(screen.getByText('99+')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '巡查记录' })).toBeVisible()
  expect(root.textContent).toContain('标签')
  props.badge = 0
  await expect.element(screen.getByText('99+')).not.toBeInTheDocument()

  // The first bar is still mounted here, so the last colour told to the shell is the one that
  // counts.
  mountOnPage(NxNavBar, { title: '日常培训', styleMode: 'white' })
  expect(shell.setStatusBarColor).toHaveBeenLastCalledWith('#ffffff')
})
