import { userListOf, type HandlerChoice } from '@/domain/eventPickers/handlers'
import type { FlowAction } from '@/domain/flow/action'
import type { FlowUpload } from '@/domain/flow/records'
import { EventAPI } from '@/packages/events/EventAPI'

/* What each action of the common flow checks, sends and tells. Photos go as they were picked, and are read only when they are sent. */

interface Photos { uploads: () => Promise<FlowUpload[]> }
const orNull = <T>(list: T[]) => list.length ? list : null

export interface HandOnForm { handler?: HandlerChoice; opinion: string }

/** To one person; `word` is the name of the server's button. */
export const handOn = (flowId: number, word: string, { handler, opinion }: HandOnForm, photos: Photos): FlowAction => ({
  word,
  missing: handler ? undefined : '请选择事件处理人',
  send: async () => EventAPI.getFlowReport({ imagePathFileList: orNull(await photos.uploads()), flowId, opinion, toUserId: handler!.data.id }),
  exit: { tell: ['refresh'], back: 2 },
})

/** To a group of the old flow's tree, which stands where the person's id does. */
export const dispatch = (flowId: number, { handler, opinion }: HandOnForm, photos: Photos): FlowAction => ({
  word: '派发',
  send: async () => EventAPI.getFlowReport({
    imagePathFileList: orNull((await photos.uploads()).map(photo => photo.base64Code!)),
    flowId, opinion, toUserId: handler?.groupId, userList: userListOf(handler?.data),
  }),
  exit: { tell: ['refresh'], late: true, back: 1 },
})

export interface FeedbackForm { suggest: string; emergency: string; remark: string }

export const feedback = (flowId: number, { suggest, emergency, remark }: FeedbackForm, photos: Photos): FlowAction => ({
  word: '反馈',
  missing: suggest ? undefined : '请输入处理措施',
  send: async () => EventAPI.flowFeedback({ imagePathFileList: orNull(await photos.uploads()), flowId, suggest, emergency, remark }),
  exit: { tell: ['handleSuccess', 'refresh'], back: 2 },
})

export interface ArchiveForm { suggest: string; photoCount: number }

export const archive = (flowId: number, { suggest, photoCount }: ArchiveForm, photos: Photos, videos: Photos): FlowAction => ({
  word: '归档',
  missing: !suggest ? '请输入处理措施' : photoCount ? undefined : '请上传处理后图片',
  send: async () => EventAPI.flowArchive({ imagePathFileList: await photos.uploads(), videoPathFileList: await videos.uploads(), flowId, suggest }),
  exit: { tell: ['handleSuccess', 'refresh'], back: 2 },
})
