const picture = (name: string) => `/packages/maintainVehicle/static/icon_kv_sc_${name}.png`

/** The command of each direction, and the pad while it is pressed there. */
export const directions = {
  up: { code: 1, picture: picture('up') },
  down: { code: 2, picture: picture('down') },
  left: { code: 3, picture: picture('z') },
  right: { code: 4, picture: picture('y') },
}
export const padAtRest = picture('nor')
export type PtzDirection = keyof typeof directions

/** Of a touch so far right of and below the pad's centre. A diagonal counts as vertical. */
export function directionOf(dx: number, dy: number): PtzDirection {
  if (Math.abs(dx) > Math.abs(dy)) return dx > 0 ? 'right' : 'left'
  return dy > 0 ? 'down' : 'up'
}
