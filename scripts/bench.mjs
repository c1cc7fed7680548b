// Prints the figures of the built client on a slow phone. To be read by people; no check hangs on them.
//   npm run bench                   all; each scripts/bench-NAME.mjs adds its own
//   npm run bench -- start open     only these
import { readdirSync } from 'node:fs'
import { build } from 'vite'
import { serveBuilt } from './phone.mjs'

const all = readdirSync('scripts').flatMap(file => file.match(/^bench-(.*)\.mjs$/)?.[1] ?? [])
const names = process.argv.length > 2 ? process.argv.slice(2) : new Set(['start', 'open', 'shell', 'again', ...all])

await build({ logLevel: 'error' })
const served = await serveBuilt()
const figures = {}
try {
  for (const name of names) Object.assign(figures, await (await import(`./bench-${name}.mjs`)).figures(served))
} finally {
  console.table(figures)
  await served.close()
}
