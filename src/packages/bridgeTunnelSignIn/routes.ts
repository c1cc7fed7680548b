/*
 * Maps the addresses of sign-ins, tunnel patrols and bridge patrols to a small set of shared
 * pages. The edition prop tells a shared page which kind it serves, so a new kind needs entries
 * here and an edition of the same name. Components are imported inside functions and load only
 * when a route asks for them.
 */
import type { PageRoute } from '@/platform/pages'

const signIn = '/packages/bridgeTunnelSignIn/pages/record'
const tunnel = '/packages/tunnel/pages/signIn'
const bridge = '/packages/bridge/pages/daily'

/**
 * The const assertion keeps bar as the literal 'own' instead of a plain string, and the spreads
 * below carry that type into the final check against PageRoute.
 */
const form = { bar: 'own', load: () => import('./pages/VisitForm.vue') } as const
/**
 * Detail routes take needsOpener from this spread, whereas among the forms only the tunnel one
 * sets it, in its own entry.
 */
const detail = { bar: 'own', load: () => import('./pages/VisitDetail.vue'), needsOpener: true } as const
const list = { load: () => import('./pages/VisitList.vue') }

/** Sign-ins, tunnel patrols and bridge patrols are the same record, made and read on the same pages. */
export default [
  { path: `${signIn}/BTSiginRecord`, title: '桥隧记录', ...list, props: { edition: 'signIn' }, menu: { menuUrl: '108408' } },
  { path: `${signIn}/BTSiginAdd`, title: '添加桥隧记录', ...form, props: { edition: 'signIn' } },
  { path: `${signIn}/BTSiginInfo`, title: '桥隧巡查详情', ...detail, props: { edition: 'signIn' } },
  { path: `${signIn}/BTSiginSelect`, title: '选择名称', bar: 'own', load: () => import('./pages/BTSiginSelect.vue') },

  {
    path: `${tunnel}/TunnelSignInRecord`, title: '隧道巡查', ...list, props: { edition: 'tunnel' },
    menu: [{ menuUrl: '108871' }, { menuUrl: '108872' }, { menuUrl: '108873' }],
  },
  { path: `${tunnel}/TunnelSignInAdd`, title: '添加隧道巡查', ...form, props: { edition: 'tunnel' }, needsOpener: true },
  { path: `${tunnel}/TunnelSignInInfo`, title: '隧道巡查详情', ...detail, props: { edition: 'tunnel' } },
  { path: `${tunnel}/TunnelSignInSelect`, title: '选择隧道', load: () => import('./pages/TunnelSignInSelect.vue') },

  { path: `${bridge}/BridgeDailyPatrolAdd`, title: '添加桥梁日常巡查', ...form, props: { edition: 'bridge' } },
  { path: `${bridge}/BridgeDailyPatrolInfo`, title: '桥梁日常巡查详情', ...detail, props: { edition: 'bridge' } },
] satisfies PageRoute[]
