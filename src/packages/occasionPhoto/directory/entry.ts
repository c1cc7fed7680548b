import { numberIn } from '@/core/text/codes'
import type { RoadLeader } from './RoadDirectoryApi'

/** A grade is its place in this list. */
export const grades = ['国道', '省道', '县道', '乡道', '村道']
export const gradeText = ({ grade }: Partial<RoadLeader>) => numberIn(grade) === -1 ? '村道' : grades[numberIn(grade) ?? -1] ?? ''

/** The rows below the areas, in the form and on the detail. */
export const peopleRows = [
  { key: 'villName', label: '所辖村委会', placeholder: '请输入所辖村委会' },
  { key: 'roadLeader', label: '总路长', placeholder: '请输入姓名' },
  { key: 'roadOffice', label: '路长制办公室主任', placeholder: '请输入姓名' },
  { key: 'villOffice', label: '村委会主任', placeholder: '请输入姓名' },
  { key: 'roadLeaderName', label: '路长姓名', placeholder: '请输入姓名' },
  { key: 'roadJob', label: '路长职务', placeholder: '请输入路长职务' },
] as const
type People = Record<typeof peopleRows[number]['key'], string>

/** What the form holds beside its area rows. */
export interface EntryDraft extends People { roadCode: string; roadName: string; grade: string; mileage: string }

export function draftOf(entry: Partial<RoadLeader> = { grade: -1 }): EntryDraft {
  return {
    roadCode: String(entry.roadCode ?? ''),
    roadName: entry.roadName ?? '',
    grade: gradeText(entry),
    ...Object.fromEntries(peopleRows.map(({ key }) => [key, entry[key] ?? ''])) as People,
    mileage: String(Number(entry.mileage) || ''),
  }
}

export const draftFields = (draft: EntryDraft) => ({ ...draft, grade: grades.indexOf(draft.grade), mileage: Number(draft.mileage) || 0 })
