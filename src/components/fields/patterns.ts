/** What a typed number may be: plain numbers, amounts in yuan, ten thousands or hundred millions of it, lengths, weights, percentages, days. */
export type PatternType = 'number' | 'double' | 'int' | 'money_wy' | 'money_yy' | 'money_y' | 'km' | 'm' | 'kg' | 'bfb' | 'bfb100' | 'day'

const upTo = (places: number) => new RegExp(`^\\d*(?:\\.\\d{0,${places}})?$`)

/** Each lets pass what further keys can still make a number of its kind: "12.", ".5", "00", "-". */
const typing: Record<PatternType, RegExp> = {
  number: /^\d*$/,
  double: /^-?\d*(?:\.\d*)?$/,
  int: /^\d*$/,
  money_y: upTo(2),
  money_wy: upTo(6),
  money_yy: upTo(10),
  km: upTo(3),
  m: upTo(3),
  kg: upTo(3),
  bfb: upTo(2),
  bfb100: upTo(2),
  day: upTo(1),
}

export const mayType = (type: PatternType, text: string) => typing[type].test(text)

export function isComplete(type: PatternType, text: string) {
  if (!mayType(type, text)) return false
  // Plain digits may be a code, and begin with a zero.
  if (type === 'number') return true
  return /^-?(?:0|[1-9]\d*)(?:\.\d+)?$/.test(text) && (type !== 'bfb100' || Number(text) <= 100)
}

/** The keypad of a number field still lets other signs in by pasting or a real keyboard. */
export const fitsKeypad = (inputType: string | undefined, text: string) =>
  inputType === 'number' ? /^-?\d*$/.test(text) : inputType === 'digit' ? /^-?\d*\.?\d*$/.test(text) : true

/** Signs that the backend can't store: emoji, and control characters other than blanks and line ends. */
export const withoutForbidden = (text: string) =>
  text.replace(/(?![\t\n\r])\p{Cc}|\p{Emoji_Presentation}|\p{Co}|\p{Cs}|\u200d|\ufe0f/gu, '')
