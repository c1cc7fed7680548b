import { shallowRef } from 'vue'
import { appBus } from '@/platform/bus'
import { usePage, type Page } from '@/platform/pages'

/** A page of the road-chief office gets its record in one message that bears the page's name. */
export async function openNamed(page: Page, route: string, message: object) {
  const opened = await page.open(route)
  opened.emit(route.slice(route.lastIndexOf('/') + 1), message)
}

/** The opener's message, once it has come. */
export function useMessage<Message>(name: string) {
  const message = shallowRef<Message>()
  usePage().opener.once(name, (sent: Message) => { message.value = sent })
  return message
}

export const refreshLists = () => appBus.emit('RefreshData', {})
