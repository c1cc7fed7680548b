/** What the backend keeps of road inspections. Lengths are metres, durations seconds, times epoch milliseconds. */

/** A section with its state in the present period. */
export interface SectionInspectionStatus {
  sectionId: number
  code: string
  rdPathName?: string
  startPosition?: string
  endPosition?: string
  distance?: number
  mapAxis?: string
  startAxis?: string
  endAxis?: string
  /** The deadline of the period. */
  endTime?: number | string
  gradeType?: number
  gradeTypeName?: string
  /** How often it must be inspected. */
  timeTypeName?: string
  /** 1: it has met its standard. */
  standard?: number
}

export interface RouteInspectionStatus {
  code: string
  name: string
  /** Sections completed and to complete. */
  hadCount: number
  needCount: number
  /** Passes up to the standard, done and required. */
  compleStandardCount?: number
  needStandardCount?: number
  childSection?: SectionInspectionStatus[] | null
}

export interface RouteStatusGroup { roadTypeName: string; list?: RouteInspectionStatus[] | null }

/** A finished inspection. It names its routes twice: joined by ";" in the `…Str` fields, by "、" in the others. */
export interface InspectionRecord {
  id: number
  detailType?: number | null
  rdPathCodeStr?: string | null
  rdPathNameStr?: string | null
  rdPathCode?: string | null
  rdPathName?: string | null
  displayName?: string
  townName?: string
  countyName?: string
  duration?: number
  distance?: number
  effeDistance?: number
  startTime?: number
  endTime?: number
  /** The track. */
  mapAxis?: string | null
  /** The application that recorded it. */
  channel?: string
  /** Its rural-road record form; 0 or absent without one. */
  ncglId102?: number
}

/** One passage over a section. */
export interface SectionInspectionRecord {
  rdPathCode?: string
  rdSectionCode?: string
  startPosition?: string
  endPosition?: string
  /** 1 completed, 2 not up to standard, 3 void because of overspeed. */
  standard?: number
  startTime?: number | string | null
  duration?: number | null
  distance?: number | null
  effeDistance?: number | null
  /** Its part of the track, and what of that lay on the section. */
  mapAxis?: string | null
  effeMapAxis?: string | null
  /** One flag for each position, joined by ","; 1 lay on the section. */
  latlnghitpercent?: string | null
  /** Per cent of the section's length. */
  distanceRate?: number | null
  /** km/h */
  inspectSpeeding?: number | null
  /** Its first entry is the section itself. */
  rdSectionList?: { distance?: number; mapAxis?: string }[] | null
}

/** A route in one period. */
export interface InspectDocVo {
  /** 1 completed, 2 under way, 3 void because of overspeed. */
  statu?: number
  inspectedCount?: number
  inspectCount?: number
  /** First and last day, separated by "//". */
  dateSec?: string
  dateShort?: string
}

export interface InspectDoc { rdPathName: string; rdPathCode: string; docVoList?: InspectDocVo[] | null }
