import { areasOf, areaWithin } from '../areas/areas.ts'
import { readTime, startOfDay } from '../clock.ts'
import type { World } from '../world.ts'
import { seedLedger } from './ledgerSeeds.ts'
import { seedLibrary } from './librarySeeds.ts'
import { LEDGER, naturesOf, type Project } from './shapes.ts'

/** The ledger and both libraries share their ids. */
export const projectsOf = (world: World) => world.table<Project[]>('constructionProjects', county => [...seedLibrary(county), ...seedLedger(county)])
export const projectOf = (world: World, id: unknown) => projectsOf(world).find(project => project.id === Number(id))

/** The projects of one register in an area; of one class or nature, where that is named. */
export function projectsIn(world: World, { areaid, typeOne, typeTwo }: Record<string, unknown>) {
  const within = areaWithin(world, areaid)
  return projectsOf(world).filter(project =>
    project.typeOne === Number(typeOne) && (!Number(typeTwo) || project.typeTwo === Number(typeTwo)) && (!areaid || within.has(project.areaid)))
}

/** 1 计划, 2 前期, 3 在建, 4 完工; 5 超期 once the planned last day has passed. */
export function stageOf({ fields, early, build }: Project, at = Date.now()) {
  if (Number(build?.buildy08) === 1) return 4
  if ((readTime(fields.endPlan) ?? Infinity) < startOfDay(at)) return 5
  if (Number(fields.planNext) !== 1) return 1
  return Number(early?.earlNext) === 1 ? 3 : 2
}

/** A project as the client gets it: what was saved, and what the server adds. */
export function projectView(world: World, project: Project): Record<string, unknown> {
  const { id, typeOne, typeTwo, areaid, fields } = project
  const view = { ...fields, id, typeOne, typeTwo, areaid, areaName: areasOf(world).find(area => area.areaid === areaid)?.name ?? null }
  if (typeOne === LEDGER) return view
  const projectNumber = `XM${String(areaid).slice(0, 6)}${String(id).padStart(4, '0')}`
  return { ...view, projectNumber, typeString: naturesOf(typeOne)[Number(typeTwo) - 1] ?? null, schedule: stageOf(project) }
}
