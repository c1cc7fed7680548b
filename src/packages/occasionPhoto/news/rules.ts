/*
 * Decides whether a news item may be changed, and prepares its edit, its deletion and the body to
 * save. `edit` passes the item to the form's page; the form's draft and pictures become a request
 * body in `newsToSave`.
 */
import type { SentFiles } from '@/components/media/usePickedFiles'
import { sameCode } from '@/core/text/codes'
import { deepCopy } from '@/core/text/WCopyUtil'
import { warning, wordsOf, type Step } from '@/domain/roadChief/sending'
import type { Page } from '@/platform/pages'
import { changeWith } from '../pieces/messages'
import { WorkTrendsApi, type NewsToSave, type WorkNewsRecord } from './WorkTrendsApi'

export interface NewsDraft { title: string; content: string; summary: string }

export const mayChange = ({ checkStatus }: WorkNewsRecord) => sameCode(checkStatus, 1)

/**
 * A deep copy, so changes made in the form can't reach the item its opener still holds.
 */
export const edit = (page: Page, item: WorkNewsRecord, delta: number) => changeWith(page, 'WorkTrendsEdit', { detail: deepCopy(item), delta })

export const deletion = ({ id, provKeyno }: WorkNewsRecord): Step => ({
  ...wordsOf('删除'),
  ask: warning('删除后无法恢复，确认删除？', '删除', '#ff5555'),
  loading: '正在删除中...',
  failed: '删除失败',
  // A `provKeyno` of null, 0 or empty text is left out of the body.
  send: () => WorkTrendsApi.delete(id, provKeyno ? { provKeyno } : {}),
})

/** A key without pictures is left out, also where the stored item has brought one of its name. */
export function newsToSave(draft: NewsDraft, { files, kept }: SentFiles, stored?: WorkNewsRecord): NewsToSave {
  const imageList = files.length ? files.map(({ base64Code }) => base64Code ?? '') : undefined
  if (!stored) return { areaid: 0, createTime: 0, createUserId: 0, ...draft, oldUrls: '', imageList }
  // The order matters: the draft overrides the stored texts, and an explicit `undefined` overrides
  // a stored `oldUrls` or `imageList`, which JSON then drops. Kept paths `/a.jpg` and `/b.jpg`
  // become `/a.jpg;/b.jpg`.
  return { ...stored, ...draft, oldUrls: kept.join(';') || undefined, imageList }
}
