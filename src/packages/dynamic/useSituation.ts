import { reactive, ref, shallowRef, type Ref } from 'vue'
import type { P2VArea } from '@/core/areas'
import { AreaLevel, getUserInfo } from '@/core/user'
import type { ChosenPoint, RoadTap } from '@/map/cluster/useClusterMap'
import type SituationView from '@/map/situation/SituationView.vue'
import type { FoundFeatures } from '@/map/situation/proxy'
import { pageBus, useBus } from '@/platform/bus'
import type { Position } from '@/platform/map'
import { usePage } from '@/platform/pages'
import { markerCard, roadCard, type AnySection, type Card } from './cards'
import type { MapArea } from './DynamicApi'
import type { LayerFilterModel } from './layerChoice'
import { clusterImages } from './markers'
import { useMarkerLayers } from './useMarkerLayers'

type ServedView = InstanceType<typeof SituationView>
/** What every one of the three views can do. */
type View = Pick<ServedView, 'addCluster' | 'switchMapType' | 'restorePolyline' | 'restoremarker' | 'drawAreaBoundaryByAreaName'>
  & Partial<Pick<ServedView, 'showRoadPile'>> & { locationClick(atOnce: boolean): unknown }

/** What differs between the situation maps. */
export interface Variant {
  /** Its part of every load: the roads, and what else it has of its own. */
  loadRoads(model: LayerFilterModel, area: MapArea): void
  /** A map server draws roads on it. Then a road's record may be that server's, and a load takes the old markers away at once. */
  served?: boolean
}

/** The logic of a situation map's page: area, layers, cards and buttons. Its view takes `viewProps`, and `SituationFrame` the whole. */
export function useSituation(view: Readonly<Ref<View | null>>, { loadRoads, served = false }: Variant) {
  const page = usePage()
  const user = getUserInfo()
  const area = shallowRef<MapArea>({ areaid: user.areaid!, level: Number(user.level) })
  const areaName = ref(user.areaName)
  /** What the filter has confirmed; it tells its defaults as soon as it exists. */
  const model = shallowRef<LayerFilterModel>()
  const filterOpen = ref(false)
  const satellite = ref(false)
  const card = shallowRef<Card>()
  const { online, loadMarkers, loadPatrollers, loadPoints, loadBridges, mergeMarkerCovers } = useMarkerLayers(markers => view.value?.addCluster(markers))

  function loadLayers() {
    if (!model.value) return
    loadMarkers(model.value, area.value)
    loadRoads(model.value, area.value)
    if (served) mergeMarkerCovers()
  }

  /** Of the user's own district, whatever area they look at. */
  function drawOutline() {
    const { level, areaName, countyName } = getUserInfo()
    const name = Number(level) <= AreaLevel.County ? areaName : countyName
    if (name) return view.value?.drawAreaBoundaryByAreaName(name)
    console.log('loginData 未加载完成，无法获取区域名称')
    page.timeout(drawOutline, 500)
  }

  function closeCard() {
    if (card.value?.kind === 'road') view.value?.restorePolyline()
    else if (card.value) view.value?.restoremarker()
    card.value = undefined
  }

  // A point has been changed or deleted.
  useBus(pageBus, 'RefreshData', () => {
    if (!model.value) return
    if (card.value?.kind === 'point') closeCard()
    loadPoints(model.value, area.value)
    mergeMarkerCovers()
  })

  function showRoad(section: AnySection) {
    view.value?.restoremarker()
    card.value = roadCard(section, served)
  }

  const viewProps = {
    clusterImages,
    showPile: true,
    onMapComplete() {
      loadLayers()
      drawOutline()
    },
    onMapMove() {
      if (card.value?.kind !== 'event') closeCard()
    },
    onMarkerClick([point]: ChosenPoint) {
      view.value?.restorePolyline()
      card.value = markerCard(point)
    },
    onPolylineClick: ({ data }: RoadTap) => showRoad(data),
    ...served && {
      onFeatureData({ data, lnglat: [lng, lat] }: { data: FoundFeatures; lnglat: Position }) {
        const { id, properties } = data.features?.[0] ?? {}
        if (!properties || !String(id).includes('section')) return
        view.value?.restorePolyline()
        showRoad(properties)
        void view.value?.showRoadPile?.({ rdPathCode: properties.rd_path_code, areaid: properties.areaid }, { lng, lat })
      },
    },
  }

  return reactive({
    viewProps, area, areaName, model, filterOpen, satellite, card, online, closeCard,
    toggleFilter() { filterOpen.value = !filterOpen.value },
    closeFilter() { filterOpen.value = false },
    applyLayers(chosen: LayerFilterModel) {
      // The filter goes on changing its own record.
      model.value = { ...chosen, point_codes: [...chosen.point_codes] }
      filterOpen.value = false
      loadLayers()
    },
    chooseArea(name: string, { areaid, level }: P2VArea) {
      area.value = { areaid, level: Number(level) }
      areaName.value = name
      loadLayers()
    },
    countOnline: () => model.value && loadPatrollers(model.value, area.value),
    findBridges: (keyWord: string) => loadBridges(area.value, keyWord),
    switchMapType: () => view.value?.switchMapType(satellite.value = !satellite.value),
    locate: () => void view.value?.locationClick(true),
  })
}

export type Situation = ReturnType<typeof useSituation>
