import { ref, type InjectionKey, type StyleValue } from 'vue'
import { toast } from '@/platform/messages'

/** What every field of a form takes. */
export interface FieldSettings {
  label?: string
  /** A grey remark after the label. */
  labelTip?: string
  require?: boolean
  /** Said when a required field is empty, in place of the usual words. */
  requireTip?: string
  placeholder?: string
  /** The unit after the value. */
  inputRText?: string
  isEdit?: boolean
  disabled?: boolean
  /** A line below the row. */
  divline?: boolean
}

/** Style of the labels below, given by a form whose rows bring their own. */
export const labelStyle: InjectionKey<() => StyleValue> = Symbol('label style')

/** Tells whether the field may be sent; asked silently, it neither marks itself nor speaks. */
export type FieldCheck = (silent?: boolean) => boolean | void | Promise<boolean | void>

/** The mark of a field that was refused. It goes with the next input or choice. */
export function useRefusal() {
  const failing = ref(false)
  function refuse(text: string, silent = false) {
    if (!silent) {
      failing.value = true
      toast(text)
    }
    return false
  }
  return { failing, refuse }
}
