import { toRaw } from 'vue'

const keys = new WeakMap<object, number>()
let last = 0

/** A key for drawing records that have no number of their own: the same record keeps what was drawn for it wherever it stands. */
export function keyOf(record: object) {
  const raw = toRaw(record)
  if (!keys.has(raw)) keys.set(raw, ++last)
  return keys.get(raw)
}
