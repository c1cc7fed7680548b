import { reactive, watch } from 'vue'
import { getUserInfo } from '@/core/user'
import { useCheckItems } from '@/domain/structures/useCheckItems'
import type { Edition } from '../editions'
import type { FormMessage } from '../patrolRecords'
import type { Code } from '../records'

/** The check items of the chosen stage. Each load replaces them with their answers; one that fails leaves them. */
export function useChecklist({ api, taskType, checklist }: Edition, { taskId, baseType }: FormMessage, stage: () => Code) {
  const { rows: items, loading, failed, load, missing } = useCheckItems(
    () => api.getModelConfig({ areaid: getUserInfo().areaid, taskType, taskId, wordNo: baseType, taskStatus: baseType === 1 ? null : Number(stage()) }),
    ({ data }) => checklist.shown(Array.isArray(data) ? data : []),
  )
  watch(stage, () => { if (taskId > 0) load() }, { immediate: true })

  return reactive({ tree: { title: '巡查内容', items }, loading, failed, load, missing })
}
