import { fileURLToPath } from 'node:url'
import type { Plugin } from 'vite'

const ours = fileURLToPath(new URL('../src/styles/kit-icons.css', import.meta.url))

/** Puts our symbols in the place of the kit's icon font. */
export const kitIcons = (): Plugin => ({
  name: 'kit-icons',
  enforce: 'pre',
  resolveId: (source, importer = '') =>
    /icon\/index\.css$/.test(source) && /vant/.test(source + importer) || source === '../index.css' && /vant\/es\/icon\/style\//.test(importer) ? ours : undefined,
})
