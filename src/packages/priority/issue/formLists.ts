import type { ApiResponse } from '@/core/request'
import { getUserInfo } from '@/core/user'
import { rowsIfAny, rowsIn } from '../answers'
import type { ItemTypes } from '../checkItems'
import type { Edition } from '../editions'
import { kinds } from '../kinds'
import type { LowArea } from '../records'
import type { ItemsByKind } from './editModel'

/** What the issue form offers. */
export interface FormLists extends ItemTypes { areas: LowArea[]; templates: ItemsByKind }

/** A refusal means that there are none. A gateway's error page means that the backend hasn't spoken. */
async function needed<T>(request: Promise<ApiResponse<T[] | null>>) {
  const answer = await request
  if (answer.unreadable) throw new Error(answer.desc)
  return rowsIn(answer) ?? []
}

/** Fails when the areas or a template get no answer: the task would go out without them. */
export async function loadFormLists({ api, taskType, inspectType }: Edition): Promise<FormLists> {
  const { areaid } = getUserInfo()
  const areas = await needed(api.getLowArea())
  const modelTypes = await rowsIfAny(api.getDbModelType({ wordNo: 1, areaid, inspectType })) ?? []
  const templates: ItemsByKind = {}
  for (const { code, key } of kinds) templates[key] = await needed(api.getAreWordConfig({ areaid, taskType, wordNo: code }))
  const stages = await rowsIfAny(api.getInspectType({ type: 1 })) ?? []
  return { areas, modelTypes, templates, stages }
}
