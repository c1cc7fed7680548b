export type { Query } from './address'
export { parseAddress, parseQuery } from './address'
export { channelPair, silentChannel, type Channel } from './channel'
export { onBackPress, onHide, onLeave, onLoad, onPageScroll, onReachBottom, onReady, onShow, onUnload, Page, pageKey, usePage, type BackPress } from './page'
export { addRoutes, addRoutesLater, allRoutes, completeRoutes, fetchAhead, findRoute, mayExist, type PageRoute, type TabEntry } from './routes'
export { onItsOwn, reportsSince, type Send, type SendKind } from './sends'
export {
  allowTabBar, getLaunchOptions, giveUpComing, goBack, hideTabBar, isFirst, isSending, leaveSends, openInTurn, openPage, openPages, relaunch, replacePage, setWayOut, showTabBar, startPages, switchTab, topPage,
  type LaunchOptions, type Listeners,
} from './stack'
