import { reactive, ref, watch } from 'vue'
import { getUserInfo } from '@/core/user'
import { latestOnly } from '@/platform/latest'
import { rowsIfAny } from '../answers'
import type { CheckItemNode } from '../checkTree/nodes'
import type { Edition } from '../editions'
import type { FormMessage } from '../patrolRecords'
import type { Code } from '../records'

/** The check items of the chosen stage. Each load replaces them with their answers; one that fails leaves them. */
export function useChecklist({ api, taskType, checklist }: Edition, { taskId, baseType }: FormMessage, stage: () => Code) {
  const tree = reactive({ title: '巡查内容', items: [] as CheckItemNode[] })
  const state = ref<'loading' | 'failed' | 'there'>('there')
  const latest = latestOnly()

  async function load() {
    if (!(taskId > 0)) return
    state.value = 'loading'
    const taskStatus = baseType === 1 ? null : Number(stage())
    const items = await latest(rowsIfAny(api.getModelConfig({ areaid: getUserInfo().areaid, taskType, taskId, wordNo: baseType, taskStatus })))
    if (items) tree.items = checklist.shown(items)
    state.value = items ? 'there' : 'failed'
  }
  watch(stage, load, { immediate: true })

  return reactive({ tree, state, load })
}
