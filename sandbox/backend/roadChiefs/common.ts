import { fail, type Call, type Handler } from '../feature.ts'
import { lineOf, sectionsOf } from '../roads/sections.ts'
import type { World } from '../world.ts'

export const missing = () => fail(400, '数据不存在')
export const recordOf = <T extends { id: number }>(rows: T[], id: unknown) => rows.find(row => row.id === Number(id))

/** Refuses everybody but the users of these roles. */
export const onlyFor = (roles: number[], handler: Handler): Handler => (call: Call) =>
  roles.includes(Number(call.user.loginData.userAuthType)) ? handler(call) : fail(403, '没有操作权限')

/** A filter that is not sent keeps every row. */
export const fits = (wanted: unknown, value: unknown) => !wanted || String(wanted) === String(value)

export const joined = (...paths: unknown[]) => paths.filter(Boolean).join(';')
export const pictures = (folder: string, id: number, count: number) =>
  Array.from({ length: count }, (_, i) => `/${folder}/${id}-${i + 1}.jpg`).join(';')

/** The middle of a section, another one for each number. */
export function placeNumber(world: World, number: number) {
  const sections = sectionsOf(world)
  const section = sections[number * 7 % sections.length]
  const line = lineOf(section)
  return {
    section,
    position: `云溪县${section.townName}${section.rdPathName}${section.startPosition}段`,
    mapAxis: line[line.length >> 1].map(degrees => degrees.toFixed(8)).join(','),
    metres: Math.round((section.startPile + section.endPile) * 500),
  }
}
