import { fileURLToPath } from 'node:url'
import type { Plugin } from 'vite'

const ours = fileURLToPath(new URL('../src/styles/kit-icons.css', import.meta.url))

/** Puts our symbols in the place of the kit's icon font. */
export const kitIcons = (): Plugin => ({
  name: 'kit-icons',
  enforce: 'pre',
  resolveId(source, importer = '') {
    const fromKit = (source + importer).includes('vant') && source.endsWith('icon/index.css')
    return fromKit || (source === '../index.css' && importer.includes('vant/es/icon/style/')) ? ours : undefined
  },
})
