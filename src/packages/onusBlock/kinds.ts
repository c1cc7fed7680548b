import { AreaLevel } from '@/core/user'
import type { AreaInfo, AreaPersonCount, KindField } from './records'

export interface DutyPersonKind { name: string; dictId: number; field: KindField }
export interface CountedKind extends DutyPersonKind { value: number | string }

/** The seven kinds of responsible persons; the first three are the road chiefs. */
export const dutyPersonKinds: DutyPersonKind[] = [
  { name: '县路长', dictId: 2, field: 'areaRoadDict' },
  { name: '乡镇路长', dictId: 3, field: 'countryRoadDict' },
  { name: '村路长', dictId: 4, field: 'villRoadDict' },
  { name: '县级交通专业技术人员', dictId: 32, field: 'techDict' },
  { name: '市场化养护单位负责人', dictId: 33, field: 'responDict' },
  { name: '乡村道专管员', dictId: 5, field: 'patrolDict' },
  { name: '保险风勘员', dictId: 35, field: 'bxDict' },
]

/** The kinds with an area's counts; "-" while these aren't known. */
export const countedKinds = (counts?: Partial<AreaPersonCount>): CountedKind[] =>
  dutyPersonKinds.map(kind => ({ ...kind, value: counts ? counts[kind.field] ?? 0 : '-' }))

const icons = '/packages/onusBlock/static/icons/'

/** The three kinds of road chiefs with their pictures. A county calls its own "总路长". */
export function roadChiefKinds(level?: AreaInfo['level'], counts?: Partial<AreaPersonCount>) {
  const [county, town, village] = countedKinds(counts)
  return [
    Number(level) === AreaLevel.County ? { ...county, name: '总路长', icon: `${icons}avatar_z.png` } : { ...county, icon: `${icons}avatar_x.png` },
    { ...town, icon: `${icons}avatar_xz.png` },
    { ...village, icon: `${icons}avatar_c.png` },
  ]
}
