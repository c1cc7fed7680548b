import type { PageRoute } from '@/platform/pages'
import type { EditionName } from './editions'

/** Where an edition's pages stand, and how its menu entries are titled and numbered. */
interface Site {
  editionName: EditionName
  office: string
  patrol: string
  issuing: [title: string, menuUrl: string]
  receiving: [title: string, menuUrl: string]
  statistics: [title: string, menuUrl: string]
}

const sites: Site[] = [
  {
    editionName: 'key', office: '/packages/priority/pages/', patrol: '/packages/priority/pages/',
    issuing: ['任务下达', '108601'], receiving: ['任务签收', '108602'], statistics: ['专项巡查统计', '108605'],
  },
  {
    editionName: 'slope', office: '/packages/slope/pages/', patrol: '/packages/slope/pages/priority/',
    issuing: ['双巡检下达', '108611'], receiving: ['双巡检签收', '108612'], statistics: ['双巡检统计', '108615'],
  },
]

const inMenu = ([title, menuUrl]: [string, string]) => ({ title, menu: { menuUrl } })

export default sites.flatMap(({ editionName, office, patrol, issuing, receiving, statistics }): PageRoute[] => {
  const props = { editionName }
  return [
    { path: `${office}issue/issueTaskList`, ...inMenu(issuing), props, load: () => import('./issue/issueTaskList.vue') },
    { path: `${office}issue/issueTaskDetail`, title: '任务详情', bar: 'own', needsOpener: true, props, load: () => import('./issue/issueTaskDetail.vue') },
    { path: `${office}issue/issueTaskAdd`, title: '下达任务', props, load: () => import('./issue/issueTaskAdd.vue') },
    { path: `${office}issue/areaSelector`, title: '选择区域', needsOpener: true, load: () => import('./issue/areaSelector.vue') },
    { path: `${patrol}TaskTab`, ...inMenu(receiving), props, load: () => import('./receipt/TaskTab.vue') },
    { path: `${patrol}TaskDetails`, title: '任务详情', needsOpener: true, props, load: () => import('./receipt/TaskDetails.vue') },
    { path: `${office}statistics/statistics`, ...inMenu(statistics), bar: 'own', props, load: () => import('./statistics/statistics.vue') },
  ]
})
