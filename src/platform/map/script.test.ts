import { expect, it, vi } from 'vitest'
import { settings } from '@/settings'
import { LiveMap } from '.'

it('loads the script with the deployment\'s key through its own loader, once for all maps', async () => {
  // What the loader asks of the map service is caught here and answered with the sandbox's script.
  const asked: string[] = []
  const real = Object.getOwnPropertyDescriptor(HTMLScriptElement.prototype, 'src')!
  vi.spyOn(HTMLScriptElement.prototype, 'src', 'set').mockImplementation(function (this: HTMLScriptElement, address: string) {
    asked.push(address)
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
