/*
 * Maps a record's `dataType`, given as number or text, to its level and colours through one fixed
 * table.
 */
import { sameCode } from '@/core/text/codes'

/** The levels of a demonstration county; `value` is a record's `dataType`. */
export const dataTypes = [
  { name: '国家级', value: 1, color: '#F38F0D', background: '#FDE7CC' },
  { name: '省级', value: 2, color: '#00A25B', background: '#CEEBDF' },
  { name: '否', value: 3, color: '#ED4837', background: '#FBDAD7' },
]

export const dataTypeOf = (code: unknown) => dataTypes.find(({ value }) => sameCode(value, code))

/**
 * A code outside the table still gets colours: near-black on opaque white.
 */
export const BeautifulVillUtil = {
  getDataTypeColor: (code: unknown) => dataTypeOf(code)?.color ?? '#131313',
  getDataTypeBackground: (code: unknown) => dataTypeOf(code)?.background ?? '#ffffffff',
}
