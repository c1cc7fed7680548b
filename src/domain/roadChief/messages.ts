import { shallowRef } from 'vue'
import { appBus } from '@/platform/bus'
import { openToChange } from '@/platform/changes'
import { usePage, type Channel, type Page } from '@/platform/pages'

/** A page of the road-chief office gets its record in one message that bears the page's name. */
const hand = async (opening: Promise<Channel>, route: string, message: object) =>
  (await opening).emit(route.slice(route.lastIndexOf('/') + 1), message)

export const openNamed = (page: Page, route: string, message: object) => hand(page.open(route), route, message)
/** The same for a form, or a step, that changes the record. */
export const changeNamed = (page: Page, route: string, message: object) => hand(openToChange(page, route), route, message)

/** The opener's message, once it has come. */
export function useMessage<Message>(name: string) {
  const message = shallowRef<Message>()
  usePage().opener.once(name, (sent: Message) => { message.value = sent })
  return message
}

export const refreshLists = () => appBus.emit('RefreshData', {})
