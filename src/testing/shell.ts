import { onTestFinished } from 'vitest'
import { useApplication } from '@/core/session'

/** Plays the native shell around the client until the test ends: its object store, what it was told, and its answers by message type. Call it once the client is signed in. */
export function playShell(mode = 'androidh5', answers: Record<string, unknown> = {}) {
  const store: Record<string, string> = {}
  const told: { type: string; data: any }[] = []
  const before = useApplication().mode
  useApplication().mode = mode
  Object.assign(window, {
    _dsbridge: {
      call(method: string, text: string) {
        if (method.startsWith('_dsb')) return ''
        const { type, data } = JSON.parse(JSON.parse(text).data)
        told.push({ type, data })
        if (type === 'WRITE_OBJECT') store[data.key] = data.value
        const answer = type === 'READ_OBJECT' ? { value: store[data.key] ?? '' } : answers[type]
        // A function answers a message of the asynchronous handler, when it likes.
        if (typeof answer === 'function') {
          void Promise.resolve(answer(data)).then(late => (window as any)[JSON.parse(text)._dscbstub](JSON.stringify({ data: late })))
          return ''
        }
        return JSON.stringify({ data: answer && JSON.stringify({ data: answer }) })
      },
    },
  })
  onTestFinished(() => {
    delete (window as any)._dsbridge
    useApplication().mode = before
  })
  return { store, told: (type: string) => told.filter(message => message.type === type).map(message => message.data) }
}
