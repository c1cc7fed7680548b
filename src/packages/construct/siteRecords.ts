import type { MediaUploadItem } from '@/components/media/useUploads'
import type { Amounts, ProjectBuildRecord, ProjectEarlyRecord, ProjectPlanRecord, StatTotals, Texts } from './records'

/** What is recorded about the building sites. Photos and files are stored paths, joined by ";". */
interface InArea extends Texts<'areaName'> { id: number; areaid?: number }
export interface Reported extends InArea, Texts<'name' | 'displayName'> { createTime?: number | null }
/** A number, or its text. */
type Code = number | string | null

/** Each in the order of its codes, from 1. */
export const maintenanceKinds = ['预防养护', '修复养护', '专项养护', '应急养护']
export const constructKinds = ['公路工程', '安保工程', '危桥改造', '建桥工程', '重点项目']
export const checkKinds = ['日常检查', '季度联查']
export const supervisionKinds = ['质量安全监督', '指导服务', '上级检查']
export const yesNo = ['是', '否']

/** `oneMapType` is sent as a code and read as its text. */
export type MaintainWork = Reported
  & Texts<'oneMapType' | 'rdPathName' | 'rdPathCode' | 'position' | 'mapAxis' | 'startPile' | 'endPile' | 'pathAxis' | 'contractor'>
  & Texts<'beforePicUrls' | 'afterPicUrls'>
  & Amounts<'distance' | 'settleAmount'>

/** A quality and safety inspection; `code2` and `planId` name its project. */
export type SafetyCheck = InArea
  & Texts<'projectValue' | 'oneMapType' | 'superviseTypeStr' | 'address' | `code${2 | 3 | 4 | 5 | 6 | 12 | 13 | 14 | 15 | 16 | 17}`>
  & { planId?: number | null; code11?: Code; superviseType?: Code }
export interface ProjectNature { typeTwo: number; typeTwoName: string }

/** The names are the server's and say nothing: see the table of its form. `distribution` is 1 when it can be dispatched. */
export type SupervisionVisit = InArea
  & Texts<'cityName' | 'enterpriseName' | 'generalHazards' | 'subdivideField' | 'superviseTypeStr' | 'hazardsAnalysis' | 'correctSubject'>
  & Texts<'punishment' | 'userName' | 'rectified' | 'dataMonth' | 'picUrls' | 'mapAixs' | 'remark' | `prepare${1 | 2 | 3 | 4}`>
  & Texts<'createUserName' | 'createTime'>
  & { distribution?: Code }
export interface DispatchPerson { userId: number; displayName: string }

/** A progress entry, with `progress` in per cent, or a concealed work, with `name`. */
export interface SiteEntry extends Texts<'name' | 'content' | 'picUrls'> { id?: number; createTime?: number | null; progress?: number | null }
export interface ConstructType { name: string; code: number | string }

/** A project under construction. Its lists have the newest entry first. */
export type ConstructRecord = Reported
  & Texts<'typeName' | 'employer' | 'contractor' | 'supervisor' | `${'con' | 'su'}Charge${'Name' | 'Phone'}`>
  & Texts<'position' | 'pathAxis' | 'rdPathName' | 'level' | `${'tender' | 'winning' | 'design' | 'feasibility'}Urls`>
  & Amounts<'distance' | 'totalAmount' | 'progressAmount' | 'settleAmount' | 'upMoney'>
  & { oneMapType?: Code; progressList?: SiteEntry[] | null; concealmentList?: SiteEntry[] | null }

export type ConcealmentRecord = Reported & Texts<'content' | 'picUrls'> & { constructMesg?: ConstructRecord | null }
export interface NewConcealment extends Texts<'name' | 'content'> { constructId?: number; files?: MediaUploadItem[] }

/** A flag of "否" says that the report is still missing. */
export interface FillProjectRow extends Texts<'projectName' | 'buildUnit' | 'safe' | 'protect' | 'log' | 'month'> { id: number }
/** `total1` counts the construction unit's records, `total2` the supervision unit's. */
export type FillLogCount = StatTotals & { type: string }

export type LogKey =
  | 'recordTime' | 'weather' | 'temperature' | `${'safe' | 'sup' | 'problem' | 'protect' | 'other' | 'work'}Status`
  | 'isWork' | 'keyAreas' | 'areasType' | 'userName' | 'personNum' | 'mechanics'
/** A daily log or a monthly report. `logType` begins with the unit that wrote it. */
export interface UnitLogRecord extends Texts<LogKey | 'logType' | 'picUrl' | 'monthUrl'> { id: number; proId?: number }
export type UnitLogRequest = Partial<UnitLogRecord> & { picUrlFile?: MediaUploadItem[]; monthUrlFile?: MediaUploadItem[] }

/** What the numbered fields hold depends on the kind. */
export type EnsureRecord = InArea & Texts<`code${2 | 3 | 4 | 5 | 6 | 7 | 8 | 9 | 10 | 11 | 12 | 13 | 14 | 15}`>

export type KeynoteRecord = InArea
  & Texts<'projectType' | 'belongYear' | 'abbreviation' | 'projectValue' | 'projectName' | 'industry' | 'content' | 'buildYear' | 'completion'>
  & Texts<'address' | 'mapAxis' | 'mapAxisTotal' | 'startTime' | 'progress' | 'ownerContact' | `${'owner' | 'direct' | 'design' | 'build' | 'super'}Unit`>
  & Texts<'progressState' | 'currentProgress' | 'schedule' | 'problem' | 'nextplan' | 'inspectProblem' | 'eventRemark'>
  & Texts<`${'inspect' | 'event' | 'rectify'}${'PicUrls' | 'Time'}`>
  & Texts<'projectPermit' | 'instructions' | 'construction' | 'constructionPermit' | 'supervisor' | 'trailerUrls'>
  & Amounts<'investTotal' | 'investPlan' | 'lon' | 'lat'>
/** A project of a library with all its stages. */
export type LibraryProject = ProjectPlanRecord & ProjectEarlyRecord & ProjectBuildRecord
