import dayjs from 'dayjs'
import { computed, ref } from 'vue'
import { dimensionTags, inPresentPeriod, type DayType, type Dimension } from './period'
import type { DateKind } from './wheels'

/** What both period filters are told. */
export interface PeriodProps {
  /** The time beside the dimensions, not below them. */
  directionRow?: boolean
  /** 0 day, 1 month, 2 quarter, 3 year. */
  defaultTag?: number
  defaultDate?: number | string | Date
  /** Offers the four dimensions. */
  switchTag?: boolean
  /** A narrower dimension goes to today when the date lies in the present period. */
  useCurrentDateWhenSwitchToNarrow?: boolean
  dayType?: DayType
  fontSize?: string
}

const kinds: DateKind[] = ['date', 'year-month', 'date', 'year']

/** The dimension, date and day range of a period filter, and which of its sheets is open. */
export function usePeriod(defaultTag: number, defaultDate: PeriodProps['defaultDate'], narrowsToToday: () => boolean) {
  const given = dayjs(defaultDate)
  const opening = given.isValid() ? given.valueOf() : Date.now()
  const type = ref((typeof defaultTag === 'number' && dimensionTags[defaultTag] ? defaultTag : 0) as Dimension)
  const date = ref(opening)

  function switchTo(dimension: number) {
    if (narrowsToToday() && dimension < type.value && inPresentPeriod(type.value, date.value)) date.value = Date.now()
    type.value = dimension as Dimension
  }

  const pickerOpen = ref(false)
  const quarterOpen = ref(false)
  function openPicker() {
    if (type.value === 2) quarterOpen.value = true
    else pickerOpen.value = true
  }

  const kind = computed(() => kinds[type.value])
  return { type, date, start: ref(opening), end: ref(opening), switchTo, kind, pickerOpen, quarterOpen, openPicker }
}
