/*
 * Adds licence texts to the list of licences that a build leaves in its output directory. Some
 * texts are read from the installed packages, so they follow the installed version; one is a
 * template filled with an author's name, and one is a fixed notice. The plugin gathers them under
 * headings and appends them in one go after the bundle is written.
 */
import { appendFileSync, readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'
import type { Plugin } from 'vite'

/**
 * Resolves as `require` would from this file, whatever the working directory. A package that isn't
 * installed makes it throw, which ends the build.
 */
const { resolve } = createRequire(import.meta.url)
const read = (path: string) => readFileSync(resolve(path), 'utf8')

const mit = (holder: string) => `MIT License

Copyright (c) ${holder}

Permission is hereby granted, free of charge, to any person obtaining a copy of this software and associated documentation files (the "Software"), to deal in the Software without restriction, including without limitation the rights to use, copy, modify, merge, publish, distribute, sublicense, and/or sell copies of the Software, and to permit persons to whom the Software is furnished to do so, subject to the following conditions:

The above copyright notice and this permission notice shall be included in all copies or substantial portions of the Software.

THE SOFTWARE IS PROVIDED "AS IS", WITHOUT WARRANTY OF ANY KIND, EXPRESS OR IMPLIED, INCLUDING BUT NOT LIMITED TO THE WARRANTIES OF MERCHANTABILITY, FITNESS FOR A PARTICULAR PURPOSE AND NONINFRINGEMENT. IN NO EVENT SHALL THE AUTHORS OR COPYRIGHT HOLDERS BE LIABLE FOR ANY CLAIM, DAMAGES OR OTHER LIABILITY, WHETHER IN AN ACTION OF CONTRACT, TORT OR OTHERWISE, ARISING FROM, OUT OF OR IN CONNECTION WITH THE SOFTWARE OR THE USE OR OTHER DEALINGS IN THE SOFTWARE.`

const encoder = `Adapted from lamejs (https://github.com/zhuker/lamejs), a port of LAME (https://lame.sourceforge.io). Its source is src/engine/mp3-engine.js of the package recorder-core.

The licence: https://www.gnu.org/licenses/lgpl-3.0.html`

/** The list of licences knows whole packages that are imported. These parts are copied, or stand inside another package, and have licences of their own. */
export const copiedLicenses = (list: string): Plugin => ({
  name: 'copied-licenses',
  apply: 'build',
  // By this hook the output files are on disk, so the text goes behind what the list already
  // holds. `list` is a path relative to the output directory.
  writeBundle({ dir }) {
    const parts = {
      'Character maps of the PDF reader (BSD-3-Clause)': read('pdfjs-dist/cmaps/LICENSE').replace(/^%%Copyright:( -+$| ?)/gm, ''),
      'Fonts of the PDF reader (BSD-3-Clause)': read('pdfjs-dist/standard_fonts/LICENSE_FOXIT').replace(/^\/\/ ?/gm, ''),
      'MP3 encoder of recorder-core (LGPL-3.0)': encoder,
      'Tabler Icons, as symbols and in pictures (MIT)': mit(JSON.parse(read('@iconify-json/tabler/info.json')).author.name),
    }
    appendFileSync(join(dir!, list), Object.entries(parts).map(([name, text]) => `\n## ${name}\n\n${text.trim()}\n`).join(''))
  },
})
