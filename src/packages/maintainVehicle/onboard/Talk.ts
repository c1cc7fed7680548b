import { openRecorder, type Recorder } from '@/components/media/recorder'
import { SoundPlayer } from '@/platform/files/sound'
import { toast } from '@/platform/messages'
import { connect, type Socket } from '@/platform/request'

/** The samples of some blocks, one after the other. */
function joined(blocks: Int16Array[]) {
  const samples = new Int16Array(blocks.reduce((count, block) => count + block.length, 0))
  let at = 0
  for (const block of blocks) {
    samples.set(block, at)
    at += block.length
  }
  return samples.buffer
}

/** One talk with a vehicle's crew: the microphone goes out as 16-bit samples, and each message that comes is played as a whole clip. */
export class Talk {
  private readonly socket: Socket
  private readonly speaker: SoundPlayer
  private recorder?: Recorder
  private connected = false
  private over = false
  private blocksSent = 0

  /** `lost`: the line has broken, or the vehicle has hung up. Throws for an address that is no socket's. */
  constructor(address: string, lost: () => void) {
    this.socket = connect(address, {
      open: () => {
        console.log('对讲连接已打开')
        this.connected = true
      },
      message: clip => this.hear(clip),
      error: fault => console.warn('对讲连接出错', fault),
      close: () => {
        console.log('对讲连接已关闭')
        if (!this.over) lost()
      },
    })
    this.speaker = new SoundPlayer().on('error', fault => console.warn('音频播放失败', fault))
    void this.record()
  }

  end() {
    this.over = true
    this.socket.close(1000, '主动关闭')
    URL.revokeObjectURL(this.speaker.src)
    this.speaker.destroy()
    this.closeMicrophone()
  }

  private hear(clip: ArrayBuffer) {
    if (this.over) return
    this.speaker.stop()
    URL.revokeObjectURL(this.speaker.src)
    this.speaker.src = URL.createObjectURL(new Blob([clip], { type: 'audio/mpeg' }))
    this.speaker.play()
  }

  /** Without a microphone the crew can still be heard. */
  private async record() {
    try {
      this.recorder = await openRecorder({ heard: blocks => this.send(blocks) })
      if (this.over) this.closeMicrophone()
      else this.recorder.start()
    } catch (fault) {
      console.warn(`无法录音:${(fault as Error).message}`)
      if (!this.over) toast('无法录音', { icon: 'error' })
    }
  }

  /** `blocks` holds all that was recorded since the start. */
  private send(blocks: (Int16Array | null)[]) {
    const fresh = blocks.slice(this.blocksSent).filter(block => block !== null)
    // The recorder lets go of the blocks that are taken out of its list; a long talk would fill the phone's memory.
    blocks.fill(null, 0, this.blocksSent)
    this.blocksSent = blocks.length
    this.socket.send(joined(fresh))
    console.debug(this.connected ? '录音发送成功' : '录音发送失败')
  }

  private closeMicrophone() {
    try {
      this.recorder?.close()
    } catch (fault) {
      console.warn('结束录音出错：', fault)
    }
  }
}
