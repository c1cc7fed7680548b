/*
 * Holds the state of a patrol report and sends it. The opener's messages fill it: "poiInfo" gives
 * the point of a new report, "info" a stored report that also sets status, text, photos and
 * recordings. On submit the fields are checked, a running recording is finished, the user is
 * asked, and then one body is built from the state as it is at that moment.
 */
import { reactive, shallowRef } from 'vue'
import { everChanged, useLeaveQuestion } from '@/components/form/useLeaveQuestion'
import { useMediaStrip } from '@/components/media/useMediaStrip'
import { useVoiceNote } from '@/components/media/useVoiceNote'
import { joinRelativePaths, splitFileUrls } from '@/core/text/PathUtil'
import { useMessage } from '@/domain/roadChief/messages'
import { sendLock, useAction } from '@/platform/lock'
import { toast } from '@/platform/messages'
import { usePage } from '@/platform/pages'
import { plainly, useResultEnding } from './actions'
import { BridgeTaskApi } from './BridgeTaskApi'
import type { SpecialReport, SpecialTaskPoint, TaskPlace } from './records'
import { WaterStatus, waterStatusText } from './TaskConstant'

interface ReportForm { submersibleStatus?: WaterStatus; measure: string }

/** What keeps a report from being sent. Water that is not safe has to be shown and described. */
export function faultOf({ submersibleStatus, measure }: ReportForm, photos: number) {
  // The first fault found is the one reported: flooded water with neither photo nor text asks for
  // the photo. Safe water needs neither.
  if (!submersibleStatus) return '请选择漫水状态'
  if (submersibleStatus === WaterStatus.Safe) return
  if (!photos) return '请上传现场图片'
  if (!measure || measure === ' ') return '请输入说明内容'
}

/** The report of one point: a new one for the opener's "poiInfo", or its "info" to be corrected. */
export function useReportForm() {
  const page = usePage()
  const taskId = useMessage<number>('taskId')
  const place = shallowRef<TaskPlace>()
  const stored = shallowRef<SpecialReport>()
  const form = reactive<ReportForm>({ submersibleStatus: WaterStatus.Safe, measure: '' })
  const photos = useMediaStrip()
  const voice = useVoiceNote()

  const changed = everChanged(() => [form, photos.items.length, voice.items.length, voice.recording.value])
  // A stored report asks before leaving even if untouched; a new one only after a change.
  const leave = useLeaveQuestion({ text: '是否取消上报，已填写信息将不会保存', changed: () => !!stored.value || changed() })

  page.opener.on('poiInfo', (point: SpecialTaskPoint) => { place.value = point })
  // An opener may send null for a new report, which must not clear the point set by "poiInfo".
  page.opener.on('info', (report?: SpecialReport | null) => {
    if (!report) return
    place.value = stored.value = report
    page.title.value = '编辑巡查填报'
    // A status that we don't know is not saved as safe: the user has to say.
    form.submersibleStatus = waterStatusText(report.submersibleStatus) ? report.submersibleStatus! : undefined
    form.measure = report.measure ?? ''
    photos.set(splitFileUrls(report.imageUrl))
    voice.set(splitFileUrls(report.recordingUrl))
  })

  // Stored files go back as joined paths and new ones as content, so a removed file is simply
  // missing from both. The id is undefined for a new report.
  const send = async () => BridgeTaskApi.saveSpecialDetail({
    id: stored.value?.id,
    submersibleId: place.value!.submersibleId,
    taskId: taskId.value!,
    taskStatus: 2,
    submersibleStatus: form.submersibleStatus!,
    measure: form.measure,
    imageUrl: joinRelativePaths(photos.kept()),
    imageParamList: await photos.uploads(),
    recordingUrl: joinRelativePaths(voice.kept()),
    recordingList: await voice.uploads(),
  })

  const { once, sending } = sendLock(page)
  const { act } = useAction()
  const ending = useResultEnding()

  // Check, question and sending all run inside the one lock, so it covers the time that finishing
  // a recording takes as well.
  const submit = () => once(async () => {
    const fault = faultOf(form, photos.items.length)
    if (fault) return toast(fault)
    // A recording under way belongs to the report.
    if (await voice.finish()) await act({
      ...plainly, ask: { text: '是否提交？', confirm: '提交' }, stores: stored.value ? undefined : 'new', send, done: '提交成功', ...ending,
    })
  })

  return { place, form, photos, voice, sending, submit, leave }
}
