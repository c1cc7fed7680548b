export const questionTypes = [
  { quType: 1, type: 'single', typeName: '单选题' },
  { quType: 2, type: 'multi', typeName: '多选题' },
  { quType: 3, type: 'judge', typeName: '判断题' },
] as const

/** A type that this client doesn't know is answered with one choice. */
export function questionType(quType: unknown) {
  const { type = 'single', typeName = '未知' } = questionTypes.find(known => known.quType === Number(quType)) ?? {}
  return { type, typeName }
}
export type QuestionType = ReturnType<typeof questionType>
