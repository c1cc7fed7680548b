/*
 * Builds the page routes of both editions from one description of each. An entry in `sites`
 * supplies base paths, titles and menu numbers; `taskRoutes` and `patrolRoutes` turn it into
 * routes that load the same components. The edition reaches a page only through its `editionName`
 * prop, so a page used by both must take its differences from there.
 */
import type { PageRoute } from '@/platform/pages'
import type { EditionName } from './editions'

/** Where an edition's pages stand, and how its menu entries are titled and numbered. */
interface Site {
  editionName: EditionName
  /**
   * Base path of the issuing and statistics pages. Like `patrol`, it must end in "/", because page
   * names are appended directly.
   */
  office: string
  /**
   * Base path of the pages for receiving, patrolling, records and policies.
   */
  patrol: string
  /**
   * The five pairs from here on are pages entered from the menu; the two titles after them belong
   * to lists opened from another page.
   */
  issuing: [title: string, menuUrl: string]
  receiving: [title: string, menuUrl: string]
  statistics: [title: string, menuUrl: string]
  patrolling: [title: string, menuUrl: string]
  policies: [title: string, menuUrl: string]
  objectsTitle: string
  recordsTitle: string
}

/**
 * The first edition keeps everything under one base path, the second uses two: its issue list is
 * "/packages/slope/pages/issue/issueTaskList", its inbox "/packages/slope/pages/priority/TaskTab".
 * Paths must stay distinct between the editions, since all routes end up in one list.
 */
const sites: Site[] = [
  {
    editionName: 'key', office: '/packages/priority/pages/', patrol: '/packages/priority/pages/',
    issuing: ['任务下达', '108601'], receiving: ['任务签收', '108602'], statistics: ['专项巡查统计', '108605'],
    patrolling: ['专项巡查', '108603'], policies: ['处置建议反馈', '108604'], objectsTitle: '巡查列表', recordsTitle: '专项巡查记录',
  },
  {
    editionName: 'slope', office: '/packages/slope/pages/', patrol: '/packages/slope/pages/priority/',
    issuing: ['双巡检下达', '108611'], receiving: ['双巡检签收', '108612'], statistics: ['双巡检统计', '108615'],
    patrolling: ['双巡检', '108613'], policies: ['巡检记录', '108614'], objectsTitle: '双巡检列表', recordsTitle: '双巡检记录',
  },
]

/**
 * Spread into a route, it sets the title and the menu entry together, so the two come from the
 * same pair.
 */
const inMenu = ([title, menuUrl]: [string, string]) => ({ title, menu: { menuUrl } })

/**
 * `needsOpener` marks the pages that are reached from another one. The area selector alone gets no
 * `props`, so it can't tell the editions apart.
 */
function taskRoutes({ editionName, office, patrol, issuing, receiving, statistics }: Site): PageRoute[] {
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
}

/**
 * `PolicyAdd` and `FeedbackAdd` load the same form with the same props and differ only in path and
 * title.
 */
function patrolRoutes({ editionName, patrol, patrolling, policies, objectsTitle, recordsTitle }: Site): PageRoute[] {
  const props = { editionName }
  // Shared by the pages that need both the edition and an opener; the two menu pages take `props`
  // alone.
  const opened = { props, needsOpener: true }
  return [
    { path: `${patrol}PatrolTask`, ...inMenu(patrolling), props, load: () => import('./patrol/PatrolTask.vue') },
    { path: `${patrol}PatrolTabs`, title: objectsTitle, bar: 'own', ...opened, load: () => import('./patrol/PatrolTabs.vue') },
    { path: `${patrol}PatrolAddTabs`, title: '巡查填报', ...opened, load: () => import('./patrol/PatrolAddTabs.vue') },
    { path: `${patrol}PatrolRecordTabs`, title: recordsTitle, bar: 'own', ...opened, load: () => import('./record/PatrolRecordTabs.vue') },
    { path: `${patrol}PatrolRecordDetail`, title: '巡查详情', ...opened, load: () => import('./record/PatrolRecordDetail.vue') },
    { path: `${patrol}PolicyTabs`, ...inMenu(policies), bar: 'own', props, load: () => import('./policy/PolicyTabs.vue') },
    { path: `${patrol}PolicyAdd`, title: '三管三应三落实', ...opened, load: () => import('./policy/DisposeForm.vue') },
    { path: `${patrol}FeedbackAdd`, title: '建议反馈', ...opened, load: () => import('./policy/DisposeForm.vue') },
  ]
}

/**
 * Seven task routes and eight patrol routes for each of two sites make 30. A page added to either
 * function therefore appears in both editions.
 */
export default sites.flatMap(site => [...taskRoutes(site), ...patrolRoutes(site)])
