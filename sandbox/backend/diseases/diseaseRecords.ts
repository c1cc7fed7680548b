import { DAY, HOUR, startOfDay } from '../clock.ts'
import { axis } from '../lines.ts'
import { lineOf, sectionsOf } from '../roads/sections.ts'
import type { World } from '../world.ts'

export interface Finding { clss: number; confs: number; image: string }

/** A defect that a vehicle's camera has found. Each edition of the client knows it by a key of its own. */
export interface Disease {
  gatherId: number
  id: number
  /** 1 not handled, 2 reported as an event, 3 solved. */
  handleStatue: number
  /** Where it lies; `isBind`: the device has matched it to that section. */
  sectionId: number
  isBind: boolean
  mapAxis: string | null
  /** In metres. */
  pile: number | null
  findings: Finding[]
  emergency: number
  vehicle: number
  createTime: number
}

export const classNames = ['', '横向裂缝', '纵向裂缝', '坑槽', '网裂']
export const classesOf = ({ findings }: Disease) => [...new Set(findings.map(({ clss }) => classNames[clss]))].join('、')

const states = [1, 1, 2, 1, 3, 1, 2, 1, 1, 3, 1, 2, 1, 2, 3]

function seed(world: World, n: number): Disease {
  const sections = sectionsOf(world)
  const section = sections[(3 + n * 11) % sections.length]
  const line = lineOf(section)
  const handleStatue = states[n % states.length]
  const placed = n % 15 !== 7
  const isBind = placed && n % 15 !== 3
  return {
    gatherId: 70_001 + n, id: 80_001 + n, handleStatue, sectionId: section.id, isBind,
    mapAxis: placed ? axis(line[line.length >> 1]) : null,
    pile: isBind && n % 15 !== 5 ? Math.round((section.startPile + section.endPile) * 500) : null,
    findings: Array.from({ length: 1 + n % 3 }, (_, at) =>
      ({ clss: 1 + (n + at) % 4, confs: (97 - (n * 7 + at * 13) % 30) / 100, image: `/disease/${n}/${at + 1}.jpg` })),
    emergency: n % 4 ? 0 : 1, vehicle: 1 + n % 3,
    createTime: startOfDay() - (1 + n) * DAY + (8 + n % 7) * HOUR + n * 23 % 60 * 60_000,
  }
}

/** The diseases as they are at the start, the newest first. */
export const seedDiseases = (world: World) => Array.from({ length: 30 }, (_, n) => seed(world, n))
export const diseasesOf = (world: World) => world.table('diseases', () => seedDiseases(world))

/** By either of its keys. */
export const findDisease = (world: World, key: unknown) => diseasesOf(world).find(({ gatherId, id }) => [gatherId, id].includes(Number(key)))
