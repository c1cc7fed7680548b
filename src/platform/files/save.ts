/** Saves a file on the device under a name, as a browser's download. */
export function saveFile(file: Blob | string, name: string) {
  const link = document.createElement('a')
  const path = typeof file === 'string' ? file : URL.createObjectURL(file)
  link.href = path
  link.download = name
  document.body.append(link)
  link.click()
  link.remove()
  // The browser reads the address a moment after the click.
  if (typeof file !== 'string') setTimeout(() => URL.revokeObjectURL(path), 60_000)
}
