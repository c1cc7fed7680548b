import { ref, shallowRef } from 'vue'
import type { ContactCard } from '@/core/contacts/cards'
import { ContactApi } from '@/core/contacts/ContactApi'
import { latestOnly } from '@/platform/latest'
import type { Place } from './useAreaDirectory'

/** Looks for people of an area on the server. Only the latest search's answer is shown; clearing drops it too. */
export function usePeopleSearch() {
  /** Nothing until the first answer. */
  const people = shallowRef<ContactCard[]>()
  const fault = ref('')
  const latest = latestOnly()

  function clear() {
    latest.drop()
    people.value = undefined
    fault.value = ''
  }
  async function search({ areaId, name }: Place, keyWord: string) {
    clear()
    try {
      const { code, desc, data } = await latest(ContactApi.searchContacts({ paramAreaid: areaId, keyWord, areaName: name }))
      if (code === 200) people.value = data
      else fault.value = desc || '搜索失败'
    } catch {
      fault.value = '搜索失败'
    }
  }
  return { people, fault, search, clear }
}
