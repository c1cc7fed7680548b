// Prints the figures of the built client on a slow phone, each part's as soon as they are there. To be read by people; no check hangs on them.
//   npm run bench                   all; each scripts/bench/bench-NAME.mjs adds its own
//   npm run bench -- start open     only these
// Opens 25 of the menu entries, evenly spread; BENCH_ENTRIES=400 takes all.
import { readdirSync } from 'node:fs'
import { build } from 'vite'
import { printFigures } from './benching.mjs'
import { serveBuilt } from '../phone.mjs'

const all = readdirSync('scripts/bench').flatMap(file => file.match(/^bench-(.*)\.mjs$/)?.[1] ?? [])
const names = process.argv.length > 2 ? process.argv.slice(2) : new Set(['start', 'open', 'shell', 'again', ...all])

await build({ logLevel: 'error' })
const served = await serveBuilt()
try {
  printFigures({ figure: ['measured', 'aim'], '---': ['---', '---'] })
  for (const name of names) printFigures(await (await import(`./bench-${name}.mjs`)).figures(served))
} finally {
  await served.close()
}
