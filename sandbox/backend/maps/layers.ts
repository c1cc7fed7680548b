import gcoord from 'gcoord'
import { roadFeatures } from '../../geo/roadFeatures.ts'
import type { Layers, MapFeature } from '../../geo/wms.ts'
import { dayText } from '../clock.ts'
import { axis } from '../lines.ts'
import type { World } from '../world.ts'

const classColours: Record<string, string> = { G: '#D9362B', S: '#E88A00', X: '#12A06B', Y: '#2F8FD6', C: '#8B46D9' }
const thisYear = () => Number(dayText(Date.now()).slice(0, 4))

/** Sections in the colour of their class. `start_axis` is a text of the archive, so it stays in the county's coordinates on every layer. */
const sections = (world: World) => roadFeatures(world).filter(({ symbol }) => !symbol).map((section): MapFeature => ({
  ...section,
  colour: classColours[String(section.properties.rd_path_code)[0]],
  properties: { ...section.properties, start_axis: axis(section.points[0]) },
}))

/** In the county's coordinates. The last annual report holds all sections but those of type 108. */
const network = (world: World) => world.table('networkLayer', () => [
  ...sections(world).map(section => ({ ...section, properties: { ...section.properties, annual_year: section.properties.type === 108 ? null : thisYear() - 1 } })),
  ...roadFeatures(world).filter(({ id }) => /^(bridge|tunnel)\./.test(id)),
])

/** In WGS-84: every section once for this year and once for the last. */
const history = (world: World) => world.table('historyLayer', () => sections(world).flatMap((section) => {
  const points = section.points.map(point => gcoord.transform(point, gcoord.GCJ02, gcoord.WGS84))
  return [thisYear(), thisYear() - 1].map(year =>
    ({ ...section, id: `${section.id}.${year}`, points, properties: { ...section.properties, annual_year: year, is_nomaint: 1 } }))
}))

/** The layers that the backend's proxy reaches. */
export const proxiedLayers = (world: World): Layers => ({
  section_tunnel_bridge: () => network(world),
  t_ods_annual_history_section: () => history(world),
})
