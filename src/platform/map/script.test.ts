/*
 * Loads the map script in a browser page and checks what LiveMap and loadMapScript() make of it.
 * The tests share the module's cached script promise and plug-in list, so their order counts: the
 * first one sets the key and sees the only fetch, and the second relies on Geocoder not having
 * been asked for yet.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { settings } from '@/settings'
import { LiveMap, liveMaps, loadMapScript } from '.'

afterEach(() => { vi.restoreAllMocks() })

it('loads the script with the deployment\'s key through its own loader, once for all maps', async () => {
  // What the loader asks of the map service is caught here and answered with the sandbox's script.
  const asked: string[] = []
  // Taken before the spy replaces the property, because the mock still needs the browser's own
  // setter to start the load.
  const real = Object.getOwnPropertyDescriptor(HTMLScriptElement.prototype, 'src')!
  vi.spyOn(HTMLScriptElement.prototype, 'src', 'set').mockImplementation(function (this: HTMLScriptElement, address: string) {
    asked.push(address)
    // Only the part before the question mark is swapped, so the query stays as the loader wrote
    // it.
    real.set!.call(this, address.replace(/^https:[^?]+/, '/map-service/maps'))
  })

  Object.assign(settings.map, { key: 'a'.repeat(32), securityCode: 'secret' })
  const host = document.body.appendChild(document.createElement('div'))
  const open = (...plugins: 'MarkerCluster'[]) => new Promise<LiveMap>((complete, failed) => new LiveMap(host.appendChild(document.createElement('div')), { plugins }, { complete, failed }))
  const [one, two] = await Promise.all([open(), open('MarkerCluster')])

  expect((window as any)._AMapSecurityConfig).toEqual({ securityJsCode: 'secret' })
  expect(asked).toHaveLength(1)
  expect(Object.fromEntries(new URL(asked[0]).searchParams)).toMatchObject({ v: '2.0', key: 'a'.repeat(32) })
  expect(two.script).toBe(one.script)
  expect(two.script.MarkerCluster).toBeTypeOf('function')
  one.close()
  two.close()
})

it('asks again for a plug-in that never came', async () => {
  const script = await loadMapScript()
  vi.useFakeTimers()
  const plugin = vi.spyOn(script, 'plugin').mockImplementationOnce(() => {})
  // The expectation is attached before the clock moves; otherwise the rejection would come with
  // nobody listening.
  const lost = expect(loadMapScript('Geocoder')).rejects.toThrow('Geocoder')
  await vi.advanceTimersByTimeAsync(20_000)
  await lost
  vi.useRealTimers()
  await loadMapScript('Geocoder')
  // One swallowed call and one real one: the timeout has removed Geocoder from the plug-in list,
  // so the next request reaches the script again.
  expect(plugin).toHaveBeenCalledTimes(2)
  expect(script.Geocoder).toBeTypeOf('function')
})

it('hears nothing from a map that has gone, and lets its page go whatever the script says', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const move = vi.fn()
  const map = await new Promise<LiveMap>(complete => new LiveMap(document.body.appendChild(document.createElement('div')), {}, { complete, move }))
  // Even when the script throws here, close() has to take the map off the list of live maps.
  map.map.destroy = () => { throw new Error('broken') }
  map.close()
  map.steer(move)
  ;(map.map as any).emit('mapmove')
  ;(map.map as any).emit('moveend')
  expect(move).not.toHaveBeenCalled()
  expect(liveMaps()).toEqual([])
})
