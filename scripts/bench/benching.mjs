// What the benches of single pieces share.
import { chromium } from 'playwright'
import { build, createServer } from 'vite'
import { browserPath } from '../browser.mjs'

/** A piece as the built client has it, without the client around it. What the entry exports is `window.bench`. */
export async function bundle(entry) {
  const [{ output }] = [await build({
    logLevel: 'error',
    define: { 'process.env.NODE_ENV': '"production"' },
    build: { write: false, copyPublicDir: false, lib: { entry, formats: ['iife'], name: 'bench' }, rollupOptions: { output: { codeSplitting: false } } },
  })].flat()
  return { code: output.find(part => part.code).code, css: output.filter(part => part.fileName.endsWith('.css')).map(part => part.source).join('\n') }
}

/** An empty page of a phone with that piece in it. */
export async function openPiece(context, address, { code, css }) {
  const page = await context.newPage()
  await page.route(`${address}bench`, route => route.fulfill({ contentType: 'text/html', body: '<!doctype html><meta name="viewport" content="width=device-width">' }))
  await page.goto(`${address}bench`)
  await page.addStyleTag({ content: css })
  await page.addScriptTag({ content: code })
  return page
}

/** Prints a row for each figure: its name, what was measured, and the aim if there is one. */
export function printFigures(figures) {
  for (const [name, told] of Object.entries(figures)) {
    const [measured, aim = ''] = [told].flat()
    console.log(`| ${name.padEnd(80)} | ${measured.padEnd(34)} | ${aim.padEnd(13)} |`)
  }
}

/** Prints the figures of one bench that was started by itself. */
export async function printAlone(figures) {
  const server = await createServer({ logLevel: 'error', server: { port: 4182 } })
  await server.listen()
  const browser = await chromium.launch({ executablePath: await browserPath() })
  printFigures(await figures({ browser, address: server.resolvedUrls.local[0] }))
  await browser.close()
  await server.close()
}
