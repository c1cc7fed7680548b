/*
 * Keeps two ready-made objects of one shape, so that the code which builds lists, details and
 * reports can take an edition as an argument instead of branching on it. A disease goes into an
 * edition's functions and comes out as plain data: texts, tags, detail rows or the prefill of a
 * report. Small helpers drop absent tag texts on the way. Nothing here keeps state; the settings
 * and the user are read when a function is called.
 */
import type { DetailDescriptor } from '@/components/detail/types'
import type { TagItem } from '@/components/rows/tags'
import type { AreaId } from '@/core/areas'
import { recordPile } from '@/core/piles/PileUtil'
import { sameCode } from '@/core/text/codes'
import { valueOrPlaceholder } from '@/core/text/StringUtil'
import { getUserInfo } from '@/core/user'
import type { OldFlowEvent } from '@/domain/flow/old/records'
import { settings } from '@/settings'
import type { DiseaseDetection, DiseaseGather } from './aiDosease'

type Text = string | null | undefined

/** What a report takes over from its disease. */
export interface Prefill {
  description: string
  routeName: Text
  sectionCode: Text
  pile: Text
  /** Those shown, and those sent. */
  sceneImages: string[]
  images: string[]
}

/** All that the two editions do differently. */
export interface Edition {
  folder: string
  /**
   * Becomes the `id` of a list row and the `diseaseGatherId` of a report.
   */
  keyOf: (disease: DiseaseGather) => number
  /** Goes over the global bus after a report. */
  reported: string
  /** The area on which the filter starts, and the one that is asked for when it holds `areaid`. */
  firstArea: () => AreaId | undefined
  paramAreaid: (areaid?: AreaId) => AreaId | undefined
  /** Its events can be withdrawn, and its detail deletes. */
  withdraws: boolean
  /** The report looks its section up by the code, and has one picked where there is none. */
  findsSection: boolean

  statusName: (disease: DiseaseGather) => string
  /**
   * `diseaseCard` puts `left` into `userName` and `right` into `date`.
   */
  card: (disease: DiseaseGather) => { title: Text; sectionCode: Text; left: Text; right: Text }
  diseaseCellTags: (disease: DiseaseGather) => string[]
  diseaseDetailTags: (disease: DiseaseGather) => TagItem[]
  headerType: 5 | 52
  /** Below the header of the detail. */
  rows: (disease: DiseaseGather) => DetailDescriptor[]
  /** For the `OldEventView` of the detail's second tab. */
  eventView: { heading?: (event: Partial<OldFlowEvent>) => string; resolvedBy: (event: Partial<OldFlowEvent>) => boolean; readonly: boolean }
  prefill: (disease: DiseaseGather) => Prefill
}

const [orange, red] = ['#F38F0D', '#ED4837']
/**
 * Drops empty texts along with null, undefined and false, so a condition can stand among the
 * arguments.
 */
const given = (...texts: (Text | false)[]) => texts.filter((text): text is string => !!text)
/**
 * An array of one or none, so that callers can spread it without a check.
 */
const tag = (name: Text | false, color: string): TagItem[] => name ? [{ name, color, type: 'solid' }] : []
/**
 * The rows follow the order in which the keys are written, and an absent value still gets its row.
 */
const textRows = (rows: Record<string, Text>) => Object.entries(rows).map(([label, value]): DetailDescriptor => ({ type: 1, label, value }))

/**
 * The names count only when `clss` is set; otherwise this is false, which `given` and `tag` leave
 * out.
 */
const classNames = (disease: DiseaseGather) => !!disease.clss && disease.clssNameList

/**
 * Each finding gives three rows: its class name as a heading, its confidence and its image.
 * Without findings the general heading is left out too.
 */
function findingRows(findings?: DiseaseDetection[] | null): DetailDescriptor[] {
  if (!findings?.length) return []
  return [
    { type: 5, label: '病害明细' },
    ...findings.flatMap(({ className, confs, image }, at): DetailDescriptor[] => [
      { type: 5, label: className ?? '', cellCss: at ? undefined : { color: red } },
      { type: 1, label: '置信度', value: confs },
      { type: 3, label: '图片', value: image },
    ]),
  ]
}

/**
 * Confidences of 0.9 and 0.8 read 置信度0.9，0.8; without a detail the sentence stays and only the
 * figures are missing.
 */
function description({ clssNameList, createTimeStr, detail }: DiseaseGather) {
  const confidences = (detail?.deviceDiseaseVOList ?? []).map(({ confs }) => confs).join('，')
  return `病害类型为${clssNameList ?? ''}，置信度${confidences}，发现时间：${createTimeStr ?? ''}`
}

const plain: Edition = {
  folder: '/packages/aiDisease/pages',
  keyOf: disease => disease.gatherId!,
  reported: 'reload',
  firstArea: () => undefined,
  paramAreaid: () => settings.diseaseAreaid,
  withdraws: true,
  findsSection: false,

  statusName: disease => disease.handleStatueStr ?? '',
  card: ({ pathCode, pathName, code, plateNumber, createTimeStr }) =>
    ({ title: pathCode ? `[${pathCode}]${pathName ?? ''}` : pathName, sectionCode: code, left: plateNumber, right: createTimeStr }),
  diseaseCellTags: disease => given(disease.pile, classNames(disease)),
  diseaseDetailTags: disease => [...tag(disease.pile, orange), ...tag(classNames(disease), red)],
  headerType: 52,
  rows: ({ createTimeStr, areaName, code, deviceSn, plateNumber, mapAxis, detail }) => [
    ...textRows({ 创建时间: createTimeStr, 行政区划: areaName, 路段编码: code, 设备编号: deviceSn, 车牌号: plateNumber, 所在经纬度: mapAxis }),
    ...findingRows(detail?.deviceDiseaseVOList),
  ],
  eventView: { resolvedBy: () => false, readonly: false },
  // Both image lists are one and the same array here, so changing one would change the other.
  prefill(disease) {
    const images = disease.detail?.gatherImageList ?? []
    return { description: description(disease), routeName: disease.pathName, sectionCode: disease.code, pile: disease.pile, sceneImages: images, images }
  },
}

const urgency = (disease: DiseaseGather) => sameCode(disease.emergency, 1) && '紧急'
/**
 * The text 'null' counts as no stake and is stopped before `recordPile`; '12.3' becomes K12+300.
 */
const stake = ({ stakeNumber }: DiseaseGather) => stakeNumber !== 'null' && recordPile(stakeNumber)

const tq: Edition = {
  folder: '/packages/aiDisease-tq/pages',
  keyOf: disease => disease.id!,
  reported: 'reloadDis',
  // A function, so the user's area is read when it is asked for and not when this module loads.
  firstArea: () => getUserInfo().areaid,
  paramAreaid: areaid => areaid,
  withdraws: false,
  findsSection: true,

  // Codes match as number or text, so 2 and '2' read alike; other statuses, a missing one
  // included, fall to 未处理.
  statusName: ({ handleStatue }) => sameCode(handleStatue, 2) ? '待解决' : sameCode(handleStatue, 3) ? '已解决' : '未处理',
  card: ({ diseaseName, routeCode, projectNo, diseaseRecordTime }) =>
    ({ title: diseaseName, sectionCode: routeCode, left: projectNo, right: diseaseRecordTime }),
  diseaseCellTags: disease => given(urgency(disease), stake(disease)),
  diseaseDetailTags: disease => [...tag(stake(disease), orange), ...tag(urgency(disease), red)],
  headerType: 5,
  rows: ({ areaName, projectNo, routeCode, routeName, diseaseUnit, diseaseRecordTime, diseaseImagePath }) => [
    ...textRows({ 行政区划: areaName, 项目编号: projectNo, 路线编码: routeCode, 路线名称: routeName, 病害单位: diseaseUnit, 病害记录时间: diseaseRecordTime }),
    { type: 3, label: '病害图片', value: diseaseImagePath },
  ],
  eventView: {
    heading: event => `${valueOrPlaceholder(event.eventName)}事件`,
    // Either sign is enough to count the event as resolved.
    resolvedBy: event => sameCode(event.isHandle, 1) || sameCode(event.eventState, 5),
    readonly: true,
  },
  // The pile goes on as it came, even as the text 'null', which `reportPileBoxes` turns into empty
  // boxes. The image shown is the disease's own, the one sent is that of its detail, and an absent
  // one leaves an empty list.
  prefill: ({ diseaseName, routeName, sectionCode, stakeNumber, diseaseImagePath, detail }) => ({
    description: diseaseName ?? '', routeName, sectionCode, pile: stakeNumber, sceneImages: given(diseaseImagePath), images: given(detail?.diseaseImagePath),
  }),
}

export const editions = { plain, tq }
export type EditionName = keyof typeof editions
