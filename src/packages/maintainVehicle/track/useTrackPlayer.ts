import { computed, ref, shallowRef } from 'vue'
import type { MapPoint } from '@/core/map/MapUtils'
import { toast } from '@/platform/messages'
import { usePage } from '@/platform/pages'

/** The angle of a step in degrees, from east towards north: no compass bearing. A step on the spot has none. */
export function stepAngle(from?: MapPoint, to?: MapPoint) {
  if (!from || !to) return
  const [north, east] = [to.latitude - from.latitude, to.longitude - from.longitude]
  return north || east ? (Math.atan2(north, east) * 180 / Math.PI + 360) % 360 : undefined
}

/** Moves a vehicle along a track, point by point. */
export function useTrackPlayer(start: MapPoint) {
  const page = usePage()
  const track = shallowRef<MapPoint[]>([])
  const place = shallowRef(start)
  const angle = ref(90)
  const index = ref(0)
  /** A playback is under way, running or paused. */
  const playing = ref(false)
  const paused = ref(false)
  const moved = ref(false)
  let factor = 1
  let stopTimer = () => {}

  function show(at: number) {
    const points = track.value
    index.value = at
    place.value = points[at] ?? place.value
    // On the first point it faces the second.
    const from = Math.max(0, at - 1)
    angle.value = stepAngle(points[from], points[from + 1]) ?? angle.value
  }

  function stop() {
    stopTimer()
    playing.value = paused.value = false
  }

  function step() {
    if (index.value >= track.value.length - 1) {
      stop()
      return toast('回放结束')
    }
    moved.value = true
    show(index.value + 1)
  }

  function run() {
    stop()
    playing.value = true
    stopTimer = page.interval(step, 500 / factor)
  }

  return {
    track, place, angle, playing, paused,
    /** In per cent, as it is shown. */
    progress: computed(() => moved.value ? (index.value / (track.value.length - 1) * 100).toFixed(2) : '0'),

    take(points: MapPoint[]) {
      stop()
      track.value = points
      moved.value = false
    },
    playFromStart() {
      show(0)
      run()
    },
    pauseOrGoOn() {
      if (paused.value) return run()
      stopTimer()
      paused.value = true
    },
    setSpeed(chosen: number) {
      factor = chosen
      if (playing.value) run()
    },
  }
}
