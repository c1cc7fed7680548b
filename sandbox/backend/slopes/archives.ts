/*
 * Serves the slope list and the slope totals by area, both with the devices installed on each
 * slope. The records come from archivesIn, withCounts adds the device numbers, and totalsIn sorts
 * the results into key and other slopes, with and without devices.
 */
import { areasOf } from '../areas/areas.ts'
import { having, ok, page, type Feature } from '../feature.ts'
import type { World } from '../world.ts'
import { archivesIn, type Archive } from './archiveRecords.ts'
import { devicesOf, Kind } from './deviceRecords.ts'

function withCounts(world: World, slope: Archive) {
  // Devices are counted anew for each call and put on a copy, so the archive record stays as it
  // is.
  const devices = devicesOf(world).filter(({ slopeId }) => slopeId === slope.id)
  const count = (kind: number) => devices.filter(({ equipType }) => equipType === kind).length
  return { ...slope, equipNum: devices.length, jcNum: count(Kind.Monitoring), sqNum: count(Kind.Warning), lsNum: count(Kind.Camera), ledNum: count(Kind.Board) }
}

const slopesIn = (world: World, areaid: unknown) => archivesIn(world, areaid).map(slope => withCounts(world, slope))

function totalsIn(world: World, areaid: unknown) {
  const slopes = slopesIn(world, areaid)
  // The comparison reads as (equipNum > 0) === equipped. An isKeynote of 1 goes to the zd figures,
  // 2 to the noZd ones.
  const count = (isKeynote: number, equipped: boolean) => slopes.filter(slope => slope.isKeynote === isKeynote && slope.equipNum > 0 === equipped).length
  const [zdEquipNum, zdNoEquipNum, noZdEquipNum, noZdNoEquipNum] = [count(1, true), count(1, false), count(2, true), count(2, false)]
  return {
    total: slopes.length, zdTotal: zdEquipNum + zdNoEquipNum, zdEquipNum, zdNoEquipNum, noZdTotal: noZdEquipNum + noZdNoEquipNum, noZdEquipNum, noZdNoEquipNum,
  }
}

export default {
  'road-slope-project/rca/submersible/getSubmersiblePage': ({ world, input, user }) => {
    // Only a missing areaid falls back to the user's own area.
    const slopes = having(slopesIn(world, input.areaid ?? user.loginData.areaid), input.keyWord, 'subName', 'subCode')
    // Without a pageNo the whole list is returned, unpaged.
    return input.pageNo ? page(slopes, input) : ok(slopes)
  },

  'road-slope-project/rca/slope/oneMap/getSlopeByArea': ({ world, input }) => {
    const below = areasOf(world).filter(area => area.pAreaid === Number(input.areaid))
    // One entry for each direct child area under its name, then 总计 for the asked area itself.
    return ok({ ...Object.fromEntries(below.map(area => [area.name, totalsIn(world, area.areaid)])), 总计: totalsIn(world, input.areaid) })
  },
} satisfies Feature
