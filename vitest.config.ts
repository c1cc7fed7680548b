import { playwright } from '@vitest/browser-playwright'
import { defineConfig, mergeConfig } from 'vitest/config'
import { browserPath } from './scripts/browser.mjs'
import vite from './vite.config.ts'

export default mergeConfig(vite, defineConfig({
  // Only the tests of the sandbox's map import it. Found in the middle of a run, it would reload the tests under way.
  optimizeDeps: { include: ['leaflet'] },
  test: {
    include: ['src/**/*.test.ts', 'sandbox/**/*.test.ts'],
    setupFiles: ['./src/testing/setup.ts'],
    silent: 'passed-only',
    // A busy machine is slow, not wrong. A test that fails ends with the step that it waits for in vain.
    testTimeout: 240_000,
    hookTimeout: 90_000,
    expect: { poll: { timeout: 15_000 } },
    browser: {
      enabled: true,
      headless: true,
      screenshotFailures: false,
      provider: playwright({
        actionTimeout: 15_000,
        launchOptions: {
          executablePath: await browserPath(),
          args: ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream', '--autoplay-policy=no-user-gesture-required'],
        },
        contextOptions: { hasTouch: true, locale: 'zh-CN', timezoneId: 'Asia/Shanghai', permissions: ['geolocation', 'microphone', 'camera', 'clipboard-read', 'clipboard-write'], geolocation: { longitude: 118.571, latitude: 24.821 } },
      }),
      instances: [{ browser: 'chromium', viewport: { width: 375, height: 812 } }],
    },
  },
}))
