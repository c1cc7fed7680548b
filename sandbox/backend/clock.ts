/** The backend lives in the county's time zone, eight hours ahead of UTC, wherever it is played. */
export const HOUR = 3_600_000
export const DAY = 24 * HOUR
const AHEAD = 8 * HOUR

export const startOfDay = (time = Date.now()) => time - (time + AHEAD) % DAY
export const hourOf = (time: number) => new Date(time + AHEAD).getUTCHours()
/** "2026-03-09 08:30:00" */
export const timeText = (time: number) => new Date(time + AHEAD).toISOString().slice(0, 19).replace('T', ' ')
export const dayText = (time: number) => timeText(time).slice(0, 10)

/** The records reach so far back: always over this month and the two before it. */
export const SEEDED_DAYS = 93

/** A day or a time as the client writes it, with or without leading zeros; nothing for an empty one. */
export function readTime(text: unknown) {
  const [year, month = 1, day = 1, hour = 0, minute = 0, second = 0] = String(text ?? '').match(/\d+/g)?.map(Number) ?? []
  return year ? Date.UTC(year, month - 1, day, hour, minute, second) - AHEAD : undefined
}

/** Whether a time lies within two such texts, the last second included; an empty one sets no limit. */
export const between = (time: number, from: unknown, to: unknown) =>
  time >= (readTime(from) ?? -Infinity) && time < (readTime(to) ?? Infinity) + 1000
