import { findDistrict, readRings } from '@/core/map/districts'
import type { MapScript, Position } from '@/platform/map'

/** How long the script's own search may take before the web service is asked as well. */
const patience = 2000

export async function restOutline(name: string): Promise<Position[][]> {
  try {
    const { status, info, districts } = await findDistrict(name)
    const rings = status === '1' ? readRings(districts?.[0]?.polyline) : []
    if (!rings.length) console.log('未查询到区域边界:', info)
    return rings
  } catch (fault) {
    console.error('查询区域边界失败:', fault)
    return []
  }
}

/** The rings of an area's outline, empty when it isn't known. `later` runs its function after a pause and gives back how to stop it. */
export function searchOutline({ DistrictSearch }: MapScript, name: string, later: (run: () => void, ms: number) => () => void): Promise<Position[][]> {
  return new Promise((done) => {
    // Whoever knows the area first is right; it isn't known when all that were asked have said so.
    let asked = 1
    const answer = (rings: Position[][]) => {
      if (rings.length || !--asked) done(rings)
    }
    const stop = later(() => {
      asked++
      restOutline(name).then(answer)
    }, patience)
    new DistrictSearch({ subdistrict: 0, extensions: 'all', level: 'district' }).search(name, (status, result) => {
      stop()
      const rings = status === 'complete' ? readRings(result.districtList?.[0]?.boundaries) : []
      if (!rings.length) console.log('未查询到区域边界:', status, result)
      answer(rings)
    })
  })
}
