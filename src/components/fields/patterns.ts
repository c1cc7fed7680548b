/** What a typed number may be: plain numbers, amounts in yuan, ten thousands or hundred millions of it, lengths, weights, percentages, days. */
export type PatternType = 'number' | 'double' | 'int' | 'money_wy' | 'money_yy' | 'money_y' | 'km' | 'm' | 'kg' | 'bfb' | 'bfb100' | 'day'

const whole = '(?:0|[1-9]\\d*)'
const upTo = (places: number | '') => new RegExp(`^${whole}(?:\\.\\d{0,${places}})?$`)

/** Each lets a number pass that is still being typed ("12."). */
const typing: Record<PatternType, RegExp> = {
  number: /^\d*$/,
  double: upTo(''),
  int: new RegExp(`^${whole}$`),
  money_y: upTo(2),
  money_wy: upTo(6),
  money_yy: upTo(10),
  km: upTo(3),
  m: upTo(3),
  kg: upTo(3),
  bfb: upTo(2),
  bfb100: /^(?:100(?:\.0{0,2})?|[1-9]?\d(?:\.\d{0,2})?)$/,
  day: upTo(1),
}

export const mayType = (type: PatternType, text: string) => typing[type].test(text)
export const isComplete = (type: PatternType, text: string) => mayType(type, text) && !text.endsWith('.')

/** The keypad of a number field still lets other signs in by pasting or a real keyboard. */
export const fitsKeypad = (inputType: string | undefined, text: string) =>
  inputType === 'number' ? /^-?\d*$/.test(text) : inputType === 'digit' ? /^-?\d*\.?\d*$/.test(text) : true

/** Signs that the backend can't store: emoji, and control characters other than blanks and line ends. */
export const withoutForbidden = (text: string) =>
  text.replace(/(?![\t\n\r])\p{Cc}|\p{Emoji_Presentation}|\p{Co}|\p{Cs}|\u200d|\ufe0f/gu, '')
