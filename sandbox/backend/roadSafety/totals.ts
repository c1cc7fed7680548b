/*
 * Counts tricycles, minibuses and sales by state for an area and for the areas right below it.
 * `totals` turns a register and a set of named tests into a handler; a request filters by period
 * once, then runs the tests for each area in turn. An area's counts take in those of the areas
 * below, so adding the rows of `list` to them would count records twice.
 */
import { areasOf } from '../areas/areas.ts'
import { between } from '../clock.ts'
import { ok, type Feature, type Handler } from '../feature.ts'
import type { World } from '../world.ts'
import { countOf, inArea, type Entry } from './register.ts'
import { isSold } from './sales.ts'
import { minibusesOf, salesOf, tricyclesOf } from './seeds.ts'
import { minibusState, tricycleState } from './vehicles.ts'

/** The counts of an area within a period, and those of each area right below it. */
const totals = (rows: (world: World) => Entry[], tests: Record<string, (entry: Entry) => unknown>): Handler => ({ world, body }) => {
  const inPeriod = rows(world).filter(entry => between(entry.createdAt, body.startTime, body.endTime))
  function countsOf(areaid: unknown) {
    const entries = inArea(inPeriod, world, areaid)
    return Object.fromEntries(Object.entries(tests).map(([key, test]) => [key, countOf(entries, test)]))
  }
  // An area with nothing below it gets an empty `list`.
  const below = areasOf(world).filter(area => area.pAreaid === Number(body.paramAreaid))
  return ok({ ...countsOf(body.paramAreaid), list: below.map(({ areaid, name }) => ({ areaid, areaName: name, ...countsOf(areaid) })) })
}

/**
 * A tricycle with only some of its photos counts as not surveyed: two photos and a plate make it
 * `dmp01`.
 */
const tricycles = (surveyed: boolean, plated: boolean) => (entry: Entry) => (tricycleState(entry) === '已摸排') === surveyed && !!entry.plateNum === plated
const minibuses = (state: string) => (entry: Entry) => minibusState(entry) === state

export default {
  'road-pool/da/total/getTricycleTotal': totals(tricyclesOf, {
    ymp01: tricycles(true, true), ymp02: tricycles(true, false), dmp01: tricycles(false, true), dmp02: tricycles(false, false),
  }),
  'road-pool/da/total/getMinibusTotal': totals(minibusesOf, { ymp01: minibuses('现场摸排'), ymp02: minibuses('电话摸排'), dmp: minibuses('待摸排') }),
  'road-pool/da/total/getsalesTotal': totals(salesOf, { ycs: isSold, dtj: sale => !isSold(sale) }),
} satisfies Feature
