import { onUnmounted } from 'vue'
import { SoundPlayer } from '@/platform/files'

/** A recording as lists show it; the times are seconds. */
export interface Playable {
  url: string
  duration: number
  /** The playing position; the whole length when it doesn't play. */
  currentDuration: number
  isPlay: boolean
}

/** Plays the recordings of a list, one at a time. `failed` hears of one that can't be played. */
export function usePlayback<T extends Playable>(failed?: () => void) {
  const players = new Set<SoundPlayer>()
  let current: { item: T; player: SoundPlayer } | null = null

  function open(item: T) {
    const player = new SoundPlayer(item.url)
    players.add(player)
    player.on('canplay', () => { if (item.duration <= 0) item.duration = item.currentDuration = player.duration })
    return player
  }
  function close(player: SoundPlayer) {
    players.delete(player)
    player.destroy()
  }

  function stop() {
    if (!current) return
    const { item, player } = current
    current = null
    close(player)
    item.isPlay = false
    item.currentDuration = item.duration
  }

  /** A tap: plays it, or stops it when it is the one that plays. */
  function toggle(item: T) {
    const wasPlaying = current?.item === item
    stop()
    if (wasPlaying) return
    const player = open(item)
    current = { item, player }
    player.on('play', () => item.isPlay = true)
      .on('timeupdate', () => { if (item.isPlay) item.currentDuration = player.position })
      .on('ended', stop)
      .on('error', (fault) => {
        console.warn('播放失败', item.url, fault)
        stop()
        failed?.()
      })
      .play()
  }

  /** Finds out how long a recording is, without playing it. */
  function measure(item: T) {
    const player = open(item)
    player.on('canplay', () => close(player)).on('error', () => close(player))
  }

  onUnmounted(() => players.forEach(player => player.destroy()))
  return { toggle, stop, measure, isCurrent: (item: T) => current?.item === item }
}
