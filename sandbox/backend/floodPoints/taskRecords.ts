/*
 * Seeds the flood patrol tasks and the reports sent in for them, and keeps both in tables of the
 * world. The reports are derived from the tasks and the flood points, so asking for reports asks
 * for the tasks first. States, sources and times follow from task and point ids by arithmetic, not
 * by chance. A report's state is not stored apart but read from its steps.
 */
import { DAY, HOUR } from '../clock.ts'
import type { World } from '../world.ts'
import { floodPointsOf, keeperOf } from './points.ts'

export const [RUNNING, ENDED] = [1, 2]
/** Kinds of steps; a report is in the state of its last one. */
export const Step = { Submitted: 1, Rejected: 2, Approved: 3 }

export interface Task {
  id: number; taskName: string; taskDescribe: string; time: number; taskStatus: number
  /** The receipt of every user who has given none of their own. */
  status?: number
  /**
   * Keyed by user id. An entry here wins over status, so one user's answer leaves the others' as
   * they were.
   */
  receipts: Record<string, number>
}
export interface ReportStep { operateType: number; time: number; explanation: string }
export interface Report {
  id: number; taskId: number; submersibleId: number; submersibleStatus: number; measure: string; imageUrl: string; recordingUrl: string
  userId: number; userName: string; sourceType: number; time: number; steps: ReportStep[]
}

const orders = [
  '请各乡镇对辖区内漫水桥、过水路面和涵洞逐一巡查，如实填报水位情况。',
  '一、发现即将漫水的，立即设置警示标志并安排专人值守。',
  '二、发现已漫水的，立即封闭道路，拍照上报，水退并确认安全后方可恢复通行。',
].join('\n')

/**
 * Ids follow the position, from 1, and reported is keyed by them: a row inserted at the top would
 * give its counts to other tasks.
 */
const seeds: [name: string, daysAgo: number, taskStatus: number, receipt?: number][] = [
  ['强降雨漫水点专项巡查', 2, RUNNING, 1],
  ['台风防御漫水点巡查', 3, RUNNING],
  ['强降雨漫水点专项巡查', 5, RUNNING, 1],
  ['水库泄洪下游漫水点巡查', 6, RUNNING, 0],
  ['夜间值守漫水点抽查', 8, RUNNING, 2],
  ['汛期漫水点全面排查', 30, ENDED, 1],
  ['梅雨季漫水点巡查', 45, ENDED, 0],
  ['汛前漫水桥安全检查', 60, ENDED, 3],
]

/** The newest first. Each covers all points of the county. */
export const tasksOf = (world: World) => world.table<Task[]>('floodTasks', () => seeds.map(([taskName, daysAgo, taskStatus, status], i) =>
  ({ id: i + 1, taskName, taskDescribe: orders, time: Date.now() - daysAgo * DAY, taskStatus, status, receipts: {} })))

const measures = ['', '水位正常，可安全通行。', '水位上涨较快，已设置警示标志。', '路面已过水，两端已封闭并安排值守。']
/**
 * Indexed by point.id % 4 while a task runs: 0 and 1 stay submitted, 2 is rejected, 3 approved.
 * Once it has ended, index 3 is taken for every point.
 */
const decisions = [[], [], [{ operateType: Step.Rejected, explanation: '照片看不清水位，请重新拍摄。' }], [{ operateType: Step.Approved, explanation: '情况属实。' }]]
/** How many points have been reported, by task. */
const reported: Record<number, number> = { 1: 11, 3: 3, 6: 13 }

export const reportsOf = (world: World) => world.table<Report[]>('floodReports', () => tasksOf(world).flatMap(task =>
  floodPointsOf(world).slice(0, reported[task.id] ?? 0).map((point) => {
    // Task 3 and point 7 give 307. Ids stay unique while point ids are below 100.
    const id = task.id * 100 + point.id
    const time = task.time + point.id * 3 * HOUR
    // Gives 1 to 3, so the empty first entry of measures is not used: point 4 of task 1 gives 5 %
    // 3 + 1 = 3.
    const submersibleStatus = (point.id + task.id) % 3 + 1
    // Two points report by themselves: a gauge and a camera.
    const sourceType = ({ 6: 2, 9: 3 } as Record<number, number>)[point.id] ?? 1
    const keeper = sourceType === 1 ? keeperOf(world, point) : { id: 0, name: `${point.subCode} 监测设备` }
    // Steps are copied before they get a time, because the entries of decisions are shared between
    // reports.
    const decided = decisions[task.taskStatus === ENDED ? 3 : point.id % 4].map(step => ({ ...step, time: time + HOUR }))
    return {
      id, taskId: task.id, submersibleId: point.id, submersibleStatus, measure: measures[submersibleStatus], sourceType, time,
      imageUrl: `/flood/tasks/${id}-1.jpg;/flood/tasks/${id}-2.jpg`, recordingUrl: point.id % 3 === 1 ? `/flood/tasks/${id}.mp3` : '',
      userId: keeper.id, userName: keeper.name, steps: [{ operateType: Step.Submitted, time, explanation: '' }, ...decided],
    }
  })))

export const stateOf = (report: Report) => report.steps.at(-1)!.operateType

/** The newest first. */
export const reportsOfTask = (world: World, taskId: unknown) =>
  reportsOf(world).filter(report => report.taskId === Number(taskId)).sort((a, b) => b.time - a.time)
