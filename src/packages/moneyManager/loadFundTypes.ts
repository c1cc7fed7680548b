import { accepted, textOf } from '@/platform/lock'
import { toast } from '@/platform/messages'
import type { Page } from '@/platform/pages'
import { MoneyManagerApi, type FundType } from './MoneyManagerApi'
import { extractFundList, toFundTypeOptions } from './MoneyManagerUtils'

/** The types of one kind, or all. Where they can't be had the user is told, and there are none. */
export async function loadFundTypes(page: Page, kind?: number) {
  const answer = await page.alive(MoneyManagerApi.getFundTypeList()).catch(() => undefined)
  if (accepted(answer)) return toFundTypeOptions(extractFundList<FundType>(answer), kind)
  toast(textOf(answer, '收支类型获取失败'))
  return []
}
