import { defineStore } from 'pinia'
import { settings } from '@/settings'

/** The server's record of the signed-in user: the fields that the client reads. */
export interface LoginData {
  authKey: string
  sessionId: string
  userId: number | string
  account: string
  displayName: string
  nickName: string
  job: string
  userAuthType: number | string
  userAuthTypeName: string
  level: number | string
  areaid: number
  areaName: string
  countyId: number | null
  countyName: string | null
  provPrefix: number | string
  systemDomain: string
  menuTree: any[]
  intellDictIds: string
  deptId: number | string
  deptName: string
  [other: string]: any
}

export interface HostUser { userInfo: { phone: string; card: string; name: string; cardType: string; country: string } }

/** Who is signed in. In memory only: a reload starts empty and signs in again. */
export const useToken = defineStore('Token', {
  state: () => ({
    authKey: '',
    sessionId: '',
    /** Account and password for the new login after a lost session. */
    userName: '',
    userPwd: '',
    /** The shell's session with which that password came; empty for one that was typed here. */
    shellSession: '',
    baseURL: settings.backend,
    retryCount: 0,
    /** Grows with every login but the renewal of a lost session, which ends when it does. */
    logins: 0,
    routerPath: '',
    loginData: {} as Partial<LoginData>,
    accessToken: undefined as string | undefined,
    plvLoginData: undefined as HostUser | undefined,
  }),
  actions: {
    flushToken(authKey?: string | null, sessionId?: string | null) {
      this.authKey = authKey || ''
      this.sessionId = sessionId || ''
    },
    clearToken() {
      this.flushToken()
    },
    getAuthKey() {
      return this.authKey || ''
    },
    getSessionId() {
      return this.sessionId || ''
    },
    getLoginData() {
      return this.loginData
    },
    getCountyIdOrAreaid() {
      return this.loginData.countyId ?? this.loginData.areaid
    },
    /** Takes over what a login answered. */
    signIn(loginData: Partial<LoginData>) {
      this.logins++
      this.renew(loginData)
    },
    renew(loginData: Partial<LoginData>) {
      // It is the grid of the user before this one.
      if (String(loginData.userId) !== String(this.loginData.userId)) useApplication().homeMenuList = []
      this.flushToken(loginData.authKey, loginData.sessionId)
      this.loginData = loginData
    },
  },
})

/** What pages hand to each other, and the login mode in force. */
export const useApplication = defineStore('Application', {
  state: () => ({
    homeSubGridList: [] as any[],
    p2vList: null as any,
    statisticsFromZGY: false,
    /** The tab chosen there: 0 event, 1 patrol, 2 bridge. */
    statisticsFromZGYActive: 0,
    mode: '',
    homeMenuList: [] as any[],
    prefixURL: undefined as string | undefined,
  }),
})
