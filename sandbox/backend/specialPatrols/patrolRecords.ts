import { areaWithin } from '../areas/areas.ts'
import { HOUR, readTime } from '../clock.ts'
import { peopleOf } from '../people/people.ts'
import type { World } from '../world.ts'
import type { Kind } from './objects.ts'
import { kindsOfTask, objectsOfTask, tasksOf, type Task } from './taskRecords.ts'

/** One special patrol of one object. Its task tells the edition; ids are unique over both. */
export interface PatrolRecord {
  id: number
  taskId: number
  specialType: Kind
  /** The object's id within its kind. */
  submersibleId: number
  userId: number
  userName: string
  time: number
  /** The stage, "1" to "3". */
  taskStatus: string
  /** "1" safe, "2" a danger, "3" the road is blocked. */
  submersibleStatus: string
  /** 1 a first check, 2 a re-check. */
  isFirst: 1 | 2
}

/** The areas that have accepted a task have patrolled most of their objects, and looked at some dangers twice. */
function seedOf(world: World, task: Task): Omit<PatrolRecord, 'id'>[] {
  const accepted = new Set(task.receipts.filter(({ status }) => status === 1).flatMap(({ areaid }) => [...areaWithin(world, areaid)]))
  return kindsOfTask(task).flatMap(kind => objectsOfTask(world, task, kind)).flatMap((object) => {
    const dice = (object.id * 7 + object.kind * 3 + task.id * 5) % 11
    if (!accepted.has(object.areaid) || dice >= (task.taskStatus === 2 ? 10 : 7)) return []
    const patroller = peopleOf(world).find(({ areaid, job }) => areaid === object.townId && job === '巡查员')!
    const first = {
      taskId: task.id, specialType: object.kind, submersibleId: object.id, userId: patroller.id, userName: patroller.name,
      time: readTime(task.giveTime)! + 8 * HOUR + dice * HOUR + object.id * 60_000,
      taskStatus: String(dice % 3 + 1), submersibleStatus: ['2', '3', '2'][dice] ?? '1', isFirst: 1 as const,
    }
    return dice === 0 ? [first, { ...first, time: first.time + 6 * HOUR, taskStatus: '3', submersibleStatus: '1', isFirst: 2 as const }] : [first]
  })
}

/** Newest first. Ask for them before a task is changed, so that they tell of the tasks as they were at the start. */
export const patrolRecordsOf = (world: World) => world.table('specialPatrolRecords', (): PatrolRecord[] =>
  tasksOf(world).flatMap(task => seedOf(world, task)).sort((a, b) => a.time - b.time).map((record, i) => ({ ...record, id: i + 1 })).reverse())

export const recordsOfTask = (world: World, task: Task) => patrolRecordsOf(world).filter(record => record.taskId === task.id)
