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

/** Each gives the way to end it. */
const decoders = {
  async native(video: HTMLVideoElement, address: string) {
    video.src = address
    return () => {}
  },

  async hls(video: HTMLVideoElement, address: string, told: Told) {
    const { default: Hls } = await import('hls.js/light')
    // Where the browser takes no pieces from a script, it plays such lists itself.
    if (!Hls.isSupported()) return decoders.native(video, address)
    const player = new Hls()
    player.on(Hls.Events.ERROR, (_, fault) => { if (fault.fatal) told('error', fault) })
    player.loadSource(address)
    player.attachMedia(video)
    return () => player.destroy()
  },

  async flv(video: HTMLVideoElement, address: string, told: Told) {
    const { default: Mpegts } = await import('mpegts.js')
    if (!Mpegts.isSupported()) throw new Error('浏览器不支持此视频格式')
    Mpegts.LoggingControl.applyConfig({ enableVerbose: false, enableInfo: false })
    const type = streamKind(address)
    const player = Mpegts.createPlayer({ type, url: address, isLive: true }, { liveBufferLatencyChasing: true })
    player.on(Mpegts.Events.ERROR, (...fault: unknown[]) => told('error', fault))
    player.attachMediaElement(video)
    player.load()
    return () => player.destroy()
  },

  mpegts: (video: HTMLVideoElement, address: string, told: Told) => decoders.flv(video, address, told),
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
  decoders[streamKind(address)](video, address, heard).then(stop => gone ? stop() : end = stop, fault => heard('error', fault))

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
