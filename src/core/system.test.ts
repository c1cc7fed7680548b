import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it } from 'vitest'
import { useApplication } from './session'
import { System } from './system'

// A phone of 375 x 812 with a notch; the shell tells 0, which counts as no answer.
beforeEach(() => {
  setActivePinia(createPinia())
  document.documentElement.style.setProperty('--status-bar', '44px')
  document.documentElement.style.setProperty('--safe-bottom', '34px')
  Object.assign(window, { _dsbridge: { call: () => JSON.stringify({ data: '{"data":{"value":0}}' }) } })
})
afterEach(() => {
  document.documentElement.removeAttribute('style')
  delete (window as any)._dsbridge
})

it.each([
  // mode, status bar, navigation bar, inset above an own bar, height below the navigation bar
  ['manual', 44, 45, 44, 812 - 45],
  ['ohh5', 44, 45, 44, 812 - 45],
  ['iosh5', 35, 45, 35, 812 - 45 - 35],
  ['androidh5', 35, 45, 44, 812 - 45 - 44 + 2],
  ['plv', 0, 0, 0, 812],
])('measures for mode %s', (mode, status, bar, inset, content) => {
  useApplication().mode = mode
  expect([System.getStatusBarHeight(), System.getNavBarHeight(), System.getTopInset(), System.getVisualHeight()]).toEqual([status, bar, inset, content])
  expect([System.getSafeVisualHeight(), System.getSafeVisualHeight(0), System.getSafeVisualHeight(100)]).toEqual([content - 34, content - 34, content - 100])
})

it('counts 20 where there is no status bar', () => {
  document.documentElement.style.setProperty('--status-bar', '0px')
  useApplication().mode = 'manual'
  expect(System.getStatusBarHeight()).toBe(20)
})
