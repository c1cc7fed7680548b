import { numberIn, sameCode } from '@/core/text/codes'
import { isUserAuthType, UserAuthType } from '@/core/user'
import { warning, wordsOf, type Step } from '@/domain/roadChief/sending'
import { RedBlackListApi, type RedBlackRanking } from './RedBlackListApi'

export const listTypes: Record<number, string> = { 1: '红榜', 2: '黑榜' }

/** Only the office deletes and reviews; everybody else applies, administrators too. */
export const isOffice = () => isUserAuthType(UserAuthType.ZLZBGS)
export const isPending = ({ deleteApply }: RedBlackRanking) => sameCode(deleteApply, 1)

export function deletion({ id }: RedBlackRanking, office: boolean): Step {
  if (office) return { ask: warning('是否确认删除', '删除'), send: () => RedBlackListApi.delete(id), ...wordsOf('删除') }
  return { ask: warning('申请删除该条数据？', '申请删除'), send: () => RedBlackListApi.applyDelete(id), ...wordsOf('提交') }
}

/** The two boxes of a pile as whole metres; nothing while one of them is empty or negative. */
export function pileMetres(kmText: string, metresText: string) {
  const [km = -1, metres = -1] = [kmText, metresText].map(numberIn)
  return km >= 0 && metres >= 0 ? km * 1000 + metres : undefined
}
