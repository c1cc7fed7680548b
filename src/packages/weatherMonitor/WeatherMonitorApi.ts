import { httpGet, httpPost, type Page, type PageQuery } from '@/core/request'

/** Comes as a number or as a text. */
export type Code = number | string
type Text = string | null

/** A road weather station. History and statistics name it by its address code. */
export interface WeatherDevice { id: number; deviceName?: Text; deviceAddressCode: Code; deviceDataEntityList?: WeatherNode[] | null }

/** A measuring node with two named values, whatever it measures; one that has a single value names it twice. */
export interface WeatherNode {
  id: number
  nodeId: Code
  nodeName?: Text
  temName?: Text
  temUnit?: Text
  temValueStr?: Text
  humName?: Text
  humUnit?: Text
  humValueStr?: Text
}
export interface WeatherHistoryRow { id: number; temStr?: Text; humStr?: Text; recordTimeDate?: Text }
/** `humStr` is in millimetres. */
export interface RainStatRow { name?: Text; showStr?: Text; humStr?: Text | number }

interface Times { startTime: string; endTime: string }
/** `timeType`: 1 day, 2 month, 3 year. `type` 1 is the trend of a station, 2 the stations of the area whose id is the `addressCode`. */
export interface RainQuery extends Times { addressCode: Code; timeType: number; type: 1 | 2 }

export const WeatherMonitorApi = {
  getWeatherDevicePage: (query: PageQuery & { paramAreaid: Code }) => httpPost<Page<WeatherDevice> | null>('road-open/Meteorology/getPage', query),
  getWeatherDevice: (query: { id: number }) => httpGet<WeatherDevice | null>('road-open/Meteorology/findById', query),
  getWeatherDeviceNodes: (query: { deviceAddr: Code }) => httpGet<WeatherNode[] | null>('road-open/Meteorology/getDevideNodes', query),
  getWeatherHistoryPage: (query: PageQuery & Times & { addressCode: Code; nodeId: Code }) =>
    httpPost<Page<WeatherHistoryRow>>('road-open/Meteorology/getHistoryPage', query),
  getWeatherStatistics: (query: RainQuery) => httpPost<RainStatRow[] | null>('road-open/Meteorology/getDevideStatics', query),
}
