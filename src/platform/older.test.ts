/*
 * Takes newer methods away from the browser, loads the replacements and checks that they behave
 * like the real ones. The removal must come before the import, because the module looks for gaps
 * only once, while it is being loaded.
 */
import { expect, test } from 'vitest'

/** What the older web views lack, and one thing that they have. */
const lacking: [object, string][] = [
  [Array.prototype, 'at'], [String.prototype, 'replaceAll'], [Object, 'hasOwn'], [Promise, 'allSettled'], [Blob.prototype, 'arrayBuffer'], [Element.prototype, 'replaceChildren'],
]

test('older web views get what they lack, newer ones keep their own', async () => {
  const own = lacking.map(([owner, name]) => Object.getOwnPropertyDescriptor(owner, name)!)
  for (const [owner, name] of lacking) Reflect.deleteProperty(owner, name)
  // Not removed, so the import must leave this very function in place.
  const stringAt = String.prototype.at
  try {
    await import('./older')
    expect([[1, 2, 3].at(-1), [1, 2, 3].at(0), [].at(-1)]).toEqual([3, 1, undefined])
    expect(String.prototype.at).toBe(stringAt)
    expect([Object.hasOwn({ a: 1 }, 'a'), Object.hasOwn({}, 'toString')]).toEqual([true, false])
    expect(Object.keys([1])).toEqual(['0'])
    // A dot or bracket given as text must be taken literally; unescaped, the dot would match every
    // character and the bracket would be an invalid pattern.
    expect(['1.5.3'.replaceAll('.', '/'), 'a(b(c'.replaceAll('(', ''), 'K1+2'.replaceAll(/\d/g, '0')]).toEqual(['1/5/3', 'abc', 'K0+0'])
    expect(await Promise.allSettled([1, Promise.reject('no')])).toEqual([{ status: 'fulfilled', value: 1 }, { status: 'rejected', reason: 'no' }])
    expect([...new Uint8Array(await new Blob(['路']).arrayBuffer())]).toEqual([0xe8, 0xb7, 0xaf])
    const box = document.createElement('p')
    box.innerHTML = 'old<b>er</b>'
    box.replaceChildren('new', document.createElement('i'))
    expect(box.innerHTML).toBe('new<i></i>')
    box.replaceChildren()
    expect(box.innerHTML).toBe('')
  } finally {
    // The test runner uses the same prototypes, so they are restored even after a failed check.
    lacking.forEach(([owner, name], i) => Object.defineProperty(owner, name, own[i]))
  }
})
