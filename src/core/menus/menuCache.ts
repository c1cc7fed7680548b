import { deviceStore } from '@/core/deviceStore'
import { withoutGaps, type MenuNode } from './MenuNode'

function attempt<T>(failure: string, fn: () => T) {
  try {
    return fn()
  } catch (fault) {
    console.warn(failure, fault)
  }
}

/** A stored list of entries; nothing when there is none. */
function cached(key: string, name: string) {
  return {
    read: () => attempt(`${name}读取本地出错--`, () => {
      const stored = deviceStore.read(key)
      const list = stored && typeof stored === 'string' ? JSON.parse(stored) : stored
      return Array.isArray(list) ? withoutGaps(list) : undefined
    }),
    /** Tells whether it was kept. */
    write: (list: MenuNode[]) => attempt(`${name}保存本地出错--`, () => deviceStore.keep(key, JSON.stringify(list))) ?? false,
  }
}

export const homeMenu = cached('home_menu', '首页菜单')
export const allMenu = cached('all_menu', '全部菜单')

export const readHomeMenu = homeMenu.read
export const readAllMenu = allMenu.read

/** Whether the stored home grid is the user's own. */
export const homeMenuEdited = {
  read: () => String(deviceStore.read('home_menu_edited')) === 'true',
  write: () => attempt('首页菜单编辑状态保存本地出错--', () => deviceStore.write('home_menu_edited', true)),
}
