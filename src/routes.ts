import { addRoutes, addRoutesLater, type PageRoute } from '@/platform/pages'

/** Every folder with pages names them in its own routes.ts. */
const files = import.meta.glob<PageRoute[]>('./pages/**/routes.ts', { eager: true, import: 'default' })
addRoutes(Object.values(files).flat())

// The features' hundreds of routes would hold up the login page.
addRoutesLater(async () => (await import('./featureRoutes')).default)
