/** The tags of a filter's days by their keys, as `FilterTagTip` takes them. */
export type FilterTagTexts = Record<string, string>

/**
 * Keeps one range of days in its shortest form: "…之后", "…之前", or one tag for both under the two keys joined.
 * Call it after a day's own tag was set, or, with the day's `position` (starts are odd, ends even), after it was deleted.
 */
function changeTagObj(tags: FilterTagTexts, startKey: string, endKey: string, position = 0) {
  const mergedKey = startKey + endKey
  const start: string | undefined = tags[startKey]?.replace('之后', '')
  const end: string | undefined = tags[endKey]?.replace('之前', '')
  const [mergedStart, mergedEnd = mergedStart]: (string | undefined)[] = tags[mergedKey]?.split('至') ?? []

  function merge(from?: string, to?: string) {
    delete tags[startKey]
    delete tags[endKey]
    tags[mergedKey] = from === to ? `${from}` : `${from}至${to}`
  }

  if (start && end) return merge(start, end)
  if (!mergedStart) return
  if (position) {
    if (position % 2) tags[endKey] = `${mergedEnd}之前`
    else tags[startKey] = `${mergedStart}之后`
    delete tags[mergedKey]
  } else if (start || end) merge(start ?? mergedStart, end ?? mergedEnd)
}

export const useFilterTagTip = () => ({ changeTagObj })
