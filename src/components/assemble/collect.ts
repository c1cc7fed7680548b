import { getUserInfo } from '@/core/user'
import { toast } from '@/platform/messages'
import type { AssembleAddDescriptor, UploadRow } from './types'

const isUpload = (row: AssembleAddDescriptor): row is UploadRow => [12, 14, 102].includes(row.type)

/** What is said when the required value is missing. */
const tipOf = ({ type, label = '', placeholder, requireTip }: AssembleAddDescriptor) =>
  requireTip || placeholder || (type === 2 || type === 3 ? '请输入' : '请选择') + label

/** What a row has before anybody touches it. */
export function beginRow(row: AssembleAddDescriptor) {
  if (isUpload(row)) {
    row.files ??= []
    row.urls ??= String(row.value ?? '')
  }
  if (row.type === 4 && !row.value) {
    const { areaName, areaid, level } = getUserInfo()
    Object.assign(row, { value: areaName, areaid, level })
  }
}

function isFilled(row: AssembleAddDescriptor) {
  if (isUpload(row)) return !!(row.files?.length || (row.urls ?? row.value))
  // A place without a known address is still a place.
  return !!(row.value || (row.type === 13 && row.mapAxis))
}

function fieldsOf(row: AssembleAddDescriptor): Record<string, any> {
  const { key, value } = row
  if (row.keyFun) return row.keyFun(row as never) ?? {}
  if (!key) return {}
  if (isUpload(row)) return { [key]: row.files ?? [], ...row.key2 && { [row.key2]: row.urls ?? value ?? '' } }
  return row.type === 4 ? { [key]: value, areaid: row.areaid } : { [key]: value }
}

/**
 * What a form sends: the fields of the edited record, and over them what each row gives. Nothing when a shown row lacks its
 * value or a file can't be read; the user has been told.
 */
export async function collectAssembleForm(adds: AssembleAddDescriptor[], item?: Record<string, any> | null): Promise<Record<string, any> | undefined> {
  const missing = adds.find(row => (row.show ?? true) && ((row.require && !isFilled(row)) || row.checkFun?.(row as never) === false))
  if (missing) {
    missing.seeFun?.()
    return void toast(tipOf(missing))
  }
  try {
    // One after the other: a phone has no memory for everything at once.
    for (const row of adds) if (isUpload(row)) await row.readFun?.()
  } catch {
    return
  }
  return Object.assign({ ...item }, ...adds.map(fieldsOf))
}
