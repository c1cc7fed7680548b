import type { MediaUploadItem } from '@/components/media/useUploads'
import type { BuildProject, ProgressReport, ProjectBuildRecord, ProjectEarlyRecord, ProjectPlanRecord, Texts } from './records'
import type { ConstructRecord, EnsureRecord, KeynoteRecord, MaintainWork, SafetyCheck, SupervisionVisit } from './siteRecords'

/** New photos and documents go under keys of their own; the kept ones stay in the record's field. */
type Uploads<Key extends string> = { [K in Key]?: MediaUploadItem[] }
/** What a form sends: the record that it edits, if there is one, and over it what its rows give. */
type Saved<Stored, UploadKey extends string = never> = Partial<Stored> & Uploads<UploadKey>
/** A building site names its area by `selectArea`, and its kind by a code. */
type Site<Stored> = Omit<Stored, 'oneMapType'> & Texts<'rdPathCode' | 'mapAxis'> & { selectArea: number; oneMapType: number | null }

export type ProjectRequest = Saved<BuildProject & ProjectPlanRecord & { planId: number }, 'files'>
export type ProjectEarlyRequest = Saved<ProjectEarlyRecord, `files${1 | 2 | 3}`>
export type ProjectBuildRequest = Saved<ProjectBuildRecord, `files${1 | 2}`>
export type ProgressRequest = Saved<ProgressReport>

export type ConstructRequest = Saved<
  Site<ConstructRecord> & { typeCode: number | string | null },
  `${'tender' | 'winning' | 'design' | 'feasibility'}${'Files' | 'Images'}`
>
export type MaintainWorkRequest = Saved<Site<MaintainWork>, 'beforeFiles' | 'afterFiles'>
export type EnsureRequest = Saved<EnsureRecord, 'picList'>
export type KeynoteRequest = Saved<KeynoteRecord, `picture0${1 | 2 | 3}` | `files0${number}`>
/** `code13`, whether it was put right, is read as a text and sent as a code. */
export type SafetyCheckRequest = Saved<Omit<SafetyCheck, 'code13'> & { code13: number | null }, `code${15 | 17}PicList`>
export type SupervisionVisitRequest = Saved<SupervisionVisit, 'imageList'>
