import { readFileSync } from 'node:fs'

/** Every clip is this long (ms) and begins with a whole picture, so it can follow itself. */
export const CLIP = 6000

export interface Tag { time: number; bytes: Buffer }
/** `head`: the file's header, its description and the decoders' settings, which are sent once. */
export interface Clip { head: Buffer; frames: Tag[] }

const FILE_HEADER = 13
const TAG_HEADER = 11
const [SOUND, DESCRIPTION] = [8, 18]
const Packet = { Settings: 0, Frame: 1 }
/** A sound without settings, in the upper half of its first byte. */
const G711 = 7

/** With another sound, or none, in place of its own; it announces one all the same. */
function readClip(name: string, sound?: Tag[]): Clip {
  const file = readFileSync(new URL(`../media/${name}`, import.meta.url))
  const head = [file.subarray(0, FILE_HEADER)]
  const frames = [...sound ?? []]
  for (let at = FILE_HEADER; at < file.length;) {
    // A tag ends with four bytes that repeat its length.
    const bytes = file.subarray(at, at += TAG_HEADER + file.readUIntBE(at + 1, 3) + 4)
    if (sound && bytes[0] === SOUND) continue
    const [time, packet] = [bytes.readUIntBE(4, 3), bytes[TAG_HEADER] >> 4 === G711 ? Packet.Frame : bytes[TAG_HEADER + 1]]
    if (bytes[0] === DESCRIPTION || packet === Packet.Settings) head.push(bytes)
    else if (packet === Packet.Frame && time < CLIP) frames.push({ time, bytes })
  }
  return { head: Buffer.concat(head), frames: frames.sort((a, b) => a.time - b.time) }
}

const clipsWith = (sound?: Tag[]) => ['drive.flv', 'valley.flv'].map(name => readClip(name, sound))
const road = clipsWith()
const vehicle = clipsWith(readClip('cab.flv').frames)
const water = clipsWith([])

/**
 * Cameras and channels with neighbouring numbers show different clips. The terminals of vehicles, whose numbers begin
 * with 0, send their sound as G.711, which no browser plays; the cameras by the water announce one and have none.
 */
export function clipOf(name: string) {
  const clips = name.startsWith('0') ? vehicle : name.startsWith('flood') ? water : road
  return clips[Buffer.from(name).reduce((sum, byte) => sum + byte, 0) % clips.length]
}

/** The head of a stream that lasts so many seconds; 0 for one without an end. */
export function headOf({ head }: Clip, seconds: number) {
  const copy = Buffer.from(head)
  copy.writeDoubleBE(seconds, copy.indexOf('duration') + 'duration'.length + 1)
  return copy
}

/** The frame with this number, of the clip played again and again with rising times; `clock` tells what the camera writes for one. */
export function frameAt({ frames }: Clip, number: number, clock = (time: number) => time): Tag {
  const frame = frames[number % frames.length]
  const time = frame.time + Math.floor(number / frames.length) * CLIP
  const bytes = Buffer.from(frame.bytes)
  bytes.writeUIntBE(clock(time) % 2 ** 24, 4, 3)
  bytes[7] = clock(time) / 2 ** 24
  return { time, bytes }
}
