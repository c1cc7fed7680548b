/*
 * Builds the table of dispatched tasks from the seeds and answers which area has a receipt and
 * whether it still has to sign. Each seed becomes one task; seedReceipts lists its receivers,
 * level after level, in one flat array in which `via` links a receipt to the area that forwarded
 * it. Readers reach the tasks through tasksOf and then look up receipts by area, so whether a task
 * waits is worked out from its receipts and not stored beside them.
 */
import { areasOf } from '../areas/areas.ts'
import { DAY, HOUR, timeText } from '../clock.ts'
import type { Call } from '../feature.ts'
import { loginDataOf } from '../people/accounts.ts'
import type { World } from '../world.ts'
import { taskSeeds, type TaskSeed } from './seeds.ts'

/** What one receiving area has done with a task. */
export interface Receipt {
  areaid: number
  /** The area that forwarded it here; none where it came from the issuer. */
  via?: number
  signTime?: string
  forwardTime?: string
  urged?: boolean
}

export interface Task {
  id: number
  title: string
  sendUnit: string
  fileType: number
  urgencyLevel: number | null
  content: string
  executeLevel: number
  paramAreaid: number
  startTime: string
  endTime: string | null
  enclosure: string
  createUserId: number
  receipts: Receipt[]
}

export const areaOf = (world: World, areaid: number) => areasOf(world).find(area => area.areaid === areaid)
export const receiptOf = (task: Task, areaid: number) => task.receipts.find(receipt => receipt.areaid === areaid)
/**
 * Without `via` this gives the first level, since receipts that came from the issuer hold
 * undefined there.
 */
export const receiptsVia = (task: Task, via?: number) => task.receipts.filter(receipt => receipt.via === via)

function seedReceipts(world: World, { from, own, hoursAgo, waiting = [], urged = [], forwarded = [] }: TaskSeed, start: number) {
  const below = (parent: number) => areasOf(world).filter(area => area.pAreaid === parent).map(area => area.areaid)
  const receipts = (areaids: number[], via: number | undefined, step: number) => areaids.map((areaid, i): Receipt => {
    // Signing starts half an hour later per step and 97 seconds later per position: the first area
    // of step 1 signs 31 minutes 37 seconds after the start. Forwarding follows 5 minutes after
    // signing, which comes before the next step's first signature for positions up to 15.
    const time = start + step * HOUR / 2 + (i + 1) * 97_000
    // Of the many towns and villages some are always late with a recent task.
    const late = waiting.includes(areaid) || (hoursAgo < 160 && i % 4 === 3)
    return {
      areaid, via, urged: urged.includes(areaid),
      ...!late && { signTime: timeText(time) },
      ...forwarded.includes(areaid) && { forwardTime: timeText(time + 300_000) },
    }
  })
  return [...receipts(own ? [from] : below(from), undefined, 0), ...forwarded.flatMap((via, step) => receipts(below(via), via, step + 1))]
}

/**
 * Indexed by the level of the issuing area, so a task from the county, level 2, is issued by
 * `county-1`.
 */
const administrators = ['province-1', 'city-1', 'county-1', 'town-1']

/** Newest first. */
export const tasksOf = (world: World) => world.table('dispatchTasks', () => taskSeeds.map((seed, i): Task => {
  const { from, title, fileType, urgencyLevel = null, hoursAgo, own, files = [] } = seed
  const issuer = loginDataOf(administrators[areaOf(world, from)!.level], world, '')!
  const start = Date.now() - hoursAgo * HOUR
  return {
    id: i + 1, title, sendUnit: issuer.deptName, fileType, urgencyLevel, executeLevel: own ? 1 : 2, paramAreaid: from, createUserId: issuer.userId,
    content: fileType === 1
      ? '请各单位立即进入应急状态，加密巡查桥梁、隧道、边坡和易积水路段。\n抢险人员和机械就近待命，发现险情先封闭交通，再逐级上报。'
      : '请各单位按要求组织落实，明确责任人，并在期限内反馈完成情况。',
    startTime: timeText(start), endTime: fileType === 3 ? null : timeText(start + (fileType === 1 ? 3 : 14) * DAY),
    enclosure: files.map(name => `/dispatch/${i + 1}/${name}`).join(';'),
    receipts: seedReceipts(world, seed, start),
  }
}))

/**
 * An area without a receipt waits for nothing.
 */
export function waitsFor(task: Task, areaid: number) {
  const receipt = receiptOf(task, areaid)
  return !!receipt && !receipt.signTime
}

/** The figure of the home page. */
export const documentsToSign = ({ world, user }: Call) => tasksOf(world).filter(task => waitsFor(task, user.loginData.areaid)).length
