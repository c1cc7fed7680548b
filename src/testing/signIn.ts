import { createPinia, setActivePinia } from 'pinia'
import { loginByAccount, registerInterceptor } from '@/core/request'

/** Fresh stores and a signed-in user, for tests of services that need no page. */
export async function signIn(account: string) {
  setActivePinia(createPinia())
  registerInterceptor()
  return (await loginByAccount(account, 'road-1234')).data
}
