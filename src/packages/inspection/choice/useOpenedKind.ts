import { reactive } from 'vue'
import { DETAIL_TYPE_DAILY } from '@/core/BridgeConstant'
import { usePage } from '@/platform/pages'
import type { MenuCode } from '../kinds'

/** Patrol kind and menu code, as the entry page tells them to a route choice. */
export function useOpenedKind() {
  const { opener } = usePage()
  const opened = reactive({ detailType: DETAIL_TYPE_DAILY, menuUrl: null as MenuCode })
  opener.on('detailType', (kind: number) => { opened.detailType = kind })
  opener.on('menuUrl', (code: MenuCode) => { opened.menuUrl = code })
  return opened
}
