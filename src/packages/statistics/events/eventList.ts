/*
 * Translates a tapped slice or table row into the parameters of the event list and the texts of
 * its header. The query's `from` decides the way: a row is narrowed by its patroller or town, a
 * slice by the words in its text.
 */
import type { EventListQuery } from '../drillDown'
import { eventFilterOf, eventTags } from '../pieces/choices'

/** The first that the text of a slice holds is its kind. */
const kinds: [word: string, code: string][] = [
  ['养护', 'event_facilities'], ['路政', 'event_property'], ['其他', 'event_others'], ['其它', 'event_others'],
  ['灾毁保险', 'event_insurance'], ['大气污染防治', 'event_pollute'], ['漫水桥', 'event_manshui'],
]

/**
 * A patroller's row is asked with the parent area where there is one, since the patroller is
 * already named by `adminUserId`.
 */
function narrowedBy(query: EventListQuery) {
  const { areaid, pAreaid } = query.area
  if (query.from === 1) {
    const { adminUserId, townid } = query.info
    return adminUserId ? { adminUserId, areaid: pAreaid || areaid, totalTyple: 2 } : { townid, areaid: townid, totalTyple: 1 }
  }
  const holds = (word: string) => query.type.includes(word)
  // The handling words are tried before the kinds: "未解决 5" gives [1] and "已解决 3" gives [2].
  if (holds('已解决') || holds('未解决')) return { areaid, totalTyple: 4, eventIsHandleList: [holds('未解决') ? 1 : 2] }
  const kind = kinds.find(([word]) => holds(word))
  return { areaid, townid: areaid, totalTyple: 3, eventParentCodeS: kind ? [kind[1]] : [] }
}

/** What asks for the events behind a figure, without the page and the search text. */
export function listParams(query: EventListQuery) {
  const { eventTypeCode } = eventFilterOf(query.selectedTag)
  // The narrowing is spread after the defaults, so its `eventIsHandleList` replaces the empty one.
  // The shift code is left out entirely when the tag has none.
  return {
    yearmonth: query.date, level: query.area.level, eventIsHandleList: [] as number[], ...narrowedBy(query),
    ...eventTypeCode && { eventTypeCode: String(eventTypeCode) },
  }
}

/** Which figure that was. */
export function headerTexts(query: EventListQuery) {
  const { area, date, selectedTag } = query
  const figure = query.from === 1 ? [query.info.townName || query.info.displayName, date] : [area.name || area.label || area.areaName, date, query.type]
  // Tag 0 adds no text, and missing names are dropped instead of leaving a gap.
  return [...figure, selectedTag ? eventTags[selectedTag] : ''].filter(text => !!text) as string[]
}
