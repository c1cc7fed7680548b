/*
 * Sets up the tasks of both editions and tells what each one covers. Every story becomes one task
 * per edition. A task's scope comes from two fields: `zdType` gives the kinds and `receipts` the
 * areas, and `objectsOfTask` brings them together. Checklists, patrol records, lists and
 * statistics all build on these functions.
 */
import { areaWithin } from '../areas/areas.ts'
import { DAY, dayText, HOUR, startOfDay, timeText } from '../clock.ts'
import { peopleOf } from '../people/people.ts'
import type { World } from '../world.ts'
import type { Edition } from './editions.ts'
import { objectsIn, type Kind } from './objects.ts'

/** `status`: 0 not yet received, 1 received, 2 refused. */
export interface Receipt { areaid: number; status: number; note?: string }

export interface Task {
  /** Unique over both editions. */
  id: number
  edition: Edition
  taskType: number | null
  taskName: string
  giveTime: string
  taskDescribe: string | null
  /** 0 not issued, 1 running, 2 ended. */
  taskStatus: number
  /**
   * Kinds joined by commas, such as "3,1". With null the task covers no objects.
   */
  zdType: string | null
  /** The issuing area. */
  areaid: number
  createUserName: string
  endTime: string | null
  picUrl: string
  fileUrl: string
  /**
   * These also set the area of the task. `objectsOfTask` does not look at their status, so the
   * objects of an area that refused still belong to it.
   */
  receipts: Receipt[]
}

const CITY = 990100
const COUNTY = 990123
const TOWN = 990123101

interface Story {
  name: string
  /** Days ago. */
  age: number
  state: number
  zdType: string
  /**
   * The issuing area, the county where left out. Receipts go to the areas directly below it.
   */
  by?: number
  /** The receipts of the areas below, in their order; a "-" leaves one out. */
  answers: string
  attached?: boolean
}

/** Newest first. */
const stories: Story[] = [
  { name: '强降雨防范专项巡查', age: 1, state: 1, zdType: '1,2,3', answers: '1112101101', attached: true },
  { name: '桥隧汛期隐患排查', age: 2, state: 1, zdType: '2,3', answers: '011-21-110' },
  { name: '全市台风防御巡查', age: 2, state: 1, zdType: '1,2,3', by: CITY, answers: '012' },
  { name: '村道临水临崖路段巡查', age: 3, state: 1, zdType: '1,2', by: TOWN, answers: '0112' },
  { name: '国省道及重要县道沿线高陡边坡连续降雨期间雨前雨中雨后全覆盖拉网式排查', age: 4, state: 1, zdType: '1', answers: '2101111011' },
  { name: '低温雨雪冰冻天气巡查', age: 5, state: 0, zdType: '2', answers: '' },
  { name: '雨后复查', age: 12, state: 2, zdType: '1,2,3', answers: '1111111211' },
  { name: '全市桥梁安全巡查', age: 20, state: 2, zdType: '2', by: CITY, answers: '111' },
  { name: '雨后复查', age: 33, state: 2, zdType: '3,1', answers: '0111101111' },
]

const describe = ({ state }: Story) => state === 0
  ? null
  : '据气象部门预报，未来三天有大到暴雨。\n请各单位按巡查内容逐处检查，发现隐患立即设置警示标志并上报。'

export const tasksOf = (world: World) => world.table('specialTasks', ({ areas }): Task[] =>
  (['key', 'slope'] as const).flatMap((edition, e) => stories.map((story, i): Task => {
    const { age, state, by = COUNTY, attached } = story
    // With nine stories the key edition gets ids 9 down to 1 and the slope edition 18 down to 10,
    // so the newest has the highest. Adding a story shifts ids, and with them the patrols, which
    // are computed from the task's id.
    const id = (e + 1) * stories.length - i
    const day = startOfDay() - age * DAY
    // The position in `answers` decides: '011-21-110' gives the fourth and seventh area no
    // receipt. Areas beyond the end of the text get none either.
    const receipts = areas.filter(area => area.pAreaid === by)
      .flatMap(({ areaid }, at) => /\d/.test(story.answers[at] ?? '') ? [{ areaid, status: Number(story.answers[at]) }] : [])
    // The issuing area must have a 主任, or the name of the creator cannot be read and the whole
    // table fails.
    return {
      id, edition, taskType: e + 1, taskName: story.name, giveTime: dayText(day), taskDescribe: describe(story), taskStatus: state,
      zdType: story.zdType, areaid: by, receipts,
      createUserName: peopleOf(world).find(({ areaid, job }) => areaid === by && job === '主任')!.name,
      endTime: state === 2 ? timeText(day + 4 * DAY + 17 * HOUR) : null,
      picUrl: attached ? `/special/${id}/雨情.jpg;/special/${id}/重点路段.jpg` : '',
      fileUrl: attached ? `/special/${id}/巡查通知.pdf;/special/${id}/重点部位清单.xlsx` : '',
    }
  })))

/**
 * An id of the other edition is not found, which keeps the editions apart.
 */
export const taskOf = (world: World, edition: Edition, id: unknown) =>
  tasksOf(world).find(task => task.edition === edition && task.id === Number(id))

/**
 * Empty parts must go before the conversion: splitting '' leaves one empty text, which would
 * become kind 0.
 */
export const kindsOfTask = (task: Task) => (task.zdType ?? '').split(',').filter(Boolean).map(Number) as Kind[]

/** Whether the task was issued to this area or to one above it. */
export const reaches = (world: World, task: Task, areaid: number) => task.receipts.some(receipt => areaWithin(world, receipt.areaid).has(areaid))

/** What a task has to patrol of one kind: the objects in its areas, in the slope edition the key ones. */
export const objectsOfTask = (world: World, task: Task, kind: unknown) => kindsOfTask(task).includes(Number(kind) as Kind)
  ? task.receipts.flatMap(({ areaid }) => objectsIn(world, areaid, kind, task.edition === 'slope'))
  : []
