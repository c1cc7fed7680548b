/** The place pickers of four features: one page with a few rules of their own. */
interface Variant {
  /** Where a place is searched by its name. */
  search: string
  tip: string
  /** Locates the device on opening although the opener has a place to send. */
  locates?: boolean
  /** Asks for addresses at once and says nothing about it, and takes no place from its opener. */
  plain?: boolean
}

const tip = '(长按地图想选择的位置切换位置)'
const plainly = { tip: '(长按地图想选择的位置切换事件位置)', locates: true, plain: true }

export type PickerVariant = 'events' | 'common' | 'submersible' | 'publicReport'

export const variants: Record<PickerVariant, Variant> = {
  events: { search: '/packages/events/eventAdd/currentLocation/searchLocation', tip },
  common: { search: '/packages/common/page/searchLocation', tip, locates: true },
  submersible: { search: '/packages/bridgeDailyXC/pages/currentLocation/searchLocation', ...plainly },
  publicReport: { search: '/packages/publickReport/pages/currentLocation/searchLocation', ...plainly },
}
