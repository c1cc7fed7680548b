import { openToChange } from '@/platform/changes'
import { openPage, topPage, type Listeners } from '@/platform/pages'
import type { ListModel } from './types'

const assemble = { add: '/packages/construct/components/AssembleAdd', detail: '/packages/construct/components/AssembleDetail' }

/**
 * Opens a page of the list with the record that it is about, null for a new one, and reloads the list when that page
 * says so. The assemble pages read the whole model instead.
 */
export async function openFromList<Row>(model: ListModel<Row>, kind: 'add' | 'edit' | 'detail', row: Row | null, reload: () => void) {
  const open = (url: string, listeners: Listeners) => kind === 'edit' ? openToChange(topPage()!, url, listeners) : openPage(url, listeners)
  const own = { add: model.addUrl, edit: model.editUrl || model.addUrl, detail: model.detailUrl }[kind]
  if (own) {
    const page = await open(own, { reload })
    page.emit('senderModel', { item: row, options: model.h5Options, datas: model.datas })
  } else if (kind === 'detail' ? model.isAssembleDetail : model.isAssembleAdd) {
    const page = await open(kind === 'detail' ? assemble.detail : assemble.add, { reload })
    model.item = row
    page.emit(kind === 'detail' ? 'assembleDetail' : 'assembleAdd', { listItem: model })
  }
}
