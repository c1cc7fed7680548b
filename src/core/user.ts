/*
 * Answers questions about the signed-in user from the login record, which is read anew at each
 * call, so a new login shows at once. Levels and roles are compared through `sameCode`: 1 and "1"
 * are equal, and a missing code matches none.
 */
import { settings } from '@/settings'
import { useToken } from './session'
import { commaList, sameCode } from './text/codes'

export const AreaLevel = { Province: 0, City: 1, County: 2, Town: 3, Vill: 4 } as const

/** Role codes of the login record. */
export const UserAuthType = {
  GLY: 1, GLY101: 101, GLY102: 102, PTYH: 2, XCDGLY: 3, XZLZBGS: 4, GLYHS: 5, GLZFJ: 6,
  ZLZBGS: 7, YGS: 8, RBCX: 9, YHGS: 10, CLZ: 11, LZBZR: 12, LZBFZR: 13,
  LZBCWFZR: 14, SJTJGLY_SHI: 15, SJTTGLY: 20, SJTJGLY_SHENG: 21, GLFJ: 22, SJJJ: 23, XCZJ: 24, SCZJ: 25, SCZT: 26,
} as const

export const getUserInfo = () => useToken().loginData
/**
 * Province is 0, so a plain truth check on the level would miss it.
 */
export const isAreaLevel = (level: number) => sameCode(getUserInfo().level, level)
export const isProvinceUser = () => isAreaLevel(AreaLevel.Province)
export const getUserAuthType = () => getUserInfo().userAuthType
export const isUserAuthType = (type: number) => sameCode(getUserAuthType(), type)
export const isAdminUser = () => [UserAuthType.GLY, UserAuthType.GLY101, UserAuthType.GLY102].some(isUserAuthType)
export const isPatrollerType = (type: unknown) => sameCode(type, UserAuthType.XCDGLY)
export const isPatroller = () => isPatrollerType(getUserAuthType())
export const getPatrollerTitle = () => '巡查员'
/**
 * `areaid` also steps in where `countyId` is 0 or an empty text.
 */
export const getUserCountyId = () => getUserInfo().countyId || getUserInfo().areaid

/**
 * "3, 7," gives ["3", "7"]; a missing or empty field gives undefined, not an empty list.
 */
export function getIntellDictIds(): string[] | undefined {
  const ids = getUserInfo().intellDictIds
  return ids ? commaList(ids) : undefined
}

export const isVostrelProvince = () => !!settings.vostrelProvince && String(getUserInfo().provPrefix) === settings.vostrelProvince
