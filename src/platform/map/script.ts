import { addScript } from '@/platform/script'
import { settings } from '@/settings'
import type { MapScript, Plugin } from './types'

let loading: Promise<MapScript> | undefined
const plugins = new Map<Plugin, Promise<void>>()

/** The map script with these plug-ins: fetched once for all maps, and asked for again after a failure. */
export async function loadMapScript(...wanted: Plugin[]): Promise<MapScript> {
  loading ??= fetchScript(wanted).catch((fault) => {
    loading = undefined
    throw fault
  })
  const script = await loading
  await Promise.all(wanted.map(name => addPlugin(script, name)))
  return script
}

async function fetchScript(wanted: Plugin[]): Promise<MapScript> {
  const { key, securityCode, script } = settings.map
  if (!key) {
    await addScript(script)
    const found = (window as { AMap?: MapScript }).AMap
    if (!found) throw new Error(`${script} 不是地图脚本`)
    return found
  }
  const loader = (await import('@amap/amap-jsapi-loader')).default as unknown as { reset(): void; load(options: object): Promise<MapScript> }
  if (securityCode) Object.assign(window, { _AMapSecurityConfig: { securityJsCode: securityCode } })
  // The loader remembers a failure and would answer every later call with it.
  loader.reset()
  return loader.load({ key, version: '2.0', plugins: wanted.map(name => `AMap.${name}`) })
}

/** The script doesn't tell when a plug-in can't be fetched. */
const patience = 20_000

function addPlugin(script: MapScript, name: Plugin) {
  let added = plugins.get(name)
  if (!added) {
    added = new Promise<void>((done, failed) => {
      script.plugin([`AMap.${name}`], done)
      setTimeout(() => failed(new Error(`地图插件 ${name} 没有加载`)), patience)
    }).catch((fault) => {
      plugins.delete(name)
      throw fault
    })
    plugins.set(name, added)
  }
  return added
}
