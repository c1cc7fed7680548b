import type { IncomingMessage, ServerResponse } from 'node:http'
import { bundled } from '../bundle.ts'

/** Runs in the client: inside a web view of the shell, the shell's side of the bridge is there before anything else. */
function meetShell() {
  try {
    const shell = window !== window.parent && (window.parent as any).veltradaShell
    if (shell) Object.assign(window, { _dsbridge: shell.connect(window) })
  } catch {
    // Framed by a stranger.
  }
}
export const firstScript = `(${meetShell})()`

/** The native shell at /shell/; `mode`, `account`, `world` and `page` in its address say how it starts. */
export async function answer(url: URL, _req: IncomingMessage, res: ServerResponse) {
  if (!/^\/shell\/?$/.test(url.pathname)) return false
  const { code, styles } = await bundled('shell/page')
  res.setHeader('Content-Type', 'text/html;charset=UTF-8')
  res.end(`<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1"><title>Native shell</title>
<style>${styles}</style><div id="shell"></div><script>${code.replaceAll('</script', '<\\/script')}</script></html>`)
  return true
}
