import { flvClock } from './flvClock'
import { lineFor } from './line'
import type { CameraFeed, Play } from './stream'

const buffering = {
  // Nothing is held back, and a picture that lags behind catches up.
  live: { isLive: true, liveBufferLatencyChasing: true, enableStashBuffer: false },
  // A camera can't go on in the middle, so its line is never hung up; what has been seen makes room.
  recording: { lazyLoad: false, autoCleanupSourceBuffer: true },
}

/** Between two reports of the player (s). */
const REPORT = 0.6
/** What the player collects before it looks at any of it (KB); of a live stream nothing. */
const STASH = 64
/**
 * How much of a stream may come without a picture (s): until its beginning has told what picture and sound it has, and in all.
 * On a poor line these seconds take longer.
 */
const PATIENCE = { beginning: 5, picture: 12 }

/**
 * The player shows nothing before it has the sound that a stream announces. Many cameras send one that no browser plays
 * (G.711), and some send none: such a stream is opened once more, without its sound.
 */
export async function demuxed(type: 'flv' | 'mpegts', feed?: CameraFeed): Promise<Play> {
  const { default: Mpegts } = await import('mpegts.js')
  if (!Mpegts.isSupported()) throw new Error('浏览器不支持此视频格式')
  Mpegts.LoggingControl.applyConfig({ enableVerbose: false, enableInfo: false })
  const { Events, ErrorTypes, ErrorDetails } = Mpegts

  return (video, url, told) => {
    const isSocket = /^wss?:/i.test(url)
    let reopening = 0
    let player = open(type === 'flv')

    function open(sound: boolean) {
      const clock = flvClock()
      // A stored stream may be read on from another place, where the clock finds no heads.
      const pass = feed === 'live' ? clock.read : (bytes: Uint8Array<ArrayBuffer>) => (clock.read(bytes), bytes)
      const player = Mpegts.createPlayer({ type, url, hasAudio: sound ? undefined : false }, {
        ...feed && buffering[feed],
        customLoader: isSocket ? undefined : lineFor(Mpegts, pass),
      })
      player.on(Events.ERROR, (...fault: unknown[]) => {
        const [kind, detail] = fault
        if (sound && kind === ErrorTypes.MEDIA_ERROR && !video.readyState) reopenSoon()
        // Beside a picture only the sound can be meant.
        else if (detail !== ErrorDetails.MEDIA_CODEC_UNSUPPORTED || !video.readyState) told('error', fault)
      })
      if (sound) watch(player, isSocket ? () => Infinity : clock.seconds)
      player.attachMediaElement(video)
      player.load()
      return player
    }

    function watch(player: ReturnType<typeof open>, arrived: () => number) {
      let [begun, received, waited] = [false, 0, 0]
      player.on(Events.MEDIA_INFO, () => begun = true)
      player.on(Events.LOADING_COMPLETE, () => { if (!begun && !video.readyState) reopen() })
      player.on(Events.STATISTICS_INFO, ({ speed }: { speed: number }) => {
        received += speed * REPORT
        if (video.readyState > 1) waited = -Infinity
        // A line that stands still says nothing about the stream.
        else if (speed && (feed === 'live' || received > STASH)) waited = Math.min(waited + REPORT, arrived())
        // A stored file may wait for its "play".
        if (waited > (begun ? PATIENCE.picture : PATIENCE.beginning) && (feed || !begun)) reopenSoon()
      })
    }

    // The player has more to tell of the same bytes, and fails if it has gone by then.
    const reopenSoon = () => { reopening ||= window.setTimeout(reopen) }
    function reopen() {
      clearTimeout(reopening)
      const wanted = !video.paused
      player.destroy()
      player = open(false)
      if (wanted) video.play().catch(() => {})
    }

    return () => {
      clearTimeout(reopening)
      player.destroy()
    }
  }
}
