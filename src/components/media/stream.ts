import { demuxed } from './demuxed'

export type StreamEvent = 'playing' | 'error' | 'ended'
export type StreamKind = 'native' | 'hls' | 'flv' | 'mpegts'

/** What a camera sends: its picture of this moment, or a recording, which may arrive faster than it plays. */
export type CameraFeed = 'live' | 'recording'

/** The ending of the path tells what comes. A camera's address need have none, and is FLV then. */
export function streamKind(address: string, feed?: CameraFeed): StreamKind {
  const [path] = address.split(/[?#]/)
  if (/\.m3u8$/i.test(path)) return 'hls'
  if (/\.ts$/i.test(path)) return 'mpegts'
  if (/\.flv$/i.test(path) || /^wss?:/i.test(address)) return 'flv'
  return feed && !/\.(mp4|m4v|mov|webm)$/i.test(path) ? 'flv' : 'native'
}

export type Told = (event: StreamEvent, detail?: unknown) => void
/** Begins to play; gives the way to end it. */
export type Play = (video: HTMLVideoElement, address: string, told: Told) => () => void

const native: Play = (video, address) => {
  video.src = address
  return () => {}
}

async function hls(): Promise<Play> {
  const { default: Hls } = await import('hls.js/light')
  // Where the browser takes no pieces from a script, it plays such lists itself.
  if (!Hls.isSupported()) return native
  return (video, address, told) => {
    const player = new Hls()
    player.on(Hls.Events.ERROR, (_, fault) => { if (fault.fatal) told('error', fault) })
    player.loadSource(address)
    player.attachMedia(video)
    return () => player.destroy()
  }
}

const decoders: Record<StreamKind, (feed?: CameraFeed) => Promise<Play>> = {
  native: async () => native,
  hls,
  flv: feed => demuxed('flv', feed),
  mpegts: feed => demuxed('mpegts', feed),
}

/**
 * Plays an address in a video element, whatever decoder it needs; the decoder is fetched on first use.
 * Whoever opens a stream destroys it, or it goes on loading.
 */
export function openStream(video: HTMLVideoElement, address: string, told: Told = () => {}, feed?: CameraFeed): { destroy: () => void } {
  let gone = false
  let end = () => {}
  const listeners = (['playing', 'ended', 'error'] as const).map((name) => {
    const listener = () => told(name, video.error)
    video.addEventListener(name, listener)
    return () => video.removeEventListener(name, listener)
  })
  const heard: Told = (event, detail) => { if (!gone) told(event, detail) }
  // A decoder that comes late leaves the element to the stream that has taken its place.
  decoders[streamKind(address, feed)](feed).then(play => { if (!gone) end = play(video, address, heard) }).catch(fault => heard('error', fault))

  return {
    destroy() {
      if (gone) return
      gone = true
      listeners.forEach(off => off())
      end()
      video.pause()
      video.removeAttribute('src')
      video.load()
    },
  }
}
