/** A length in layout units, 750 to the page's width, for styles that a model hands over. */
export const rpx = (n: number) => `calc(${n} * var(--rpx))`

/** The same in CSS pixels, where a number is needed (a map, a canvas, a measured place). */
export const rpxToPx = (n: number) => n * Math.min(window.innerWidth, 540) / 750

/** A length as models write it: "30rpx", "50%", "12px", or a bare number of layout units. */
export function length(value: string | number | undefined) {
  if (value === undefined || value === '') return undefined
  if (typeof value === 'number' || /^-?[\d.]+$/.test(value)) return rpx(Number(value))
  return value.replace(/(-?[\d.]+)r?px\b/g, (whole, n) => whole.includes('rpx') ? rpx(Number(n)) : whole)
}

/** A style as models write it, with lengths in layout units: a text or a record. */
export type GivenStyle = string | Record<string, string | number | undefined>
export const styleOf = (style?: GivenStyle | null) => typeof style === 'object' && style
  ? Object.fromEntries(Object.entries(style).map(([name, value]) => [name, typeof value === 'string' && value.includes('rpx') ? length(value) : value]))
  : length(style ?? undefined)
