import { playwright } from '@vitest/browser-playwright'
import { defineConfig, mergeConfig } from 'vitest/config'
import { browserPath } from './scripts/browser.mjs'
import vite from './vite.config.ts'

export default mergeConfig(vite, defineConfig({
  test: {
    include: ['src/**/*.test.ts', 'sandbox/**/*.test.ts'],
    setupFiles: ['./src/testing/setup.ts'],
    silent: 'passed-only',
    testTimeout: 20_000,
    hookTimeout: 20_000,
    // A busy machine is slow, not wrong.
    expect: { poll: { timeout: 5000 } },
    browser: {
      enabled: true,
      headless: true,
      screenshotFailures: false,
      provider: playwright({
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
