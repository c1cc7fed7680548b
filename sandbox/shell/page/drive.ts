import { computed, ref } from 'vue'
import { metres, readPoint } from '../../backend/lines.ts'
import type { Point } from '../../backend/world.ts'
import { centre } from '../../county.json'
import { backend, phone } from './phone'

const METRES_A_SECOND = 12
const key = `shell:${phone.world}:driveSince`
/** The drive goes on through a reload of the shell's page. */
const since = ref(Number(sessionStorage.getItem(key)))

/** The switch "Drive": the phone moves along the user's first route. */
export const driving = computed({
  get: () => since.value > 0,
  set(on) {
    since.value = on ? Date.now() : 0
    sessionStorage.setItem(key, String(since.value))
  },
})

interface Section { id: number; mapAxis: string }
const lines = new Map<string, Point[]>()

/** The route from the user's first section on, to its end and back again. */
export async function firstRoute(): Promise<Point[]> {
  const ask = async (path: string, body: object = {}) =>
    (await (await fetch(`${backend()}${path}?authKey=${phone.loginData?.authKey}`, { method: 'POST', body: JSON.stringify(body) })).json()).data
  const [route]: { code: string; childSection: Section[] }[] = await ask('road-inspect/road/path/getPathsAndSections') ?? []
  if (!route) return []
  const sections: Section[] = await ask('road/section/getRoadSectionByPathCode', { roadPathCode: route.code })
  const line = sections.slice(sections.findIndex(({ id }) => id === route.childSection[0].id)).flatMap(({ mapAxis }) => mapAxis.split(';').map(readPoint))
  return [...line, ...[...line].reverse()]
}

export function pointAfter(line: Point[], driven: number): Point | undefined {
  const steps = line.slice(1).map((point, i) => metres(line[i], point))
  let left = driven % steps.reduce((sum, step) => sum + step, 0)
  for (const [i, step] of steps.entries()) {
    if (left < step) return line[i].map((from, axis) => Number((from + (line[i + 1][axis] - from) * left / step).toFixed(6))) as Point
    left -= step
  }
}

async function drivenTo() {
  const { account } = phone
  if (!lines.get(account)?.length) lines.set(account, await firstRoute())
  return pointAfter(lines.get(account)!, (Date.now() - since.value) / 1000 * METRES_A_SECOND)
}

/** Where the phone is: on its drive, else in the county's centre. */
export async function position() {
  const [longitude, latitude] = driving.value && await drivenTo() || centre
  return { longitude, latitude }
}
