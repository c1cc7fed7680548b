/*
 * Describes a supervision visit for the pages that handle it: the table of its form rows, the test
 * for dispatching, and the deletion. One table order serves form and detail alike, with headings
 * dividing it into sections. The options of 督导层级 start empty here, while the other choices bring
 * theirs along.
 */
import { sameCode } from '@/core/text/codes'
import { constructApi } from '../../constructApi'
import { choice, heading, longText, moment, namedArea, photos, prompted, required, text, type Field } from '../../pieces/fields'
import { supervisionKinds, type SupervisionVisit } from '../../siteRecords'

export const visitForm = '/packages/construct/pages/security/securityAdd'
/**
 * The visit form's preset repeats the first entry as a literal, so the two must be changed
 * together.
 */
export const hazardKinds = ['一般隐患', '重大隐患']
/**
 * 其他 is likewise repeated as a preset in the table.
 */
const domains = ['水路运输', '工程建设', '公路运营养护领域', '道路客运', '道路普货运输', '道路危货运输', '其他']

export const canDispatch = ({ distribution }: SupervisionVisit) => sameCode(distribution, 1)
/**
 * The request takes a list, so one visit with id 13 becomes ids: [13].
 */
export const deleteVisit = ({ id }: { id: number }) => constructApi.deleteSupervisionVisit({ ids: [id] })

/** The keys are the server's, whatever they seem to say: `userName` holds photos, `picUrls` a department. */
export const visitFields: Field[] = [
  namedArea,
  heading('排查清单'),
  moment('督导服务时间', 'cityName'),
  required(choice('督导层级', 'prepare1', [])),
  prompted(text('督导服务人员', 'enterpriseName')),
  prompted(text('督导服务对象', 'generalHazards')),
  { type: 13, label: '具体地址', key: 'subdivideField' },
  prompted(choice('监管类型', 'superviseTypeStr', supervisionKinds)),
  heading('隐患清单'),
  prompted(longText('隐患问题', 'hazardsAnalysis', 1000)),
  choice('隐患类型', 'correctSubject', hazardKinds, { preset: '一般隐患' }),
  choice('所属领域', 'prepare2', domains, { preset: '其他' }),
  heading('整改清单'),
  moment('整改时限', 'punishment'),
  photos('整改图片', 'imageList', 'userName'),
  text('整改措施及情况', 'rectified'),
  { type: 6, label: '销号情况', key: 'dataMonth', preset: '否' },
  heading('责任清单'),
  text('市级行业指导督促部门', 'picUrls'),
  text('属地交通运输部门', 'mapAixs'),
  text('整改责任人', 'remark'),
  text('企业整改责任人', 'prepare3'),
  text('企业整改责任人电话', 'prepare4'),
]
