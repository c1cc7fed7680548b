const loads = new Map<string, Promise<void>>()

/** Adds a script to the document once; waits for one that is still loading, and forgets one that failed, so that the next call tries again. */
export function addScript(src: string): Promise<void> {
  const address = new URL(src, document.baseURI).href
  let load = loads.get(address)
  if (!load) {
    load = new Promise<void>((done, failed) => {
      const script = document.createElement('script')
      script.src = src
      script.onload = () => done()
      script.onerror = () => {
        script.remove()
        loads.delete(address)
        failed(new Error(`无法加载脚本 ${src}`))
      }
      document.head.append(script)
    })
    loads.set(address, load)
  }
  return load
}
