import type { AddDescriptor } from './types'

function isEmpty(value: unknown) {
  if (typeof value === 'string') return !value.trim()
  return Array.isArray(value) ? !value.length : !value
}

/** What speaks against sending a field whose kind has no check of its own; nothing when it may go. */
export function objection(field: AddDescriptor): string | undefined {
  if (!field.require || field.disabled) return
  if (field.type === 13) {
    if (!field.handler?.length) return '请选择处理人'
    return field.deadline ? undefined : '请选择完成截止日期'
  }
  // What will really be sent counts, not what the field started with.
  const filled = field.type === 8 ? field.files?.length || field.picUrl
    : field.type === 16 ? field.files?.length || field.fileUrl
      : field.type === 9 ? field.files?.length
        : !isEmpty(field.value)
  if (filled) return
  const verb = field.type === 14 ? '请选择' : field.type === 8 ? '请上传' : '请完善'
  return field.requireTip || field.placeholder || verb + (field.label ?? '')
}
