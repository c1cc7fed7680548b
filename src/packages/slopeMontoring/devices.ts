import type { TableColumn } from '@/components/table/columns'
import { withQuery } from '@/platform/request'
import type { MonitoringDevice, MonitoringHistoryRow } from './SlopeMontoringApi'

/** Names and codes are found in any case; an address is compared as it is written. */
export function devicesWith(devices: MonitoringDevice[], keyword: string) {
  const word = keyword.trim().toLowerCase()
  return devices.filter(({ deviceName, deviceKey, deviceAddr }) =>
    [(deviceName ?? '').toLowerCase(), String(deviceKey ?? '').toLowerCase(), String(deviceAddr ?? '')].some(text => text.includes(word)))
}

export const historyAddress = ({ deviceKey, deviceName, nodeType, realTimeData }: MonitoringDevice) =>
  withQuery('/packages/slopeMontoring/pages/SlopeMontoringInfoPage', {
    deviceKey: deviceKey ?? '',
    deviceName: deviceName ?? '',
    nodeType: nodeType || 3,
    dataNames: (realTimeData ?? []).map(({ dataName }) => dataName).join(','),
  })

const readings = { Tem: '温度', Hum: '湿度' }

/** The node type says which values a row carries; the device's live readings name them. */
export function historyColumns(nodeType: number, dataNames: string[]): TableColumn<MonitoringHistoryRow>[] {
  const fields: (keyof typeof readings)[] = nodeType === 1 ? ['Tem'] : nodeType === 2 ? ['Hum'] : ['Tem', 'Hum']
  return [
    { title: '节点名称', value: row => row.DeviceName || `节点${row.NodeID ?? ''}` },
    ...fields.map((field, i): TableColumn<MonitoringHistoryRow> => ({
      title: dataNames[i] || readings[field],
      value: row => row[field],
      color: row => row.IsAlarmData === 1 ? 'var(--c-danger)' : undefined,
    })),
    { title: '记录时间', value: row => row.RecordTime },
  ]
}
