/**
 * Takes an address apart into a normalized path and a decoded query, and puts a `url` together
 * again from both halves. The query goes into that `url` undecoded, just as it came.
 */
export type Query = Record<string, string>
export interface Address { path: string; query: Query; url: string }

/** Decodes what can be decoded and leaves a stray "%" as it stands. */
export function decodeText(text: string) {
  // Neighbouring codes are decoded as one run, since a character may take several of them:
  // "%E4%B8%8B" is a single one.
  return text.replace(/(?:%[0-9a-f]{2})+/gi, (codes) => {
    try {
      return decodeURIComponent(codes)
    } catch {
      return codes
    }
  })
}

export function parseQuery(text: string): Query {
  const query: Query = {}
  for (const pair of text.replace(/^\?/, '').split('&')) {
    if (!pair) continue
    const at = pair.indexOf('=')
    query[decodeText(at < 0 ? pair : pair.slice(0, at))] = at < 0 ? '' : decodeText(pair.slice(at + 1))
  }
  return query
}

/** Reads "/route?query", "route?query" or "./Page?query"; the last is beside the page `base`. */
export function parseAddress(url: string, base = '/'): Address {
  const cut = url.indexOf('?')
  const route = cut < 0 ? url : url.slice(0, cut)
  const query = cut < 0 ? '' : url.slice(cut + 1)
  // From base "/a/b" the route "./c" becomes "/a/./c" and ends as "/a/c".
  const steps = (/^\.\.?\//.test(route) ? base.replace(/[^/]*$/, '') + route : route).split('/')
  const path: string[] = []
  for (const step of steps) {
    if (step === '..') path.pop()
    else if (step && step !== '.') path.push(decodeText(step))
  }
  const clean = `/${path.join('/')}`
  return { path: clean, query: parseQuery(query), url: query ? `${clean}?${query}` : clean }
}
