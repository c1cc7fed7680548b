import { shallowReactive } from 'vue'
import { latestOnly } from '@/platform/latest'
import { WeatherMonitorApi, type Code, type WeatherDevice } from './WeatherMonitorApi'

/** The last row that has the first of these codes that any row has; else the first row. A code from a query is a text, so texts are compared. */
export function pickByCode<T>(rows: T[], key: keyof T, ...codes: (Code | undefined)[]): T | undefined {
  const found = codes.map(code => rows.filter(row => code !== undefined && String(row[key]) === String(code)).at(-1))
  return found.find(Boolean) ?? rows[0]
}

/** The stations of an area and the selected one, which stays selected for as long as it is listed. `wanted` names the one to begin with. */
export function useStations(wanted?: Code) {
  const latest = latestOnly()
  let area: Code | undefined
  let code: Code | undefined

  const stations = shallowReactive({
    list: [] as WeatherDevice[],
    selected: undefined as WeatherDevice | undefined,

    select(station?: WeatherDevice) {
      stations.selected = station
      code = station?.deviceAddressCode
    },

    /** Gives the server's answer, or nothing when there was none. Without a new list the old one stays, unless it is another area's. */
    async load(paramAreaid: Code) {
      if (paramAreaid !== area) Object.assign(stations, { list: [], selected: undefined })
      area = paramAreaid
      const asked = WeatherMonitorApi.getWeatherDevicePage({ pageNo: 1, pageSize: 10000, paramAreaid })
      const answer = await latest(asked.catch(fault => void console.warn('气象设备加载失败', fault)))
      if (answer?.code !== 200) return answer?.unreadable ? undefined : answer
      stations.list = answer.data?.list ?? []
      stations.select(pickByCode(stations.list, 'deviceAddressCode', code, wanted))
      return answer
    },
  })
  return stations
}

export type Stations = ReturnType<typeof useStations>
