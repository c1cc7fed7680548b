// What the web views of older phones (from Chrome 87 on) lack of the language.
const add = (owner: object, name: string, value: unknown) => {
  if (!(name in owner)) Object.defineProperty(owner, name, { value, configurable: true, writable: true })
}
function at(this: ArrayLike<unknown>, index: number) {
  return this[index < 0 ? this.length + index : index]
}
for (const kind of [Array, String, Uint8Array]) add(kind.prototype, 'at', at)
add(Object, 'hasOwn', (record: object, name: PropertyKey) => Object.prototype.hasOwnProperty.call(record, name))

export {}
