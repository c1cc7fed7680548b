import { onUnmounted, ref, shallowRef } from 'vue'
import { dayText } from '@/components/date/month'
import { latestOnly } from '@/platform/latest'
import { toast } from '@/platform/messages'
import type { Camera, PlaybackEntry } from './records'
import { WaterBridgeApi } from './WaterBridgeApi'

/** The recordings of a camera by day and slot. Whatever fails, and a day without any, leaves the one that plays alone. */
export function useReplay(camera: () => Camera) {
  const day = ref(dayText())
  const entries = shallowRef<PlaybackEntry[]>([])
  const slot = ref('')
  const loading = ref(false)
  /** Asks again for what didn't come: the day's slots, or the recording of one. */
  const retry = shallowRef<() => unknown>()
  /** `run` tells one player from the next, also for the same address. */
  const playing = shallowRef<{ entry: PlaybackEntry; address: string; run: number }>()
  let runs = 0

  const newestDay = latestOnly()
  const newestSlot = latestOnly()
  onUnmounted(() => [newestDay, newestSlot].forEach(guard => guard.drop()))

  function fail(text: string, again: () => unknown) {
    toast(text, { icon: 'error' })
    retry.value = again
  }

  async function play(entry: PlaybackEntry) {
    slot.value = entry.playbackTime
    if (entry === playing.value?.entry) return newestSlot.drop()
    const { channel, file, beginTime, endTime } = entry
    retry.value = undefined
    const answer = await newestSlot(WaterBridgeApi.getPlaybackUrl(channel, file, beginTime, endTime).catch(() => undefined))
    const again = () => play(entry)
    if (!answer) fail('获取回放地址异常', again)
    else if (answer.code !== 200) fail(answer.desc || '获取回放地址失败', again)
    else if (!answer.data) fail('获取回放地址失败', again)
    else playing.value = { entry, address: answer.data, run: ++runs }
    // One that doesn't come gives the choice back to the one that plays.
    if (playing.value) slot.value = playing.value.entry.playbackTime
  }

  async function showDay(chosen = day.value) {
    // The slots of one day are never offered under another.
    if (chosen !== day.value) entries.value = []
    day.value = chosen
    loading.value = true
    retry.value = undefined
    const answer = await newestDay(WaterBridgeApi.getPlaybackVideoList(camera().deviceId, camera().id, chosen).catch(() => undefined))
    if (answer?.code !== 200) fail(answer ? '获取回放列表失败' : '获取回放列表异常', showDay)
    else {
      entries.value = answer.data ?? []
      if (entries.value.length) void play(entries.value[0])
    }
    loading.value = false
  }

  /** Its slot may be chosen again. */
  function broken() {
    if (!playing.value) return
    const { entry } = playing.value
    playing.value = undefined
    fail('视频加载失败', () => play(entry))
  }

  return { day, entries, slot, loading, retry, playing, showDay, play, broken }
}
