import type { CheckCell, FilterCellDescriptor, InputCell, OptionCell } from './types'

/** A tap on an option: takes it or gives it back; of single options only the last stays. */
export function choose(cell: OptionCell | CheckCell, index: number) {
  const places = cell.selecteds ??= []
  const option = cell.options?.[index]
  const at = places.indexOf(index)
  if (cell.ismulti) {
    if (!Array.isArray(cell.value)) cell.value = []
    if (at < 0) {
      places.push(index)
      cell.value.push(option)
    } else {
      places.splice(at, 1)
      cell.value.splice(at, 1)
    }
    return
  }
  places.splice(0, places.length, ...at < 0 ? [index] : [])
  cell.value = at < 0 ? option : null
}

/** Empties a cell, with everything that the query or a later choice reads from it. */
export function resetCell(cell: FilterCellDescriptor) {
  cell.value = null
  switch (cell.type) {
    case 1:
    case 5:
      cell.selecteds = []
      break
    case 2:
    case 6:
      cell.start = cell.end = cell.startTimestamp = cell.endTimestamp = null
      break
    case 3:
      cell.timestamp = null
      break
    case 4:
      cell.optionIdx = null
      break
    case 8:
      cell.data = null
  }
}

/** Keeps a typed number to digits, one point and so many decimals. */
export function trimNumber(text: string, decimalPlaces?: InputCell['decimalPlaces']) {
  const places = decimalPlaces || 3
  if (text === '' || text === '-') return ''
  if (new RegExp(`^\\d+(\\.\\d{0,${places}})?$`).test(text)) return text
  const [whole, ...rest] = text.split('.')
  if (!rest.length) return whole.replace(/\D/g, '')
  return `${whole.replace(/\D/g, '')}.${rest.join('').replace(/\D/g, '').slice(0, places)}`
}
