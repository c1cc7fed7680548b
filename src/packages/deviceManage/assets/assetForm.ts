/*
 * Describes the form of an asset as data and derives from it what the detail page shows. A draft
 * starts from newAsset, takes the fields of placedIn when an area is chosen, and is turned into
 * labelled facts by assetFacts, which walks the same sections as the form. A cell added to the
 * sections therefore appears in the detail too.
 */
import type { P2VArea } from '@/core/areas'
import { AreaLevel, getUserInfo } from '@/core/user'
import type { EditionName } from '../editions'
import { cellsOf, remarkCell, textIn, type Section } from '../pieces/cells'
import type { Fact } from '../pieces/FactList.vue'
import { areaText, withUnit } from '../pieces/texts'
import type { AssetDraft } from '../types'

/**
 * The text of areaName only changes what the cell displays: a village shows its own name, while
 * firstMissing looks at areaName itself, which then holds the town.
 */
export const assetSections: Section<AssetDraft>[] = [
  {
    title: '资产信息',
    cells: [
      { key: 'equipName', label: '资产名称', type: 'text', required: true, missing: '请输入资产名称' },
      { key: 'equipCode', label: '统一编号', type: 'text', required: true, missing: '请输入统一编号' },
      { key: 'areaName', label: '所属区域', type: 'picked', required: true, missing: '请选择所属区域', text: asset => asset.townName || asset.areaName },
      { key: 'specs', label: '规格型号', type: 'text' },
      { key: 'makerFactory', label: '制造厂家', type: 'text' },
      { key: 'releaseCode', label: '出厂编号', type: 'text' },
      { key: 'releaseDate', label: '出厂日期', type: 'yearMonth' },
      { key: 'source', label: '资产来源', type: 'text' },
      { key: 'originalValue', label: '资产原值', type: 'amount', unit: '元' },
    ],
  },
  {
    title: '使用信息',
    cells: [
      { key: 'arriveTime', label: '到货时间', type: 'yearMonth' },
      { key: 'playTime', label: '启用时间', type: 'yearMonth' },
      { key: 'unitName', label: '使用道班', type: 'picked' },
      { key: 'unitTime', label: '道班领用时间', type: 'yearMonth' },
      { key: 'unit01', label: '其他使用单位', type: 'text' },
      { key: 'unit01Time', label: '单位领用时间', type: 'yearMonth' },
      remarkCell,
    ],
  },
]

/**
 * Required makes the compiler ask for every field of AssetDraft here, so a new one can't be
 * forgotten. Copies of this object are shallow and share the picFiles array, which must be
 * replaced rather than pushed to.
 */
const blank: Required<AssetDraft> = {
  id: null, equipName: null, equipCode: null, areaid: null, areaName: null, townId: null, townName: null,
  specs: null, makerFactory: null, releaseCode: null, source: null, originalValue: null, unit01: null,
  releaseDate: null, playTime: null, arriveTime: null, unitTime: null, unit01Time: null, unitName: null, unitId: null,
  remark: null, picUrl: null, picFiles: [], state: null, gaveUp: null, num01: null, num02: null, num03: null, power: null,
  createTime: null, updateTime: null,
}

/** A new material lies in the user's own area until another is chosen. */
export function newAsset(edition: EditionName): AssetDraft {
  const { areaid, areaName } = getUserInfo()
  // Equipment starts with a null area, so its required cell stays empty until the user picks one.
  return edition === 'material' ? { ...blank, areaid, areaName } : { ...blank }
}

/** A town or village is filed under the area above it. */
export const placedIn = ({ areaid, name, level, pAreaid, pName }: P2VArea): AssetDraft => Number(level) >= AreaLevel.Town
  ? { areaid: pAreaid, areaName: pName, townId: areaid, townName: name }
  : { areaid, areaName: name, townId: null, townName: null }

/** The detail shows every field of the form; the name is its heading. */
export const assetFacts = (asset: AssetDraft): Fact[] => cellsOf(assetSections).filter(({ key }) => key !== 'equipName').map((cell) => {
  // The form's cell names only the town or village, whereas the detail names both levels, as in
  // "云溪镇 北湾村".
  const text = cell.key === 'areaName' ? areaText(asset) : textIn(asset, cell)
  // An empty value gets no unit, so a missing 资产原值 doesn't leave a lone 元.
  return { label: cell.label, value: withUnit(text, cell.unit ?? ''), box: cell.type === 'note' }
})
