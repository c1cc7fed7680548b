import { createPinia, setActivePinia } from 'pinia'
import { loginByAccount, registerInterceptor } from '@/core/request'

/** A fresh session of a sandbox account: "<province|city|county|town|village>-<userAuthType>". */
export async function signIn(account: string) {
  setActivePinia(createPinia())
  registerInterceptor()
  return loginByAccount(account, 'road-1234')
}
