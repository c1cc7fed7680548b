/*
 * Builds and keeps the frequent inspections of bridges, and gives the lookups and field mappings
 * that go with them. For each bridge, history walks the seeded periods and derives a number from
 * bridge id and period; that number decides whether there was an inspection, when, by whom and
 * what was damaged. The same bridge and period therefore give the same findings each time. Ids are
 * handed out once the inspections of the bridges are joined in one list.
 */
import { DAY, HOUR, timeText } from '../clock.ts'
import { seededPeriodsOf } from '../inspections/periods.ts'
import type { World } from '../world.ts'
import { bridgesOf } from './archives.ts'
import { templateParts } from './bridgeParts.ts'
import { patrollersAt } from './visitRecords.ts'

export const OFTEN = 201

export interface StoredPart {
  templateId?: number
  partName: string
  damageTypes: string[]
  /**
   * Several damages are joined by "$". A sound component holds the first entry of damageTypes
   * instead, and one without damage types holds null.
   */
  damageType: string | null
  damageScope: string | null
  advise: string | null
  /** Stored paths, joined by ";". */
  bridgePicture: string
}

/** A frequent inspection of a bridge, which looks at it part by part. */
export interface Examine {
  id: number
  /** The bridge. */
  examineId: number
  /**
   * Kept as text and compared as text by newestFirst, so the format must sort in order of time.
   */
  examineTime: string
  examineHour: string
  manageUnit: string
  dutyPerson: string
  recordPerson: string
  recordPersonId: number
  audioPath: string
  videoPath: string
  structures: StoredPart[]
}

export type Bridge = ReturnType<typeof bridgesOf>[number]
export const bridgeOf = (world: World, { examineId }: { examineId: unknown }) => bridgesOf(world).find(({ id }) => id === Number(examineId))

/** One or two components are damaged. */
const partsFound = (dice: number) => templateParts.map((part, at): StoredPart => {
  // 其他 has no damage types, so sound falls back to null and damages is empty.
  const [sound = null, ...damages] = part.damageTypes
  // Components lie seven apart: number 5 damages those at 2 and 9. Number 3 hits 4 and 11, but 11
  // is 其他, which has nothing to damage, so one remains.
  if ((at + dice) % 7 || !damages.length) return { ...part, damageType: sound, damageScope: null, advise: null, bridgePicture: '' }
  return {
    ...part, damageType: damages.slice(0, 2).join('$'), damageScope: `${dice % 2 ? '上' : '下'}游侧约${dice % 4 + 1}米`,
    advise: dice % 3 ? '列入小修计划' : '加强观测', bridgePicture: `/examines/${at}-1.jpg;/examines/${at}-2.jpg`,
  }
})

const history = (world: World, bridge: Bridge) => seededPeriodsOf(world, bridge.code).flatMap(({ start }, period) => {
  // Bridge 2 in period 0 gets 6: two days and 9 hours 42 minutes after the start of the period.
  // Remainders 0 and 1 of the division by 5 are kept, so 6 counts, while 3 would give no
  // inspection. Times still to come are left out.
  const dice = bridge.id * 3 + period * 2
  const time = start + dice % 4 * DAY + 9 * HOUR + dice * 7 % 300 * 60_000
  if (dice % 5 > 1 || time > Date.now()) return []
  const patrollers = patrollersAt(world, bridge)
  const { id, name } = patrollers[dice % patrollers.length]
  return {
    examineId: bridge.id, examineTime: timeText(time), examineHour: String(30 + dice % 4 * 15), manageUnit: bridge.managName, dutyPerson: '陆青越',
    recordPerson: name, recordPersonId: id, structures: partsFound(dice),
    audioPath: dice % 3 ? '/examines/voice.mp3' : '', videoPath: dice % 2 ? '/examines/site.mp4' : '',
  }
})

/** Three months of them. */
export const examinesOf = (world: World) =>
  world.table('bridgeExamines', (): Examine[] => bridgesOf(world).flatMap(bridge => history(world, bridge)).map((examine, at) => ({ ...examine, id: at + 1 })))

export const newestFirst = (a: { examineTime: string }, b: { examineTime: string }) => b.examineTime.localeCompare(a.examineTime)

/** What a record tells of its bridge. */
export const bridgeFields = ({ name, code, townName, centerPile, rdPathName, rdPathCode, bridgeLength, bridgeWidth, superstructure }: Bridge) =>
  ({ bridgeName: name, bridgeCode: code, townName, bridgePile: centerPile, rdPathName, rdPathCode, bridgeLength, bridgeWidth, superstructure })

/** Those of one bridge as its calendar lists them, the newest first. */
export const examinesAt = (world: World, code: string) => bridgesOf(world).filter(bridge => bridge.code === code).flatMap(bridge =>
  examinesOf(world).filter(({ examineId }) => examineId === bridge.id).sort(newestFirst)
    .map(({ examineTime, manageUnit, ...examine }) => ({ ...examine, ...bridgeFields(bridge), createTime: examineTime, maintainUnit: manageUnit })))
