import { page } from 'vitest/browser'
import { openClient } from '@/testing/client'
import { settled, swipe as swipeRow } from '@/testing/screen'
import { routeOf } from './messages'

export * from '@/testing/office'

/** Taps a button that lies behind the row with this text. */
export const swipe = (text: string, action: string) => swipeRow(page.getByRole('article').filter({ hasText: text }), action)

export async function openList(account: string, name: string) {
  await openClient(account, routeOf(name))
  await settled()
}
