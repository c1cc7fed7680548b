/*
 * Drives the page stack against the browser's real history and a mounted host, and compares what
 * both sides say afterwards. The host is mounted and the stack started once, so the tests share
 * one history, one set of routes and one document. Before a test a relaunch closes what the last
 * one left, and the shared log, hold and mock are reset. The test page writes its life into the
 * log and into a set of mounted ids. Tests navigate through the program's functions or the
 * browser's own, wait until things are quiet, and then check stack, heading and address.
 */
import { beforeAll, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { createApp, defineComponent, h, onMounted, onUnmounted, ref } from 'vue'
import { decodeText } from './address'
import PageHost from './PageHost.vue'
import { doubleTap } from './secondTaps'
import {
  addRoutes, goBack, onBackPress, onHide, onLoad, onReady, onShow, onUnload, openPage, openPages, relaunch, replacePage, setWayOut, startPages, switchTab, topPage, usePage,
  type Page,
} from '.'

const log: string[] = []
const missing = vi.fn()
/**
 * Ids of mounted pages. A tab that is kept alive counts here but is absent from openPages(), so
 * the two can differ.
 */
const living = new Set<string>()
/**
 * What the test page answers when it is asked about a back. With null the answer is undefined and
 * the page lets go; true holds it at once, a promise holds it until it settles.
 */
let holding: ((from: string) => unknown) | null = null

/** A page that writes down what happens to it, and listens for "hello" once it is mounted. */
const Probe = defineComponent({
  setup() {
    const page = usePage()
    // Without a name in the query the last part of the route serves: "/t/First" logs as "First".
    const name = page.query.name ?? page.route.split('/').pop()!
    const note = (what: string) => log.push(`${name} ${what}`)
    // Not awaited: the opening gets its turn after the one that is just laying out this page, so a
    // hook that waited for it would be waiting for itself.
    const opens = (moment: string) => { if (page.query.opens === moment) void openPage('/t/List?name=next') }
    onLoad(query => note(`load ${Object.keys(query).length}`))
    onReady(() => {
      note('ready')
      opens('ready')
    })
    onShow(() => {
      note('show')
      opens('show')
    })
    onHide(() => note('hide'))
    onUnload(() => note('unload'))
    onBackPress(({ from }) => holding?.(from))
    onMounted(() => {
      living.add(page.id)
      opens('mounted')
      page.opener.on('hello', text => note(`hears ${text}`))
    })
    onUnmounted(() => living.delete(page.id))
    return () => h('h1', name)
  },
})
/**
 * Makes a loader that takes the given time. The 60 ms of the slow routes leave room to act while a
 * page is coming, yet stay below the 400 ms after which the stack reports slowness.
 */
const late = (ms: number) => () => new Promise<{ default: typeof Probe }>(done => setTimeout(() => done({ default: Probe }), ms))

/**
 * The browser's own moves give no promise to await; popstate comes later, so their effect is
 * polled.
 */
const soon = (check: () => void) => vi.waitFor(check, { interval: 10 })
const routes = () => openPages().map(page => page.route)
const shown = () => [...document.querySelectorAll('.page:not(.covered) h1')].at(-1)?.textContent
/**
 * Address, history entry and top page must name the same page. Both addresses are decoded first,
 * because the browser may have percent-encoded characters that the page's url holds plainly.
 */
const agree = () => {
  expect(decodeText(location.hash.slice(1))).toBe(decodeText(topPage()!.url))
  expect(history.state.page).toBe(topPage()!.id)
}

beforeAll(async () => {
  addRoutes([
    { path: '/t/First', title: '第一页', load: late(0) },
    { path: '/t/List', title: '列表', load: late(0) },
    { path: '/t/Slow', title: '慢', load: late(60) },
    { path: '/t/Never', title: '不来', load: () => new Promise(() => {}) },
    { path: '/t/Broken', title: '坏', load: () => Promise.reject(new Error('offline')) },
    { path: '/t/TabOne', title: '一', load: late(0), tab: { set: 'T', order: 1, text: '一', icon: '' } },
    { path: '/t/TabSlow', title: '慢', load: late(60), tab: { set: 'T', order: 3, text: '三', icon: '' } },
    { path: '/t/TabTwo', title: '二', load: late(0), tab: { set: 'T', order: 2, text: '二', icon: '' } },
  ])
  // One step back beyond the first entry would leave the test runner's page.
  history.pushState(null, '', location.href)
  const host = document.body.appendChild(document.createElement('div'))
  // Mounted before the start, since the first page's mounting is awaited there by a single
  // nextTick.
  createApp(PageHost).mount(host)
  await startPages('/t/First', { missing, unreachable: missing })
})

// Relaunching also closes kept tabs. The log is emptied after it, because the relaunch itself
// writes load, show and ready of the new first page.
beforeEach(async () => {
  holding = null
  await relaunch('/t/First')
  log.length = 0
  missing.mockClear()
})

test('covers, shows again and closes pages in order, also the same route twice', async () => {
  const first = await openPage('/t/List?name=a')
  first.emit('hello', 1)
  // A relative address is resolved against the route of the page below, so "./List" on "/t/List"
  // is the same route again.
  await openPage('./List?name=b')
  expect(routes()).toEqual(['t/First', 't/List', 't/List'])
  expect(living.size).toBe(3)
  await goBack()
  expect(shown()).toBe('a')
  agree()
  // The covered page is hidden before the new one is laid out. A closed page gets unload without
  // hide, and the one that comes back gets show alone, since it was loaded and ready before.
  expect(log).toEqual(['First hide', 'a load 1', 'a show', 'a ready', 'a hears 1', 'a hide', 'b load 1', 'b show', 'b ready', 'b unload', 'a show'])
  // More steps than there are pages end on the first: with two pages, 2 - 1 - 7 is below 0 and is
  // raised to 0.
  await goBack(7)
  expect(routes()).toEqual(['t/First'])
  // A back of the program on the only page does nothing.
  await goBack()
  expect(shown()).toBe('First')
  expect(living.size).toBe(1)
})

test('a channel keeps what is sent early, goes by reference and outlives both pages', async () => {
  const record = { deep: { id: 1 } }
  const heard: unknown[] = []
  const line = await openPage('/t/Slow?name=form', { answer: payload => heard.push(payload) })
  const form = topPage()!
  line.emit('record', record)
  line.emit('record', null)
  line.emit('other', 2)
  const got: unknown[] = []
  form.opener.on('record', payload => got.push(payload))
  // Both were sent before anyone listened; they are kept in order, and null counts as a payload.
  expect(got).toEqual([record, null])
  expect(got[0]).toBe(record)
  form.opener.once('other', payload => got.push(payload))
  line.emit('other', 3)
  // The listener took the early 2 and was then used up, so the 3 adds nothing to record, null and
  // 2.
  expect(got).toHaveLength(3)
  await goBack()
  form.opener.emit('answer', record)
  expect(heard[0]).toBe(record)
  const replaced = await replacePage('/t/List?name=new')
  replaced.emit('hello', 'you')
  expect(log).toContain('new hears you')
})

test('a second tap opens nothing; what the program asks for waits its turn', async () => {
  // The first call announces its page at once, before any await. The second finds something coming
  // and gets a silent channel, while the replacement below queues and takes the place of the first
  // page.
  const [one, two] = [openPage('/t/Slow?name=one'), openPage('/t/Slow?name=two')]
  const third = replacePage('/t/List?name=three')
  two.then(channel => channel.emit('hello', 'nobody'))
  await Promise.all([one, two, third])
  expect(routes()).toEqual(['t/First', 't/List'])
  expect(log.filter(line => line.includes('hears'))).toEqual([])
  // A back announces no coming page, so the opening isn't dropped but runs in the turn after it.
  await Promise.all([goBack(), openPage('/t/List?name=after')])
  expect(shown()).toBe('after')
  agree()
})

test('the back key pops, the forward key and a typed address open anew, unknown ones open nothing', async () => {
  // The lone percent sign is no valid escape and must survive, while the escaped character beside
  // it is decoded.
  await openPage('/t/List?name=50%中&x=%E4%BA%91')
  expect(topPage()!.query).toEqual({ name: '50%中', x: '云' })
  const dead = topPage()!.id
  history.back()
  await soon(() => expect(routes()).toEqual(['t/First']))
  history.forward()
  await soon(() => expect(shown()).toBe('50%中'))
  // A closed page isn't revived. Its id is no longer in the stack, so the entry is filled with a
  // new page from the address.
  expect(topPage()!.id).not.toBe(dead)
  agree()
  location.hash = '/t/List?name=typed'
  await soon(() => expect(shown()).toBe('typed'))
  expect(routes()).toHaveLength(3)
  location.hash = '/t/Nowhere'
  await soon(() => expect(missing).toHaveBeenCalledWith('/t/Nowhere'))
  await soon(agree)
  expect(shown()).toBe('typed')
  await openPage('/t/Broken')
  await openPage('/t/Nowhere')
  // Once for the typed address, once for the failed load, which reports to the same mock through
  // `unreachable`, and once for the unknown route opened by the program.
  expect(missing).toHaveBeenCalledTimes(3)
  expect(shown()).toBe('typed')
  history.go(-2)
  await soon(() => expect(routes()).toEqual(['t/First']))
  agree()
})

test('the back key during a slow opening gives up that page and no other', async () => {
  await openPage('/t/List?name=a')
  let arrive!: (code: { default: typeof Probe }) => void
  const code = new Promise<{ default: typeof Probe }>(done => arrive = done)
  addRoutes([{ path: '/t/Held', title: '慢', load: () => code }])
  const slow = openPage('/t/Held?name=slow')
  // The entry is added before the code is fetched, so there is already something for the back key
  // to leave.
  await soon(() => expect(location.hash).toContain('/t/Held'))
  history.back()
  // Settles although the code is still outstanding: the fetch is raced against the giving up. What
  // arrives afterwards must not reach the stack.
  await slow
  arrive({ default: Probe })
  await soon(agree)
  expect(routes()).toEqual(['t/First', 't/List'])
  // The key comes back to it.
  history.forward()
  await soon(() => expect(shown()).toBe('slow'))
  agree()
})

test('whatever the user presses while a page is coming, address and page agree and every entry keeps its own', async () => {
  // A page that replaces another is never given up: the back key finds it in the old one's place.
  await openPage('/t/List?name=old')
  const replaced = replacePage('/t/Slow?name=new')
  history.back()
  await replaced
  expect(routes()).toEqual(['t/First', 't/Slow'])
  agree()
  history.back()
  await soon(() => expect(shown()).toBe('First'))
  agree()
  // Forward to a page that takes its time, and back again before it has come.
  history.forward()
  // The browser stands on the other entry now, but its page has not come yet.
  await soon(() => expect(history.state.page).not.toBe(topPage()!.id))
  history.back()
  await soon(agree)
  // Longer than the 60 ms of the slow route, so a page that was wrongly kept would have shown up
  // by now.
  await new Promise(done => setTimeout(done, 100))
  expect(routes()).toEqual(['t/First'])
  agree()
  history.forward()
  await soon(() => expect(shown()).toBe('new'))
  agree()
  // A link to the page itself.
  const link = document.body.appendChild(document.createElement('a'))
  link.href = location.hash
  const top = topPage()
  link.click()
  link.remove()
  await soon(agree)
  expect(topPage()).toBe(top)
  await goBack()
  expect(routes()).toEqual(['t/First'])
  agree()
})

test('taps on the way to another page open nothing, and two taps on an arrow close one page', async () => {
  await relaunch('/t/TabOne')
  const taps = [switchTab('/t/TabSlow'), openPage('/t/List?name=tap')]
  await Promise.all(taps)
  expect(routes()).toEqual(['t/TabSlow'])
  const changed = relaunch('/t/Slow')
  // A relaunch isn't asked for by a tap, but it counts as something coming all the same, and this
  // opening is dropped.
  await openPage('/t/List?name=tap')
  await changed
  expect(routes()).toEqual(['t/Slow'])

  await openPage('/t/List?name=a')
  await openPage('/t/List?name=b')
  const b = topPage()!
  // The second call finds b no longer on top and stops. Otherwise a would be closed as well.
  await Promise.all([b.back(), b.back()])
  expect(shown()).toBe('a')
})

test('a page that never comes holds no arrow, and a back of the host gives it up', async () => {
  await openPage('/t/List')
  const given = openPage('/t/Never')
  await soon(() => expect(history.state.page).toBe(''))
  // No page is named here, so the back is used up by giving up the coming page, and the list
  // stays.
  await goBack(1, 'user')
  await given
  expect(routes()).toEqual(['t/First', 't/List'])
  agree()
  void openPage('/t/Never')
  await soon(() => expect(history.state.page).toBe(''))
  // Called from a page, the back gives up what is coming and then closes that page too, which
  // leaves the first one.
  await topPage()!.back(1, 'user')
  expect(routes()).toEqual(['t/First'])
  agree()
})

test('the second half of a double tap never reaches the page that the first half has opened', async () => {
  doubleTap.soon = Infinity
  const heard = vi.fn()
  const tap = (clientX: number) => document.querySelector('.page:not(.covered) h1')!.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, detail: 1, clientX, clientY: 50 }))
  document.addEventListener('click', heard)
  tap(100)
  await openPage('/t/List')
  // Five pixels beside the first tap, on a page that has just turned: this click is swallowed
  // before it reaches the listener.
  tap(105)
  expect(heard).toHaveBeenCalledTimes(1)
  // Elsewhere, or later, it is a tap of its own.
  tap(300)
  tap(300)
  expect(heard).toHaveBeenCalledTimes(3)
  await goBack()
  doubleTap.soon = 350
  await new Promise(done => setTimeout(done, 360))
  tap(300)
  expect(heard).toHaveBeenCalledTimes(4)
  document.removeEventListener('click', heard)
  doubleTap.soon = 0
})

test('a page may open another as soon as it is shown', async () => {
  for (const moment of ['mounted', 'show', 'ready']) {
    await openPage(`/t/List?name=${moment}&opens=${moment}`)
    await soon(() => expect(shown()).toBe('next'))
    // Closes the opened page and its opener in one go.
    await goBack(2)
  }
})

test.each([['user', () => history.back()], ['program', () => void goBack()]])('a page may hold a back of the %s, at once or after a question', async (who, back) => {
  await openPage('/t/List?name=form')
  const entries = history.length
  const asked = vi.fn((_from: string): unknown => true)
  holding = asked
  back()
  await soon(() => expect(asked).toHaveBeenCalledWith(who))
  await soon(agree)
  expect(shown()).toBe('form')
  // A held back returns to the page's own entry and must not add another.
  expect(history.length).toBe(entries)

  let answer!: (stays: boolean) => void
  asked.mockImplementation(() => new Promise(done => answer = done))
  back()
  await soon(() => expect(asked).toHaveBeenCalledTimes(2))
  // While the question is open the page stays and the address is already its own again.
  await soon(agree)
  expect(shown()).toBe('form')
  answer(false)
  await soon(() => expect(routes()).toEqual(['t/First']))
  // Once in the first half and once here: after the answer the page is closed without being asked
  // again.
  expect(asked).toHaveBeenCalledTimes(2)
  agree()
})

test('tabs stay alive, other pages close, a relaunch ends them all', async () => {
  await relaunch('/t/TabOne')
  const one = topPage()
  await openPage('/t/List?name=above')
  await switchTab('/t/TabTwo')
  expect(routes()).toEqual(['t/TabTwo'])
  // The list is closed, but the first tab is still mounted beside the shown one.
  expect(living.size).toBe(2)
  await switchTab('/t/TabOne')
  expect(topPage()).toBe(one)
  agree()
  await relaunch('/t/First')
  expect(living.size).toBe(1)
})

test('what a page started ends with it, and never closes another', async () => {
  await openPage('/t/List?name=form')
  const page: Page = topPage()!
  const late = vi.fn()
  // Going back takes the browser as long as it likes: the page's clock stands still meanwhile.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] })
  onTestFinished(() => void vi.useRealTimers())
  page.timeout(late, 30)
  page.interval(late, 10)
  page.debounce(late, 30)()
  // Its promise gives true when the page is closed before the 60 ms are over.
  const closed = page.backLater(60)
  await goBack()
  const other = openPage('/t/List?name=other')
  // The loader's timeout runs on the faked clock too, so the next page needs this push to arrive.
  await vi.advanceTimersByTimeAsync(5)
  await other
  // With the 5 ms before, 105 ms have passed, beyond each delay set above (10, 30 and 60).
  await vi.advanceTimersByTimeAsync(100)
  vi.useRealTimers()
  expect(await closed).toBe(true)
  expect(late).not.toHaveBeenCalled()
  expect(shown()).toBe('other')

  const covered = topPage()!
  await openPage('/t/List?name=above')
  // Asked for while another page lies above. It takes effect when that one closes, so a single
  // goBack ends on the first page.
  const gone = covered.closeOnceTop()
  expect(shown()).toBe('above')
  await goBack()
  expect(await gone).toBe(true)
  expect(routes()).toEqual(['t/First'])
})

test.each([['replace', replacePage], ['relaunch', relaunch]])('a %s of the only page leaves no entry of a page from before a reload below it', async (_, start) => {
  // As after a reload three pages deep: the only page stands on the third entry.
  for (const at of [1, 2]) history.pushState({ page: at === 2 ? topPage()!.id : 'before', at }, '', '#/t/First')
  topPage()!.at = 2
  await start('/t/TabOne')
  // The new page goes down to entry 0 instead of staying on entry 2, where back would lead into
  // the entries from before.
  expect([routes(), history.state.at]).toEqual([['t/TabOne'], 0])
  agree()
})

test('inside a host the first page hears the back key, and only then is left', async () => {
  const step = vi.fn()
  setWayOut({ close: () => false, offered: () => true, leave: vi.fn(), step })
  const tap = () => document.body.click()
  tap()
  // The first tap has put an entry below the page; the second must not add one more.
  tap()
  agree()
  const open = ref(true)
  // Holds the back once: the first call closes `open` and gives true, later ones give false.
  const off = topPage()!.hook('back', () => open.value && !(open.value = false))
  history.back()
  await soon(() => expect(open.value).toBe(false))
  await soon(agree)
  expect(step).not.toHaveBeenCalled()

  // Pages above it come and go as ever, also by several steps at once.
  await openPage('/t/List?name=a')
  await openPage('/t/List?name=b')
  agree()
  // Three steps from b pass a and the first page and land on the entry below it. As more than one
  // page is open, this closes those above and doesn't leave the first.
  history.go(-3)
  await soon(() => expect(routes()).toEqual(['t/First']))
  await soon(agree)
  await openPage('/t/List?name=c')
  await goBack()
  agree()
  expect(step).not.toHaveBeenCalled()

  history.back()
  await soon(() => expect(step).toHaveBeenCalledOnce())
  agree()
  // The host kept it open after all.
  tap()
  // The step before used up the entry below, so the tap had to make a new one for this key to be
  // heard.
  history.back()
  await soon(() => expect(step).toHaveBeenCalledTimes(2))
  off()
  // The way out is shared by the whole module; without an offer, taps in a later test add no
  // entry.
  setWayOut({ close: () => false, offered: () => false, leave: vi.fn(), step })
})

test('a hundred pages leave nothing behind', async () => {
  for (let i = 0; i < 100; i++) {
    await openPage(`/t/List?name=${i}`)
    await goBack()
  }
  // The mounted ids and the elements are counted separately: a page could be unmounted and still
  // leave its frame in the document.
  expect(living.size).toBe(1)
  expect(document.querySelectorAll('.page')).toHaveLength(1)
  agree()
})
