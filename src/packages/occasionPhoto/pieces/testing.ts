import { openClient } from '@/testing/client'
import { settled } from '@/testing/screen'
import { routeOf } from './messages'

export * from '@/testing/office'
export { swipe } from '../notice/testing'

export async function openList(account: string, name: string) {
  await openClient(account, routeOf(name))
  await settled()
}
