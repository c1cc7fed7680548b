import { goTo, newPhone, reachEntry, shownPage, signIn } from '../phone.mjs'
import { flawsOnScreen, notePages } from './screen.mjs'

/** How long a page may take to come and to put itself right (ms). Only a faulty one uses it up. */
const PATIENCE = 15_000
/** A page that has asked for nothing for so long has what it needs (ms). */
const QUIET = 200
const firstLine = fault => String(fault?.message ?? fault).split('\n')[0].slice(0, 200)

/** One user with a phone and a world of their own, who visits pages from one start page and comes back to it. */
export class Walker {
  faults = new Set()
  underWay = new Set()
  asked = 0

  constructor({ browser, address }, account, start) {
    Object.assign(this, { browser, address, account, start })
  }

  async begin() {
    await this.end()
    const phone = await newPhone(this.browser)
    const page = this.page = await phone.newPage()
    page.setDefaultTimeout(2 * PATIENCE)
    await page.addInitScript(notePages)
    page.on('pageerror', fault => this.faults.add(`throws: ${firstLine(fault)}`))
    page.on('console', message => message.text().startsWith('App Error') && this.faults.add(`throws: ${firstLine(message.text().slice(10))}`))
    page.on('response', (answer) => {
      if (answer.status() !== 404 && answer.status() !== 500) return
      const path = new URL(answer.url()).pathname.replace(/^\/backend\/[^/]+\//, '')
      this.faults.add(answer.status() === 404 ? `asks a path that the sandbox lacks: ${path}` : `makes the sandbox throw: ${path}`)
    })
    page.on('request', (request) => {
      // Pictures and streams change nothing of what is judged, and a stream never ends.
      if (['image', 'media'].includes(request.resourceType()) || /^blob:|\/files\//.test(request.url())) return
      this.underWay.add(request)
      this.asked++
    })
    for (const event of ['requestfinished', 'requestfailed']) page.on(event, request => this.underWay.delete(request))

    await page.goto(`${this.address}?mode=manual&world=walk-${crypto.randomUUID()}`)
    await signIn(page, this.account)
    await goTo(page, this.start)
    await shownPage(page, this.start).waitFor()
    await this.quiet()
    this.place = await page.evaluate(() => history.state)
  }

  async end() {
    await this.page?.context().close()
    this.page = undefined
    this.underWay.clear()
  }

  /** Waits until all answers are there and have led to no further request. By the page's own clock, which a busy machine holds up too. */
  async quiet() {
    const until = Date.now() + PATIENCE
    let before
    do {
      before = this.underWay.size ? -1 : this.asked
      await this.page.evaluate(ms => new Promise(done => setTimeout(() => requestAnimationFrame(done), ms)), this.underWay.size ? 20 : QUIET)
    } while (before !== this.asked && Date.now() < until)
  }

  /** Opens a route, by a tap on its menu entry or else by its address, and tells what is wrong with it. */
  async visit(route, entry) {
    try {
      if (!this.page) await this.begin()
      if (route !== this.start) await this.open(route, entry)
      await this.judge()
      // What a page does as it goes is its fault too.
      if (!(await this.comeBack())) await this.end()
    } catch (fault) {
      this.faults.add(`does not open: ${firstLine(fault)}`)
    }
    const faults = [...this.faults]
    if (faults.length) await this.end()
    this.faults.clear()
    return faults
  }

  async open(route, entry) {
    const { page } = this
    const button = entry && await reachEntry(page, entry)
    await page.evaluate(() => { window.pagesSeen = [] })
    await (button ? button.nth(entry.namesakes).tap() : goTo(page, route))
    await page.waitForFunction(path => window.pagesSeen.includes(path), route)
  }

  async judge() {
    const until = Date.now() + PATIENCE
    let flaws
    do {
      await this.quiet()
      flaws = await this.page.evaluate(flawsOnScreen)
    } while (flaws.length && !this.faults.size && Date.now() < until)
    for (const flaw of flaws) this.faults.add(flaw)
  }

  /** A page may hold the back key, or have taken the place of the start page: then the next visit begins anew. */
  async comeBack() {
    await this.page.evaluate(({ at }) => { if (history.state?.at > at) history.go(at - history.state.at) }, this.place)
    const there = ([{ page }, start]) => history.state?.page === page
      && document.querySelector('.page:not(.covered)')?.dataset.route === start && !document.querySelector('[role=alertdialog], .below > .sheet')
    return this.page.waitForFunction(there, [this.place, this.start], { timeout: 2000 }).then(() => true, () => false)
  }
}
