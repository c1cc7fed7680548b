/*
 * Checks which login mode is in force after a launch and what the app then does. Everything
 * launchDispatch sets off is replaced by a mock that writes a line into `done`, so a test compares
 * that list, order included. The mode itself is read from the application store.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { settings } from '@/settings'
import { useApplication } from './session'

/**
 * Mock factories are lifted above the other code of the module, so the list they write to has to
 * be hoisted as well.
 */
const done = vi.hoisted(() => [] as string[])
const channel = { emit: (name: string) => done.push(`tells ${name}`) }
vi.mock('@/platform/pages', async original => ({
  ...await original<object>(),
  // The comma notes the call and then returns the channel, whose `emit` lands in the same list.
  replacePage: async (url: string) => (done.push(`replace ${url}`), channel),
  openPage: async (url: string) => (done.push(`open ${url}`), channel),
}))
vi.mock('@/platform/messages', async original => ({ ...await original<object>(), toast: (text: string) => done.push(text) }))
vi.mock('./signon', () => ({
  dvrSignOn: () => done.push('dvr'), snvSignOn: () => done.push('snv'), mrcSignOn: () => done.push('mrc'), plvSignOn: () => done.push('plv'),
}))
vi.mock('./shell', () => ({ pullNativeLoginData: () => done.push('pull') }))
const { launchDispatch } = await import('./launch')

beforeEach(() => {
  // Emptied in place, because the mocks hold on to this very array.
  done.length = 0
  setActivePinia(createPinia())
})

const login = '/pages/login/Login'
// In a build for ohh5 the page's mode goes before the document's, but an unusable one such as
// 'edit' gives way to it. With nothing usable, as with 'dvr', the mode becomes plv. The other
// builds listed keep their own mode whatever is asked.
test.each([
  // build, document's mode, page's mode, mode in force, what happens
  ['ohh5', 'manual', undefined, 'manual', [`replace ${login}`]],
  ['ohh5', undefined, 'manual', 'manual', [`replace ${login}`]],
  ['ohh5', 'manual', 'edit', 'manual', [`replace ${login}`]],
  ['manual', 'iosh5', undefined, 'manual', [`replace ${login}`]],
  ['ohh5', 'androidh5', undefined, 'androidh5', ['pull']],
  ['ohh5', 'manual', 'iosh5', 'iosh5', ['pull']],
  ['ohh5', 'ohh5', undefined, 'ohh5', ['pull']],
  ['ohh5', 'appwgt', undefined, 'appwgt', [`open ${login}`, 'tells APPWgtLogin']],
  ['ohh5', undefined, undefined, 'plv', ['plv']],
  ['ohh5', 'dvr', undefined, 'plv', ['plv']],
  ['dvr', 'ohh5', undefined, 'dvr', ['dvr']],
  ['snv', undefined, undefined, 'snv', ['snv']],
  ['mrc', undefined, undefined, 'mrc', ['mrc']],
  ['wxmini', undefined, undefined, 'wxmini', ['非微信小程序']],
  ['else', undefined, undefined, '', [`replace ${login}`, 'tells None']],
])('build %s, asked %s and %s: mode %s', async (build, own, asked, mode, happens) => {
  settings.defaultLoginMode = build
  const query: Record<string, string> = asked ? { mode: asked } : {}
  launchDispatch({ path: '/pages/login/Splash', query: own && !asked ? { mode: own } : query, document: own ? { mode: own } : {} })
  expect(useApplication().mode).toBe(mode)
  // Pages open asynchronously, so the message to the new page comes after the call has returned.
  await vi.waitFor(() => expect(done).toEqual(happens))
})

test.each([['snv', undefined, ['replace /pages/login/Splash', 'snv']], ['ohh5', 'androidh5', ['pull']]])(
  'after a reload in a build for %s, asked %s, the page of the address starts only where there is a session', async (build, mode, happens) => {
    settings.defaultLoginMode = build
    launchDispatch({ path: '/packages/news/page/NewsPage', query: {}, document: mode ? { mode } : {} })
    await vi.waitFor(() => expect(done).toEqual(happens))
  },
)
