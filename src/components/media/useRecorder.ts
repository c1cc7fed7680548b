import { onUnmounted, readonly, ref } from 'vue'
import { isMTByType } from '@/core/mode'
import { endRecording, parseMessage, startRecording } from '@/core/shell'
import { toast } from '@/platform/messages'
import { usePage } from '@/platform/pages'
import { base64ToBlob } from './BlobFileToBase64'
import { fetchRecorderAhead, openRecorder, type Sound } from './recorder'

/** A recording under way, in the shell or in the page. */
interface Session {
  start?: () => void
  stop: () => Promise<Sound>
  cancel: () => void
}

/** A shell that hasn't handed over the sound by then has lost it. */
const PATIENCE = 15_000

const answerOf = (ask: (answer: (text: string) => void) => void) => new Promise<Record<string, any> | undefined>(done => ask(text => done(parseMessage(text)?.data)))

async function openInShell(notStarted: string): Promise<Session> {
  const data = await answerOf(startRecording)
  if (!data) throw new Error(notStarted)
  if (data.error) throw new Error('无法录音，请检查权限')
  return {
    async stop() {
      const data = await Promise.race([answerOf(endRecording), new Promise<undefined>(done => setTimeout(done, PATIENCE))])
      const blob = base64ToBlob(data?.base64Code)
      if (!blob) throw new Error('录音失败')
      return { blob, seconds: Number(data?.duration) / 1000 }
    },
    cancel: () => endRecording(),
  }
}

async function openInPage(): Promise<Session> {
  const recorder = await openRecorder().catch((fault) => {
    console.warn('无法录音', fault)
    throw new Error('无法录音')
  })
  return {
    start: recorder.start,
    async stop() {
      try {
        const sound = await recorder.stop()
        toast('录音成功')
        return sound
      } catch (fault) {
        console.warn('录音出错', fault)
        recorder.close()
        throw new Error('录音出错')
      }
    },
    cancel: recorder.close,
  }
}

interface RecorderOptions {
  /** Tells why there may be no further recording. */
  refusal?: () => string | false
  /** Said when the shell doesn't start one and gives no reason. */
  notStarted?: string
  /** The page's own MP3 recorder serves also inside the shell. */
  inPage?: boolean
}

/**
 * A control that records one sound after another; `recorded` gets each when it is there.
 * A tap while the microphone is still opening ends the recording before it has begun, and no recording outlives its component.
 */
export function useRecorder(recorded: (sound: Sound) => unknown, { refusal, notStarted = '录音失败', inPage }: RecorderOptions = {}) {
  const page = usePage()
  const recording = ref(false)
  /** The microphone isn't there yet: what is said now is lost. */
  const opening = ref(false)
  const inShell = () => isMTByType() && !inPage
  /** The page was left in the middle of a recording, which ended with it. */
  let lost = false
  let session: Session | null = null
  /** A sound on its way; tells whether it has arrived. */
  let ending: Promise<boolean> | undefined

  async function start() {
    recording.value = true
    // Asked for again while the microphone opens: that one serves.
    if (opening.value) return
    opening.value = true
    try {
      // The sound of the one before may still be on its way.
      await ending
      const reason = refusal?.()
      if (reason) throw new Error(reason)
      const opened = await (inShell() ? openInShell(notStarted) : openInPage())
      if (!recording.value) return opened.cancel()
      session = opened
      session.start?.()
    } catch (fault) {
      if (recording.value) toast((fault as Error).message)
      recording.value = false
    } finally {
      opening.value = false
    }
  }

  /** False: the sound was lost, and the user has been told. A save that waits for it may go on without its page. */
  async function stop() {
    recording.value = false
    if (session) ending = take(session).finally(() => ending = undefined)
    session = null
    return page.forChange(ending ?? Promise.resolve(!lost))
  }

  /** The same for a save. A recording that was asked for but hasn't begun is lost too: the user may have spoken already. */
  async function finish() {
    const unheard = recording.value && !session
    const arrived = await stop()
    if (unheard) toast(notStarted)
    return arrived && !unheard
  }

  async function take(ended: Session) {
    // A report that is saved in this moment would go without the note.
    // A save that ends the recording has its own mask, which must outlast this.
    const masks = !page.mask.value
    if (masks) page.showLoading()
    try {
      const sound = await ended.stop()
      await recorded(sound)
      return true
    } catch (fault) {
      toast((fault as Error).message)
      return false
    } finally {
      if (masks) page.hideLoading()
    }
  }

  onUnmounted(() => {
    lost = !!session
    recording.value = false
    session?.cancel()
    session = null
  })
  return {
    recording: readonly(recording),
    opening: readonly(opening),
    start, finish,
    toggle: () => recording.value ? stop() : start(),
    /** For a control that is shown. */
    fetchAhead: () => { if (!inShell()) fetchRecorderAhead(page) },
  }
}
