import { computed, nextTick, ref, shallowReactive, shallowRef, watch } from 'vue'
import { decodeText, parseAddress, parseQuery, type Address, type Query } from './address'
import { channelPair, silentChannel, type Channel } from './channel'
import { addEntry, addOut, arrived, goTo, mark, OUT, takeEntry, travel } from './history'
import { callingPage, Page, type BackPress } from './page'
import { fetchPage, findRoute, mayExist } from './routes'
import { dropSecondTap, keepFocus, pageTurned } from './secondTaps'
import { sendsEndingWith } from './sends'
import { announce, giveUp, inTurn, isWaiting, somethingComes, startTurns, type Coming } from './turns'

export type Listeners = Record<string, (payload: any) => void>
/** `query` joins the document's own query (`document`) and the first page's. */
export interface LaunchOptions { path: string; query: Query; document: Query }
export interface StackHooks {
  /** Runs before the first page; what it navigates waits for that page, or takes its place. */
  launch?: (options: LaunchOptions) => void
  missing?: (path: string) => void
  unreachable?: (fault: unknown) => void
  /** The route of the page that is shown in the place of a first page which can't be had. */
  lost?: string
}

const stack = shallowReactive<Page[]>([])
/** Tab pages that stay alive while another tab is shown. */
const kept = shallowReactive<Page[]>([])
const tabBar = ref(true)
let hooks: StackHooks = {}
let launchOptions: LaunchOptions = { path: '', query: {}, document: {} }

export const shownPage = computed(() => stack.at(-1))
export const livePages = computed(() => [...kept, ...stack])
export const getLaunchOptions = () => launchOptions
export const openPages = () => stack.map(page => ({ route: page.route.slice(1), query: page.query }))
export const topPage = () => stack.at(-1)

interface WayOut {
  /** There is something to go back to outside this document. */
  offered: () => boolean
  /** What the arrow of a first page does. */
  leave: (page: Page) => unknown
  /** Closes the document if this is its only page; tells whether it did. */
  close: (page: Page) => boolean
  /** The back key on a first page that nothing holds. */
  step: () => void
  /** Asks whether the user stays on a page that is still sending something. */
  waits?: (page: Page) => Promise<boolean>
}
export const wayOut = shallowRef<WayOut>()
export const setWayOut = (way: WayOut) => { wayOut.value = way }

/** Nothing lies below it. */
export const isFirst = (page: Page) => page === stack[0] || kept.includes(page)

/** Nobody leaves a tab of the host. But a login, and the tab page that follows it, may also stand in the place of a feature. */
export const isHostTab = ({ entry }: Page) => !!(entry?.tab || entry?.bar === 'arrow') && !!findRoute(launchOptions.path)?.tab

const tabBarRule = ref<() => boolean>(() => true)
/** Where the host brings its own tabs, ours are never shown. */
export const allowTabBar = (rule: () => boolean) => { tabBarRule.value = rule }
export const showTabBar = () => { tabBar.value = true }
export const hideTabBar = () => { tabBar.value = false }
export const tabBarShown = computed(() => stack.length === 1 && !!stack[0].entry?.tab && tabBar.value && tabBarRule.value())

// ---- the browser's history: one page, one entry ---------------------------------------------------------------

const readAddress = (): Address => parseAddress(location.hash.replace(/^#/, '') || '/')

function moved() {
  const top = topPage()
  // A link to the page that is shown: the browser has only wiped its mark.
  if (top && !history.state && decodeText(readAddress().url) === decodeText(top.url)) takeEntry(top)
  mark()
  if (arrived()) return
  giveUp()
  if (!isWaiting('follow')) void inTurn('follow', () => follow())
}

let hears = false
/**
 * Where the host closes a document that has no earlier entry, the back key would close a first page together with
 * whatever lies open over it. An entry below lets the page hear the key. Browsers pass over one that no tap has made.
 */
function hearFirst() {
  const top = topPage()
  if (hears || !top || stack.length > 1 || mark().page !== top.id || !wayOut.value?.offered()) return
  hears = true
  addOut(top)
}

/** Makes the stack match the history entry that the user went to: back, forward, a typed or linked address. */
async function follow(mayLeave = false) {
  const top = topPage()
  const state = mark()
  if (!top || state.page === top.id) return
  if (state.at < top.at && !mayLeave) {
    const held = top.backPressed({ from: 'user' })
    if (held) {
      await goTo(top)
      if (held !== true) void held.then(stays => stays ? undefined : leaveFor(state.at, top))
      return
    }
  }
  const out = state.page === OUT
  if (out && stack.length === 1) {
    hears = false
    top.at = state.at
    takeEntry(top)
    top.leave()
    return wayOut.value?.step()
  }
  const below = out ? 0 : stack.findIndex(page => page.id === state.page)
  if (below >= 0) {
    await closeAbove(below)
    return goTo(stack[below])
  }
  const coming = announce(true)
  try {
    await fill(readAddress(), silentChannel(), coming)
  } finally {
    coming.end()
  }
}

/** Fetches the page for the history entry that we are at and puts it on top of those before it. Tells whether it is there. */
async function fill(address: Address, opener: Channel, coming: Coming) {
  const top = topPage()
  const { at } = mark()
  const page = await make(address, opener, coming)
  // The user has gone elsewhere meanwhile, and the next turn follows.
  if (coming.over) return false
  if (!page) {
    if (top) await goTo(top)
    return false
  }
  page.at = at
  await goTo(page)
  await settle(() => {
    while (stack.length && topPage()!.at >= at) stack.pop()!.close()
    stack.push(page)
  }, coming)
  return true
}

/** The page has been asked and lets the user go. */
const leaveFor = (at: number, page: Page) => inTurn('back', async () => {
  if (page !== topPage()) return
  await travel(at)
  await follow(true)
})

// ---- pages -----------------------------------------------------------------------------------------------------

/** Shown while a page takes its time to come, or a tap would seem to have done nothing. */
export const slow = ref(false)

/** `path`: the route whose page is shown under this address. */
async function make(address: Address, opener: Channel, coming?: Coming, path = address.path): Promise<Page | undefined> {
  const late = setTimeout(() => slow.value = true, 400)
  try {
    const found = await (coming ? Promise.race([coming.stopped, fetchPage(path)]) : fetchPage(path))
    if (found) return new Page(address.path, address.query, opener, found.route, found.component, address.url)
    if (!mayExist(path)) hooks.missing?.(address.path)
  } catch (fault) {
    hooks.unreachable?.(fault)
  } finally {
    clearTimeout(late)
    slow.value = false
  }
}

/** Changes the stack and lets the pages know: the covered one is hidden, the new one laid out and shown. */
async function settle(change: () => void, coming?: Coming) {
  const before = topPage()
  change()
  const top = topPage()
  if (before && before !== top && !before.gone) before.call('hide')
  await nextTick()
  coming?.end()
  if (!top || top === before) return
  pageTurned()
  top.call('show')
  if (top.isReady) return
  top.call('ready')
  top.settle()
}

const closeAbove = (index: number) => settle(() => {
  while (stack.length > index + 1) stack.pop()!.close()
})

/** The place of a new first page. After a reload the entries of the pages from before lie below, and back would bring those up alone. */
const bottom = () => hears ? stack[0].at : 0

const baseOf = (page = topPage()) => page?.route ?? '/'

/** Lets a page come when its turn has come. Gives the channel to it; a silent one when it can't be had. */
function bring(kind: 'open' | 'replace' | 'relaunch', byTap: boolean, listeners: Listeners = {}, come: (opener: Channel, coming: Coming) => Promise<boolean>) {
  const [near, far] = channelPair()
  for (const [name, fn] of Object.entries(listeners)) near.on(name, fn)
  const coming = announce(byTap)
  return inTurn(kind, async () => {
    try {
      return await come(far, coming) ? near : silentChannel()
    } finally {
      coming.end()
    }
  })
}

/**
 * Opens a page on top and gives the channel to it. A tap while another page is on its way opens nothing.
 * What a page asks for while it is laid out, and what is asked for during the launch, waits its turn.
 */
function open(from: Page | undefined, url: string, listeners?: Listeners, waits = launching): Promise<Channel> {
  const laidOut = !!from && from === topPage() && !from.isReady
  if (somethingComes() && !waits && !laidOut) return Promise.resolve(silentChannel())
  const address = parseAddress(url, baseOf(from))
  return bring('open', !waits, listeners, async (opener, coming) => {
    if (coming.over) return false
    // Its entry comes first: the back key then gives up this page, and doesn't leave the one below.
    if (mayExist(address.path)) addEntry(address.url)
    return fill(address, opener, coming)
  })
}

export const openPage = (url: string, listeners?: Listeners) => open(callingPage(), url, listeners)
/** Opens a page that no tap has asked for (a push of the shell): it waits its turn and is never dropped. */
export const openInTurn = (url: string, listeners?: Listeners) => open(undefined, url, listeners, true)

/** Puts a page in the place of the one on top. */
export function replacePage(url: string, listeners?: Listeners) {
  const address = parseAddress(url, baseOf())
  return bring('replace', false, listeners, async (opener, coming) => {
    const page = await make(address, opener, coming)
    if (!page) return false
    const old = topPage()
    page.at = stack.length > 1 ? old!.at : bottom()
    // The back key may have been pressed while the page was coming.
    await goTo(page)
    await settle(() => {
      if (old) stack.pop()!.close()
      stack.push(page)
    }, coming)
    return true
  })
}

/** Closes every page and opens this one as the only one. */
export function relaunch(url: string, listeners?: Listeners) {
  const address = parseAddress(url, baseOf())
  return bring('relaunch', false, listeners, async (opener, coming) => {
    const page = await make(address, opener, coming)
    if (page) await becomeOnly(page, false, coming)
    return !!page
  })
}

async function becomeOnly(page: Page, keepTabs: boolean, coming: Coming) {
  page.at = bottom()
  await goTo(page)
  await settle(() => {
    const tabs = keepTabs ? [...kept, ...stack.slice(0, 1)].filter(old => old.entry?.tab && old !== page) : []
    for (const old of [...kept, ...stack]) if (old !== page && !tabs.includes(old)) old.close()
    kept.splice(0, kept.length, ...tabs)
    stack.splice(0, stack.length, page)
  }, coming)
}

/** Shows a tab page; the other tabs stay alive, all other pages are closed. */
export function switchTab(url: string): Promise<void> {
  const address = parseAddress(url, baseOf())
  const coming = announce(true)
  return inTurn('tab', async () => {
    try {
      const alive = [...stack.slice(0, 1), ...kept].find(page => page.route === address.path)
      const page = alive ?? await make(address, silentChannel(), coming)
      if (page && (stack.length > 1 || page !== topPage())) await becomeOnly(page, true, coming)
    } finally {
      coming.end()
    }
  })
}

/** Goes back; ends on the first page, which only the user leaves. Settles when the page below is shown again. */
export const goBack = (delta = 1, from: BackPress['from'] = 'program') => back(delta, from)

/** On a poor network a page may never come, and who leaves by an arrow doesn't wait for it. Tells whether there was one that a tap has asked for. */
export async function giveUpComing() {
  if (!somethingComes()) return false
  giveUp()
  return inTurn('back', async () => {
    const top = topPage()
    const givenUp = !!top && mark().page !== top.id
    if (givenUp) await goTo(top)
    return givenUp
  })
}

async function leaveFirst(page: Page) {
  if (!await page.backPressed({ from: 'user' }) && !isHostTab(page)) wayOut.value?.leave(page)
}

/** `page`: only from there, and not again while it is closing. */
async function back(delta: number, from: BackPress['from'], page?: Page): Promise<void> {
  let asked: Promise<unknown> | undefined
  if (from === 'user' && await giveUpComing() && !page) return
  await inTurn('back', async () => {
    const top = topPage()
    if (!top || (page && page !== top)) return
    if (stack.length < 2) return void (asked = from === 'user' ? leaveFirst(top) : undefined)
    const held = top.backPressed({ from })
    // Asked outside the turn: whoever holds the page may need to navigate meanwhile.
    if (held instanceof Promise) asked = held.then(stays => stays ? undefined : inTurn('back', async () => { if (top === topPage()) await stepBack(delta) }))
    else if (!held) await stepBack(delta)
  })
  await asked
}

async function stepBack(delta: number) {
  const index = Math.max(0, stack.length - 1 - delta)
  if (index === stack.length - 1) return
  await goTo(stack[index])
  await closeAbove(index)
}

/** The back key on this page closes the web view. */
const closesView = () => stack.length === 1 && !!wayOut.value?.offered()
const sendsLeftWith = (page: Page) => sendsEndingWith(page, closesView())

/** The server has not answered yet, and the user waits for it. */
export const isSending = (page: Page) => sendsLeftWith(page).length > 0

const staysToSend = (page: Page) => page === topPage() && isSending(page) && (wayOut.value?.waits?.(page) ?? false)

/**
 * The user leaves the page in the middle of its sends. Tells whether it has given up a change: then the page leaves by itself,
 * as after a success. What closes with the web view is kept first, as far as it can be.
 */
export async function leaveSends(page: Page) {
  const sends = sendsLeftWith(page)
  if (closesView()) {
    // It may take several steps back, and each would ask again.
    for (const send of sends) send.left = true
    await Promise.allSettled(sends.map(async send => send.keep?.()))
  }
  const changes = sends.filter(send => send.kind === 'change' && send.page === page)
  if (changes.length) page.gaveUp = true
  for (const change of changes) change.giveUp()
  return changes.length > 0
}

Page.navigator = { open, back, isTop: page => page === topPage(), isFirst, closeView: page => !!wayOut.value?.close(page), staysToSend }

// ---- start -----------------------------------------------------------------------------------------------------

let launching = true

/** Opens the page that the address names (else `first`), after the launch hook has run. */
export async function startPages(first: string, given: StackHooks = {}) {
  hooks = given
  const asked = readAddress()
  // "#/" names no page either.
  const named = asked.path === '/' ? parseAddress(asked.url.replace('/', first)) : asked
  const own = parseQuery(location.search)
  launchOptions = { path: named.path, query: { ...own, ...named.query }, document: own }
  window.addEventListener('popstate', moved)
  document.addEventListener('mousedown', keepFocus, true)
  document.addEventListener('click', dropSecondTap, true)
  document.addEventListener('click', hearFirst, true)
  document.addEventListener('visibilitychange', () => topPage()?.call(document.hidden ? 'hide' : 'show'))
  watch(() => shownPage.value?.title.value, title => { if (title) document.title = title })

  hooks.launch?.(launchOptions)
  // A launch that goes elsewhere at once needs no first page: it would only ask the server without a session.
  if (!isWaiting('replace', 'relaunch')) {
    const page = await make(named, silentChannel()) ?? await make(named, silentChannel(), undefined, hooks.lost ?? first)
    if (page) {
      page.at = mark().at
      takeEntry(page)
      await settle(() => stack.push(page))
    }
  }
  launching = false
  await startTurns()
}
