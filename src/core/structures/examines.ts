// Frequent ("经常") inspections of bridges as they are read. Stored files are relative paths, joined by ";".

type Text = string | null
type Figure = number | Text

/** One component of a bridge: as the template has it, and with what an inspection found. Further fields of the template go back as they came. */
export interface ExaminePart {
  partName: string
  /** Each a number, a "." and a name. */
  damageTypes?: string[] | null
  /** The chosen ones: joined by "$", joined by ",", and as a list. */
  damageType?: Text
  damageTypeStr?: Text
  selectDamageTypes?: string[]
  damageScope?: Text
  advise?: Text
  bridgePicture?: Text
}

export interface BridgeFacts { bridgeCode?: Text; rdPathName?: Text; rdPathCode?: Text; bridgeLength?: Figure; bridgeWidth?: Figure; superstructure?: Text }
export interface Findings { /** Minutes. */ examineHour?: Figure; dutyPerson?: Text; recordPerson?: Text; audioPath?: Text; videoPath?: Text }

/** An inspection as the calendar of a bridge lists it. */
export interface BridgeRecordDetail extends BridgeFacts, Findings {
  id: number
  createTime: number | string
  maintainUnit?: Text
  structures?: ExaminePart[] | null
}
