/*
 * Lists the login modes and tells which one holds, read from the application store at each call,
 * so a changed mode counts at once.
 */
import { useApplication } from './session'

export const LoginMode = {
  Manual: 'manual',
  AndroidH5: 'androidh5',
  IOSH5: 'iosh5',
  OHH5: 'ohh5',
  AppWgt: 'appwgt',
  Dev: 'dev',
  DVR: 'dvr',
  SNV: 'snv',
  MRC: 'mrc',
  PLV: 'plv',
  WXMini: 'wxmini',
} as const
export type LoginMode = typeof LoginMode[keyof typeof LoginMode]

/**
 * Compares exactly: 'iosh5' passes, 'IOSH5' does not.
 */
export const isLoginMode = (text: unknown): text is LoginMode => Object.values(LoginMode).includes(text as LoginMode)

export const isMode = (mode: LoginMode) => useApplication().mode === mode
export const isAndroidH5 = () => isMode(LoginMode.AndroidH5)
export const isIOSH5 = () => isMode(LoginMode.IOSH5)
export const isOHH5 = () => isMode(LoginMode.OHH5)
/** Inside the maker's native shell. */
export const isMTByType = () => isAndroidH5() || isIOSH5() || isOHH5()
export const isPLVByType = () => isMode(LoginMode.PLV)
