import { httpPost, type Page, type PageQuery } from '@/core/request'
import { getUserInfo } from '@/core/user'
import { storage } from '@/platform/storage'

export interface DictItem { name: string; value: string }

/** A setting of the maintenance-vehicle platform, kept as a dictionary of the user's area. */
const vehicleSetting = (key: string) => httpPost<DictItem[]>('dictionary/getSectionType', { areaid: getUserInfo().areaid, typeList: [key] })

export const DictApi = {
  getDictCode: (query: { areaid?: number | string; dictionaryTypeCode: string }) => httpPost<DictItem[]>('road-event/stream/button/getDictCode', query),
  getDictionaryItemByCode: (query: { dictionaryTypeCode: string }) => httpPost<DictItem[]>('dictionary/getDictionaryItemByCode', query),
  getCommonDictList: (query: PageQuery & { type: string; paramAreaid?: number | string }) => httpPost<Page<DictItem>>('dictionary/getCommonDictList', query),

  getVehiclePlatformUrl: () => vehicleSetting('yh_carUrl'),
  getVehiclePlatformToken: () => vehicleSetting('yh_token'),
  /** Keeps the department that holds the vehicles on the device, for the vehicle pages. Without an answer the old one stays. */
  async cacheVehicleDeptId() {
    const answer = await vehicleSetting('yh_deptId').catch(() => null)
    if (answer?.code === 200) storage.set('yh_deptId', answer.data?.[0]?.value ?? '')
  },
}
