import type { AreaInfo } from '../records'

const words: Record<string, string> = { 0: '全省', 1: '全市', 2: '全区县', 3: '全乡镇', 4: '全村' }

/** How the titles of the figures call an area of this level. */
export const scopeWord = (level: AreaInfo['level']) => words[String(level)] ?? '区域'
