import { existsSync, readdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import UnoCSS from 'unocss/vite'
import Components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vite'
import { sandbox } from './sandbox/plugin.ts'
import { chunks } from './scripts/chunks.ts'
import { copiedLicenses } from './scripts/copied-licenses.ts'
import { kitIcons } from './scripts/kit-icons.ts'
import { rpxStyles } from './scripts/rpx-styles.ts'
import { missingSettings } from './scripts/missing-settings.ts'
import { steadyImports } from './scripts/steady-imports.ts'
import { rpxToCalc } from './uno.config.ts'

const vant = fileURLToPath(new URL('./node_modules/vant/es', import.meta.url))
const vantStyles = readdirSync(vant).filter(name => existsSync(`${vant}/${name}/style/index.mjs`)).map(name => `vant/es/${name}/style/index`)
const LICENSES = 'licenses.md'

export default defineConfig({
  base: './',
  // Servers that run side by side each need a cache of their own.
  cacheDir: process.env.VITE_CACHE ?? 'node_modules/.vite',
  plugins: [
    vue({ template: { compilerOptions: { nodeTransforms: [rpxStyles] } } }),
    UnoCSS(),
    // Only the touch controls of the kit are found by name; our own components are imported.
    Components({ dirs: [], dts: false, resolvers: [VantResolver()] }),
    kitIcons(),
    sandbox(),
    steadyImports(),
    chunks(),
    copiedLicenses(LICENSES),
    missingSettings(),
  ],
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  css: {
    postcss: {
      plugins: [{ postcssPlugin: 'rpx', Declaration(d) { if (d.value.includes('rpx')) d.value = rpxToCalc(d.value) } }],
    },
  },
  // Named here, so that a page opened for the first time doesn't reload the client to fetch its libraries.
  optimizeDeps: {
    include: [
      'vue', 'pinia', 'vant/es', ...vantStyles, '@vueuse/core', 'dayjs', 'decimal.js', 'sprintf-js', 'mitt', 'gcoord', 'dsbridge', 'dompurify',
      'echarts/core', 'echarts/charts', 'echarts/components', 'echarts/renderers', 'echarts/features', 'hls.js/light', 'mpegts.js', 'pdfjs-dist/legacy/build/pdf.mjs', 'pdfjs-dist/legacy/build/pdf.worker.min.mjs', 'pinyin-pro', 'recorder-core/recorder.mp3.min', '@amap/amap-jsapi-loader',
    ],
  },
  server: { port: 5173 },
  // An answer that differs by origin is fetched twice: once ahead and once by the import.
  preview: { port: 4173, cors: false },
  build: {
    target: 'chrome74',
    // WebKit knows `user-select` by its own name only.
    cssTarget: ['chrome74', 'safari13'],
    license: { fileName: LICENSES },
    chunkSizeWarningLimit: 1200,
    // A piece that one page imports on first use may lie in the shared file for the sake of another.
    rolldownOptions: { checks: { pluginTimings: false, ineffectiveDynamicImport: false } },
  },
})
