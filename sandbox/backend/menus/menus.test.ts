import { expect, test } from 'vitest'
import { allRoutes, completeRoutes } from '../../../src/platform/pages'
import '../../../src/routes'
import { groups, signIns, type Entry } from './menuTable'

const entries: Entry[] = [...signIns, ...groups.flatMap(group => group.sections).flatMap(section => section.entries).flatMap(item => Array.isArray(item) ? [item] : item.entries)]

/** The older home pages find a feature by the code that its route names (`menu` in its routes.ts). */
test('every page that a menu entry opens names the entry\'s code in its route, and no other', async () => {
  await completeRoutes()
  expect(new Set(entries.map(([, code]) => code)).size).toBe(entries.length)
  const named = allRoutes().flatMap(({ path, menu = [] }) => [menu].flat().map(({ menuUrl, query }) => `${menuUrl} ${query ? `${path}?${query}` : path}`))
  const known = entries.map(([, code, , route]) => `${code} ${route}`)
  // The patrolled line and its time are the server's to tell: no route knows them. The older home pages add the code themselves.
  const essential = (list: string[]) => list.map(entry => entry.replace(/(roadInfos=).*/, '$1').replace(/\?menuUrl=\d+$/, '')).sort()
  expect(essential(named)).toEqual(essential(known))
})
