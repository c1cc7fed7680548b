import type { EventTypeNode } from '@/domain/eventPickers/eventTypes'
import type { Page } from '@/platform/pages'

/** Opens the type picker for a field or a filter cell, which takes the last node of the path; an empty path changes nothing. */
export const pickType = (page: Page, cell: { value?: unknown; data?: unknown }) => page.open('/packages/maintainManage/pages/mmType', {
  selectedCallback({ data: path }: { data: EventTypeNode[] }) {
    const type = path.at(-1)
    if (type) Object.assign(cell, { data: type, value: type.name })
  },
})
