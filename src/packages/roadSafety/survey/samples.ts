/** An area with the numbers that have been surveyed (`no1`) and not (`no2`). */
export interface SurveyEntry { id: number; title: string; no1: number; no2: number }
export interface SurveyedVehicle { id: number; plateNum: string; driverName: string; village: string; inspectTime: string }

// The backend has no operation for the vehicle survey yet. Its pages show these rows, and say that they are samples.

export const sampleEntries = (): SurveyEntry[] => [
  { id: 1, title: '本级合计', no1: 128, no2: 46 },
  { id: 2, title: '示例一镇', no1: 73, no2: 12 },
  { id: 3, title: '示例二镇', no1: 55, no2: 9 },
  { id: 4, title: '示例三乡', no1: 0, no2: 25 },
]

export const sampleVehicles = (): SurveyedVehicle[] => [
  { id: 1, plateNum: '示A10236', driverName: '张三', village: '示例一村', inspectTime: '2025-03-18' },
  { id: 2, plateNum: '示A20417', driverName: '李四', village: '示例二村', inspectTime: '2025-06-02' },
  { id: 3, plateNum: '示A30236', driverName: '王五', village: '示例三村', inspectTime: '2025-09-24' },
]
