/*
 * Registers the pages of both assessments, those of persons under `check` and those of areas under
 * `checkArea`. Only the two area lists have menu entries.
 */
import type { PageRoute } from '@/platform/pages'

const pages = '/packages/statistics/pages'

export default [
  {
    path: `${pages}/check/CheckScoreAreaList`, title: '考核分数', menu: { menuUrl: '110201' },
    // The import path is written out, as the bundler has to read it at build time to make a chunk
    // of the page.
    load: () => import('../pages/check/CheckScoreAreaList.vue'),
  },
  { path: `${pages}/check/CheckScoreRank`, title: '考核排名', load: () => import('../pages/check/CheckScoreRank.vue') },
  { path: `${pages}/check/CheckScoreDetail`, title: '分数详情', load: () => import('../pages/check/CheckScoreDetail.vue') },
  {
    path: `${pages}/checkArea/CheckAreaScoreAreaList`, title: '区域考核', menu: { menuUrl: '110202' },
    load: () => import('../pages/checkArea/CheckAreaScoreAreaList.vue'),
  },
  { path: `${pages}/checkArea/CheckAreaScoreDetail`, title: '区域分数详情', load: () => import('../pages/checkArea/CheckAreaScoreDetail.vue') },
] satisfies PageRoute[]
