/*
 * Turns the row templates into live rows and links them, so that one choice fills or limits
 * others. `keynoteRows` settles the area before it sets up the library lookup, which reads the
 * area's code; the types arrive later without holding up the form. The helpers share one array of
 * rows and change its rows in place.
 */
import { watch } from 'vue'
import type { AreaRow } from '@/components/assemble/types'
import { dataOf } from '@/core/request'
import { getUserInfo } from '@/core/user'
import { constructApi } from '../../constructApi'
import { codeOf, optionRowOf, rowOf, rowsFor, whenChanged, type Field } from '../../pieces/fields'
import { offerProjects } from '../../pieces/projectChoice'
import { worksClasses } from '../../records'
import type { KeynoteRecord, LibraryProject } from '../../siteRecords'
import { keynoteFields } from './keynoteFields'

/** The rows that a project of the library fills, and from which of its fields. */
const fromLibrary = { buildYear: 'early10', investTotal: 'money01', investPlan: 'early08', startTime: 'buildy01' } as const

/**
 * A failed or empty answer leaves the built-in options in place. Only a new form gets a default,
 * and `||=` spares a type that the user chose while the request was under way.
 */
async function offerTypes(rows: Field[], isNew: boolean) {
  const types = await dataOf(constructApi.getKeynoteTypeList())
  if (!types?.length) return
  const row = optionRowOf(rows, 'projectType')
  row.options = types
  if (isNew) row.value ||= types[0]
}

function followArea(rows: Field[], item?: KeynoteRecord | null) {
  const user = getUserInfo()
  const area = Object.assign(rowOf(rows, 'areaName') as AreaRow, { value: item?.areaName || user.areaName, areaid: item?.areaid ?? user.areaid })
  // By the id, for two areas may have one name.
  watch(() => area.areaid, (areaid) => { rowOf(rows, 'areaid').value = String(areaid ?? '') }, { immediate: true })
}

/**
 * `ask` reads nature and area when it is called, so a request carries the values of that moment. A
 * chosen name found among the options overwrites the four library rows: a `money01` of 320.5
 * becomes the text "320.5", and a missing field empties its row. A name that is not found leaves
 * them alone.
 */
function followLibrary(rows: Field[]) {
  const [nature, name] = [optionRowOf(rows, 'projectValue'), optionRowOf(rows, 'projectName')]
  const ask = () => constructApi.getKeynoteProjectList({ typeTwo: codeOf(worksClasses, nature.value)!, areaid: String(rowOf(rows, 'areaid').value) })
  offerProjects(nature, name, ask, 'error')
  whenChanged(rows, ['projectName'], () => {
    const project = (name.options as LibraryProject[]).find(({ projectName }) => projectName === name.value)
    if (project) for (const [key, from] of Object.entries(fromLibrary)) rowOf(rows, key).value = String(project[from] ?? '')
  })
}

/** The live rows of the form, for a key project or for a new one. */
export function keynoteRows(item?: KeynoteRecord | null) {
  const rows = rowsFor(keynoteFields, item)
  // The axis has no row of its own but is sent by the `keyFun` of the address row. Without this
  // line, an edit that leaves the place alone would lose the stored axis.
  Object.assign(rowOf(rows, 'address'), { mapAxis: item ? item.mapAxis : '' })
  followArea(rows, item)
  followLibrary(rows)
  void offerTypes(rows, !item)
  return rows
}
