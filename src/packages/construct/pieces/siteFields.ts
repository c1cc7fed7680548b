import { timeText } from '@/core/text/TimeUtil'
import type { Reported } from '../siteRecords'
import type { Field } from './fields'

/** Where a work or a project under construction lies; both forms send it alike. */
export const siteArea: Field = { type: 4, label: '所属区划', require: true, keyFun: ({ areaid }) => ({ selectArea: areaid }) }
export const siteRoute = (label: string): Field => ({
  type: 11, label, placeholder: `请选择${label}`, require: true, isSelectRoad: false, keyFun: ({ value, rdPathCode }) => ({ rdPathName: value, rdPathCode }),
})
export const sitePlace = (label: string): Field => ({
  type: 13, label, placeholder: `请选择${label}`, require: true, keyFun: ({ value, mapAxis }) => ({ position: value, mapAxis }),
})

/** With a year of two digits. */
export const reportTime = ({ createTime }: Reported) => timeText(createTime).slice(2) || '-'
