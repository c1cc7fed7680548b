/*
 * Gathers the route lists of all packages into one flat list.
 */
import type { PageRoute } from '@/platform/pages'

const files = import.meta.glob<PageRoute[]>('./packages/**/routes.ts', { eager: true, import: 'default' })
export default Object.values(files).flat()
