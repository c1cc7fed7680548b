import { shallowRef } from 'vue'
import { latestOnly } from '@/platform/latest'
import { accepted } from '@/platform/lock'
import { MoneyManagerApi, type FundFilter } from './MoneyManagerApi'
import { formatThousands } from './MoneyManagerUtils'

const both = (text: string) => ({ income: text, expense: text })

/** Total income and expense as texts. They fail on their own: the rows don't wait for them. */
export function useFundTotals(onlySelf: boolean) {
  const totals = shallowRef(both('--'))
  const latest = latestOnly()

  async function loadTotals(filter: FundFilter) {
    totals.value = both('--')
    const answer = await latest(MoneyManagerApi.getFundStatistics({ ...filter, onlySelf }).catch(() => undefined))
    totals.value = accepted(answer)
      ? { income: formatThousands(answer?.data?.incomeFunds), expense: formatThousands(answer?.data?.expenditureFunds) }
      : both('加载失败')
  }
  return { totals, loadTotals }
}
