export type Properties = Record<string, unknown>
export type Filter = (properties: Properties) => boolean

/** A text in single quotes (one inside it is doubled), a sign, or a bare word or number. */
const token = /\s*('(?:[^']|'')*'|[(),=]|[\w.-]+)\s*/y

function tokensOf(text: string) {
  const tokens: string[] = []
  for (token.lastIndex = 0; token.lastIndex < text.length;) {
    const from = token.lastIndex
    const found = token.exec(text)
    if (!found) throw new Error(`Could not parse CQL filter at "${text.slice(from)}"`)
    tokens.push(found[1])
  }
  return tokens
}

/** "%" stands for any text and "_" for one character. */
const patternOf = (like: string) => new RegExp(`^${like.replace(/[.*+?^${}()|[\]\\]/g, '\\$&').replace(/%/g, '.*').replace(/_/g, '.')}$`, 'i')

/**
 * Reads a filter made of `and`, `or`, brackets, `=`, `in` and `ilike`; an empty one lets everything pass. Values compare as texts.
 * Throws at what it can't read, and at a property that isn't among those `known`.
 */
export function readCql(text = '', known?: ReadonlySet<string>): Filter {
  const tokens = tokensOf(text.trim())
  if (!tokens.length) return () => true
  let at = 0

  function refuse(): never {
    throw new Error(`Could not parse CQL filter at ${at < tokens.length ? `"${tokens[at]}"` : 'its end'}`)
  }
  const takes = (word: string) => tokens[at]?.toLowerCase() === word && ++at > 0
  const needs = (word: string) => takes(word) || refuse()

  function joined<T>(word: string, read: () => T) {
    const parts = [read()]
    while (takes(word)) parts.push(read())
    return parts
  }

  function value() {
    if (!/^['\w.-]/.test(tokens[at] ?? '') || /^(and|or|in|ilike)$/i.test(tokens[at])) refuse()
    const word = tokens[at++]
    return word.startsWith('\'') ? word.slice(1, -1).replace(/''/g, '\'') : word
  }

  function test(): (own: string) => boolean {
    if (takes('ilike')) {
      const pattern = patternOf(value())
      return own => pattern.test(own)
    }
    const values = takes('=') ? [value()] : needs('in') && bracketed(() => joined(',', value))
    return own => values.includes(own)
  }

  function bracketed<T>(read: () => T) {
    needs('(')
    const inside = read()
    needs(')')
    return inside
  }

  function condition(): Filter {
    if (tokens[at] === '(') return bracketed(alternatives)
    if (!/^[a-z_]\w*$/i.test(tokens[at] ?? '')) refuse()
    const name = tokens[at++]
    if (known && !known.has(name)) throw new Error(`Illegal property name: ${name}`)
    const passes = test()
    return properties => properties[name] != null && passes(String(properties[name]))
  }

  function alternatives(): Filter {
    const groups = joined('or', () => joined('and', condition))
    return properties => groups.some(group => group.every(passes => passes(properties)))
  }

  const filter = alternatives()
  return at < tokens.length ? refuse() : filter
}
