import type { IncomingMessage, ServerResponse } from 'node:http'
import { CLIP, clipOf, frameAt, headOf } from './clips.ts'
import { cutTalks } from './talk.ts'
import { readAddress, trafficOf } from './traffic.ts'

export { upgrade } from './talk.ts'

/** What a new viewer gets at once (ms), so that the picture starts without a wait. */
const BACKLOG = 1000
/** A camera has run this long when somebody looks (ms), and so much later its clock leaps, where the address says "leap=MS". */
const [RUNNING, STEADY] = [2 * 3_600_000, 4000]
/** A recording is its clip so many times. */
const ROUNDS = 15

function sendLive(world: string, name: string, leap: number, res: ServerResponse) {
  const clip = clipOf(name)
  const { watched } = trafficOf(world)
  const began = Date.now() - BACKLOG
  const clock = (time: number) => RUNNING + time + (time > STEADY ? leap : 0)
  let next = 0
  const sendDue = () => {
    for (let frame = frameAt(clip, next, clock); frame.time <= Date.now() - began; frame = frameAt(clip, ++next, clock)) res.write(frame.bytes)
  }
  watched.push(name)
  res.write(headOf(clip, 0))
  sendDue()
  const timer = setInterval(sendDue, 100)
  res.on('close', () => {
    clearInterval(timer)
    watched.splice(watched.indexOf(name), 1)
  })
}

function sendRecording(name: string, res: ServerResponse) {
  const clip = clipOf(name)
  const frames = Array.from({ length: clip.frames.length * ROUNDS }, (_, number) => frameAt(clip, number).bytes)
  res.end(Buffer.concat([headOf(clip, ROUNDS * CLIP / 1000), ...frames]))
}

/** The media server behind cameras and vehicles, at /streams/<world>/. A test reads "traffic" there, and may "cut" the talks. */
export async function answer(url: URL, _req: IncomingMessage, res: ServerResponse) {
  const address = readAddress(url)
  if (!address) return false
  // The viewer has left while this server was being loaded: no "close" will come.
  if (res.destroyed) return true
  const { world, kind, name } = address
  const begin = (type: string) => res.writeHead(200, { 'Content-Type': type, 'Cache-Control': 'no-store', 'Access-Control-Allow-Origin': '*' })

  if (kind === 'live') sendLive(world, name, Number(url.searchParams.get('leap')), begin('video/x-flv'))
  else if (kind === 'recording') sendRecording(name, begin('video/x-flv'))
  else if (kind === 'traffic') begin('application/json').end(JSON.stringify(trafficOf(world)))
  else if (kind === 'cut') {
    cutTalks(world)
    begin('text/plain').end()
  } else res.writeHead(404).end()
  return true
}
