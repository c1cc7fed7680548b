/*
 * Declares the news pages, with adding and editing served by one component. The edit route differs
 * by passing `edits: true` and by needing an opener, as the detail does.
 */
import type { PageRoute } from '@/platform/pages'

const form = () => import('./pages/WorkTrendsForm.vue')

export default [
  { path: '/packages/occasionPhoto/pages/WorkTrendsList', title: '工作动态', load: () => import('./pages/WorkTrendsList.vue'), menu: { menuUrl: '105103' } },
  { path: '/packages/occasionPhoto/pages/WorkTrendsAdd', title: '添加', load: form },
  { path: '/packages/occasionPhoto/pages/WorkTrendsEdit', title: '编辑', load: form, props: { edits: true }, needsOpener: true },
  { path: '/packages/occasionPhoto/pages/WorkTrendsDetail', title: '详情', load: () => import('./pages/WorkTrendsDetail.vue'), needsOpener: true },
] satisfies PageRoute[]
