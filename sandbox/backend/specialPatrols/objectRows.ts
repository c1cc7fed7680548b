/*
 * Puts together the descriptive fields of a patrol object. `objectRow` takes the common ones from
 * the object and its village, then adds the facts of its kind: computed for a slope, looked up in
 * the archives for a bridge or tunnel.
 */
import { areasOf } from '../areas/areas.ts'
import { axis } from '../lines.ts'
import { peopleOf } from '../people/people.ts'
import { bridgesOf, tunnelsOf } from '../structures/archives.ts'
import type { World } from '../world.ts'
import type { PatrolObject } from './objects.ts'

/** This slope has never been surveyed: it has no position. */
const UNSURVEYED = 22

/** The slope archives tell the same. */
export function slopeFacts(world: World, { id, point, townId, townName, rdPathCode, pile, ...slope }: PatrolObject) {
  const risk = 'risk' in slope ? slope.risk : ''
  // A pile of 12.5 becomes "K12+500"; odd ids lie on the left side, even ones on the right.
  return {
    mapAxis: id === UNSURVEYED ? null : axis(point),
    code04: `${rdPathCode} K${pile.toFixed(3).replace('.', '+')}${id % 2 ? '左侧' : '右侧'}`,
    code014: risk === '高' ? '不稳定' : risk === '中' ? '欠稳定' : id % 2 ? '基本稳定' : '稳定',
    superviUnit: `${townName}人民政府`,
    superviPerson: peopleOf(world).find(({ areaid, job }) => areaid === townId && job === '主任')?.name ?? null,
  }
}

/** Bridges and tunnels are those of the archives. */
function factsOf(world: World, object: PatrolObject) {
  if (object.kind === 1) return slopeFacts(world, object)
  if (object.kind === 2) {
    // Ids repeat between the kinds, so the kind must be settled before this lookup. An object
    // without its archive would throw.
    const { mapAxis, centerPile, spanType, techStatus, isDanger } = bridgesOf(world).find(({ id }) => id === object.id)!
    return { mapAxis, centerPile, spanType, techStatus, isDanger }
  }
  const { mapAxis, centerPile, lengthType, maintLevel, cseStatus1: grade } = tunnelsOf(world).find(({ id }) => id === object.id)!
  // Grades count from 1: grade 3 picks the character at index 2 and gives 三类.
  return { mapAxis, centerPile, lengthType, maintLevel, techStatus: `${'一二三四五'[grade - 1]}类` }
}

/** What the lists say of an object, and of the object of a record. */
export function objectRow(world: World, object: PatrolObject) {
  const { id, name, code, areaid, townName, rdPathCode, rdPathName, isKeynote } = object
  // An object that fell back to its town has no area of level 4 here, and its `areaName` is the
  // town alone.
  const village = areasOf(world).find(area => area.areaid === areaid && area.level === 4)?.name ?? ''
  return {
    submersibleId: id, subName: name, subCode: code, areaid, areaName: townName + village, townName, rdPathCode, rdPathName, isKeynote,
    location: `${townName}${name}`, ...factsOf(world, object),
  }
}
