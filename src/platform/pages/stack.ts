import { computed, nextTick, ref, shallowReactive, shallowRef, watch } from 'vue'
import { parseAddress, parseQuery, type Address, type Query } from './address'
import { channelPair, silentChannel, type Channel } from './channel'
import { callingPage, Page } from './page'
import { findRoute } from './routes'

export type Listeners = Record<string, (payload: any) => void>
/** `query` joins the document's own query (`document`) and the first page's. */
export interface LaunchOptions { path: string; query: Query; document: Query }
export interface StackHooks {
  /** Runs before the first page; what it navigates waits for that page, or takes its place. */
  launch?: (options: LaunchOptions) => void
  missing?: (path: string) => void
  unreachable?: (fault: unknown) => void
}
interface Mark { page: string; at: number }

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

interface WayOut { offered: () => boolean; leave: (page: Page) => unknown }
/** What the arrow of a first page does, where there is something to go back to outside this document. */
export const wayOut = shallowRef<WayOut>()
export const setWayOut = (way: WayOut) => { wayOut.value = way }

/** Nothing lies below it. */
export const isFirst = (page: Page) => page === stack[0] || kept.includes(page)

const tabBarRule = ref<() => boolean>(() => true)
/** Where the host brings its own tabs, ours are never shown. */
export const allowTabBar = (rule: () => boolean) => { tabBarRule.value = rule }
export const showTabBar = () => { tabBar.value = true }
export const hideTabBar = () => { tabBar.value = false }
export const tabBarShown = computed(() => stack.length === 1 && !!stack[0].entry?.tab && tabBar.value && tabBarRule.value())

// ---- one navigation at a time -------------------------------------------------------------------------------

type Job = { kind: string; run: () => Promise<void> }
const jobs: Job[] = []
let busy = true
let opening: { cancel: () => void } | null = null

async function work() {
  if (busy) return
  busy = true
  while (jobs.length) {
    try {
      await jobs.shift()!.run()
    } catch (fault) {
      console.error(fault)
    }
  }
  busy = false
}

function inTurn<T>(kind: string, job: () => Promise<T>): Promise<T> {
  return new Promise((done, failed) => {
    jobs.push({ kind, run: () => job().then(done, failed) })
    void work()
  })
}

// ---- the browser's history: one page, one entry ---------------------------------------------------------------

const mark = (): Mark | null => history.state?.page ? history.state : null
const hash = (url: string) => `#${url}`
let travelling: (() => void) | null = null

function travel(to: number): Promise<void> {
  const here = mark()?.at
  if (here === undefined || here === to) return Promise.resolve()
  return new Promise((done) => {
    const arrived = () => {
      const now = mark()?.at
      // A press of the back key on the way: go on to where we wanted to be.
      if (now !== undefined && now !== to) return history.go(to - now)
      clearTimeout(late)
      travelling = null
      done()
    }
    const late = setTimeout(() => {
      travelling = null
      done()
    }, 1500)
    travelling = arrived
    history.go(to - here)
  })
}

function moved() {
  if (travelling) return travelling()
  opening?.cancel()
  if (!jobs.some(job => job.kind === 'follow')) void inTurn('follow', follow)
}

/** Makes the stack match the history entry that the user went to: back, forward, a typed or linked address. */
async function follow() {
  const top = stack.at(-1)
  const state = mark()
  if (!top || state?.page === top.id) return
  const below = state ? stack.findIndex(page => page.id === state.page) : -1
  if (below >= 0 || (state && state.at < top.at)) {
    const held = top.backPressed({ from: 'user' })
    if (held) {
      await travel(top.at)
      if (held !== true) void held.then(stays => stays ? undefined : leave(top, top.at - state!.at))
      return
    }
    if (below >= 0) return closeAbove(below)
  }
  const address = readAddress()
  const page = await make(address, silentChannel())
  if (!page) return travelBackTo(top)
  page.at = state?.at ?? top.at + 1
  history.replaceState({ page: page.id, at: page.at } satisfies Mark, '')
  await settle(page, () => {
    while (stack.length && stack.at(-1)!.at >= page.at) stack.pop()!.close()
    stack.push(page)
  })
}

async function travelBackTo(page: Page) {
  if (mark()) return travel(page.at)
  // The entry of an address that opens nothing: leave it by the way it came.
  history.replaceState({ page: '?', at: page.at + 1 } satisfies Mark, '')
  await travel(page.at)
}

const readAddress = (): Address => parseAddress(location.hash.replace(/^#/, '') || '/')

// ---- pages -----------------------------------------------------------------------------------------------------

async function make(address: Address, opener: Channel): Promise<Page | undefined> {
  const entry = findRoute(address.path)
  if (!entry) {
    hooks.missing?.(address.path)
    return
  }
  try {
    return new Page(address.path, address.query, opener, entry, (await entry.load()).default, address.url)
  } catch (fault) {
    hooks.unreachable?.(fault)
  }
}

/** Changes the stack and lets the pages know: the covered one is hidden, the new one laid out and shown. */
async function settle(page: Page | undefined, change: () => void) {
  const before = stack.at(-1)
  change()
  const top = stack.at(-1)
  if (before && before !== top && !before.gone) before.call('hide')
  await nextTick()
  if (!top || top === before) return
  top.call('show')
  if (!top.isReady) top.call('ready')
  if (page === top) page.settle()
}

const closeAbove = (index: number) => settle(undefined, () => {
  while (stack.length > index + 1) stack.pop()!.close()
})

const baseOf = (page?: Page) => page?.route ?? stack.at(-1)?.route ?? '/'

function listen(near: Channel, listeners?: Listeners) {
  for (const [name, fn] of Object.entries(listeners ?? {})) near.on(name, fn)
}

/**
 * Opens a page on top and gives the channel to it. A second tap while a page is opening opens nothing.
 * What the opening page itself asks for, and what is asked for during the launch, waits its turn.
 */
function open(from: Page | undefined, url: string, listeners?: Listeners, waits = false): Promise<Channel> {
  const address = parseAddress(url, baseOf(from))
  if (opening && !waits && !(from && from === stack.at(-1) && !from.isReady)) return Promise.resolve(silentChannel())
  const [near, far] = channelPair()
  listen(near, listeners)
  let cancel = () => {}
  const cancelled = new Promise<undefined>(done => cancel = () => done(undefined))
  const mine = { cancel }
  if (!launching) opening = mine
  return inTurn('open', async () => {
    opening = mine
    try {
      const page = await Promise.race([make(address, far), cancelled])
      if (!page) return silentChannel()
      page.at = (stack.at(-1)?.at ?? -1) + 1
      history.pushState({ page: page.id, at: page.at } satisfies Mark, '', hash(page.url))
      await settle(page, () => stack.push(page))
      return near
    } finally {
      opening = null
    }
  })
}

export const openPage = (url: string, listeners?: Listeners) => open(callingPage(), url, listeners)
/** Opens a page that no tap has asked for (a push of the shell): it waits its turn and is never dropped. */
export const openInTurn = (url: string, listeners?: Listeners) => open(undefined, url, listeners, true)

/** Puts a page in the place of the one on top. */
export function replacePage(url: string, listeners?: Listeners): Promise<Channel> {
  const address = parseAddress(url, baseOf())
  const [near, far] = channelPair()
  listen(near, listeners)
  return inTurn('replace', async () => {
    const page = await make(address, far)
    if (!page) return silentChannel()
    const old = stack.at(-1)
    page.at = old?.at ?? mark()?.at ?? 0
    history.replaceState({ page: page.id, at: page.at } satisfies Mark, '', hash(page.url))
    await settle(page, () => {
      if (old) stack.pop()!.close()
      stack.push(page)
    })
    return near
  })
}

/** Closes every page and opens this one as the only one. */
export function relaunch(url: string, listeners?: Listeners): Promise<Channel> {
  const address = parseAddress(url, baseOf())
  const [near, far] = channelPair()
  listen(near, listeners)
  return inTurn('relaunch', async () => {
    const page = await make(address, far)
    if (!page) return silentChannel()
    await becomeOnly(page, false)
    return near
  })
}

async function becomeOnly(page: Page, keepTabs: boolean) {
  const at = stack[0]?.at ?? mark()?.at ?? 0
  await travel(at)
  page.at = at
  history.replaceState({ page: page.id, at } satisfies Mark, '', hash(page.url))
  await settle(page, () => {
    const tabs = keepTabs ? [...kept, ...stack.slice(0, 1)].filter(old => old.entry?.tab && old !== page) : []
    for (const old of [...kept, ...stack]) if (old !== page && !tabs.includes(old)) old.close()
    kept.splice(0, kept.length, ...tabs)
    stack.splice(0, stack.length, page)
  })
}

/** Shows a tab page; the other tabs stay alive, all other pages are closed. */
export function switchTab(url: string): Promise<void> {
  const address = parseAddress(url, baseOf())
  return inTurn('tab', async () => {
    const alive = [...stack.slice(0, 1), ...kept].find(page => page.route === address.path)
    if (alive && stack.length === 1 && stack[0] === alive) return
    const page = alive ?? await make(address, silentChannel())
    if (page) await becomeOnly(page, true)
  })
}

/** Goes back; ends on the first page. Settles when the page below is shown again. */
export async function goBack(delta = 1): Promise<void> {
  let asked: Promise<unknown> | undefined
  await inTurn('back', async () => {
    const top = stack.at(-1)
    if (!top || stack.length < 2) return
    const held = top.backPressed({ from: 'program' })
    // Asked outside the turn: whoever holds the page may need to navigate meanwhile.
    if (held instanceof Promise) asked = held.then(stays => stays ? undefined : leave(top, delta))
    else if (!held) await stepBack(delta)
  })
  await asked
}

const leave = (page: Page, delta: number) => inTurn('back', async () => {
  if (page === stack.at(-1)) await stepBack(delta)
})

async function stepBack(delta: number) {
  const index = Math.max(0, stack.length - 1 - delta)
  if (index === stack.length - 1) return
  await travel(stack[index].at)
  await closeAbove(index)
}

Page.navigator = { open, back: goBack, isTop: page => page === stack.at(-1) }

// ---- start -----------------------------------------------------------------------------------------------------

let launching = true

/** Opens the page that the address names (else `first`), after the launch hook has run. */
export async function startPages(first: string, given: StackHooks = {}) {
  hooks = given
  const named = location.hash.length > 1 ? readAddress() : parseAddress(first)
  const own = parseQuery(location.search)
  launchOptions = { path: named.path, query: { ...own, ...named.query }, document: own }
  window.addEventListener('popstate', moved)
  window.addEventListener('hashchange', () => { if (!mark()) moved() })
  document.addEventListener('visibilitychange', () => stack.at(-1)?.call(document.hidden ? 'hide' : 'show'))
  watch(() => shownPage.value?.title.value, title => { if (title) document.title = title })

  hooks.launch?.(launchOptions)
  // A launch that goes elsewhere at once needs no first page: it would only ask the server without a session.
  if (!['replace', 'relaunch'].includes(jobs[0]?.kind)) {
    const page = await make(named, silentChannel()) ?? await make(parseAddress(first), silentChannel())
    if (page) {
      page.at = mark()?.at ?? 0
      history.replaceState({ page: page.id, at: page.at } satisfies Mark, '', hash(page.url))
      await settle(page, () => stack.push(page))
    }
  }
  launching = false
  busy = false
  await work()
}
