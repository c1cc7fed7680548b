import { markRaw } from 'vue'
import { isMTByType } from '@/core/mode'
import { httpGet, type ApiResponse } from '@/core/request'
import { useApplication } from '@/core/session'
import { readObject, writeObject } from '@/core/shell'
import { getUserInfo } from '@/core/user'
import { parseJson } from '@/platform/json'
import type { P2VArea } from './P2VListUtil'

export type AreaListResponse = ApiResponse<P2VArea[]>

const storeKey = () => `${getUserInfo().account}_p2vList`

/** The pickers of a page ask at the same moment; one long answer serves them all. */
let underway: Promise<AreaListResponse> | undefined

/** One without rows would leave every picker empty for good. */
const isGood = (answer: AreaListResponse | null | undefined): answer is AreaListResponse => answer?.code === 200 && !!answer.data?.length

/** All administrative areas: from the shell's store, from memory, or from the server. Afterwards `p2vList` of the application holds the answer. */
export async function getP2VList(): Promise<AreaListResponse> {
  const application = useApplication()
  // A province has tens of thousands of rows; nobody changes them, so nothing has to watch them.
  const keep = (answer: AreaListResponse): AreaListResponse => application.p2vList = answer && markRaw(answer)

  const stored: AreaListResponse | undefined = isMTByType() ? parseJson(readObject(storeKey())) : undefined
  if (isGood(stored)) return keep(stored)
  if (isGood(application.p2vList)) return application.p2vList

  underway ??= httpGet<P2VArea[]>('district/getP2VList').finally(() => underway = undefined)
  const answer = await underway
  if (isMTByType()) writeObject(storeKey(), JSON.stringify(answer))
  return keep(answer)
}

export const AreaChooseDialogApi = { getP2VList }
