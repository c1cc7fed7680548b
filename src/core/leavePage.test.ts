/*
 * Checks that going back after a report takes the page's own `back` outside the shell, and
 * `webBackward` inside it.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import type { Page } from '@/platform/pages'
import { pageBack } from './leavePage'
import { useApplication } from './session'
import * as shell from './shell'

// The real functions of the module still run; the spy records their calls, so the counts below can
// be compared.
vi.mock('./shell', { spy: true })

test('after a report the shell steps back itself, and nobody here is told', async () => {
  setActivePinia(createPinia())
  const back = vi.fn(async () => true)
  const page = { back } as unknown as Page
  expect(await pageBack(page)).toBe(true)
  expect([back.mock.calls.length, vi.mocked(shell.webBackward).mock.calls.length]).toEqual([1, 0])
  useApplication().mode = 'ohh5'
  expect(await pageBack(page)).toBe(false)
  expect([back.mock.calls.length, vi.mocked(shell.webBackward).mock.calls.length]).toEqual([1, 1])
})
