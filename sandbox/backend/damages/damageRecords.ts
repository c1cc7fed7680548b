/*
 * Sets up the tree of damage types and a table of 26 damage records for a world. `damageTypes` is
 * the tree with its categories and types told their parents, and `chosenTypes` picks from the same
 * categories what a record carries. `seed` works by the record's number, without chance, so the
 * mix of statuses and types repeats on every start while the times follow today's date.
 */
import { DAY, HOUR, startOfDay } from '../clock.ts'
import { tree } from '../events/eventTypes.ts'
import { loginDataOf } from '../people/accounts.ts'
import { peopleOf } from '../people/people.ts'
import { pileOfMetres } from '../piles.ts'
import { pictures, placeNumber } from '../roadChiefs/common.ts'
import type { World } from '../world.ts'

export interface Step { createUserName: string; circulationName: string; createTime: number }
/**
 * `damageName` is no plain name but a JSON text of the chosen categories with their types. `steps`
 * begin with the report and go on in order of time.
 */
export interface Damage {
  id: number
  /** The status, 1 to 4. */
  damageType: number
  emergency: number
  sectionCode: string; faultFile: string; currentLocation: string; mapAxis: string
  damageLength: string; damageWidth: string; damageHeight: string; damageName: string; describeStr: string
  sceneImages: string; sceneVideos: string; sceneVoices: string
  createUserId: number; createUserName: string; createTime: number
  steps: Step[]
}

const root = tree('109340', '灾毁类型', [
  '路基: 路基缺口 路基沉陷 上边坡塌方 下边坡滑塌',
  '路面: 路面冲毁 路面掏空 路面淤积',
  '桥涵: 桥台冲毁 锥坡冲毁 涵洞冲毁 涵洞堵塞',
  '防护排水: 挡墙倒塌 护坡冲毁 边沟冲毁',
  '沿线设施: 护栏损毁 标志损毁',
])
const under = ({ code, name }: { code: string; name: string }) => ({ parentCode: code, parentName: name })
const categories = root.child!.filter(category => category.child?.length)
  .map(category => ({ ...category, ...under(root), child: category.child!.map(type => ({ ...type, ...under(category) })) }))
export const damageTypes = { ...root, child: categories }

const descriptions = ['连日暴雨引发山洪，半幅道路中断，已设置警示标志。', '台风过境后发现，车辆可减速通行。', '']
const laterSteps = ['提交核对', '核对定稿', '上传保险公司']

function chosenTypes(n: number) {
  // One category, and on every third record another one two places on: n = 3 takes places 3 and 0,
  // n = 1 only place 1.
  const picked = categories.filter((_, at) => at === n % 5 || (n % 3 === 0 && at === (n + 2) % 5))
  return JSON.stringify(picked.map((category) => {
    // An even n takes the first two types of the category, an odd n only the second.
    const child = category.child.slice(n % 2, 2).map(type => ({ ...type, select: true }))
    return { ...category, child, select: false, selectTotal: child.length }
  }))
}

function seed(world: World, n: number): Damage {
  // Counts down from the number of rows that `damagesOf` asks for; the two have to change
  // together, or the ids no longer end at 1.
  const id = 26 - n
  const { section, position, mapAxis, metres } = placeNumber(world, n + 3)
  const [patroller, office] = ['county-3', 'county-1'].map(account => loginDataOf(account, world, '')!)
  const reporter = n % 3 === 2
    ? peopleOf(world).find(person => person.id === section.adminUserIds[0])!
    : { id: patroller.userId, name: patroller.displayName }
  // Records lie about three days apart: n = 1 falls five days before today, at 09:01:37.
  const createTime = startOfDay() - (n * 3 + 2) * DAY + (8 + n % 9) * HOUR + n * 97_000
  const damageType = n % 4 + 1
  // Status 1 has no later steps; status 4 has all three, 7, 14 and 21 hours after the report.
  const later = laterSteps.slice(0, damageType - 1)
    .map((circulationName, at) => ({ createUserName: office.displayName, circulationName, createTime: createTime + (at + 1) * 7 * HOUR }))
  return {
    id, damageType, emergency: n % 5 ? 2 : 1, sectionCode: section.code, faultFile: pileOfMetres(metres), currentLocation: position, mapAxis,
    damageLength: String(12.5 + n * 3), damageWidth: String(2 + n % 4), damageHeight: `${n % 3}.80`,
    damageName: chosenTypes(n), describeStr: descriptions[n % 3],
    sceneImages: pictures('damages', id, 2 + n % 3),
    sceneVideos: n % 4 ? '' : `/damages/${id}.mp4`,
    sceneVoices: n % 4 ? '' : `/damages/${id}.mp3`,
    createUserId: reporter.id, createUserName: reporter.name, createTime,
    steps: [{ createUserName: reporter.name, circulationName: '上报灾毁', createTime }, ...later],
  }
}

export const damagesOf = (world: World) => world.table('damages', () => Array.from({ length: 26 }, (_, n) => seed(world, n)))
