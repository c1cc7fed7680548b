const digits = '零一二三四五六七八九'
const units = ['', '十', '百', '千']

/** 105 → 一百零五; what is no whole number from 0 to 9999 stays as it is. */
export function toChineseNumeral<T>(n: T): T | string {
  const value = Number(n)
  if (n === '' || n === null || !Number.isInteger(value) || value < 0 || value > 9999) return n
  if (value === 0) return '零'
  return [...String(value)].reverse()
    .reduce((text, digit, place) => digit === '0' ? `零${text}` : digits[Number(digit)] + units[place] + text, '')
    .replace(/零+/g, '零').replace(/零$/, '').replace(/^一十/, '十')
}
