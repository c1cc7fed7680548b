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
  /** `run` tells one player from the next, also for the same address. */
  const playing = shallowRef<{ entry: PlaybackEntry; address: string; run: number }>()
  let runs = 0

  const newestDay = latestOnly()
  const newestSlot = latestOnly()
  onUnmounted(() => [newestDay, newestSlot].forEach(guard => guard.drop()))
  const fail = (text: string) => toast(text, { icon: 'error' })

  async function play(entry: PlaybackEntry) {
    slot.value = entry.playbackTime
    if (entry === playing.value?.entry) return newestSlot.drop()
    const { channel, file, beginTime, endTime } = entry
    const answer = await newestSlot(WaterBridgeApi.getPlaybackUrl(channel, file, beginTime, endTime).catch(() => undefined))
    if (!answer) fail('获取回放地址异常')
    else if (answer.code !== 200) fail(answer.desc || '获取回放地址失败')
    else if (!answer.data) fail('获取回放地址失败')
    else playing.value = { entry, address: answer.data, run: ++runs }
  }

  async function showDay(chosen = day.value) {
    // The slots of one day are never offered under another.
    if (chosen !== day.value) entries.value = []
    day.value = chosen
    loading.value = true
    const answer = await newestDay(WaterBridgeApi.getPlaybackVideoList(camera().deviceId, camera().id, chosen).catch(() => undefined))
    if (answer?.code !== 200) fail(answer ? '获取回放列表失败' : '获取回放列表异常')
    else {
      entries.value = answer.data ?? []
      if (entries.value.length) void play(entries.value[0])
    }
    loading.value = false
  }

  /** Its slot may be chosen again. */
  function broken() {
    playing.value = undefined
    fail('视频加载失败')
  }

  return { day, entries, slot, loading, playing, showDay, play, broken }
}
