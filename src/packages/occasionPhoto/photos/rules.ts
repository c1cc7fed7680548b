import type { SentFiles } from '@/components/media/usePickedFiles'
import type { Pile, SectionType } from '@/core/roads/RoadAPI'
import { commonBody, deadlineOf, pileToSend, type ReportDraft } from '@/domain/reports/draft'
import { fact, placeFacts } from '@/domain/reports/facts'
import type { Flag, ReportKind, Text } from '@/domain/reports/records'
import type { OccasionPhotoRecord, OccasionPhotoToSave } from '../OccasionPhotoApi'
import { roundedBoxes } from '../pieces/pileAlongLine'

/** Of a stored pile's metres the form reads the first three digits. */
export const pileDigits = 3

/** A computed pile may lie before the start of its route. */
export function computedBoxes(pile: Pile | null | undefined) {
  const boxes = roundedBoxes(pile)
  return Number(boxes?.km) < 0 ? { km: '0', metres: '0' } : boxes
}

/** The section that a form holds. A picked route and a stored record name their grade themselves. */
export interface HeldSection { type?: SectionType['type'] | null; techGrade?: string; namedGrade?: string }

export const gradeNameOf = (section: HeldSection | null, grades: SectionType[] = []) =>
  section?.namedGrade ?? grades.find(({ type }) => String(type) === String(section?.type))?.name ?? section?.techGrade

export interface PhotoDraft extends ReportDraft { grade?: HeldSection['type']; checkName: string; deadline: Text }

export function photoToSave(draft: PhotoDraft, media: SentFiles, kinds: ReportKind[] = [], stored?: OccasionPhotoRecord): OccasionPhotoToSave {
  const { checkName, grade } = draft
  return {
    ...commonBody(draft, media, stored),
    rdPathPile: pileToSend(draft, stored?.rdPathPile, pileDigits),
    ...deadlineOf(draft.deadline),
    ...grade != null && { grade },
    ...checkName && { checkName, checkType: kinds.find(({ dictName }) => dictName === checkName)?.id ?? stored?.checkType ?? 0 },
  }
}

/** In the detail a flag that says nothing grants too; the text "1" doesn't. */
export const grants = (flag: Flag | undefined) => !flag || flag === 1

/** The rows that both details begin with. */
export const photoFacts = (photo: OccasionPhotoRecord, pile: Text | undefined) => [
  fact('标题', photo.title),
  fact('行政区划', photo.areaName),
  ...placeFacts(photo, { grade: photo.gradeName ?? null, pile }),
  fact('检查类型', photo.checkName),
  fact('整改期限', photo.reworkDeline),
  fact('联系电话', photo.mobile),
]
