// The compiler finds a misspelt key only in a literal whose type is written at that place. These are the places where it isn't.
import { readFileSync, readdirSync } from 'node:fs'
import { join } from 'node:path'

const blindSpots = [
  [/\b(?:add|detail)Content(?:: (?:\w+|\([^()]*\)) =>(?! *[\w.]+\()|\([^()]*\) \{)/, 'name the type of the rows: (item): …Descriptor[] =>'],
  [/Model(?:<.*>)? = reactive\(\{/, 'name the type of the model: reactive<…Model>({'],
]

const files = readdirSync('src', { recursive: true }).filter(file => /\.(ts|vue)$/.test(file) && !/\.test(-d)?\.ts$/.test(file))
const faults = files.flatMap(file => readFileSync(join('src', file), 'utf8').split('\n').flatMap((line, i) =>
  blindSpots.filter(([pattern]) => pattern.test(line)).map(([, advice]) => `src/${file}:${i + 1} ${advice}`)))
if (faults.length) {
  console.error(faults.join('\n'))
  process.exit(1)
}
