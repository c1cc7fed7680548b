/**
 * Turns a tag's colour into an inline style: `coloursOf` finds background, text and border, and
 * `patrolTagStyle` uses the background only for a hollow tag and the border only for the others.
 */
export interface PatrolTag {
  label: string
  /** A name of the palette, or "#" and six hexadecimal digits. */
  color?: string
  /** Filled with its tint and without a border. */
  hollow?: boolean
}

const palette: Record<string, [background: string, text: string, border: string]> = {
  green: ['#e8f5e9', '#2e7d32', '#c8e6c9'],
  blue: ['#e3f2fd', '#1565c0', '#90caf9'],
  red: ['#ffebee', '#c62828', '#ffcdd2'],
  orange: ['#fff3e0', '#ef6c00', '#ffe0b2'],
  gray: ['#f5f5f5', '#757575', '#e0e0e0'],
}

/**
 * "#2e7d32" becomes 46, 125, 50 with opacity 0.15 and 0.6; "#fff" and "pink" fall back to gray.
 */
function coloursOf(color = 'gray') {
  if (!/^#[\da-f]{6}$/i.test(color)) return palette[color] ?? palette.gray
  const rgb = [1, 3, 5].map(at => Number.parseInt(color.slice(at, at + 2), 16)).join(', ')
  return [`rgba(${rgb}, 0.15)`, color, `rgba(${rgb}, 0.6)`]
}

export function patrolTagStyle({ color, hollow }: PatrolTag) {
  const [background, text, border] = coloursOf(color)
  return hollow ? { background, color: text, border: 'none' } : { background: '#ffffff', color: text, border: `1px solid ${border}` }
}
