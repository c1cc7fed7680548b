import { pageBus } from '@/platform/bus'
import type { Page } from '@/platform/pages'

type PatrolPage = 'dailyPatrolRecordTab' | 'dailPatrolAdd' | 'dailPatrolSubDetail' | 'dailyPatrolRecordDetail'

/** Opens another page of the patrol, with a message or without. Its "reload" is passed on to all lists. */
export async function openPatrolPage(page: Page, name: PatrolPage, message?: object, as: 'senderModel' | 'subModel' = 'senderModel') {
  const opened = await page.open(`/packages/slope/pages/dailyPatrol/${name}`, { reload: () => pageBus.emit('reload') })
  if (message) opened.emit(as, message)
}
