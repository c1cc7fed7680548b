export type StreamEvent = 'playing' | 'error' | 'ended'
export type StreamKind = 'native' | 'hls' | 'flv' | 'mpegts'

/** Cameras, vehicles and stored videos name what they send by the ending of the path. */
export function streamKind(address: string): StreamKind {
  const [path] = address.split(/[?#]/)
  if (/\.m3u8$/i.test(path)) return 'hls'
  if (/\.ts$/i.test(path)) return 'mpegts'
  return /\.flv$/i.test(path) || /^wss?:/i.test(address) ? 'flv' : 'native'
}

type Told = (event: StreamEvent, detail?: unknown) => void
/** Begins to play; gives the way to end it. */
type Play = (video: HTMLVideoElement, address: string, told: Told) => () => void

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

async function live(type: 'flv' | 'mpegts'): Promise<Play> {
  const { default: Mpegts } = await import('mpegts.js')
  if (!Mpegts.isSupported()) throw new Error('浏览器不支持此视频格式')
  Mpegts.LoggingControl.applyConfig({ enableVerbose: false, enableInfo: false })
  return (video, url, told) => {
    const player = Mpegts.createPlayer({ type, url, isLive: true }, { liveBufferLatencyChasing: true })
    player.on(Mpegts.Events.ERROR, (...fault: unknown[]) => told('error', fault))
    player.attachMediaElement(video)
    player.load()
    return () => player.destroy()
  }
}

const decoders: Record<StreamKind, () => Promise<Play>> = {
  native: async () => native,
  hls,
  flv: () => live('flv'),
  mpegts: () => live('mpegts'),
}

/**
 * Plays an address in a video element, whatever decoder it needs; the decoder is fetched on first use.
 * Whoever opens a stream destroys it, or it goes on loading.
 */
export function openStream(video: HTMLVideoElement, address: string, told: Told = () => {}): { destroy: () => void } {
  let gone = false
  let end = () => {}
  const listeners = (['playing', 'ended', 'error'] as const).map((name) => {
    const listener = () => told(name, video.error)
    video.addEventListener(name, listener)
    return () => video.removeEventListener(name, listener)
  })
  const heard: Told = (event, detail) => { if (!gone) told(event, detail) }
  // A decoder that comes late leaves the element to the stream that has taken its place.
  decoders[streamKind(address)]().then(play => { if (!gone) end = play(video, address, heard) }).catch(fault => heard('error', fault))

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
