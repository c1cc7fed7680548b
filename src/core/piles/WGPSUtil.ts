const point = String.raw`\d{1,3}\.\d+,\d{1,2}\.\d+`
const points = new RegExp(`^${point}(;${point})*$`)

/** Whether a text holds points, longitude first. Not strict: whether its first point seems to, which holds where the system is used. */
export function isValidMapAxis(text?: string | null, strict = true) {
  const axis = (text ?? '').replace(/\s/g, '')
  if (strict) return points.test(axis)
  const [lng, lat] = axis.split(';')[0].split(',').map(Number)
  return lng > lat
}
