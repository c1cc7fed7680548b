import { computed, ref } from 'vue'
import { BridgeConstant, DETAIL_TYPE_DAILY, DETAIL_TYPE_DAY, DETAIL_TYPE_NIGHT, DETAIL_TYPE_OFTEN } from '@/core/BridgeConstant'
import { numberIn, sameCode } from '@/core/text/codes'

export type MenuCode = number | string | null | undefined

/** What the menu of an entry page says about its inspections. */
export interface KindSwitches {
  isOften?: boolean
  /** The user switches between day and night. */
  isDail?: boolean
  /** Fixed to day or night; 0 for neither. */
  detai?: number
}

const menus = [
  { code: 108811, kind: DETAIL_TYPE_DAY },
  { code: 108812, kind: DETAIL_TYPE_NIGHT },
  { code: 108813, kind: DETAIL_TYPE_OFTEN },
  { code: 108814, kind: DETAIL_TYPE_DAILY },
]
export const shifts = [DETAIL_TYPE_DAY, DETAIL_TYPE_NIGHT].map(kind => ({ kind, name: BridgeConstant.getDetailTypeName(kind) }))

/** A menu that names neither day nor night leaves `detai` as it was. */
export function switchesOf(menuUrl: MenuCode, detai = 0): Required<KindSwitches> {
  const kind = menus.find(({ code }) => sameCode(code, menuUrl))?.kind
  return {
    isOften: kind === DETAIL_TYPE_OFTEN,
    isDail: kind === DETAIL_TYPE_DAILY,
    detai: shifts.find(shift => shift.kind === kind)?.kind ?? detai,
  }
}

export const kindToStart = ({ isOften, isDail, detai = 0 }: KindSwitches) => isOften ? DETAIL_TYPE_OFTEN : isDail ? DETAIL_TYPE_DAILY : detai

/** Word and menu of a running inspection's kind; every unknown one is a daily inspection. */
export const menuOfKind = (detailType: unknown) => ({
  word: BridgeConstant.getDetailTypeName(detailType) || '日常',
  menuUrl: (menus.find(({ kind }) => sameCode(kind, detailType)) ?? menus[3]).code,
})

/** An event that is reported on the way has the code of its inspection's menu plus 20. */
export function eventMenuCode(menuUrl: MenuCode) {
  const code = numberIn(menuUrl)
  return code && String(code).includes('1088') ? String(code + 20) : null
}

/** The kind that a list shows: the menu's, else the `shift` that the user has chosen. */
export function useKind(switches: KindSwitches) {
  const shift = ref(DETAIL_TYPE_DAY)
  return {
    shift,
    kind: computed(() => switches.isOften ? DETAIL_TYPE_OFTEN : switches.detai || shift.value),
    switchable: computed(() => !!switches.isDail && !switches.isOften),
  }
}
