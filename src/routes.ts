import { addRoutes, type PageRoute } from '@/platform/pages'

/** Every folder with pages names them in its own routes.ts. */
const files = import.meta.glob<{ default: PageRoute[] }>('./{pages,packages}/**/routes.ts', { eager: true })
Object.values(files).forEach(file => addRoutes(file.default))
