import { findDistrict, readRings } from '@/core/map/districts'
import type { LineOptions, MapScript, Position } from '@/platform/map'

/** How long the script's own search may take before the question is put a second time. */
const patience = 2000

export async function restOutline(name: string, subLevels = 0): Promise<Position[][]> {
  try {
    const { status, info, districts } = await findDistrict(name, subLevels)
    const rings = status === '1' ? readRings(districts?.[0]?.polyline) : []
    if (!rings.length) console.log('未查询到区域边界:', info)
    return rings
  } catch (fault) {
    console.error('查询区域边界失败:', fault)
    return []
  }
}

const scriptOutline = ({ DistrictSearch }: MapScript, name: string, subdistrict: number) => new Promise<Position[][]>((done) => {
  new DistrictSearch({ subdistrict, extensions: 'all', level: 'district' }).search(name, (status, result) => {
    const rings = status === 'complete' ? readRings(result.districtList?.[0]?.boundaries) : []
    if (!rings.length) console.log('未查询到区域边界:', status, result)
    done(rings)
  })
})

export interface OutlineOptions {
  subLevels?: number
  /** Who is asked the second time. */
  second?: 'service' | 'script'
}
/** Runs its function after a pause and gives back how to stop it. */
type Later = (run: () => void, ms: number) => () => void

/** The rings of an area's outline, empty when it isn't known. */
export function searchOutline(script: MapScript, name: string, later: Later, { subLevels = 0, second = 'service' }: OutlineOptions = {}) {
  return new Promise<Position[][]>((done) => {
    // Whoever knows the area first is right; it isn't known when all that were asked have said so.
    let asked = 1
    const answer = (rings: Position[][]) => {
      if (rings.length || !--asked) done(rings)
    }
    const stop = later(() => {
      asked++
      void (second === 'script' ? scriptOutline(script, name, subLevels) : restOutline(name, subLevels)).then(answer)
    }, patience)
    void scriptOutline(script, name, subLevels).then((rings) => {
      stop()
      answer(rings)
    })
  })
}

/** The dashed lines of an outline, one for each ring. */
export const outlineLines = (rings: Position[][]): LineOptions[] =>
  rings.map(path => ({ path, strokeColor: '#2980FF', strokeWeight: 2, strokeOpacity: 0.8, strokeStyle: 'dashed', strokeDasharray: [10, 5] }))
