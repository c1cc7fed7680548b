type Datum = Record<string, any>
type Colour = string | [from: string, to: string]

/** What a chart shows, in the words of those who ask for it; the drawing library stays behind this. */
export interface ChartSpec {
  /** "pie" is also the donut (`innerRadius`) and the ring (`ringWidth`); "bar" lies down with `direction` "horizontal". */
  type: 'pie' | 'bar' | 'line' | 'area'
  /** One entry for each series. */
  data: { id?: string; values: Datum[] }[]
  valueField?: string
  categoryField?: string
  color?: Colour[]
  title?: { visible?: boolean; text?: string; style?: { fontSize?: number } }
  legends?: { visible?: boolean; orient?: 'bottom' }
  /** `formatMethod` names a registered function (text, datum) → text; an empty text shows no label. */
  label?: { visible?: boolean; formatMethod?: string | LabelFormat }
  tooltip?: { visible?: boolean }
  hover?: { enable?: boolean }
  select?: { enable?: boolean }

  /** Parts of the chart's own radius. */
  outerRadius?: number
  innerRadius?: number
  /** In pixels, in place of `innerRadius`. */
  ringWidth?: number
  /** Degrees between slices. */
  padAngle?: number
  pie?: { style?: { cornerRadius?: number }; state?: object }
  /** The text in the middle. */
  indicator?: { title?: { autoFit?: boolean; style?: { text?: string; fontSize?: number } } }

  direction?: 'horizontal' | 'vertical'
  bar?: { style?: { width?: number; cornerRadius?: number | number[] } }
  /** So many categories fit the width; the others come when the chart is drawn sideways. */
  perScreen?: number
  axis?: { labelRotate?: number }
}

/** The datum's `_percent_` is the slice's share of the whole. */
export type LabelFormat = (text: string, datum: Datum) => string
export interface RegisteredFunction { name: string; func: LabelFormat }

export type Tapped = (datum: Datum) => void
export interface ChartInstance {
  /** Replaces the whole description. */
  update: (spec: ChartSpec) => void
  /** Taps on slices, bars and points; the handler gets what stands in the description's data. */
  on: (event: 'click', fn: Tapped) => void
  off: (event: 'click', fn: Tapped) => void
}
