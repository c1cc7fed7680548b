/*
 * Declares the pages of the tasks: a list from the menu, a form and a detail. Adding and editing
 * load the same form and differ by the `edits` prop; editing and the detail also need an opener.
 */
import type { PageRoute } from '@/platform/pages'

const form = () => import('./pages/DynamicTaskForm.vue')

export default [
  {
    path: '/packages/occasionPhoto/pages/DynamicTaskList', title: '动态任务清单',
    load: () => import('./pages/DynamicTaskList.vue'), menu: { menuUrl: '105102' },
  },
  { path: '/packages/occasionPhoto/pages/DynamicTaskAdd', title: '添加动态任务', load: form },
  { path: '/packages/occasionPhoto/pages/DynamicTaskEdit', title: '编辑动态任务', load: form, props: { edits: true }, needsOpener: true },
  {
    path: '/packages/occasionPhoto/pages/DynamicTaskDetail', title: '动态任务清单详情', bar: 'own',
    load: () => import('./pages/DynamicTaskDetail.vue'), needsOpener: true,
  },
] satisfies PageRoute[]
