import type { PageRoute } from '@/platform/pages'
import Login from './Login.vue'
import Splash from './Splash.vue'

// What everybody sees first comes with the client itself: one trip to the server less.
export default [
  { path: '/pages/login/Login', title: '登录', bar: 'arrow', early: true, load: async () => ({ default: Login }) },
  { path: '/pages/login/Splash', title: 'Veltrada', bar: 'arrow', early: true, load: async () => ({ default: Splash }) },
] satisfies PageRoute[]
