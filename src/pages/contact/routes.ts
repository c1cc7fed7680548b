// @unocss-include
import type { PageRoute } from '@/platform/pages'

/**
 * The two address books are tabs of different sets, and the detail page is no tab. Each `load`
 * imports its component on demand; `satisfies` checks the entries without widening their type.
 */
export default [
  { path: '/pages/contact/Contact', title: '通讯录', bar: 'own', load: () => import('./Contact.vue'), tab: { set: 'menuTree', order: 3, text: '通讯录', icon: 'i-tabler-address-book' } },
  { path: '/pages/contact/ContactApp', title: '通讯录', bar: 'own', load: () => import('@/domain/contacts/ContactApp.vue'), tab: { set: 'app', order: 3, text: '通讯录', icon: 'i-tabler-address-book' } },
  { path: '/pages/contact/ContactPeopleInfoPage', title: '人员详情', bar: 'own', load: () => import('./ContactPeopleInfoPage.vue') },
] satisfies PageRoute[]
