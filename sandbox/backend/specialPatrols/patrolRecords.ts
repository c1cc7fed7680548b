import { areaWithin } from '../areas/areas.ts'
import { HOUR, readTime } from '../clock.ts'
import { axis } from '../lines.ts'
import { peopleOf } from '../people/people.ts'
import type { World } from '../world.ts'
import type { Kind, PatrolObject } from './objects.ts'
import { kindsOfTask, objectsOfTask, tasksOf, type Task } from './taskRecords.ts'
import { templateOf, type CheckItem } from './templates.ts'

/** A step in the handling of a danger: `type` 2 advice, 3 measures. */
export interface Step {
  type: number
  userName: string
  time: number
  advise?: string
  measure?: string
  remark?: string
  picUrl: string
  videoUrl: string
}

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
  measure: string | null
  taskLocation: string
  taskAxis: string | null
  imageUrl: string
  videoUrl: string
  recordingUrl: string | null
  eventIds: number[]
  /** 1 no danger, 2 to be solved, 3 solved. */
  disposeStatus: number
  /** 1 awaits advice, 2 has it; null without a danger. */
  feedback: number | null
  answers: CheckItem[]
  steps: Step[]
}

type Visit = Pick<PatrolRecord, 'taskId' | 'specialType' | 'submersibleId' | 'userId' | 'userName' | 'time' | 'taskStatus' | 'submersibleStatus' | 'isFirst'>

/** How the handling of a record begins. */
export const disposalOf = (state: unknown) => String(state) === '1' ? { disposeStatus: 1, feedback: null } : { disposeStatus: 2, feedback: 1 }

const dangers = { 1: '坡面出现长约3米的裂缝，坡脚有零星落石。', 2: '泄水孔堵塞，桥面积水，锥坡局部被冲刷。', 3: '洞口排水沟淤塞，洞内路面有积水。' }

/** A third of the dangers still wait, a third have their advice, and a third are solved, with both steps entered at one time. */
function handled(world: World, task: Task, { submersibleId, userName, time }: Visit, folder: string): Partial<PatrolRecord> {
  const progress = submersibleId % 3
  // Only this value gives a record of the slope edition its button.
  if (!progress) return task.edition === 'slope' ? { feedback: 111111 } : {}
  const chief = peopleOf(world).find(({ areaid, job }) => areaid === task.areaid && job === '主任')!
  const later = { time: time + 2 * HOUR, videoUrl: '' }
  const advice = { ...later, type: 2, userName: chief.name, advise: '先设置警示标志和锥桶，雨停后安排处置。', picUrl: `${folder}示意.jpg` }
  const measures = { ...later, type: 3, userName, measure: '已清理现场并完成加固。', remark: '雨后继续观察', picUrl: `${folder}处理后1.jpg;${folder}处理后2.jpg` }
  return progress === 1 ? { feedback: 2, steps: [advice] } : { feedback: 2, disposeStatus: 3, steps: [advice, measures] }
}

/** A visit with all that its patroller wrote down. */
function recorded(world: World, task: Task, object: PatrolObject, visit: Visit): Omit<PatrolRecord, 'id'> {
  const isDanger = visit.submersibleStatus !== '1'
  const folder = `/special/${task.id}/${object.code}-${visit.isFirst}/`
  const answers = templateOf(object.kind, task.taskType!).filter(item => !item.taskStatus || item.taskStatus === Number(visit.taskStatus))
  if (isDanger) answers[0].resultData = answers[0].resultData === '是' ? '否' : '是'
  return {
    ...visit, ...disposalOf(visit.submersibleStatus), answers, steps: [], eventIds: [],
    measure: isDanger ? dangers[object.kind] : null,
    taskLocation: `云溪县${object.townName}${object.name}附近`,
    taskAxis: axis([object.point[0] + 0.0006, object.point[1] - 0.0004]),
    imageUrl: `${folder}远景.jpg;${folder}近景.jpg`,
    videoUrl: isDanger ? `${folder}现场.mp4` : '',
    recordingUrl: isDanger ? `${folder}说明.mp3` : null,
    ...isDanger && handled(world, task, visit, folder),
  }
}

/** The areas that have accepted a task have patrolled most of their objects, and looked at some dangers twice. */
function seedOf(world: World, task: Task): Omit<PatrolRecord, 'id'>[] {
  const accepted = new Set(task.receipts.filter(({ status }) => status === 1).flatMap(({ areaid }) => [...areaWithin(world, areaid)]))
  return kindsOfTask(task).flatMap(kind => objectsOfTask(world, task, kind)).flatMap((object) => {
    const dice = (object.id * 7 + object.kind * 3 + task.id * 5) % 11
    if (!accepted.has(object.areaid) || dice >= (task.taskStatus === 2 ? 10 : 7)) return []
    const patroller = peopleOf(world).find(({ areaid, job }) => areaid === object.townId && job === '巡查员')!
    const first: Visit = {
      taskId: task.id, specialType: object.kind, submersibleId: object.id, userId: patroller.id, userName: patroller.name,
      time: readTime(task.giveTime)! + 8 * HOUR + dice * HOUR + object.id * 60_000,
      taskStatus: String(dice % 3 + 1), submersibleStatus: ['2', '3', '2'][dice] ?? '1', isFirst: 1,
    }
    const second: Visit = { ...first, time: first.time + 6 * HOUR, taskStatus: '3', submersibleStatus: '1', isFirst: 2 }
    return (dice === 0 ? [first, second] : [first]).map(visit => recorded(world, task, object, visit))
  })
}

/** Newest first. Ask for them before a task is changed, so that they tell of the tasks as they were at the start. */
export const patrolRecordsOf = (world: World) => world.table('specialPatrolRecords', (): PatrolRecord[] =>
  tasksOf(world).flatMap(task => seedOf(world, task)).sort((a, b) => a.time - b.time).map((record, i) => ({ ...record, id: i + 1 })).reverse())

export const recordsOfTask = (world: World, task: Task) => patrolRecordsOf(world).filter(record => record.taskId === task.id)
