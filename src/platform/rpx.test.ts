/*
 * Measures a mounted fixture in the browser, then calls the conversion helpers directly.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { createApp } from 'vue'
import { length, rpx, rpxToPx } from './rpx'
import Fixture from './Rpx.fixture.vue'

test('750 layout units are the width of the page, wherever they are written', () => {
  createApp(Fixture).mount(document.body.appendChild(document.createElement('div')))
  const width = (id: string) => page.getByTestId(id).element().getBoundingClientRect().width
  expect([width('fixed'), width('bound'), width('class')]).toEqual([375, 187.5, 75])
  // Holds only in a window 375 pixels wide: 150 * 375 / 750 = 75.
  expect(rpxToPx(150)).toBe(75)
  // A bare number counts as layout units even as text; "px" and "%" pass through unchanged.
  expect([length(30), length('30rpx'), length('30'), length('12px 30rpx'), length('50%'), length('')]).toEqual([rpx(30), rpx(30), rpx(30), `12px ${rpx(30)}`, '50%', undefined])
})
