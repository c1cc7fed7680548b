import type { AddDescriptor } from '@/components/form/types'
import type { MediaUploadItem } from '@/components/media/useUploads'
import type { BulletinId, SaveAnswer } from '@/domain/bulletins/kind'
import { accepted } from '@/platform/lock'
import { enclosuresOf, NoticeUtils, type NoticeEnclosureParam, type NoticeRecord } from './NoticeUtils'

/** What the form collects: the notice, the files that were picked, and the stored addresses that stay. */
type Collected = NoticeRecord & { files?: MediaUploadItem[]; enclosure?: string[] }

/** The addresses stay a list throughout: one that was split at a comma would count as removed. */
export const enclosureFields = (record?: NoticeRecord): AddDescriptor[] => [{
  type: 16, label: '附件', value: NoticeUtils.getEnclosureUrls(record), showEmpty: true,
  rkeyFun: ({ files = [], value }) => ({ files, enclosure: value }),
}]

function enclosureParam({ fileName, filePath, base64Code }: MediaUploadItem): NoticeEnclosureParam {
  const enclosureName = fileName || '附件'
  return { enclosureName, enclosureSize: '', filePath: filePath || `/${enclosureName}`, enclosureBase64: NoticeUtils.stripBase64Prefix(base64Code) }
}

const removedFrom = (record: NoticeRecord, kept: string[]) =>
  enclosuresOf(record).flatMap(({ id, enclosureUrl }) => id && enclosureUrl && !kept.includes(enclosureUrl) ? [id] : [])

/** The save of one form: the removed attachments go first, one by one, and then the notice. */
export function noticeSaver() {
  /** The server refuses to delete these again when a save is tried anew, and that is no failure. */
  const deleted = new Set<BulletinId>()

  return async ({ files = [], enclosure, ...record }: Collected): Promise<SaveAnswer> => {
    const removed = removedFrom(record, NoticeUtils.splitUrlList(enclosure))
    for (const id of removed) {
      if (accepted(await NoticeUtils.deleteEnclosure(id))) deleted.add(id)
    }
    const answer = await NoticeUtils.saveNotice({ ...record, enclosureParams: files.map(enclosureParam) })
    return { ...answer, remark: removed.every(id => deleted.has(id)) ? '' : '，部分附件未能删除' }
  }
}
