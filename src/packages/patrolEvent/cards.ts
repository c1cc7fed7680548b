/*
 * Translates between the stored findings of a bridge check and the cards of its form. `cardOf`
 * makes a card from a finding, `templateCard` makes an empty one for a component not examined yet,
 * and `detailOf` turns the card back into what is sent.
 */
import type { FormCard, MediaField, TextField } from '@/components/form/types'
import type { BridgeStructure, ExaminedStructure } from './BridgeApi'
import { sentMedia, storedMedia } from './mediaFields'

const NORMAL = { name: '正常', value: 1 }
const ABNORMAL = { name: '异常', value: 2 }

/**
 * `cardOf` writes the fields in this order and `detailOf` reads them by position, so both must
 * change together.
 */
type CardFields = [damageType: TextField, damageScope: TextField, advise: TextField, pictures: MediaField]

/** The card of a component, with what was found there before. */
export function cardOf(detail: ExaminedStructure): FormCard {
  const { partName, damageType, damageScope, advise, pictureOssId } = detail
  const adds: CardFields = [
    { type: 1, label: '缺损类型', value: damageType, require: true, requireTip: '请完善缺损类型' },
    { type: 1, label: '缺损范围', value: damageScope },
    { type: 1, label: '保养措施意见', value: advise },
    { type: 8, label: '图片', value: storedMedia(pictureOssId), isRow: true },
  ]
  // A single filled field is enough: a finding with nothing but a picture opens as "异常", one with
  // four empty fields as "正常".
  const verdict = damageType || damageScope || advise || pictureOssId ? ABNORMAL : NORMAL
  return { head: { label: partName, columns: [NORMAL, ABNORMAL], value: verdict, choice: true }, showCellName: ABNORMAL.name, adds, data: detail }
}

export const templateCard = ({ id, name }: BridgeStructure) => cardOf({ structureId: id, partName: name })

/** What a card sends. One that says "正常" sends nothing of what was typed into it. */
export function detailOf({ head, adds, data }: FormCard): ExaminedStructure {
  const [damageType, damageScope, advise, pictures] = adds as CardFields
  const isAbnormal = head.value?.name === ABNORMAL.name
  const typed = ({ value }: TextField) => isAbnormal ? String(value ?? '') : ''
  // `data` is spread first, so the further fields of a stored finding go back while these four are
  // replaced. A card turned to "正常" thus sends empty texts over its earlier finding.
  return { ...data, damageType: typed(damageType), damageScope: typed(damageScope), advise: typed(advise), pictureOssId: isAbnormal ? sentMedia(pictures) : '' }
}
