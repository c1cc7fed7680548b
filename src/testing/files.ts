import { onTestFinished, vi } from 'vitest'

/** A drawn picture as the camera would give it. */
export async function pictureFile(name = 'road.jpg', width = 40, height = 30, type = 'image/jpeg') {
  const canvas = document.createElement('canvas')
  canvas.width = width
  canvas.height = height
  const pen = canvas.getContext('2d')!
  pen.fillStyle = '#7a8a99'
  pen.fillRect(0, 0, width, height)
  // Some detail, or there is nothing to compress.
  for (let i = 0; i < 400; i++) {
    pen.fillStyle = `hsl(${i * 47} 40% ${i * 13 % 60}%)`
    pen.fillRect(i * 83 % width, i * 61 % height, width / 20, height / 30)
  }
  const blob = await new Promise<Blob | null>(done => canvas.toBlob(done, type))
  return new File([blob!], name, { type })
}

/** Plays the user in the device's file chooser: each opening takes the next lot; none left means "cancel". Gives the choosers that were opened. */
export function answerChooser(...lots: File[][]) {
  const opened: { accept: string; multiple: boolean }[] = []
  const spy = vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(function (this: HTMLInputElement) {
    opened.push({ accept: this.accept, multiple: this.multiple })
    const lot = lots.shift()
    if (!lot) return void setTimeout(() => this.dispatchEvent(new Event('cancel')))
    const chosen = new DataTransfer()
    lot.forEach(file => chosen.items.add(file))
    this.files = chosen.files
    setTimeout(() => this.dispatchEvent(new Event('change')))
  })
  onTestFinished(() => spy.mockRestore())
  return opened
}

/** Counts the object URLs that are made and not given back from now on. */
export function watchObjectUrls() {
  const open = new Set<string>()
  const [make, revoke] = [URL.createObjectURL, URL.revokeObjectURL]
  URL.createObjectURL = (thing: Blob | MediaSource) => {
    const url = make.call(URL, thing)
    open.add(url)
    return url
  }
  URL.revokeObjectURL = (url: string) => {
    open.delete(url)
    revoke.call(URL, url)
  }
  onTestFinished(() => { Object.assign(URL, { createObjectURL: make, revokeObjectURL: revoke }) })
  return open
}

/** Takes the browser's downloads from now on: the name and the content of each. */
export function watchDownloads() {
  const saved: { name: string; content: Promise<string> }[] = []
  const spy = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) {
    saved.push({ name: this.download, content: fetch(this.href).then(file => file.text()) })
  })
  onTestFinished(() => spy.mockRestore())
  return saved
}

/** Keeps the next file from being read until the test lets it through: a phone takes seconds for a photo. */
export function holdReading() {
  let [reached, open] = [() => {}, () => {}]
  const asked = new Promise<void>(done => reached = done)
  const released = new Promise<void>(done => open = done)
  const read = FileReader.prototype.readAsDataURL
  const spy = vi.spyOn(FileReader.prototype, 'readAsDataURL').mockImplementationOnce(function (this: FileReader, file) {
    reached()
    void released.then(() => read.call(this, file))
  })
  onTestFinished(() => spy.mockRestore())
  return { asked, release: open }
}
