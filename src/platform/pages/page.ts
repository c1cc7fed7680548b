import { getCurrentInstance, inject, markRaw, onBeforeMount, onMounted, onUnmounted, ref, shallowRef, type Component, type InjectionKey } from 'vue'
import type { Query } from './address'
import { SilentChannel, silentChannel, type Channel } from './channel'
import type { PageRoute } from './routes'
import { Send, type SendKind } from './sends'

export interface BackPress { from: 'user' | 'program' }
/** True holds the page; a promise holds it until it tells. */
export type BackHandler = (press: BackPress) => unknown
export interface ScrollState { scrollTop: number }

interface Hooks {
  show: () => void
  hide: () => void
  ready: () => void
  unload: () => void
  leave: () => void
  back: BackHandler
  scroll: (state: ScrollState) => void
  bottom: () => void
}

/** What the stack does for a page; set once by the stack, so that a page can be made without it in tests. */
export interface Navigator {
  open(page: Page, url: string, listeners?: Record<string, (payload: any) => void>): Promise<Channel>
  back(delta: number, from: BackPress['from'], page: Page): Promise<void>
  isTop(page: Page): boolean
  isFirst(page: Page): boolean
  /** Closes the web view of which this is the only page; tells whether it did. */
  closeView(page: Page): boolean
  staysToSend(page: Page): Promise<boolean> | false
}

let made = 0
const birth = Math.random().toString(36).slice(2, 8)
/** A new one each time: one for all would hold on to everybody who has ever waited for it, with their photos. */
const never = () => new Promise<never>(() => {})

/** One open page. It outlives nothing: its timers, debounced calls, mask and delayed steps end with it. */
export class Page {
  static navigator: Navigator | undefined
  /** In the order of their making. */
  readonly number = ++made
  readonly id = `${birth}-${this.number}`
  readonly title
  readonly root = shallowRef<HTMLElement>()
  readonly mask = ref<{ text: string; mask: boolean } | null>(null)
  gone = false
  isReady = false
  /** Covered by another page, or the document is hidden. */
  hidden = false
  /** Its place in the browser's history. */
  at = 0
  /** What it shows is older than a save, until it has been read anew. See `useReread`. */
  readonly outdated = ref(false)
  private readonly hooks: { [K in keyof Hooks]?: Hooks[K][] } = {}
  private readonly timers = new Set<number>()
  private greet!: () => void
  /** Settles when the messages that the opener sent right after opening have been delivered. */
  readonly greeted = new Promise<void>(done => this.greet = done)

  constructor(
    readonly route: string,
    readonly query: Query = {},
    readonly opener: Channel = silentChannel(),
    readonly entry?: PageRoute,
    readonly component?: Component,
    readonly url = route,
  ) {
    markRaw(this)
    this.title = ref(entry?.title ?? '')
  }

  hook<K extends keyof Hooks>(name: K, fn: Hooks[K]) {
    const list = (this.hooks[name] ??= []) as Hooks[K][]
    list.push(fn)
    return () => {
      const at = list.indexOf(fn)
      if (at >= 0) list.splice(at, 1)
    }
  }

  call(name: Exclude<keyof Hooks, 'back' | 'scroll'>) {
    if (name === 'ready') this.isReady = true
    if (name === 'show' || name === 'hide') this.hidden = name === 'hide'
    this.hooks[name]?.slice().forEach(guarded)
  }

  scrolled(state: ScrollState) {
    this.hooks.scroll?.slice().forEach(fn => guarded(() => fn(state)))
  }

  /** Asks whoever may hold the page, the innermost first. */
  backPressed(press: BackPress): boolean | Promise<boolean> {
    for (const fn of [...(this.hooks.back ?? [])].reverse()) {
      const held = guarded(() => fn(press))
      if (held instanceof Promise) return held.then(Boolean, () => false)
      if (held === true) return true
    }
    return press.from === 'user' && this.staysToSend()
  }

  settle() {
    // A task later: the opener's own `await` has then run and sent what it had to say.
    setTimeout(this.greet)
  }

  close() {
    if (this.gone) return
    this.leave()
    this.call('unload')
    this.gone = true
    this.timers.forEach(clearTimeout)
    this.timers.clear()
    this.greet()
  }

  private left = false

  /** The user sees no more of it: it closes, or the web view with it. That may not even happen, so its work goes on until it does. */
  leave() {
    if (this.left) return
    this.left = true
    this.call('leave')
  }

  timeout(fn: () => void, ms = 0) {
    if (this.gone) return () => {}
    const id = window.setTimeout(() => {
      this.timers.delete(id)
      fn()
    }, ms)
    this.timers.add(id)
    return () => {
      clearTimeout(id)
      this.timers.delete(id)
    }
  }

  interval(fn: () => void, ms: number) {
    if (this.gone) return () => {}
    const id = window.setInterval(fn, ms)
    this.timers.add(id)
    return () => {
      clearInterval(id)
      this.timers.delete(id)
    }
  }

  /** Runs once, `ms` after the last call. */
  debounce<A extends unknown[]>(fn: (...args: A) => void, ms: number) {
    let stop = () => {}
    return (...args: A) => {
      stop()
      stop = this.timeout(() => fn(...args), ms)
    }
  }

  /** No page of ours has opened it: the shell did, a link, a reload or the forward key. */
  get unopened() {
    return this.opener instanceof SilentChannel
  }

  /** It listens for a message of its opener, this one or any, and has no opener. */
  waitsInVain(name?: string) {
    return this.opener instanceof SilentChannel && (name ? this.opener.awaited.has(name) : this.opener.awaited.size > 0)
  }

  isTop() {
    return !this.gone && (Page.navigator?.isTop(this) ?? true)
  }

  open(url: string, listeners?: Record<string, (payload: any) => void>): Promise<Channel> {
    if (this.gone || !Page.navigator) return Promise.resolve(silentChannel())
    return Page.navigator.open(this, url, listeners)
  }

  /** Goes back from this page; does nothing when it is covered or has gone. Tells whether it has gone. */
  async back(delta = 1, from: BackPress['from'] = 'program') {
    if (this.isTop()) await Page.navigator?.back(delta, from, this)
    return this.gone
  }

  /** Its work is done and it is on its way out: its forms and actions send nothing more. */
  readonly finished = ref(false)

  private pausing = false

  /** The second after a success, in which the back key does nothing: the page goes by itself. None for a user who has given the change up. */
  async finish(ms: number) {
    this.finished.value = this.pausing = true
    await new Promise(done => setTimeout(done, this.gaveUp ? 0 : ms))
    this.pausing = false
  }

  /**
   * Ends the page after a pause: back, or out of the shell's web view; a covered page leaves when it is shown again.
   * Settles with true once it has gone, with false where no page of ours lies below.
   */
  async backLater(ms: number, delta = 1) {
    await this.finish(ms)
    while (!this.gone) {
      if (!this.isTop()) await this.next('show', 'unload')
      else if (Page.navigator?.closeView(this)) return false
      else if (await this.back(delta)) break
      // Held back: then it is the user who leaves. Else a page that was on its way has covered it.
      else if (this.isTop()) {
        if (Page.navigator?.isFirst(this) ?? true) return false
        await this.next('unload')
      }
    }
    return true
  }

  /** The user has given its change up. */
  gaveUp = false

  /**
   * The page begins to send: from here every way out asks, until the send has ended. What a given-up change owes is told by
   * `until` and `givenUp`: the page then leaves as after a success.
   *
   *   const send = page.sends()
   *   try { answer = await send.until(save()) } finally { send.end() }
   */
  sends(kind: SendKind = 'change', keep?: Send['keep']) {
    return new Send(this, kind, keep)
  }

  /** For what a form or action reads or looks up before it asks: never settles once the user has given the page's change up, so that nothing is sent with it. */
  async forChange<T>(reading: Promise<T>): Promise<T> {
    try {
      return await reading
    } finally {
      if (this.gaveUp) await never()
    }
  }

  /** Whether the page stays for what it sends; asks the user. */
  staysToSend() {
    return this.pausing || (Page.navigator?.staysToSend(this) ?? false)
  }

  /** Settles when one of these has happened and the stack is at rest again. */
  private next(...names: ('show' | 'unload')[]) {
    return new Promise((done) => {
      const offs = names.map(name => this.hook(name, () => {
        offs.forEach(off => off())
        setTimeout(done)
      }))
    })
  }

  private answering = false

  /** Goes back and then answers the opener: what a page that picks something does. A second tap on the way does nothing more. */
  async answer(name: string, payload?: unknown) {
    if (this.gone || this.answering) return
    this.answering = true
    if (await this.back()) this.opener.emit(name, payload)
    this.answering = false
  }

  /** Closes this very page: now, or as soon as nothing covers it any more. */
  closeOnceTop() {
    if (this.isTop()) return this.back()
    if (this.gone) return Promise.resolve(true)
    return new Promise<boolean>((done) => {
      const off = this.hook('show', () => {
        off()
        this.timeout(() => done(this.back()))
      })
    })
  }

  /** Under its mask the back arrow still works, and without `mask` all of the page does. */
  showLoading(text = '', mask = true) {
    if (!this.gone) this.mask.value = { text, mask }
  }

  hideLoading() {
    this.mask.value = null
  }

  /** The promise, unless the page has gone meanwhile: then it never settles. */
  alive<T>(promise: Promise<T>): Promise<T> {
    return promise.then(value => this.gone ? never() : value, fault => this.gone ? never() : Promise.reject(fault))
  }
}

function guarded<T>(fn: () => T) {
  try {
    const result = fn()
    if (result instanceof Promise) result.catch(fault => console.error(fault))
    return result
  } catch (fault) {
    console.error(fault)
  }
}

export const pageKey: InjectionKey<Page> = Symbol('page')

/** The page that hosts the calling component. */
export const usePage = (): Page => inject(pageKey, () => new Page('/'), true)

/** The page in whose setup or hook this is called, if any. */
export const callingPage = () => (getCurrentInstance() as any)?.provides?.[pageKey as symbol] as Page | undefined

function whilePresent<K extends keyof Hooks>(name: K, fn: Hooks[K]) {
  onUnmounted(usePage().hook(name, fn))
}

/** Runs once with the page's query, before the component's first drawing; also in a component that is created late. */
export function onLoad(fn: (query: Query) => void) {
  const page = usePage()
  onBeforeMount(() => { guarded(() => fn(page.query)) })
}

/** Runs when the page is laid out; at once in a component that is created later. */
export function onReady(fn: () => void) {
  const page = usePage()
  let off = () => {}
  onMounted(() => page.isReady ? guarded(fn) : off = page.hook('ready', fn))
  onUnmounted(() => off())
}

/** Page shown: opened, uncovered, or the document is visible again. A component created later hears the next time. */
export const onShow = (fn: () => void) => whilePresent('show', fn)
export const onHide = (fn: () => void) => whilePresent('hide', fn)
export const onUnload = (fn: () => void) => whilePresent('unload', fn)
/** Runs once, before the page closes or its web view is to close with it: for what stands open elsewhere on its account. */
export const onLeave = (fn: () => void) => whilePresent('leave', fn)
/** Back by the user (back key, shell, the bar's arrow) or by the program: `true`, or a promise of it, holds the page. */
export const onBackPress = (fn: BackHandler) => whilePresent('back', fn)
export const onPageScroll = (fn: (state: ScrollState) => void) => whilePresent('scroll', fn)
export const onReachBottom = (fn: () => void) => whilePresent('bottom', fn)
