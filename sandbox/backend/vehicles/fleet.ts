import { DAY, HOUR, startOfDay } from '../clock.ts'
import { metres } from '../lines.ts'
import type { Point, World } from '../world.ts'

/**
 * Where a vehicle is follows from the time alone, so that list, figures, tracks and alarms agree at any hour.
 * On duty it goes up and down its route, and stands for the last quarter of every hour.
 */
export interface Vehicle {
  deviceId: string; mobileNo: string; plateNo: string; kind: string; townId: number; townName: string
  /** "always": round the clock. "days": from 8 to 17, and it rests today. "never": new, and has never told its position. */
  duty: 'always' | 'days' | 'never'
  /** In km/h. */
  speed: number
  line: Point[]
  /** The metres from the start of the line to each of its points. */
  marks: number[]
}

export const DEPARTMENT = '12'
const DRIVES = 0.75 * HOUR
const kinds = ['巡查车', '清扫车', '洒水车', '综合养护车']
const shifts = { always: [0, DAY], days: [8 * HOUR, 17 * HOUR], never: [0, 0] }

export const vehiclesOf = (world: World) => world.table('vehicles', ({ routes, sections }) => routes.slice(0, 12).map(({ code }, i): Vehicle => {
  const own = sections.filter(section => section.rdPathCode === code)
  const line = own.flatMap((section, at) => section.line.slice(at ? 1 : 0))
  let walked = 0
  return {
    deviceId: `YH${2301 + i}`, mobileNo: `0139901230${String(i + 1).padStart(2, '0')}`, plateNo: `澜A·${6021 + i * 137}${'YHLQ'[i % 4]}`,
    kind: kinds[i % 4], townId: own[0].townId, townName: own[0].townName,
    duty: i === 11 ? 'never' : i % 3 === 2 ? 'days' : 'always', speed: 24 + i * 7 % 20,
    line, marks: line.map((point, at) => walked += at ? metres(line[at - 1], point) : 0),
  }
}))

export const isOnline = (vehicle: Vehicle) => vehicle.duty === 'always'

/** When the engine went on and off on the day of this time; a shift that goes on ends now. */
export function shiftOn(vehicle: Vehicle, time: number) {
  const day = startOfDay(time)
  const [from, to] = shifts[vehicle.duty].map(offset => day + offset)
  const last = isOnline(vehicle) ? Date.now() : startOfDay()
  return from < to && from <= last ? { from, to: Math.min(to, last) } : undefined
}

/** How much of a shift's first milliseconds it has driven. */
export const drivenIn = (span: number) => Math.floor(span / HOUR) * DRIVES + Math.min(span % HOUR, DRIVES)
export const drivesAt = (time: number) => time % HOUR <= DRIVES

/** Its place and compass heading at a time within a shift. */
export function whereAt({ duty, speed, line, marks }: Vehicle, time: number) {
  const [begin, end] = shifts[duty]
  const day = startOfDay(time)
  const driven = Math.round(day / DAY) * drivenIn(end - begin) + drivenIn(time - day - begin)
  const length = marks.at(-1)!
  const round = driven / HOUR * speed * 1000 % (2 * length)
  const along = round > length ? 2 * length - round : round
  const next = Math.max(1, marks.findIndex(mark => mark >= along))
  const [[x, y], [u, v]] = [line[next - 1], line[next]]
  const part = (along - marks[next - 1]) / (marks[next] - marks[next - 1] || 1)
  const heading = Math.atan2(u - x, v - y) * 180 / Math.PI + (round > length ? 180 : 360)
  return { longitude: Number((x + (u - x) * part).toFixed(6)), latitude: Number((y + (v - y) * part).toFixed(6)), direction: Math.round(heading) % 360 }
}

export const lastShift = (vehicle: Vehicle) => shiftOn(vehicle, Date.now()) ?? shiftOn(vehicle, Date.now() - DAY)

export function whereNow(vehicle: Vehicle) {
  const shift = lastShift(vehicle)
  return shift && whereAt(vehicle, shift.to)
}

const REPORTS_EVERY = 10_000

/** What the terminal has reported while driving, within one day. */
export function trackOf(vehicle: Vehicle, from: number, to: number) {
  const shift = shiftOn(vehicle, from)
  if (!shift) return []
  const times: number[] = []
  for (let time = shift.from; time <= Math.min(to, shift.to); time += REPORTS_EVERY) if (time >= from && drivesAt(time)) times.push(time)
  return times.map(time => whereAt(vehicle, time))
}

/** The hours and kilometres of all vehicles on the day of this time. */
export function figuresOn(vehicles: Vehicle[], time: number) {
  let [duration, traveltime, mileage] = [0, 0, 0]
  for (const vehicle of vehicles) {
    const { from = 0, to = 0 } = shiftOn(vehicle, time) ?? {}
    duration += (to - from) / HOUR
    traveltime += drivenIn(to - from) / HOUR
    mileage += drivenIn(to - from) / HOUR * vehicle.speed
  }
  const figures = { duration, traveltime, stoptime: duration - traveltime, mileage, speed: traveltime && mileage / traveltime }
  return Object.fromEntries(Object.entries(figures).map(([name, value]) => [name, Number(value.toFixed(1))]))
}
