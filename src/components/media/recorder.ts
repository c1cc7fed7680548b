import type { Page } from '@/platform/pages'

/** A recorded sound: MP3, and its length in seconds. */
export interface Sound { blob: Blob; seconds: number }

export interface Recorder {
  start(): void
  /** Fails when nothing was recorded. */
  stop(): Promise<Sound>
  /** Lets go of the microphone; what was recorded is lost. */
  close(): void
}

interface Listener {
  /** The sound since the start in blocks of samples, and how loud it is now (0 to 100). */
  heard?: (blocks: Int16Array[], power: number, sampleRate: number) => void
}

/** The page's own answers need the line first (ms). */
const HEAD_START = 2000

async function load() {
  const { default: Core } = await import('recorder-core/recorder.mp3.min')
  // The library would report its use to its maker.
  Core.TrafficImgUrl = ''
  return Core
}

/** Has the recorder ready before the first tap, which would wait for it on a poor line. If that fails, the tap fetches it. */
export const fetchRecorderAhead = (page: Page) => page.timeout(() => load().catch(() => {}), HEAD_START)

/** Asks for the microphone. Fails when the user or the browser refuses it. */
export async function openRecorder({ heard }: Listener = {}): Promise<Recorder> {
  const Core = await load()
  const recorder = Core({
    type: 'mp3', sampleRate: 16000, bitRate: 16,
    onProcess: (blocks: Int16Array[], power: number, _duration: number, sampleRate: number) => heard?.(blocks, power, sampleRate),
  })
  await new Promise<void>((done, failed) => recorder.open(done, (reason: string, refused: boolean) => failed(new Error(refused ? `UserNotAllow，${reason}` : reason))))
  return {
    start: () => recorder.start(),
    stop: () => new Promise((done, failed) => recorder.stop(
      (blob: Blob, ms: number) => done({ blob, seconds: ms / 1000 }),
      (reason: string) => failed(new Error(reason)),
      true,
    )),
    close: () => recorder.close(),
  }
}
