import type { PageRoute } from '@/platform/pages'

export default [
  { path: '/pages/login/Login', title: '登录', bar: 'own', load: () => import('./Login.vue') },
  { path: '/pages/login/Splash', title: 'Veltrada', bar: 'own', load: () => import('./Splash.vue') },
] satisfies PageRoute[]
