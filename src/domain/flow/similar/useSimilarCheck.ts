import { shallowReactive, shallowRef, watch, type Component } from 'vue'
import { getMapAxisEventList } from '../similarEvents'
import type { AddModel, FormParams } from '@/components/form/types'
import { toast } from '@/platform/messages'
import type { SimilarEventModel } from './comparison'

/** Asks for events near a new one and, where there are some, the user. The sheet is fetched when it is first needed. */
export function useSimilarCheck() {
  const sheet = shallowRef<Component>()
  const model = shallowReactive<SimilarEventModel>({ show: false, eventId: null, primaryTitle: '确定', eventDatas: {}, similarDatas: [] })

  let dismissed = () => {}
  watch(() => model.show, (shown) => { if (!shown) dismissed() })

  /** The ids of the listed events once the user confirms; nothing when the sheet is closed in any other way. */
  const compare = () => new Promise<unknown[] | void>((done) => {
    dismissed = done
    Object.assign(model, { show: true, primaryFun: done })
  })

  /** Gives what is to be sent, or nothing. `similar` 1: the user says it is the listed events; 2: there were none. */
  async function check(params: FormParams, { stateType, similarBtnTitle }: AddModel): Promise<FormParams | void> {
    Object.assign(model, { eventDatas: params, mapAxis: params.mapAxis, stateType, primaryTitle: similarBtnTitle || '确定' })
    try {
      const { code, msg, data } = await getMapAxisEventList({ eventId: model.eventId, mapAxis: model.mapAxis, stateType })
      if (code !== 200) return toast(msg || '获取相似事件失败')
      if (!data?.length) return { ...params, similar: 2 }
      model.similarDatas = data
      sheet.value ??= (await import('./EventSimilar.vue')).default
    } catch (fault) {
      console.warn('相似事件加载失败', fault)
      return toast('网络异常')
    }
    const similarEventIds = await compare()
    if (similarEventIds) return { ...params, similarEventIds, similar: 1 }
  }

  return { sheet, model, check }
}
