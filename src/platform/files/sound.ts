import mitt from 'mitt'
import { requestAddress } from '../request'

/** "stop" is told instead of "pause" when the sound goes back to its beginning. */
export type SoundEvent = 'canplay' | 'play' | 'pause' | 'stop' | 'timeupdate' | 'waiting' | 'ended' | 'error'

/** One sound at a time from any address; whoever makes it destroys it. */
export class SoundPlayer {
  private readonly audio = new Audio()
  private readonly events = mitt<Record<SoundEvent, unknown>>()
  private stopping = false

  constructor(src = '') {
    const { audio } = this
    audio.preload = 'auto'
    for (const name of ['canplay', 'timeupdate', 'waiting', 'ended', 'play'] as const) audio.addEventListener(name, () => this.tell(name))
    // The end of a sound comes with a pause of its own.
    audio.addEventListener('pause', () => { if (!audio.ended) this.tell(this.stopping ? 'stop' : 'pause') })
    audio.addEventListener('error', () => { if (audio.src) this.tell('error', audio.error) })
    if (src) this.src = src
  }

  get src() { return this.audio.src }
  set src(src: string) { this.audio.src = requestAddress(src) }
  /** Seconds; 0 until known. */
  get duration() { return Number.isFinite(this.audio.duration) ? this.audio.duration : 0 }
  get position() { return this.audio.currentTime }
  get playing() { return !this.audio.paused && !this.audio.ended }

  on(event: SoundEvent, fn: (detail?: unknown) => void) {
    this.events.on(event, fn)
    return this
  }

  play() {
    this.stopping = false
    this.audio.play().catch((fault: DOMException) => {
      // A sound that can't be loaded reports itself; one that was paused at once is no failure.
      if (fault.name === 'NotAllowedError') this.tell('error', fault)
    })
  }

  pause() {
    this.audio.pause()
  }

  stop() {
    if (!this.audio.paused) this.stopping = true
    this.audio.pause()
    this.audio.currentTime = 0
  }

  seek(seconds: number) {
    this.audio.currentTime = seconds
  }

  destroy() {
    this.events.all.clear()
    this.audio.pause()
    this.audio.removeAttribute('src')
    this.audio.load()
  }

  private tell(name: SoundEvent, detail?: unknown) {
    this.events.emit(name, detail)
  }
}
