import { usePage } from '@/platform/pages'

/** Gives the page its menu's title, and tells whether its events are opened only to be read. */
export function useRecordFlag() {
  const { query, title } = usePage()
  if (query.title) title.value = query.title
  return query.record === 'true'
}
