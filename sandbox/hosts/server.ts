/*
 * Serves the kits and a page of links to their cases, and supplies the script that turns the
 * client into a hosted build. Functions are sent as their source text, so becomeHosted and each
 * kit may use only their own locals and what the browser offers. The page's address links the two:
 * this script picks settings by `host`, and the kits it names read `answer` again for themselves.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { cases } from './cases.ts'
import { kits } from './kits.ts'

/** Runs in the client: with `host` in its address it becomes a build for that host, with settings that fit the kits here. */
function becomeHosted() {
  const query = new URLSearchParams(location.search)
  const host = query.get('host')
  if (!host) return
  const answer = query.get('answer')
  // Set by the sandbox's own first script, which has to run before this one; the settings are then
  // changed in place.
  const settings = (window as any).veltradaSettings
  // A port that no browser calls: the backend doesn't answer.
  const backend = answer === 'offline' ? 'http://127.0.0.1:9/' : settings.backend
  // No kit is called "missing", so that address gets a 404 and the script fails to load.
  const kit = (name: string) => `/hosts/${answer === 'nokit' ? 'missing' : name}.js`
  Object.assign(settings, {
    defaultLoginMode: host === 'plv' ? 'ohh5' : host,
    hostClientSecret: '$2a$10$' + 'sandbox'.repeat(8).slice(0, 53),
    plv: { backend, appId: '00000000-0000-4000-8000-000000000000', containerMarker: 'PlvContainer', kits: { container: [kit('plv')], android: [], ios: [], harmony: [] }, areaid: '990123' },
    dvr: {
      backend, identityKey: 'AA', webMonitor: { appKey: 'web', salt: 'salt', dns: '/hosts/' }, nativeMonitor: { appKey: 'native', dsn: '/hosts/' },
      kits: ['dvr-host', 'dvr-identity', 'dvr-web-monitor', 'dvr-native-monitor'].map(kit), testAccessToken: 'trial', testAccount: '990123ab',
    },
    county: { backend, snvKit: kit('county'), snvAccount: answer === 'stranger' ? '000000abc' : '990123abc', mrcKit: kit('county') },
  })
  // An own property hides the browser's read-only getter, which a plain assignment wouldn't
  // change. The added text contains the containerMarker set above.
  if (host === 'plv') Object.defineProperty(navigator, 'userAgent', { value: `${navigator.userAgent} plv PlvContainer` })
}
export const firstScript = `(${becomeHosted})()`

/**
 * A case may carry a further parameter: "trial&accessToken=trial" is put whole into the link,
 * while its label is just "trial".
 */
const list = () => `<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>Host apps</title><style>body { max-width: 640px; margin: 24px auto; padding: 0 16px; font: 15px/1.6 sans-serif } li { margin: 6px 0 }</style>
<h1>Sign in through a host app</h1>${Object.entries(cases).map(([host, answers]) => `<h2>${host}</h2><ul>${Object.entries(answers)
  .map(([answer, shown]) => `<li><a href="/?host=${host}&amp;answer=${answer.replace('&', '&amp;')}">${answer.split('&')[0]}</a>: ${shown}</li>`).join('')}</ul>`).join('')}`

/** /hosts/ lists the cases; /hosts/<name>.js are the kits. */
export async function answer(url: URL, _req: IncomingMessage, res: ServerResponse) {
  const [, name] = /^\/hosts\/(.*)$/.exec(url.pathname) ?? []
  // An empty name is /hosts/ itself and gets the list; undefined means another path, left to the
  // next player.
  if (name === undefined) return false
  const kit = kits[name.replace(/\.js$/, '')]
  res.statusCode = name && !kit ? 404 : 200
  res.setHeader('Content-Type', name ? 'text/javascript;charset=UTF-8' : 'text/html;charset=UTF-8')
  res.end(name ? kit && `(${kit})()` : list())
  return true
}
