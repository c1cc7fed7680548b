// The browser of tests and figures: on x64 Linux the one that comes inside an npm package, elsewhere the installed Chrome; CHROME_PATH names any other.
import { platform } from 'node:process'
import { fileURLToPath } from 'node:url'

/** Where the browser is. One that this process starts afterwards takes its fonts from an npm package too, not from the machine. */
export async function browserPath() {
  if (platform === 'linux') process.env.FONTCONFIG_FILE = fileURLToPath(new URL('./fonts.conf', import.meta.url))
  if (process.env.CHROME_PATH) return process.env.CHROME_PATH
  if (platform !== 'linux') return platform === 'darwin' ? '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome' : 'C:/Program Files/Google/Chrome/Application/chrome.exe'
  const { default: chromium } = await import('@sparticuz/chromium')
  return chromium.executablePath()
}
