import { cdp } from 'vitest/browser'
import { expect, it } from 'vitest'
import { settings } from '@/settings'
import { LiveMap } from '.'

it('loads the script with the deployment\'s key through its own loader, once for all maps', async () => {
  // The request to the map service is caught in the browser and answered with the sandbox's script.
  const asked: string[] = []
  const browser = cdp() as any
  browser.on('Fetch.requestPaused', ({ requestId, request }: any) => {
    asked.push(request.url)
    browser.send('Fetch.fulfillRequest', { requestId, responseCode: 302, responseHeaders: [{ name: 'Location', value: `${location.origin}/map-service/maps` }] })
  })
  await browser.send('Fetch.enable', { patterns: [{ urlPattern: 'https://*' }] })

  Object.assign(settings.map, { key: 'a'.repeat(32), securityCode: 'secret' })
  const host = document.body.appendChild(document.createElement('div'))
  host.style.height = '300px'
  const open = (...plugins: 'MarkerCluster'[]) => new Promise<LiveMap>((complete, failed) => new LiveMap(host.appendChild(document.createElement('div')), { plugins }, { complete, failed }))
  const [one, two] = await Promise.all([open(), open('MarkerCluster')])

  expect((window as any)._AMapSecurityConfig).toEqual({ securityJsCode: 'secret' })
  expect(asked).toHaveLength(1)
  expect(Object.fromEntries(new URL(asked[0]).searchParams)).toMatchObject({ v: '2.0', key: 'a'.repeat(32) })
  expect(two.script).toBe(one.script)
  expect(two.script.MarkerCluster).toBeTypeOf('function')
  one.close()
  two.close()
  await browser.send('Fetch.disable')
})
