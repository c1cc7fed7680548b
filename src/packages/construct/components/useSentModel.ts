import { reactive, shallowRef } from 'vue'
import { usePage } from '@/platform/pages'

/** The model that the opener sends, that very object. */
export function useSentModel<Model extends object>(message: string, begin: (model: Model) => string | undefined) {
  const page = usePage()
  const model = shallowRef<Model>()
  page.opener.on(message, ({ listItem }: { listItem: Model }) => {
    const taken = reactive(listItem) as Model
    page.title.value = begin(taken) || page.title.value
    model.value = taken
  })
  return { model }
}

/** Titles are texts, or made from the record. */
export const titleOf = <Item>(title: string | ((item: Item) => string | undefined) | undefined, item: Item) => typeof title === 'function' ? title(item) : title
