import { shallowRef } from 'vue'
import { appBus } from '@/platform/bus'
import { usePage, type Page } from '@/platform/pages'

/** A page gets its record in one message that bears the page's name. */
export interface Handed<Record> { detail: Record; /** Pages to go back after a save. */ delta?: number }

export const routeOf = (name: string) => `/packages/occasionPhoto/pages/${name}`

export async function openWith<Record>(page: Page, name: string, message: Handed<Record>) {
  const opened = await page.open(routeOf(name))
  opened.emit(name, message)
}

/** The opener's message, once it has come. */
export function useHanded<Record>(name: string) {
  const message = shallowRef<Handed<Record>>()
  usePage().opener.once(name, (sent: Handed<Record>) => { message.value = sent })
  return message
}

export const refreshLists = () => appBus.emit('RefreshData', {})
