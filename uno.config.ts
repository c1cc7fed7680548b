import { defineConfig, presetIcons, presetWind3, transformerDirectives } from 'unocss'

/** Layout units (750 to the page's width) stand on one variable, in utilities, styles and `rpx(n)` alike. */
export const rpxToCalc = (css: string) => css.replace(/(-?\d*\.?\d+)rpx\b/g, (_, n) => `calc(${n} * var(--rpx))`)

export default defineConfig({
  presets: [
    presetWind3({ preflight: 'on-demand' }),
    presetIcons({ extraProperties: { display: 'inline-block', 'vertical-align': 'middle' } }),
  ],
  transformers: [transformerDirectives()],
  // Tests get the stylesheet once, before they load a page: it has to know every page's classes by then.
  content: { filesystem: process.env.VITEST ? ['src/**/*.{vue,ts}'] : [] },
  theme: {
    colors: {
      page: '#F3F5F9',
      card: '#FFFFFF',
      line: '#EEF1F6',
      quiet: '#F7F9FC',
      main: '#1B2333',
      second: '#6B7485',
      hint: '#9AA3B2',
      action: '#2E5BFE',
      danger: '#ED4837',
      waiting: '#F38F0D',
      done: '#17A673',
      closed: '#8A94A6',
    },
    fontSize: {
      title: ['34rpx', '48rpx'],
      section: ['30rpx', '44rpx'],
      body: ['28rpx', '40rpx'],
      line2: ['26rpx', '38rpx'],
      note: ['24rpx', '34rpx'],
      tiny: ['22rpx', '30rpx'],
    },
    borderRadius: { card: '20rpx', button: '16rpx', field: '14rpx', tag: '10rpx' },
  },
  shortcuts: {
    card: 'bg-card rounded-card px-28rpx py-24rpx mx-24rpx mt-20rpx',
    center: 'flex items-center justify-center',
    ellipsis: 'truncate min-w-0',
    'line-t': 'b-t b-t-solid b-t-line',
    'line-b': 'b-b b-b-solid b-b-line',
  },
  postprocess: (util) => {
    for (const entry of util.entries) if (typeof entry[1] === 'string' && entry[1].includes('rpx')) entry[1] = rpxToCalc(entry[1])
  },
})
