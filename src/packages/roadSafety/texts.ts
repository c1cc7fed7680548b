export const DAY = 'YYYY-MM-DD'

/** A word in its colour, with or without a ground. */
export interface Tag { text: string; color: string; background?: string }
export const tinted = (text: string, color: string): Tag => ({ text, color, background: `${color}18` })

/** The state of a sale or a danger, which is open or done. */
export const stateTag = (text: string, open: boolean) => tinted(text, open ? '#D9001B' : '#4B7902')

export const vehicleTags: Tag[] = [
  { text: '正常', color: '#00a25b', background: '#ceebdf' },
  { text: '异常', color: '#e1a25d', background: '#ffeac5' },
  { text: '报废', color: '#ed4837', background: '#fbdad8' },
]
