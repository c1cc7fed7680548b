/** The words from which dashboards compose their captions. */
import { AreaLevel } from '@/core/user'

/**
 * An area without a level is looked up at index -1, where no list has a word, and so gets the
 * general one.
 */
interface Levelled { level?: number }

/** One word for each level from the province down, as far as there are words. */
const byLevel = (words: string[], other = '') => ({ level }: Levelled) => words[level ?? -1] ?? other

/**
 * Level 1 gives '全市汇总'; from level 3 on it is just '汇总'.
 */
export const getSummaryLabel = byLevel(['全省汇总', '全市汇总', '全区县汇总'], '汇总')
export const getWholeAreaWord = byLevel(['全省', '全市', '全区县'])
export const getOwnLevelWord = byLevel(['省', '市', '区县', '街道乡镇', '社区乡村'])
export const getChildUnitWord = byLevel(['市', '区县', '街道乡镇'])
export const getChildUnitsWord = byLevel(['市、区县', '区县', '街道乡镇'])
export const getChildLevelWord = byLevel(['市级', '区县级', '街道乡镇级'])
export const getEachChildWord = byLevel(['各市', '各区县', '各街道乡镇'])
/**
 * The index is the area's own level, not the level named: a province (0) gives '区县级', two steps
 * down, and a county (2) gives nothing.
 */
export const getGrandchildLevelWord = byLevel(['区县级', '街道乡镇级'])
export const getTopTenSuffix = byLevel(['(前10)'])

export const isProvinceArea = ({ level }: Levelled) => level === AreaLevel.Province
export const isProvinceOrCityLevel = (area: Levelled) => isProvinceArea(area) || area.level === AreaLevel.City

/**
 * A period type without an entry, such as 'range', takes `other`.
 */
const byPeriod = (words: Record<string, string>, other: string) => ({ typeString }: { typeString: string }) => words[typeString] ?? other

export const getCompareWord = byPeriod({ D: '较昨天', M: '较上月', Q: '较上季度', Y: '较去年' }, '较上期')
export const getCurrentPeriodWord = byPeriod({ D: '当天', M: '本月', Q: '本季度', Y: '本年' }, '当前')
/**
 * For a free range this gives the same '当前' as `getCurrentPeriodWord`.
 */
export const getPreviousPeriodWord = byPeriod({ D: '前一天', M: '上月', Q: '上季度', Y: '前一年' }, '当前')
