export type { Query } from './address'
export { parseAddress, parseQuery } from './address'
export { channelPair, silentChannel, type Channel } from './channel'
export { onBackPress, onHide, onLoad, onPageScroll, onReachBottom, onReady, onShow, onUnload, Page, pageKey, usePage, type BackPress } from './page'
export { addRoutes, addRoutesLater, allRoutes, completeRoutes, fetchAhead, findRoute, mayExist, type PageRoute, type TabEntry } from './routes'
export { isOpen, isSending, leaveSends, sendsOver } from './sends'
export {
  allowTabBar, getLaunchOptions, giveUpComing, goBack, hideTabBar, isFirst, openInTurn, openPage, openPages, relaunch, replacePage, setWayOut, showTabBar, startPages, switchTab, topPage,
  type LaunchOptions, type Listeners,
} from './stack'
