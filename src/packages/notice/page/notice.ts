/*
 * Describes notices to the shared bulletin pages: routes, texts, reload event and requests, with
 * rows marked as brief.
 */
import type { BulletinKind } from '@/domain/bulletins/kind'
import { NoticeUtils, type NoticeRecord } from './NoticeUtils'

export const notice: BulletinKind<NoticeRecord> = {
  detailRoute: '/packages/notice/page/NoticeInfoPage',
  formRoute: '/packages/notice/page/NoticeAddPage',
  titles: { detail: '公告通知详情', add: '公告通知添加', edit: '公告通知编辑' },
  leaveText: '您填写的信息尚未保存，退出数据将会消失，是否继续？',
  reloadEvent: 'noticeReload',
  briefRows: true,
  page: NoticeUtils.getNotice,
  find: NoticeUtils.getAppNoticeDetail,
  // The deletion needs the creator's id as well, so both are picked from the record.
  remove: ({ id, createUserId }) => NoticeUtils.deleteNotice({ id, createUserId }),
  changeStatus: NoticeUtils.changeNoticeStatus,
}
