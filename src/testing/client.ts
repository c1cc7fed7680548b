import { afterEach, beforeEach, expect, vi } from 'vitest'
import { startClient } from '@/client'
import { loginByAccount } from '@/core/request'
import { addRoutes, completeRoutes, relaunch, type PageRoute } from '@/platform/pages'
import { settings } from '@/settings'

export { holdNext } from './heldAnswers'

let started: Promise<void> | undefined

/**
 * The whole client in this test page, signed in against a world of its own (`county-3` and so on), with a route open.
 * Pages of the test itself come as `routes`. Every call after the first only signs in and relaunches.
 */
export async function openClient(account: string, url: string, routes: PageRoute[] = []) {
  await completeRoutes()
  addRoutes(routes)
  started ??= (async () => {
    // One step back beyond the first entry would leave the test runner's page.
    history.pushState(null, '', location.href)
    const host = document.body.appendChild(document.createElement('div'))
    host.id = 'app'
    await startClient(host)
  })()
  await started
  if (account) await loginByAccount(account, 'road-1234')
  return relaunch(url)
}

export const closePages = () => openClient('', '/t/Nothing', [{ path: '/t/Nothing', title: '', load: async () => ({ default: { render: () => null } }) }])

// A list that one test has left open may still reload, and would take an answer that the next one arranges.
afterEach(async () => { if (started) await closePages() })

/** Tells this test's world how to answer the next call to a path: an error, late, or not at all. For an order of events see `holdNext`. */
export const answerNext = (next: { path: string; times?: number; delay?: number; drop?: boolean; status?: number; body?: unknown }) =>
  fetch(`${settings.backend}sandbox/next`, { method: 'POST', body: JSON.stringify(next) })

export const loseSessions = () => fetch(`${settings.backend}sandbox/expire`, { method: 'POST' })

interface Call { path: string; method: string; query: Record<string, string>; body: any }
/** What the client has asked of its backend in this test. */
export const calls = async (path?: string) => (await noted(path)).map(({ sent: _, ...call }): Call => call)

/** In the order in which they went out. */
async function noted(path?: string): Promise<(Call & { sent: number })[]> {
  const all: (Call & { sent: number })[] = await (await fetch(`${settings.backend}sandbox/calls`)).json()
  return all.filter(call => !path || call.path === path).sort((a, b) => a.sent - b.sent)
}

// Neither a message nor a page tells that the next request has gone out. So a call is read once: who reads the same path again waits for a new one.
const read = new Map<string, number>()
beforeEach(() => read.clear())

function newest(path: string, counts: (call: Call) => boolean = () => true) {
  const before = read.get(path) ?? 0
  return async () => {
    const all = await noted(path)
    const call = all.filter(({ sent }) => sent > before).findLast(counts)
    if (!call) throw new Error(`Nothing new was sent to ${path}`)
    read.set(path, all.at(-1)!.sent)
    const { authKey, sessionId, ...query } = call.query
    return call.body && !Array.isArray(call.body) && typeof call.body === 'object' ? { ...query, ...call.body } : call.body ?? query
  }
}
/** What the latest call to a path has sent, body or query: `await asked('road/workshop/getPage').toMatchObject({ keyWord: '石塘' })`. */
export const asked = (path: string, counts?: (call: Call) => boolean) => expect.poll(newest(path, counts))
export const lastBody = (path: string) => vi.waitFor(newest(path))

export const timesCalled = async (path: string) => (await calls(path)).length
