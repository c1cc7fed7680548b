import { httpGet, httpPost, type PageQuery } from '@/core/request'

/** A page of one area's records. */
export interface AreaPageQuery extends PageQuery { paramAreaid: number }
export interface Ids { ids: number[] }
/** Numbers by their keys; the server leaves out some that are 0. */
export type Counts<Key extends string = string> = Partial<Record<Key, number | string | null>>

export const BASE = 'road-pool/da/'

// Operations send a copy: a call that waits for a new login must not change with its caller's record.
export const posting = <Params extends object, Data = unknown>(path: string) => (params: Params) => httpPost<Data>(BASE + path, { ...params })
export const getting = <Params extends object, Data = unknown>(path: string) => (params: Params) => httpGet<Data>(BASE + path, { ...params })
