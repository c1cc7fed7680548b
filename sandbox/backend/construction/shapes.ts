export const [MAINTENANCE, CONSTRUCTION, LEDGER] = [1, 2, 3]

export type Fields = Record<string, unknown>
export interface Report extends Fields { id: number; createTime: number; createMonth: string }

/** A project of the ledger or a library. `fields` is what its form has saved; the stages and reports are the library's. */
export interface Project {
  id: number
  typeOne: number
  typeTwo: number | null
  areaid: number
  createTime: number
  updateTime: number
  fields: Fields
  early?: Fields
  build?: Fields
  /** The newest first. */
  reports: Report[]
}

/** In the order of `typeTwo`, from 1. */
export const naturesOf = (typeOne: unknown) =>
  Number(typeOne) === MAINTENANCE ? ['预防性养护', '修复性养护', '专项养护', '应急养护'] : ['公路工程', '桥梁工程', '隧道工程', '安防工程']
export const typesOf = (typeOne: unknown, typeTwo: unknown) =>
  Number(typeOne) === CONSTRUCTION && Number(typeTwo) === 2 ? ['新建桥梁', '拆除重建', '维修加固'] : ['新建', '改建', '扩建']
export const labels = ['四好农村路', '乡村振兴', '灾毁恢复', '安全提升']
export const keyTypes = ['州级重点项目', '县级重点项目']

export const builders = ['澜江路桥建设有限公司', '临澜市政工程有限公司', '云溪交通建设集团', '北屏公路工程有限公司']
export const supervisors = ['澜江交通工程监理有限公司', '临澜正平工程咨询有限公司']

/** What a report writes into its project's construction record. */
export const monthlyFields = ({ createMonth, schedule01, schedule02, schedule03, schedule04, schedule05 }: Fields) =>
  ({ createMonth, buildy03: schedule05, buildy04: schedule01, buildy05: schedule02, buildy06: schedule03 ?? null, buildy07: schedule04 ?? null })

/** In the order of `superviseType`, from 1. */
export const supervisionKinds = ['质量安全监督', '指导服务', '上级检查']
export const supervisionCode = (text: unknown) => supervisionKinds.indexOf(String(text)) + 1 || null
