import type { LedMessage } from '../../records'

export interface LedOption { label: string; value: string | number }

/** The choices of a message, each from a dictionary. `usual` is preset where the dictionary has an entry of that name. */
export const ledPickers = [
  { key: 'fontSize', label: '字体大小', dictionary: 'led_font_size', usual: { label: '24', value: 24 } },
  { key: 'fontColor', label: '字体颜色', dictionary: 'led_font_color', usual: { label: '绿色', value: '绿色' } },
  { key: 'inType', label: '显示效果', dictionary: 'led_in_type', usual: { label: '向上连移', value: '向上连移' } },
] as const
export type LedPicker = typeof ledPickers[number]

export interface LedForm extends Partial<Record<LedPicker['key'], LedOption>> { speed: string; text: string }

/** The message for these boards, or the first thing that speaks against it. */
export function ledMessage(ids: number[], { text, fontSize, fontColor, inType, speed }: LedForm): LedMessage | string {
  if (!text) return '请输入内容'
  if (!fontSize?.value) return '请选择字体大小'
  if (!fontColor?.value) return '请选择字体颜色'
  if (!inType?.value) return '请选择显示效果'
  if (!speed) return '请选择移动速度'
  const inSpeed = Number.parseFloat(speed)
  if (Number.isNaN(inSpeed)) return '移动速度必须是数字'
  if (inSpeed < 1 || inSpeed > 255) return '移动速度可输入范围1-255'
  return { ids, statue: 1, textContent: text, fontSize: fontSize.value, fontColor: fontColor.value, inType: inType.value, inSpeed }
}
