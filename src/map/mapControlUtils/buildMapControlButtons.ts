/*
 * Builds the buttons that a map page shows and ties them to what a tap does. For a given name the
 * page's own handler goes before the default one, and a name with neither gets no button. The
 * defaults work on the refs of the context and read them at the moment of the tap, so the buttons
 * may be built before there is a map view.
 */
import type { Ref } from 'vue'
import { openAddress } from '@/platform/device'
import type { Position } from '@/platform/map'
import { settings } from '@/settings'

export interface MapControlButton {
  label?: string
  image?: string
  imageCss?: string
  class?: string
  css?: string
  fun?: (button: MapControlButton) => void
}
type Handler = () => void
type HandlerName = 'onChangeMapStyle' | 'onResetMap' | 'onWeather' | 'onShare' | 'onLocate'

export interface MapContext {
  /** The page frame or its map view. */
  mapRef?: Ref<any>
  /** Whether the standard map is shown. */
  normalMap?: Ref<boolean>
  showShare?: Ref<boolean>
  /** What "重置视图" goes back to where the map view can't show everything by itself. */
  mapConfig?: { center: Position; zoom: number }
}

function defaultHandlers({ mapRef, normalMap, showShare, mapConfig = { center: [111.5, 33.5], zoom: 7 } }: MapContext): Record<HandlerName, Handler> {
  // Looked up anew at a tap: a frame is asked for its map view, and anything without that method
  // is taken as the view itself.
  const mapView = () => mapRef?.value?.getMapWithClusterInstance ? mapRef.value.getMapWithClusterInstance() : mapRef?.value
  return {
    onChangeMapStyle() {
      const view = mapView()
      if (!view) return console.error('Cannot get MapWithCluster instance')
      if (!normalMap) return console.error('normalMap is not provided, cannot toggle map type')
      // The flag turns first and the view is told its new value: true becomes false, and the view
      // gets 'satellite'. Without a view or a flag the handler has returned above, so nothing has
      // turned.
      normalMap.value = !normalMap.value
      if (view.setMapType) view.setMapType(normalMap.value ? 'standard' : 'satellite')
      else console.error('mapWithCluster.setMapType is not a function')
    },
    onResetMap() {
      const view = mapView()
      // A view that can fit to its markers does that and `mapConfig` goes unused. The fixed zoom
      // and centre are for the others, in one call where the map has it, else in two.
      if (view?.fitToAllMarkers) return view.fitToAllMarkers()
      const map = view?.getMap?.()
      if (map?.setZoomAndCenter) map.setZoomAndCenter(mapConfig.zoom, mapConfig.center, true)
      else if (map?.setZoom && map.setCenter) {
        map.setZoom(mapConfig.zoom)
        map.setCenter(mapConfig.center)
      } else console.error('地图实例不支持 setZoomAndCenter 方法')
    },
    onWeather() {
      openAddress(settings.map.weatherPage)
    },
    onShare() {
      if (showShare) showShare.value = true
      else console.error('showShare is not provided, cannot open share popup')
    },
    onLocate() {
      mapView()?.locateToCurrentPosition?.()
    },
  }
}

const icons = '/packages/mapCollection/static/icons'

/** The buttons of a map page: each is there when it has something to do. The first one keeps the face it was built with. */
export function buildMapControlButtons({ mapContext = {}, customHandlers = {}, useDefaultHandlers = false, isNormalMap = true }: {
  mapContext?: MapContext
  customHandlers?: Partial<Record<HandlerName, Handler>>
  useDefaultHandlers?: boolean
  isNormalMap?: boolean
} = {}): MapControlButton[] {
  const defaults = useDefaultHandlers ? defaultHandlers(mapContext) : undefined
  const buttons: [HandlerName, MapControlButton][] = [
    ['onChangeMapStyle', isNormalMap
      ? { label: '卫星', image: `${icons}/cr_icon_wx.png`, class: 'style-map' }
      : { label: '标准', image: `${icons}/cr_icon_bz.png`, class: 'style-map' }],
    ['onResetMap', { label: '重置视图', class: 'reset-map' }],
    ['onWeather', { label: '天气', image: `${icons}/icon_tq.png`, class: 'weather' }],
    ['onShare', { label: '分享', image: `${icons}/icon_fx.png`, class: 'share' }],
    ['onLocate', { label: '定位', image: `${icons}/icon_my_locate2.png`, imageCss: 'width: 27px; height: 27px', class: 'locate' }],
  ]
  return buttons.flatMap(([name, button]) => {
    // With `onShare` given and no defaults, the share button alone comes out. The function goes
    // onto a copy of the button.
    const fun = customHandlers[name] ?? defaults?.[name]
    return fun ? [{ ...button, fun }] : []
  })
}
