/**
 * Names the river levels from 0 to 4.
 */
const levels: Record<string, string | undefined> = { 0: '省级', 1: '市级', 2: '县级', 3: '乡级', 4: '村级' }

/**
 * 2 and '2' find the same key; null and undefined find none.
 */
export const getRiverLevelText = (level?: number | string | null) => levels[String(level)] ?? '未知'
