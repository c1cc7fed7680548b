/** Only web pages: an address that comes from the server or a user may be a script or a local file. */
export const isWebAddress = (address: unknown): address is string => typeof address === 'string' && /^https?:\/\/[^/]/i.test(address)

/** Opens an outside page in a new window, or in this one where the browser opens no other. Tells whether it may. */
export function openAddress(address: unknown, { here = false } = {}): boolean {
  if (!isWebAddress(address)) return false
  const opened = here ? null : window.open(address, '_blank')
  if (opened) opened.opener = null
  else location.assign(address)
  return true
}

/** Hands a telephone number to the device, the first when several stand there; false when there is none. */
export function makePhoneCall(number: string | number | null | undefined): boolean {
  const [digits] = String(number ?? '').split(/[,，;；、/转或]/).map(part => part.replace(/[^\d+*-]/g, '')).filter(part => /\d/.test(part))
  if (!digits) return false
  const link = document.createElement('a')
  link.href = `tel:${digits}`
  link.click()
  return true
}

export const vibrateShort = () => void navigator.vibrate?.(15)

/** Tells whether the text is on the clipboard now. */
export async function copyText(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text)
    return true
  } catch {
    return copySelected(text)
  }
}

/** For web views without a clipboard of their own, and pages that came without https. */
function copySelected(text: string) {
  const box = document.createElement('textarea')
  box.value = text
  box.readOnly = true
  box.style.cssText = 'position: fixed; top: 0; left: -999px'
  document.body.append(box)
  box.select()
  try {
    return document.execCommand('copy')
  } catch {
    return false
  } finally {
    box.remove()
  }
}
