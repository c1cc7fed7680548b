// What the web views of older phones (from Chrome 74 on) lack of what the client and its libraries use.
// The build translates the language itself; libraries for one kind of file bring their own.
const add = (owner: object, name: string, value: unknown) => {
  if (!(name in owner)) Object.defineProperty(owner, name, { value, configurable: true, writable: true })
}

function at(this: ArrayLike<unknown>, index: number) {
  return this[index < 0 ? this.length + index : index]
}
for (const list of [Array.prototype, String.prototype, Object.getPrototypeOf(Uint8Array.prototype)]) add(list, 'at', at)

add(String.prototype, 'replaceAll', function (this: string, found: string | RegExp, put: string) {
  return this.replace(typeof found === 'string' ? new RegExp(found.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&'), 'g') : found, put)
})

add(Object, 'hasOwn', (record: object, name: PropertyKey) => Object.prototype.hasOwnProperty.call(record, name))

add(Promise, 'allSettled', (all: Iterable<unknown>) => Promise.all([...all].map(one => Promise.resolve(one).then(
  value => ({ status: 'fulfilled', value }),
  reason => ({ status: 'rejected', reason }),
))))

add(Blob.prototype, 'arrayBuffer', function (this: Blob) {
  return new Response(this).arrayBuffer()
})

function replaceChildren(this: ParentNode, ...nodes: (Node | string)[]) {
  while (this.lastChild) this.lastChild.remove()
  this.append(...nodes)
}
// A worker has no elements.
if (typeof Element !== 'undefined') for (const kind of [Element, DocumentFragment]) add(kind.prototype, 'replaceChildren', replaceChildren)

export {}
