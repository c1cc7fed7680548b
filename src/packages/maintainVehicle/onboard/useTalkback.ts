import { readonly, ref } from 'vue'
import { fetchRecorderAhead } from '@/components/media/recorder'
import { onLeave, usePage } from '@/platform/pages'
import type { VehiclePlatformReply } from '../platform'
import { tellFailure, useAnswer } from '../useAnswer'
import { Talk } from './Talk'

/** Talkback, one tap on and one tap off. It shows as on only while a talk is being opened or goes on. */
export function useTalkback(startSpeak: () => Promise<VehiclePlatformReply<string | null>>) {
  const on = ref(false)
  const { ask, drop } = useAnswer()
  let talk: Talk | undefined

  function turnOff() {
    on.value = false
    drop()
    talk?.end()
    talk = undefined
  }

  async function turnOn() {
    on.value = true
    const answer = await ask(startSpeak())
    if (answer?.code !== 200) return turnOff()
    try {
      if (!answer.data) throw new Error('没有对讲地址')
      talk = new Talk(answer.data, turnOff)
    } catch (fault) {
      console.warn('对讲连接出错', fault)
      tellFailure()
      turnOff()
    }
  }

  fetchRecorderAhead(usePage())
  onLeave(turnOff)
  return { on: readonly(on), toggle: () => on.value ? turnOff() : turnOn() }
}
