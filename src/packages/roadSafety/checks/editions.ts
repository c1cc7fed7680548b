import type { ApiResponse } from '@/core/request'
import type { Tabs } from '../list/register'
import { target, type Target } from '../messages'
import type { TricycleRecord } from '../records'
import { VehicleApi } from '../VehicleApi'
import type { VehicleKind } from '../vehicles/editions'

/** What a check reads of a registered vehicle. Minibuses have neither driver nor telephone. */
export type Holder = Pick<TricycleRecord, 'driverName' | 'belongName' | 'driverPhone'>

/** What tells the checks of tricycles from those of minibuses. */
export interface CheckEdition {
  inspectType: 1 | 2
  /** Vehicles that are in the register, and the others. */
  tabs?: Tabs
  form: Target
  detail: Target
  editTitle?: string
  plate: { label: string; placeholder: string }
  lookUp: (params: { carNo: string }) => Promise<ApiResponse<Holder[] | null>>
}

export const checkEditions: Record<VehicleKind, CheckEdition> = {
  tricycle: {
    inspectType: 1,
    form: target('SiteCheckAddEdit'),
    detail: target('SiteCheckDetail'),
    plate: { label: '车辆编号或车牌号', placeholder: '请输入车牌编号或车牌号' },
    lookUp: VehicleApi.getTricycleByCode,
  },
  minibus: {
    inspectType: 2,
    tabs: {
      names: ['在库面包车车辆', '非在库面包车车辆'],
      keys: ['inLibrary', 'noLibrary'],
      counts: paramAreaid => VehicleApi.getVehicleCheckCounts({ paramAreaid }),
    },
    form: target('CarSiteCheckAddEdit'),
    detail: target('CarSiteCheckDetail'),
    editTitle: '面包车现场核查',
    plate: { label: '车牌号', placeholder: '请输入车牌号' },
    lookUp: VehicleApi.getMinibusByCode,
  },
}
