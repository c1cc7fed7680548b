import type { PageRoute } from '@/platform/pages'

const file = '/packages/tunnel/pages/file'

/** The pages under `pages/signIn` are editions of the sign-in's, and stand in its routes. */
export default [
  {
    path: `${file}/TunnelFile`, title: '隧道档案', bar: 'own', load: () => import('./pages/file/TunnelFile.vue'),
    menu: [{ menuUrl: '108406' }, { menuUrl: '108407', query: 'isSigin=1' }],
  },
  { path: `${file}/TunnelFileInfo`, title: '隧道信息', bar: 'own', load: () => import('./pages/file/TunnelFileInfo.vue') },
] satisfies PageRoute[]
