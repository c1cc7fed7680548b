import type { SentFiles } from '@/components/media/usePickedFiles'
import { splitPile, type Part } from '@/core/piles/PileUtil'
import type { RoadPoint, SentPoint } from '@/domain/points/records'
import { WELL_LIDS, type SurveyKind } from '@/domain/points/surveyKinds'

export interface PileBoxes { km: string; metres: string }

/** Where a survey lies. `start` is that of a stretch, whose end is `pile`. */
export interface SurveyPlace {
  address: string
  mapAxis: string
  road: Pick<RoadPoint, 'rdPathCode' | 'rdPathName' | 'rdSectionCode' | 'townName' | 'townCode' | 'rdTechnicalGrade'>
  pile: PileBoxes
  start: PileBoxes
}

/** The texts of a kind's fields, by their keys. */
export type Entries = Record<string, string>

export const entriesOf = (kind?: SurveyKind, record: Partial<RoadPoint> = {}): Entries =>
  Object.fromEntries((kind?.fields ?? []).map(({ key, read }) => [key, read(record)]))

/** Of kilometres or a pile text, exact to the metre; nothing for what is no pile. */
export function boxesOf(pile: Part): PileBoxes | undefined {
  const [km, metres] = splitPile(pile)
  return km ? { km, metres: metres || '0' } : undefined
}

const isFilled = ({ km, metres }: PileBoxes) => /^\d+$/.test(km) && /^\d+$/.test(metres)
const inMetres = ({ km, metres }: PileBoxes) => Number(km) * 1000 + Number(metres)
const pileText = ({ km, metres }: PileBoxes) => `K${Number(km)}+${Number(metres)}`

export const endsBeforeStart = ({ start, pile }: SurveyPlace) => inMetres(start) > inMetres(pile)

export function isComplete(kind: SurveyKind, place: SurveyPlace, entries: Entries, photos: number) {
  const hasEntries = kind.fields.every(({ key, input, optional }) =>
    optional || (input === 'metres' ? /\d/ : /\S/).test(entries[key]))
  const hasPlace = !!place.road.rdPathName && isFilled(place.pile) && (kind.stretch ? isFilled(place.start) : !!place.address)
  return hasEntries && hasPlace && (photos > 0 || !kind.needsPhoto)
}

export interface Draft {
  place: SurveyPlace
  entries: Entries
  photos: SentFiles
  rdPathId?: RoadPoint['rdPathId']
  /** The record that is edited, and who does so. */
  stored?: RoadPoint
  userId?: RoadPoint['adminUserId']
}

/** What is sent for a survey. Every save asks for approval anew. */
export function payloadOf(kind: SurveyKind, { place, entries, photos, rdPathId, stored, userId }: Draft): SentPoint {
  const { rdTechnicalGrade, ...road } = place.road
  const common: SentPoint = {
    address: place.address, mapAxis: place.mapAxis, mileage: pileText(place.pile), ...road, rdPathId, status: 0,
    ...kind.stretch && { startMileage: pileText(place.start), endMileage: pileText(place.pile) },
    ...Object.assign({}, kind.fixed, ...kind.fields.map(({ key, write }) => write(entries[key]))),
  }
  const kept = photos.kept.join(';')
  if (kind.fromType === WELL_LIDS) {
    return { ...stored, ...common, typeCode: Number(kind.poiType), rdTechnicalGrade, base64List: photos.files, ...stored && { imgurl: kept } }
  }
  return {
    ...common, typeCode: kind.poiType, picUrl: kept,
    ...photos.files.length > 0 && { base64List: photos.files },
    ...stored && {
      adminUserId: userId ?? stored.adminUserId, areaid: stored.areaid, code: stored.code, id: stored.id,
      pointTypeId: stored.pointTypeId, rdTechnicalGrade: stored.rdTechnicalGrade,
    },
  }
}
