/*
 * Describes the object tabs of a block's detail and the route grades they can be filtered by, as
 * plain data. A tab's `type` is what the request for objects carries, while `name` is only shown:
 * "路段" asks for "公路".
 */
import type { ObjectKind } from '../records'

export interface ObjectTab {
  name: string
  type: ObjectKind
  placeholder: string
  /** A stretch from one pile to another, or a structure at one. */
  layout: 'route' | 'structure'
}

export const objectTabs: Record<string, ObjectTab> = {
  RoadInfo: { name: '路段', type: '公路', placeholder: '搜索路线名称/编码', layout: 'route' },
  BridgeInfo: { name: '桥梁', type: '桥梁', placeholder: '搜索桥梁名称/编码', layout: 'structure' },
  TunnelInfo: { name: '隧道', type: '隧道', placeholder: '搜索隧道名称/编码', layout: 'structure' },
  SliceInfo: { name: '边坡', type: '边坡', placeholder: '搜索边坡名称/编码', layout: 'route' },
}

/**
 * `letter` is sent as `roadType`, so "省道" sends "S" and "全部" sends an empty one, which sets no
 * limit.
 */
export const routeGrades = [
  { name: '全部', letter: '' },
  { name: '国道', letter: 'G', colour: '#ED4837' },
  { name: '省道', letter: 'S', colour: '#F38F0D' },
  { name: '县道', letter: 'X', colour: '#2E5BFE' },
  { name: '乡道', letter: 'Y', colour: '#17A673' },
  { name: '村道', letter: 'C', colour: '#7B4DE0' },
]
