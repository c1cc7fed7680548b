/** The menus of the newer home pages: their order, their storage, their pictures and how an entry opens. */
export { buildHomeMenu, flattenMenus, saveEditedHomeMenu } from './homeGrid'
export { readAllMenu, readHomeMenu } from './menuCache'
export { getMenuIconUrl } from './menuPicture'
export { menuStart, mineMenuStart, openSettings } from './openMenu'
export { getCommonApps, getTaskGroup } from './userMenus'
