import { addScript } from '@/platform/script'
import { useApplication } from './session'

/** The text before static resources and host page paths: none in this build. */
export const getPrefixURL = () => useApplication().prefixURL ?? ''

const withPrefix = (path: string) => path.startsWith('http') ? path : (getPrefixURL() + path).replace('//', '/')

/** Adds a script once and tells when it has loaded, or that it can't be. */
export function loadScript(path: string, onLoad?: () => void, onError?: (fault: unknown) => void) {
  addScript(withPrefix(path)).then(onLoad, onError)
}

/** The absolute address of a packaged resource, beside the client's document also when it stands at a sub-path. */
export function staticAssetURL(path: string) {
  const clean = path.replace(/^\/+/, '')
  const prefix = getPrefixURL()
  return prefix ? `${prefix.replace(/\/+$/, '')}/${clean}` : new URL(`./${clean}`, document.baseURI.split('#')[0]).href
}

/** The address of a picture that code, settings or server name: a whole address stands, a path lies beside the client. */
export const pictureURL = (path = '') => /^(https?:|data:|blob:|\/\/)/i.test(path) ? path : staticAssetURL(path.replace(/^(\.\.?\/)+/, ''))

/** Markers of this build: its resources stand beside its pages, and it belongs to the project of the about page. */
export const isMTLocate = () => true
export const isKvoProject = () => true
