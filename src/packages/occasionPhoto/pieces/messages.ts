import { changeNamed, openNamed, useMessage } from '@/domain/roadChief/messages'
import type { Page } from '@/platform/pages'

export { refreshLists } from '@/domain/roadChief/messages'

export interface Handed<Record> { detail: Record; /** Pages to go back after a save. */ delta?: number }

export const routeOf = (name: string) => `/packages/occasionPhoto/pages/${name}`
export const openWith = <Record>(page: Page, name: string, message: Handed<Record>) => openNamed(page, routeOf(name), message)
/** The same for a form that changes the record. */
export const changeWith = <Record>(page: Page, name: string, message: Handed<Record>) => changeNamed(page, routeOf(name), message)
export const useHanded = <Record>(name: string) => useMessage<Handed<Record>>(name)
