import type { StyleValue } from 'vue'
import { length, styleOf } from '@/platform/rpx'
import type { RowLook } from './types'

/** The cards' colour is a variable, so that whatever draws a row takes the row's own. */
export const rowStyle = ({ bgColor, margin, css }: RowLook): StyleValue => [bgColor ? { 'background': bgColor, '--c-card': bgColor } : undefined, { margin: length(margin) }, styleOf(css)]
export const labelLook = ({ labelColor, labelCss }: RowLook): StyleValue => [{ color: labelColor }, styleOf(labelCss)]
