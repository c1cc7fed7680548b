// The browser of tests and figures: on Linux the one that comes inside an npm package, elsewhere the installed Chrome.
import { platform } from 'node:process'

export async function browserPath() {
  if (process.env.CHROME_PATH) return process.env.CHROME_PATH
  if (platform !== 'linux') return platform === 'darwin' ? '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome' : 'C:/Program Files/Google/Chrome/Application/chrome.exe'
  const { default: chromium } = await import('@sparticuz/chromium')
  return chromium.executablePath()
}
