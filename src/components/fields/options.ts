/** An option of a tick list; its name tells it from the others. */
export interface Option { name: string; value?: any; [own: string]: any }

/** An option drawn as a card, with its looks. */
export interface CardOption {
  name?: string
  label?: string
  value?: any
  /** A second line. */
  desc?: string
  /** The main colour, from which the others follow. */
  color?: string
  borderColor?: string
  backgroundColor?: string
  selectedBorderColor?: string
  selectedBackgroundColor?: string
  textColor?: string
  selectedTextColor?: string
  descColor?: string
  /** A picture and its size ("60rpx"). */
  icon?: string
  iconSize?: string
  /** A symbol instead of a picture: its class, as "i-tabler-bell", and its size in pixels. */
  iconType?: string
  iconUniSize?: number
  iconColor?: string
  checkBorderColor?: string
  checkBackgroundColor?: string
  checkColor?: string
  badgeColor?: string
  badgeTextColor?: string
  warningColor?: string
  [own: string]: any
}

const keyOf = (option: CardOption) => String(option.value ?? option.name)
export const sameByName = (a: Option, b: Option) => a.name === b.name
export const sameByValue = (a: CardOption, b: CardOption) => keyOf(a) === keyOf(b)
