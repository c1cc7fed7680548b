import { areaWithin } from '../areas/areas.ts'
import { between } from '../clock.ts'
import type { Call } from '../feature.ts'
import { keepUploads } from '../files/files.ts'
import type { World } from '../world.ts'
import { APPROVED, operationsOf, REPAIR, REPORTED, SCRAP, TRANSFER, UPKEEP, type Asset } from './tables.ts'

export const roleOf = ({ user }: Call) => Number(user.loginData.userAuthType)

/** What an asset's records make of it. */
export function standingOf(world: World, asset: Asset) {
  const own = operationsOf(world).filter(({ assetId }) => assetId === asset.id)
  const of = (kind: number) => own.filter(({ operate }) => operate === kind)
  const waits = (kind: number) => of(kind).some(({ reState }) => reState === REPORTED)
  const inRepair = waits(REPAIR) || of(REPAIR).some(({ reState, isWx }) => reState === APPROVED && isWx !== 1)
  return {
    state: waits(SCRAP) ? 2 : inRepair ? 3 : waits(TRANSFER) ? 4 : 1,
    gaveUp: Number(of(SCRAP).some(({ reState }) => reState === APPROVED)),
    num01: of(UPKEEP).length, num02: of(REPAIR).length, num03: of(TRANSFER).length,
  }
}

/** The rows of the asked area and days, the last changed first. */
export function searched<T extends { areaid: number; townId: number | null; updateTime: number }>(rows: T[], { world, input }: Call) {
  const within = areaWithin(world, input.areaid)
  return rows
    .filter(row => within.has(row.townId ?? row.areaid) && between(row.updateTime, input.startTime, input.endTime))
    .sort(newestFirst)
}
export const newestFirst = (a: { updateTime: number }, b: { updateTime: number }) => b.updateTime - a.updateTime

/** The pictures that stay, and after them the new ones. */
export const picturesOf = (world: World, kept: string | null | undefined, added: Parameters<typeof keepUploads>[1]) =>
  [kept, keepUploads(world, added)].filter(Boolean).join(';')

/** Of all that a form sends, only these fields are stored. */
export const only = (body: Record<string, unknown>, fields: string[]) => Object.fromEntries(Object.entries(body).filter(([name]) => fields.includes(name)))
