import { sprintf } from 'sprintf-js'

/** Minutes and seconds; the minutes go on beyond an hour: 4,000 seconds are 66:40. */
export function clockText(seconds: number) {
  const whole = Math.max(0, Math.floor(seconds) || 0)
  return sprintf('%02d:%02d', Math.floor(whole / 60), whole % 60)
}
