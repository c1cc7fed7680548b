/**
 * What a list's filter says, read anew only for a first page. A filter panel writes into its record before "确定":
 * a further page asked with that would skip rows, or mix two lists. Without a page number (an export) it is what the list shows.
 *
 *   const chosen = keptForPages(() => dayBounds(filter))
 *   const query = (paging: PageQuery) => Api.page({ ...paging, ...chosen(paging) })
 */
export function keptForPages<Choice>(read: () => Choice) {
  let kept: { choice: Choice } | undefined
  return ({ pageNo }: { pageNo?: number } = {}) => {
    if (!kept || pageNo === 1) kept = { choice: read() }
    return kept.choice
  }
}
