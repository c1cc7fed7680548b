import type { CSSProperties } from 'vue'

export type ColorType = 'grey' | 'cp' | 'red' | 'green' | 'yellow'
export const tagColors: Record<ColorType, string> = { grey: '#8A94A6', cp: '#2E5BFE', red: '#ED4837', green: '#17A673', yellow: '#F38F0D' }
export const tagColor = (type?: string) => tagColors[type as ColorType] as string | undefined

/** A status and its colour, as cards and detail headers show it. */
export interface StatusTag { name: string; colorType: ColorType | (string & {}) }
/** A small tag beside a title: "solid" on its colour, "hole" outlined. */
export interface TagItem { name: string; color?: string; type?: 'solid' | 'hole' }

export interface TagLook { type?: string; colorType?: string; color?: string; borderClass?: string; colorClass?: string }

const hole = (color: string): CSSProperties => ({ color, borderColor: color, background: '#fff' })
const solid = (color: string): CSSProperties => ({ color: '#fff', background: color })

/** Colours of a text tag; classes of its own hold over a colour type, an explicit colour over both. */
export function tagStyle({ type, colorType, color, borderClass, colorClass }: TagLook): CSSProperties {
  const draw = type === 'hole' ? hole : solid
  if (color && type) return draw(color)
  if (colorClass) return borderClass ? {} : { color: '#fff' }
  const known = tagColor(colorType)
  return known && type ? draw(known) : {}
}
