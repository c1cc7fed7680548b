import mitt, { type Handler } from 'mitt'
import { onUnmounted } from 'vue'

/** The page framework's bus: "reload", "listReload", "RefreshData" … among pages of one kind. */
export const pageBus = mitt<Record<string, any>>()
/** The app-wide emitter. It never meets the other bus. */
export const appBus = mitt<Record<string, any>>()

export type Bus = typeof pageBus

/** Listens as long as the component lives, and removes its own handler only. */
export function useBus(bus: Bus, name: string, handler: Handler<any>) {
  bus.on(name, handler)
  onUnmounted(() => bus.off(name, handler))
}
