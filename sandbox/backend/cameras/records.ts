import { DAY, HOUR, readTime, startOfDay } from '../clock.ts'
import { vehiclesOf } from '../vehicles/fleet.ts'
import type { World } from '../world.ts'

export interface Camera {
  id: number; deviceId: string; deviceName: string; areaid: number; areaName: string
  online: boolean
  /** In steps from where it looks at rest. */
  pan: number; tilt: number
}
export interface Capture { id: number; cameraId: number; time: number; capturePath: string }

const SITE = '在建项目'
/** The cameras of slopes and flood points have lower ones. */
const FIRST_ID = 70_001

export const camerasOf = (world: World) => world.table('roadCameras', ({ bridges, tunnels, sections }) => {
  const [truck] = vehiclesOf(world)
  const places = [
    ...[...bridges.slice(0, 4), ...tunnels.slice(0, 2)].map(place => ({ ...place, name: `${place.rdPathCode} ${place.name}` })),
    ...[sections[20], sections[25], sections[31]].map(section => ({ ...section, name: `${SITE}-${section.rdPathName}改建工地` })),
    ...['车顶球机', '车尾枪机'].map(mount => ({ ...truck, name: `${truck.plateNo} ${mount}` })),
  ]
  return places.map(({ name, townId, townName }, i): Camera => ({
    id: FIRST_ID + i, deviceId: `99012300001320${String(i + 1).padStart(6, '0')}`, deviceName: name, areaid: townId, areaName: townName,
    online: i !== 3, pan: 0, tilt: 0,
  }))
})

/** The picture is another one for each way that the camera looks. */
export const pictureOf = ({ id, pan, tilt }: Camera, time: number) => `/captures/${id}/${time}_${pan}_${tilt}.jpg`

/** The newest first. Nobody has looked at the sites for some days, so the first page holds road cameras only. */
export const capturesOf = (world: World) => world.table('captures', () => {
  const working = camerasOf(world).filter(camera => camera.online)
  const onRoads = working.filter(camera => !camera.deviceName.includes(SITE))
  return Array.from({ length: 46 }, (_, i): Capture => {
    const among = i < 12 ? onRoads : working
    const camera = among[i % among.length]
    const time = Date.now() - (i + 0.3) * 7 * HOUR - i * 7919 % 3000 * 1000
    return { id: 46 - i, cameraId: camera.id, time, capturePath: pictureOf(camera, time) }
  })
})

const KEPT_DAYS = 30
const STRETCH = 4 * HOUR

/** What a recorder holds of one day: first and last second of each stretch. The newest ends now. */
export function stretchesOf(day: unknown) {
  const start = readTime(day)
  if (start === undefined || start < startOfDay() - KEPT_DAYS * DAY) return []
  return Array.from({ length: DAY / STRETCH }, (_, i) => startOfDay(start) + i * STRETCH)
    .filter(from => from <= Date.now())
    .map(from => ({ from, to: Math.min(from + STRETCH - 1000, Date.now()) }))
}
