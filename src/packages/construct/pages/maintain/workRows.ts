/*
 * Holds two row lists for a maintenance work, one for entering it and one for reading it. They are
 * independent of each other: a field added to `workFields` appears in the detail only once
 * `workDetails` has a row for it too.
 */
import type { AssembleDetailDescriptor } from '@/components/assemble/types'
import { amount, codedChoice, figure, gap, photos, prompted, required, text, type Field } from '../../pieces/fields'
import { siteArea, sitePlace, siteRoute } from '../../pieces/siteFields'
import { maintenanceKinds, type MaintainWork } from '../../siteRecords'

/**
 * The distance has a placeholder of its own, because its label 里程总数 differs from the 里程 that users
 * are asked for.
 */
export const workFields: Field[] = [
  required(prompted(text('名称', 'name'))),
  required(prompted(codedChoice('项目类型', 'oneMapType', maintenanceKinds))),
  siteRoute('所属路线'),
  siteArea,
  sitePlace('当前位置'),
  required(prompted(text('起始点', 'startPile'))),
  required(prompted(text('终止点', 'endPile'))),
  prompted(text('项目轨迹', 'pathAxis')),
  gap,
  required(prompted(text('施工名称', 'contractor'))),
  required(figure('里程总数', 'distance', 'KM', { placeholder: '请输入里程' })),
  required(prompted(amount('结算金额', 'settleAmount'))),
  gap,
  photos('请上传养护前图片', 'beforeFiles'),
  photos('请上传养护后图片', 'afterFiles'),
]

/**
 * Photos are read from `beforePicUrls` and `afterPicUrls`, not from the `beforeFiles` and
 * `afterFiles` under which the form sends them. The units KM and 万元 are added here, since the
 * record holds bare values such as 2 and 8.5.
 */
export const workDetails = (work: MaintainWork): AssembleDetailDescriptor[] => [
  { type: 3, label: '项目类型', value: work.oneMapType },
  { type: 3, label: '所属路线', value: work.rdPathName },
  { type: 3, label: '所属区划', value: work.areaName },
  { type: 3, label: '当前位置', value: work.position },
  { type: 3, label: '起始点', value: work.startPile },
  { type: 3, label: '终止点', value: work.endPile },
  { type: 3, label: '项目轨迹', value: work.pathAxis },
  { type: 3, label: '施工名称', value: work.contractor },
  { type: 3, label: '里程', value: work.distance, unit: 'KM' },
  { type: 3, label: '结算金额', value: work.settleAmount, unit: '万元' },
  { type: 4, label: '养护前图片', value: work.beforePicUrls },
  { type: 4, label: '养护后图片', value: work.afterPicUrls },
]
