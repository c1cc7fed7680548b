import { numberIn } from '@/core/text/codes'
import type { Query } from '@/platform/pages'
import { InspectType } from '../records'

interface Words {
  pageTitle: string
  pickerTitle: string
  nameLabel: string
  codeLabel: string
  /** The code's label in a saved check. */
  savedCodeLabel: string
  pickerSearch: string
  recordSearch: string
}

const words: Record<number, Words> = {
  [InspectType.Bridge]: {
    pageTitle: '桥梁日常巡查', pickerTitle: '选择桥梁', nameLabel: '桥梁名称', codeLabel: '桥梁编码', savedCodeLabel: '桥梁编码',
    pickerSearch: '请输入桥梁名称/桥梁编码搜索', recordSearch: '请输入桥梁名称/桥梁编码',
  },
  // Culverts have no title of their own: their menu entry brings it.
  [InspectType.Culvert]: {
    pageTitle: '桥梁日常巡查', pickerTitle: '选择涵洞', nameLabel: '涵洞名称', codeLabel: '涵洞编码', savedCodeLabel: '涵洞编码',
    pickerSearch: '请输入涵洞名称/涵洞编码搜索', recordSearch: '请输入涵洞名称/涵洞编码',
  },
  [InspectType.Tunnel]: {
    pageTitle: '隧道日常巡查', pickerTitle: '选择隧道', nameLabel: '隧道名称', codeLabel: '隧道编码', savedCodeLabel: '隧道编码',
    pickerSearch: '请输入隧道名称/隧道编码搜索', recordSearch: '请输入隧道名称/隧道编码',
  },
}

const other: Words = {
  pageTitle: '桥梁日常巡查', pickerTitle: '', nameLabel: '名称', codeLabel: '编码', savedCodeLabel: '隧道编码',
  pickerSearch: '请输入隧道名称/隧道编码搜索', recordSearch: '请输入关键字搜索',
}

export const wordsOf = (inspectType: number) => words[inspectType] ?? other

/** The kind of structure that a page is opened for. */
export const inspectTypeIn = (query: Query): number => numberIn(query.inspectType) ?? InspectType.Bridge
