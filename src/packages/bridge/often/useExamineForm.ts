/*
 * Runs the form of a frequent inspection from opening to leaving. The opener's 'info' event
 * decides the mode: with a record the form is filled for an edit, without one the parts are loaded
 * from the template. On submit, missing parts and an unfinished voice note hold the form back
 * before the question is asked; then parts, voice and video are read and sent together. After a
 * success the page goes back and tells its opener.
 */
import { computed, shallowReactive, shallowRef } from 'vue'
import { arrowBack, backAfterSave } from '@/components/bars/back'
import { everChanged, useLeaveQuestion } from '@/components/form/useLeaveQuestion'
import { useMediaStrip } from '@/components/media/useMediaStrip'
import { useVoiceNote } from '@/components/media/useVoiceNote'
import { DETAIL_TYPE_OFTEN } from '@/core/BridgeConstant'
import type { BridgeArchiveRecord } from '@/core/structures/records'
import { splitFileUrls, stripSystemDomain } from '@/core/text/PathUtil'
import { useCheckItems } from '@/domain/structures/useCheckItems'
import { useAction } from '@/platform/lock'
import { toast } from '@/platform/messages'
import { withReason } from '@/platform/outcome'
import { usePage } from '@/platform/pages'
import { BridgeApi } from '../BridgeApi'
import type { BridgeExamineDetail, SentPart } from '../examineRecords'
import { emptyForm, formOf, recordOf } from './examineForm'
import { freshPart, storedPart } from './parts'

/**
 * A failure is logged and becomes undefined instead of a rejection, so loading the parts does not
 * throw on that account.
 */
const askTemplate = () => BridgeApi.getBridgeTemplate().catch(fault => void console.warn('部件模板 获取失败:', fault))

/** The form of a frequent inspection: how it is opened, sent and left. `readParts` gives its parts with their pictures. */
export function useExamineForm(readParts: () => Promise<SentPart[]>) {
  const page = usePage()
  // Doubles as the mode: once set, the title, the id that is sent and `stores` all follow an edit.
  const stored = shallowRef<BridgeExamineDetail>()
  const title = computed(() => stored.value ? '编辑桥梁经常检查' : '添加桥梁经常检查')

  // Only the fields themselves are watched, so a bridge is changed by replacing selectBridge, not
  // by writing into it.
  const form = shallowReactive(emptyForm())
  const parts = useCheckItems(askTemplate, ({ data }) => (data ?? []).map(freshPart))
  const voice = useVoiceNote()
  const video = useMediaStrip({ kind: 'video', most: 1 })
  // Counts of media stand in for their contents, so swapping one item for another is not seen by
  // this comparison.
  const leave = useLeaveQuestion({
    text: '是否取消上报，已填写信息将不会保存',
    changed: everChanged(() => [form, voice.items.length, video.items.length]),
    close: () => arrowBack(page, 'always'),
  })

  page.opener.on('info', (record: BridgeExamineDetail | null) => {
    if (!record) return parts.load()
    stored.value = record
    // Writes into the existing object; the components and the leave question hold on to that one,
    // so it must not be replaced.
    Object.assign(form, formOf(record))
    parts.show((record.structures ?? []).map(storedPart))
    voice.set(splitFileUrls(record.recordEntity?.audioPath))
    video.set(splitFileUrls(record.recordEntity?.videoPath))
  })

  async function chooseBridge() {
    const picker = await page.open('/packages/bridge/pages/daily/BridgeDailySelect', {
      onSelectResult: ({ selectBridge }: { selectBridge: BridgeArchiveRecord }) => { form.selectBridge = selectBridge },
    })
    // The picker learns its kind by this event, which can only follow the opening.
    picker.emit('detailType', DETAIL_TYPE_OFTEN)
  }

  // A stored video that was kept goes back as its relative path; otherwise the first upload goes
  // as Base64, and with neither the text is empty. The strip takes one video, so looking at the
  // first is enough.
  async function videoContent() {
    const [kept] = video.kept()
    return kept ? stripSystemDomain(kept) : (await video.uploads())[0]?.base64Code ?? ''
  }

  async function save() {
    const diseasePart = await readParts()
    const audio = await voice.content()
    // The media are many megabytes, which the console would hold on to.
    console.log('提交桥梁经常检查', recordOf(stored.value?.id, form, { diseasePart: [] }))
    // The id is undefined for a new inspection, which makes the API insert it.
    return BridgeApi.saveBridgeExamineRecord(recordOf(stored.value?.id, form, { diseasePart, video: await videoContent(), audio }))
  }

  // Going back comes first, so the opener hears of the change when it is on show again.
  async function finish() {
    await backAfterSave(page, 'always')
    page.opener.emit('onResult', { status: true })
  }

  const { act, sending } = useAction()
  async function submit() {
    if (parts.missing.value) return toast(parts.missing.value)
    // A false answer ends the submit without a further message from here.
    if (!await voice.finish()) return
    await act({
      ask: { text: '是否提交？', confirm: '提交' },
      stores: stored.value ? undefined : 'new', send: save, done: '提交成功', refused: '提交失败', failed: withReason(''), then: finish,
    })
  }

  return { title, form, parts, voice, video, sending, chooseBridge, submit, leave }
}
