import { sameCode } from '@/core/text/codes'
import { getUserAuthType, UserAuthType } from '@/core/user'
import { warning, wordsOf, type Step } from '@/domain/roadChief/sending'
import { DynamicTaskApi, type DynamicTaskRecord } from './DynamicTaskApi'

export type TaskRole = 'administrator' | 'office' | 'other'

/** The administrator 102 is none here. */
export function taskRole(type: unknown = getUserAuthType()): TaskRole {
  if (sameCode(type, UserAuthType.GLY) || sameCode(type, UserAuthType.GLY101)) return 'administrator'
  return sameCode(type, UserAuthType.ZLZBGS) ? 'office' : 'other'
}

/** What a user can do next about a task's close-out. */
export function nextStep({ deleteApply }: Pick<DynamicTaskRecord, 'deleteApply'>, role: TaskRole) {
  if (!sameCode(deleteApply, 1)) return '销号'
  return role === 'other' ? undefined : '审核'
}

const questions = { list: warning('是否确认销号？', '销号'), detail: warning('是否确认销号', '确定') }

/** Only an administrator's close-out deletes. The office applies like everybody else, though in the administrator's words. */
export function closeOut({ id }: DynamicTaskRecord, role: TaskRole, from: keyof typeof questions): Step {
  const send = () => role === 'administrator' ? DynamicTaskApi.delete(id) : DynamicTaskApi.applyDeleteTask(id)
  if (role === 'other') return { ask: warning('申请销号该条数据？', '确定'), send, ...wordsOf('提交') }
  return { ask: questions[from], send, ...wordsOf('销号') }
}
