import { useTimeoutFn } from '@vueuse/core'
import { nextTick, onBeforeUnmount, onMounted, ref, watch } from 'vue'
import { onHide, onShow, usePage } from '@/platform/pages'

export interface MapLifeSettings {
  /** Whether the map may exist. */
  active?: boolean
  createDelay?: number
  /** Least time after the last destroy of any map view. */
  createCooldown?: number
  destroyOnHide?: boolean
  hideDestroyDelay?: number
}

/** Old phones need a moment between one map's end and the next one's start, whichever view it belongs to. */
let lastDestroyAt = -Infinity
let views = 0

/**
 * When a map view's map exists: not while its page is hidden, and never two at a time. Each new map has a fresh id,
 * which is the key of its element; an empty id means that there is none.
 */
export function useMapLife(settings: Readonly<MapLifeSettings>, { creating, destroying }: { creating: () => void; destroying: () => void }) {
  const view = ++views
  const page = usePage()
  const mapId = ref('')
  let count = 0
  let removing = false
  let wantedBack = false
  let unmounting = false

  const creation = useTimeoutFn(create, () => waitingTime(), { immediate: false })
  const hiding = useTimeoutFn(destroyMap, () => settings.hideDestroyDelay ?? 0, { immediate: false })

  function waitingTime() {
    const cooldown = settings.createCooldown ?? 800
    return Math.max(settings.createDelay ?? 0, cooldown ? lastDestroyAt + cooldown - performance.now() : 0, 0)
  }

  // A view may also come, or be switched on, while its page is covered.
  const mayExist = () => settings.active && !unmounting && (settings.destroyOnHide === false || !page.hidden)

  function create() {
    if (!mayExist() || mapId.value) return
    creating()
    mapId.value = `kv-map-${view}-${++count}`
  }

  /** Brings the map back, unless it is there or on its way; waits while the old one is being removed. */
  function restoreMap() {
    hiding.stop()
    if (!mayExist()) return
    if (removing) wantedBack = true
    else if (!mapId.value && !creation.isPending.value) {
      if (waitingTime()) creation.start()
      else create()
    }
  }

  function destroyMap() {
    hiding.stop()
    creation.stop()
    wantedBack = false
    if (!mapId.value) return
    removing = true
    lastDestroyAt = performance.now()
    mapId.value = ''
    destroying()
    nextTick(() => {
      removing = false
      if (wantedBack) restoreMap()
    })
  }

  onMounted(restoreMap)
  onShow(restoreMap)
  onHide(() => {
    if (settings.destroyOnHide === false) return
    if (settings.hideDestroyDelay) hiding.start()
    else destroyMap()
  })
  watch(() => settings.active, active => active ? restoreMap() : destroyMap())
  onBeforeUnmount(() => {
    unmounting = true
    destroyMap()
  })

  return { mapId, destroyMap, restoreMap }
}
