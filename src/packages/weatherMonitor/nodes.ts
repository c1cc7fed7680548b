import type { WeatherNode } from './WeatherMonitorApi'

export const hasTwoValues = (node: WeatherNode) => node.temName !== node.humName

export const withUnit = (name?: string | null, unit?: string | null) => `${name || '-'}${unit ? `（${unit}）` : ''}`

/** The one or two values of a node, with the field that holds each in a row of its history. */
export const valuesOf = (node: WeatherNode) => [
  { caption: withUnit(node.temName, node.temUnit), value: node.temValueStr, field: 'temStr' as const },
  ...hasTwoValues(node) ? [{ caption: withUnit(node.humName, node.humUnit), value: node.humValueStr, field: 'humStr' as const }] : [],
]
