import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import UnoCSS from 'unocss/vite'
import Components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vite'
import { sandbox } from './sandbox/plugin.ts'
import { rpxToCalc } from './uno.config.ts'

export default defineConfig({
  base: './',
  plugins: [
    vue(),
    UnoCSS(),
    // Only the touch controls of the kit are found by name; our own components are imported.
    Components({ dirs: [], dts: 'src/kit.d.ts', resolvers: [VantResolver()] }),
    sandbox(),
  ],
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  css: {
    postcss: {
      plugins: [{ postcssPlugin: 'rpx', Declaration(d) { if (d.value.includes('rpx')) d.value = rpxToCalc(d.value) } }],
    },
  },
  server: { port: 5173, host: true },
  preview: { port: 4173 },
  build: { target: 'es2020', chunkSizeWarningLimit: 1200 },
})
