import { expect, test } from 'vitest'

test('older web views get what they lack, newer ones keep their own', async () => {
  const [own, hasOwn] = [Array.prototype.at, Object.hasOwn]
  Reflect.deleteProperty(Array.prototype, 'at')
  Reflect.deleteProperty(Object, 'hasOwn')
  const stringAt = String.prototype.at
  try {
    await import('./older')
    expect([[1, 2, 3].at(-1), [1, 2, 3].at(0), [].at(-1)]).toEqual([3, 1, undefined])
    expect([Object.hasOwn({ a: 1 }, 'a'), Object.hasOwn({}, 'toString')]).toEqual([true, false])
    expect(Object.keys([1])).toEqual(['0'])
    expect(String.prototype.at).toBe(stringAt)
  } finally {
    Object.defineProperty(Array.prototype, 'at', { value: own, configurable: true, writable: true })
    Object.defineProperty(Object, 'hasOwn', { value: hasOwn, configurable: true, writable: true })
  }
})
