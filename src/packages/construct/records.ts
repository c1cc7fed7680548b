/** Decimal text as it was typed; the server may answer with a number. In 万元 unless the field says otherwise. */
export type Amount = string | number | null
export type Texts<Key extends string> = { [K in Key]?: string | null }
export type Amounts<Key extends string> = { [K in Key]?: Amount }
/** 1 是, 2 否. */
type Flags<Key extends string> = { [K in Key]?: number | null }
/** A record as a table of fields reads it: by the keys of its rows. */
export type Fields = Record<string, unknown>

/** The registers of projects, as `typeOne` names them. */
export const Register = { Maintenance: 1, Construction: 2, Ledger: 3 } as const
/** The stage of a library project (`schedule`); the server sets it. */
export const ProjectStage = { Plan: 1, Early: 2, Building: 3, Done: 4, Overdue: 5 } as const

/** Each in the order of its `typeTwo`, from 1. */
export const worksClasses = ['公路工程', '桥梁工程', '隧道工程', '安防工程']
export const maintenanceNatures = ['预防性养护', '修复性养护', '专项养护', '应急养护']

export interface Project extends Texts<'projectName' | 'buildUnit' | 'buildYear' | 'areaName'> {
  id: number
  typeOne?: number
  typeTwo?: number | null
  areaid?: number
}

export type BidSection =
  Texts<'base01' | 'base04' | 'base05' | 'base06' | 'build01' | 'build02' | 'build03' | 'build04' | 'supervision01' | 'supervision02'>
  & Amounts<'base02' | 'base03' | 'base07' | `build0${5 | 6 | 7 | 8 | 9}` | `supervision0${3 | 4 | 5}`>

/** A project of the ledger. The rows of a list may come without `lotList`. */
export type BuildProject = Project
  & Texts<'sourceTo' | 'buildTo' | 'isEnd' | 'remark' | 'earlAxis' | 'agentUnit' | 'agentLink' | 'designUnit' | 'designLink'>
  & Amounts<'releaseMoney' | `cjMoney0${1 | 2 | 3 | 4 | 5 | 6}` | `designMoney0${1 | 2 | 3}` | 'lotNum'>
  & { lotList?: BidSection[] | null }

/** A project of a library, with what its plan stage says. */
export type ProjectPlanRecord = Project
  & Texts<'projectNumber' | 'rdPathName' | 'rdPathCode' | 'planOne' | 'typeString' | 'projectType' | 'roadTech' | 'superType' | 'proLabel'>
  & Texts<'keynote' | 'putianType' | 'startPlan' | 'endPlan' | 'planContent' | 'planUrl'>
  & Amounts<'buildScale' | `money0${1 | 2 | 3 | 4}` | 'monitorNum'>
  & Flags<'planNext'>
  & { schedule?: number }

/** A company of a bid section; `uerName` is the server's spelling. */
export interface UnitRow extends Texts<'unitName' | 'uerName' | 'userNum'> { id?: number; earlId?: number }

/** `early08` is the budget, against which progress is measured. */
export type ProjectEarlyRecord =
  Texts<`early0${1 | 3 | 4 | 6 | 7 | 9}` | `early1${1 | 2 | 5 | 7}` | 'carefulTime'>
  & Amounts<`early0${2 | 5 | 8}` | `early1${0 | 3 | 4}` | 'lotNum'>
  & Flags<'early16' | 'earlNext'>
  & { id?: number; planId?: number } & { [K in `unitList${1 | 2 | 3}`]?: UnitRow[] | null }

export type ProjectBuildRecord =
  Texts<'buildy01' | 'createMonth' | 'buildy03' | 'buildy10' | 'buildy12' | 'endTime' | 'filesUrl1' | 'filesUrl2'>
  & Amounts<`buildy0${4 | 5 | 6 | 7}`>
  & Flags<'buildy02' | 'buildy08' | 'buildy09' | 'buildy11'>
  & { id?: number; planId?: number }

export type ProgressReport =
  Texts<'projectName' | 'createMonth' | 'schedule05' | 'createTimeStr' | 'updateUserName'>
  & Amounts<`schedule0${1 | 2 | 3 | 4}`>
  & { id: number; planId: number }

export interface StatQuery { areaid?: number; typeOne: number; startTime: string; endTime: string }
/** What each number counts depends on the request. */
export type StatTotals = Amounts<`total${1 | 2 | 3 | 4 | 5}`>
export type StatShares = StatTotals & Amounts<`total${1 | 2 | 3 | 4}Rat`>
export interface AreaCount { areaName: string; num: number }
