import { openToChange } from '@/platform/changes'
import type { Page } from '@/platform/pages'
import { editions, type EditionName } from './editions'
import { kinds, type KindName } from './records/kinds'

/** The routes that the pages of an edition open. */
export function pagesOf(edition: EditionName) {
  const { pages } = editions[edition]
  return {
    assetForm: `${pages}asset/deviceManageAssetAdd`,
    assetDetail: `${pages}asset/deviceManageAssetDetail`,
    assetPicker: `${pages}deviceManageSelect`,
    repairResult: `${pages}maintain/deviceManageMaintainWx`,
    // One form files the upkeep of both editions.
    recordForm: (kind: KindName) => `${kind === 'upkeep' ? editions.equipment.pages : pages}${kinds[kind].pages}Add`,
    recordDetail: (kind: KindName) => `${pages}${kinds[kind].pages}Detail`,
  }
}
export const squadPicker = '/packages/deviceManage/pages/deviceManageDaoBan'
export const placePicker = '/packages/events/eventAdd/currentLocation/currentLocation'

/** Opens a detail with its record. `changed` hears that it has changed something. */
export async function openWith(page: Page, url: string, record: object, changed: () => unknown) {
  const opened = await page.open(url, { success: changed, reload: changed })
  opened.emit('senderModel', record)
  return opened
}

/** The same for a form: without a record it files a new one. */
export async function openFormWith(page: Page, url: string, record: object | null, changed: () => unknown) {
  const listeners = { success: changed, reload: changed }
  if (record) (await openToChange(page, url, listeners)).emit('senderModel', record)
  else await page.open(url, listeners)
}
