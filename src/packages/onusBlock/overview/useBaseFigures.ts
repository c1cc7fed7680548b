/*
 * Loads blocks, roads and persons of an area into one reactive object, which a page shows while it
 * fills. Each step writes its own part as soon as it is answered, so a later failure doesn't undo
 * an earlier part. A change of area starts the steps anew, and `useFigures` ends the older run.
 */
import { reactive, watch } from 'vue'
import type { AreaBlockCount } from '@/domain/blocks/records'
import { StatisticsBasicApi, type InfrastructureStatRow } from '@/packages/statisticsTwo/StatisticsBasicApi'
import { useFigures } from '../loading'
import { OnusBlockApi } from '../OnusBlockApi'
import { splitTotal, type AreaPersonCount } from '../records'

interface Breakdown<Row> { total: number; rows: Row[] }

/** The figures of an area, one request after the other. What doesn't come stays as it was. */
export function useBaseFigures(areaid: () => number) {
  const figures = reactive<{
    blocks?: Breakdown<AreaBlockCount>
    roads?: InfrastructureStatRow
    kinds?: AreaPersonCount
    persons?: Breakdown<AreaPersonCount>
  }>({})

  const { load, state } = useFigures(async (ask) => {
    const blocks = await ask(OnusBlockApi.getStaticGridList(areaid(), 2))
    if (blocks) {
      const { total, rows } = splitTotal(blocks.data)
      figures.blocks = { total: total?.gridCount ?? 0, rows }
    }

    const query = { paramAreaid: areaid(), statisticsYear: new Date().getFullYear(), isExcel: 2 } as const
    // A refusal here is silent and doesn't make the state "failed"; a request without an answer
    // still does.
    const roads = await ask(StatisticsBasicApi.getInfrastructureStatistics(query), { silent: true })
    figures.roads = roads?.data?.[0] ?? figures.roads

    const persons = await ask(OnusBlockApi.getUserDictList(areaid()))
    if (persons) {
      const { total, rows } = splitTotal(persons.data)
      // Without a row for the area itself the kinds stay as they were, whereas the total below
      // becomes 0.
      figures.kinds = total ?? figures.kinds
      figures.persons = { total: total?.allDict ?? 0, rows }
    }
  })
  watch(areaid, load, { immediate: true })

  return { figures, state, load }
}
