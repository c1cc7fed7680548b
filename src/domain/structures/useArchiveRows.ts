/*
 * Asks for a whole archive at once and hands it out in pages. `query` asks anew for page 1 and
 * cuts the later pages from `rows`, which the map's markers are drawn from as well. Without
 * `signIn` the archive's own list is asked, with it the patrol state of the current month.
 */
import { computed, ref, shallowRef } from 'vue'
import type { RowsLoad } from '@/components/list/usePagedRows'
import { parseLngLat, type MapMarker } from '@/core/map/MapUtils'
import type { PageQuery } from '@/core/request'
import { RoadAPI, type SectionType } from '@/core/roads/RoadAPI'
import type { StructureArchiveRecord } from '@/core/structures/records'
import { StructureApi } from '@/core/structures/StructureApi'
import { formatNow } from '@/core/text/TimeUtil'
import type { Archive } from './archive'
import type { ListArea } from './areas'
import { isPatrolled } from './looks'

/** The structures that match an archive's filter, for its list and for its map. */
export function useArchiveRows(archive: Archive, signIn: Archive['signIn'], filter: () => { area: ListArea; word: string }) {
  const grades = shallowRef<SectionType[]>([])
  /** Places among the grades, in the order chosen. */
  const chosenGrades = ref<number[]>([])
  // A failure is swallowed here: the grades stay empty, and `ask` goes on with no types instead of
  // failing too.
  const gradesKnown = RoadAPI.getSectionTypes().then(({ data }) => {
    grades.value = data ?? []
    const countyRoads = grades.value.findIndex(({ name }) => name === '县道')
    if (countyRoads >= 0) chosenGrades.value = [countyRoads]
  }, () => {})

  // Waits for the grades, so that the first request already carries the county roads chosen above.
  // The filter is read after that wait, as it stands then.
  async function ask() {
    await gradesKnown
    const { area: { areaid, level }, word: keyWord } = filter()
    const typeList = chosenGrades.value.map(place => grades.value[place].type)
    if (!signIn) return archive.list(areaid, level, keyWord, typeList)
    const yearMonth = formatNow('YYYY-MM')
    return StructureApi.getBridgeOrTunnelByIsInspect({ checkObjectType: signIn.category, areaid, areaLevel: level, keyWord, typeList, yearMonth })
  }

  const rows = shallowRef<StructureArchiveRecord[]>([])
  const state = ref<'loading' | 'failed' | 'there'>('loading')

  /** One answer holds the whole archive. The list gets it a page at a time: drawing thousands of rows would stop the phone. */
  async function query({ pageNo, pageSize }: PageQuery, load: RowsLoad<StructureArchiveRecord>) {
    if (pageNo === 1) {
      state.value = 'loading'
      const answer = await ask().catch(fault => void console.warn('档案加载失败', fault))
      // Checked after the wait: a load that has ended must not overwrite the rows of a newer one.
      if (load.ended) return false
      const found = answer && archive.rowsOf(answer)
      state.value = found ? 'there' : 'failed'
      // After a failure the old rows stay, unless the archive wants them gone.
      if (found || archive.emptiesOnFailure) rows.value = found ?? []
      if (!found) return false
    }
    // With a page size of 20, page 2 gets rows 20 to 39; a page past the end gets an empty list.
    return { list: rows.value.slice((pageNo - 1) * pageSize, pageNo * pageSize), total: rows.value.length }
  }

  const iconOf = (row: StructureArchiveRecord) => signIn && !isPatrolled(row.isInspect) ? signIn.icon : archive.icon
  // A row whose place can't be read has no marker, but stays in the list.
  const markers = computed(() => rows.value.flatMap((row): MapMarker[] => {
    const point = parseLngLat(row.mapAxis)
    return point ? [{ id: row.id, ...point, iconPath: iconOf(row), anchor: 'center', title: row.name ?? undefined, joinCluster: true }] : []
  }))

  return { grades, chosenGrades, rows, state, query, iconOf, markers }
}
