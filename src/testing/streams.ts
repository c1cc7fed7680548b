import { expect } from 'vitest'
import { settings } from '@/settings'
import type { Traffic } from '../../sandbox/streams/traffic'
import { root } from './screen'

/** The media server of this test's world. */
export const streams = settings.backend.replace('/backend/', '/streams/')

/** The live streams that are open at that server, and the talks that it has heard. */
export const traffic = async (): Promise<Traffic> => (await fetch(`${streams}traffic`)).json()
export const watches = (...names: string[]) => expect.poll(async () => (await traffic()).watched).toEqual(names)
export const cutTalks = () => fetch(`${streams}cut`)

export const video = () => root().querySelector('video')

/** The video of the page on top really moves. */
export async function moves() {
  await expect.poll(() => video()?.currentTime).toBeGreaterThan(0)
  const before = video()!.currentTime
  await expect.poll(() => video()?.currentTime).toBeGreaterThan(before + 0.2)
}
