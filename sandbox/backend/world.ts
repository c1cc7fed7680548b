import county from '../county.json' with { type: 'json' }

/** The records of a world belong to it alone: every test that takes a fresh name has a fresh county. */
export interface User {
  account: string
  loginData: Record<string, any>
}
/** `sent`: its place among the calls of a test, which may arrive in another order. */
interface Noted { path: string; method: string; query: Record<string, string>; body: unknown; sent?: number }
interface Arranged { path: string; times?: number; delay?: number; drop?: boolean; status?: number; body?: unknown }

export class World {
  readonly sessions = new Map<string, User>()
  readonly calls: Noted[] = []
  private readonly tables = new Map<string, any>()
  private arranged: Arranged[] = []

  constructor(readonly name: string) {}

  /** The records under a name; made by `seed` when first asked for, and changed in place from then on. */
  table<T>(name: string, seed: (county: County) => T): T {
    if (!this.tables.has(name)) this.tables.set(name, structuredClone(seed(county as unknown as County)))
    return this.tables.get(name)
  }

  /** Keeps the latest calls. A map asks for tiles by the hundred: they only push out each other. */
  note(call: Noted) {
    const isTile = ({ query }: Noted) => query.REQUEST === 'GetMap'
    this.calls.push(call)
    const alike = this.calls.filter(other => isTile(other) === isTile(call))
    if (alike.length > (isTile(call) ? 100 : 500)) this.calls.splice(this.calls.indexOf(alike[0]), 1)
  }

  /** The next test neither reads these calls nor gets an answer that this one has left over. */
  forget() {
    this.calls.splice(0)
    this.arranged = []
  }

  arrange(next: Arranged) {
    this.arranged.push(next)
  }

  takeArranged(path: string) {
    const found = this.arranged.find(a => a.path === path)
    if (!found) return
    found.times = (found.times ?? 1) - 1
    if (found.times <= 0) this.arranged.splice(this.arranged.indexOf(found), 1)
    return found
  }
}

const worlds = new Map<string, World>()
export function worldOf(name: string) {
  let world = worlds.get(name)
  if (!world) worlds.set(name, world = new World(name))
  if (worlds.size > 400) worlds.delete(worlds.keys().next().value!)
  return world
}

export type Point = [longitude: number, latitude: number]
export interface Area { areaid: number; pAreaid: number; name: string; level: number }
export interface Route { code: string; name: string; grade: string; technicalGrade: number; areaid: number; startPile: number; endPile: number; length: number }
export interface Section {
  id: number; code: string; rdPathCode: string; rdPathName: string; startPosition: string; endPosition: string
  townId: number; townName: string; startPile: number; endPile: number; line: Point[]
}
interface OnRoad { id: number; rdPathCode: string; rdPathName: string; sectionId: number; townId: number; townName: string; pile: number; point: Point; name: string; code: string }
export interface County {
  centre: Point
  areas: Area[]
  shapes: Record<string, Point[][]>
  places: { name: string; areaid: number; level: number; point: Point }[]
  river: Point[]
  lake: Point[]
  routes: Route[]
  sections: Section[]
  bridges: (OnRoad & { length: number; grade: string })[]
  tunnels: (OnRoad & { length: number })[]
  culverts: (OnRoad & { kind: string })[]
  slopes: (OnRoad & { height: number; risk: string })[]
  floodPoints: OnRoad[]
  offices: { id: number; name: string; areaid: number }[]
  people: { id: number; name: string; job: string; officeId: number; areaid: number; phone: string }[]
}
