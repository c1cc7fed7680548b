import dsBridge from 'dsbridge'
import { parseJson } from '@/platform/json'

/** What is told to the native shell, and what it answers or pushes: one text, the JSON of this record. */
export interface NativeMessage {
  type: string
  mesg?: string
  data?: unknown
}

const SYNC = 'handlerFunc'
const ASYNC = 'handlerFuncAsync'

const bridge = {
  /** Takes the shell's pushes. There is one place for this: whoever registered last has it. */
  registerReceiveSync: (callback: (text: string) => void) => dsBridge.register(SYNC, callback),
  /** The answer's text; nothing outside the shell. */
  callFuncSync: (text: string): string | undefined => dsBridge.call(SYNC, text),
  registerReceiveAsync: (callback: (text: string) => void) => dsBridge.register(ASYNC, callback),
  /** The answer comes later, and never outside the shell: nobody may wait for it. */
  callFuncAsync: (text: string, callback: (answer: string) => void) => { dsBridge.call(ASYNC, text, callback) },
}

export const getNativeBridge = () => bridge

/** A page takes the shell's pushes from now on, all of them; nothing gives them back to an earlier receiver. */
export const registReceiveS = (handler: (text: string) => void) => bridge.registerReceiveSync(handler)

/** A text that is no JSON record counts as no message. */
export function parseMessage(text: unknown): { type?: string; data?: any } | undefined {
  const message = parseJson(text)
  return message && typeof message === 'object' ? message : undefined
}
