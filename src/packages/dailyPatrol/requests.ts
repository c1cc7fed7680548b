import { firstPresent } from './figures'

/** A page's address with those values that are present. */
export function withQuery(path: string, query: Record<string, unknown>) {
  const present = Object.entries(query).filter(([, value]) => firstPresent(value) !== undefined)
  return `${path}?${present.map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`).join('&')}`
}
