import type { AssembleDetailDescriptor } from '@/components/assemble/types'
import { isPicture, pathsOf } from '@/components/media/entries'
import type { SentFiles } from '@/components/media/usePickedFiles'
import type { FillLogCount, UnitLogRecord, UnitLogRequest } from '../../siteRecords'
import type { LogKind, LogRow } from './logKinds'

/** One field holds a record's pictures and its files. */
export function storedOf(kind: LogKind, record: Partial<UnitLogRecord>) {
  const paths = pathsOf(record[kind.stored])
  return { pictures: paths.filter(isPicture), files: paths.filter(path => !isPicture(path)) }
}

/** What is said of the first required row without a value. */
export function missingIn(rows: LogRow[], record: Partial<UnitLogRecord>) {
  const row = rows.find(({ key, require }) => require && !String(record[key] ?? '').trim())
  return row && (row.form === 'day' || row.form === 'month' ? '请选择' : '请输入') + row.label
}

/** The new pictures go before the new files, but the kept files before the kept pictures. */
export const attached = ({ stored }: LogKind, pictures: SentFiles, files: SentFiles): UnitLogRequest => ({
  [`${stored}File`]: [...pictures.files, ...files.files],
  [stored]: [...files.kept, ...pictures.kept].join(';'),
})

export function logDetails(kind: LogKind, unit: string, record: UnitLogRecord): AssembleDetailDescriptor[] {
  const { pictures, files } = storedOf(kind, record)
  return [
    ...kind.rows(unit).map(({ form, label, key }): AssembleDetailDescriptor =>
      ({ type: form === 'long' ? 6 : 2, label, value: form === 'workTypes' ? record[key]?.split(';').join('、') : record[key] })),
    { type: 4, label: '图片', value: pictures.join(';') },
    { type: 5, label: '文件', value: files.join(';') },
  ]
}

/** The counts of a history row: those of the user's own unit, or both for everybody else. A bare 0 until unit and counts are known. */
export function countsShown({ countedAs }: LogKind, unit?: string | null, counts?: FillLogCount[] | null) {
  const entry = counts?.find(({ type }) => type === countedAs)
  const [built, supervised] = [entry?.total1 ?? 0, entry?.total2 ?? 0]
  const byUnit = {
    其他: [{ words: '施工单位上报', count: built }, { words: '监理单位上报', count: supervised }],
    施工: [{ words: '已上报', count: built }],
    监理: [{ words: '已上报', count: supervised }],
  }[unit?.slice(0, 2) ?? '']
  return counts && byUnit ? byUnit : [{ words: '', count: 0 }]
}
