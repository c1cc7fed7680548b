/*
 * Gives a damage record's status its colour and icon, looking the code up in one table that both
 * share.
 */
import { sameCode } from '@/core/text/codes'

/** The way of a record through the insurance's process; only the server moves it on. */
export const DamageStatus = [
  { code: 1, name: '待制定', color: '#E54857', icon: '/packages/insurance/static/icons/map/icon_dzd.png' },
  { code: 2, name: '核对中', color: '#F38F0D', icon: '/packages/insurance/static/icons/map/icon_hdz.png' },
  { code: 3, name: '已定稿', color: '#00A25B', icon: '/packages/insurance/static/icons/map/icon_ydg.png' },
  { code: 4, name: '已上传', color: '#2E5BFE', icon: '/packages/insurance/static/icons/map/icon_ysc.png' },
]

/**
 * Codes are compared loosely, so '3' finds the entry with code 3.
 */
const statusOf = (code: unknown) => DamageStatus.find(status => sameCode(status.code, code))

export const InsuranceUtil = {
  getDamageStatusColor: (code: unknown) => statusOf(code)?.color ?? '#131313',
  // An unknown code gets the icon of the first status, though its colour is a neutral one outside
  // the table.
  getDamageStatusIcon: (code: unknown) => (statusOf(code) ?? DamageStatus[0]).icon,
}
