// Imports go downwards only: platform < core < components < map < domain < pages and packages.
// A feature may use another feature's service module (…Api, …API), never its pages or pieces.
import { readFileSync, readdirSync } from 'node:fs'
import { dirname, join, relative, resolve } from 'node:path'

const src = resolve('src')
const layers = ['platform', 'core', 'components', 'map', 'domain', 'pages', 'packages']
/**
 * `pages` and `packages` share rank 5, so neither lies above the other. An unknown name would give
 * -1, below `platform`; that is why both ends are checked against `layers` first.
 */
const rank = name => Math.min(layers.indexOf(name), layers.indexOf('pages'))
const faults = []

for (const file of readdirSync(src, { recursive: true }).map(f => join(src, f)).filter(f => /\.(ts|vue)$/.test(f) && !f.endsWith('.test.ts'))) {
  // A file directly in src, such as src/main.ts, has its own name as `layer` and is skipped, so it
  // may import from anywhere.
  const [layer, feature] = relative(src, file).split('/')
  if (!layers.includes(layer)) continue
  // Catches `from '…'`, `import '…'` and `import('…')`, but no path built in a template string.
  for (const [, wanted] of readFileSync(file, 'utf8').matchAll(/(?:from|import)\s*\(?\s*['"]([^'"]+)['"]/g)) {
    if (!/^(\.|@\/)/.test(wanted)) continue
    const target = wanted.startsWith('@/') ? join(src, wanted.slice(2)) : resolve(dirname(file), wanted)
    const [toLayer, toFeature] = relative(src, target).split('/')
    if (toLayer === '..') faults.push(`${relative('.', file)} reaches out of src: ${wanted}`)
    if (!layers.includes(toLayer)) continue
    const up = rank(toLayer) > rank(layer)
    // Between features only the module's name counts: packages/a may import ../b/bApi but not
    // ../b/List. The exception doesn't help lower layers, for which the same import is still
    // upward.
    const across = rank(layer) === rank('pages') && rank(toLayer) === rank('pages') && (layer !== toLayer || feature !== toFeature) && !/(Api|API)(\.ts)?$/.test(wanted)
    if (up || across) faults.push(`${relative('.', file)} may not import ${wanted}`)
  }
}
if (faults.length) {
  console.error(faults.join('\n'))
  process.exit(1)
}
