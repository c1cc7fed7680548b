import type { Answer, Feature } from '../feature.ts'

/** The exam service has ways of its own: 0 for success, and pages by `current` and `size`. */
export const done = (data: unknown = null): Answer => ({ code: 0, msg: '操作成功！', data })
export const refuse = (msg: string): Answer => ({ code: 1, msg, data: null })
export const found = (data: unknown) => data ? done(data) : refuse('数据不存在！')

export const records = (rows: unknown[], { current = 1, size = 10 }: { current?: number; size?: number }) =>
  done({ records: rows.slice((current - 1) * size, current * size), total: rows.length, current, size })

export const examService = (paths: Feature): Feature =>
  Object.fromEntries(Object.entries(paths).map(([path, handler]) => [`road-exam/exam/api/${path}`, handler]))
