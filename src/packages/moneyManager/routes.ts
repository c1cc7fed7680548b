/*
 * Registers the three pages of the fund ledger, each loaded on demand. Two menu entries lead to
 * the same ledger page, the second with isManager=false in its query.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  {
    path: '/packages/moneyManager/page/MoneyManagerPage', title: '养护资金管理', bar: 'own', load: () => import('./page/MoneyManagerPage.vue'),
    menu: [{ menuUrl: '111302' }, { menuUrl: '111303', query: 'isManager=false' }],
  },
  { path: '/packages/moneyManager/page/MoneyManagerAddPage', title: '养护资金添加', bar: 'own', load: () => import('./page/MoneyManagerAddPage.vue') },
  { path: '/packages/moneyManager/page/MoneyManagerInfoPage', title: '养护资金详情', bar: 'own', load: () => import('./page/MoneyManagerInfoPage.vue') },
] satisfies PageRoute[]
