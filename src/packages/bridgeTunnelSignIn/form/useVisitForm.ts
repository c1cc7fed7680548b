/*
 * Runs the form for bridge patrols, tunnel patrols and sign-ins, which differ only by the edition
 * passed in. The query and the opener's messages decide whether it starts empty, located or with a
 * stored record. The visit object is shared with useVisitPlace, which fills in place and
 * structure, while this code opens the pickers, checks, sends and leaves. A submit passes the
 * field faults, the photo count and the distance before the user is asked.
 */
import { computed, ref, shallowReactive, shallowRef } from 'vue'
import { arrowBack, backAfterSave } from '@/components/bars/back'
import { everChanged, useLeaveQuestion } from '@/components/form/useLeaveQuestion'
import { useMediaStrip } from '@/components/media/useMediaStrip'
import type { MenuNode } from '@/core/menus'
import { BRIDGE, type BridgeOrTunnel, type BridgeTunnelInspectRecord } from '@/core/structures/records'
import { joinRelativePaths, splitFileUrls } from '@/core/text/PathUtil'
import { pinAt, pins } from '@/domain/structures/looks'
import { useAction } from '@/platform/lock'
import { toast } from '@/platform/messages'
import { usePage, type Query } from '@/platform/pages'
import { BridgeTunnelSiginApi } from '../BridgeTunnelSiginApi'
import type { FormEdition } from './editions'
import { useVisitPlace } from './useVisitPlace'
import { faultsOf, isTooFar, PHOTOS, recordOf, stampOf, type Visit } from './visit'

/** The form of a patrol or sign-in: how it is opened, what its rows open, how it is sent and left. */
export function useVisitForm(edition: FormEdition) {
  const page = usePage()
  // An edition with its own category ignores title, type and isFixed in the query; isAdd is read
  // from the page's query directly.
  const preset: Query = edition.category ? {} : page.query
  const fixed = !!preset.isFixed
  const menu = shallowRef<MenuNode | undefined>(preset.title ? { menuName: preset.title, menuUrl: preset.menuUrl } : undefined)
  const stored = shallowRef<BridgeTunnelInspectRecord>()
  const title = computed(() => `${stored.value ? '编辑' : '添加'}${menu.value?.menuName || edition.menuName}`)

  const visit = shallowReactive<Visit>({ address: '', longitude: 0, latitude: 0, category: edition.category ?? '', structure: {}, remark: '' })
  // The stamp is a function, so it reads the visit when called rather than the empty one of this
  // moment.
  const photos = useMediaStrip({ most: PHOTOS, stamp: () => stampOf(visit), compress: true })
  const changed = everChanged(() => [visit, photos.items.length])
  const leave = useLeaveQuestion({ text: '是否取消上报，已填写信息将不会保存', changed, close: () => arrowBack(page, edition.shellBack) })

  const place = useVisitPlace(visit, fixed)
  // The category has to be set before the position is looked up, because without one no nearest
  // structure is searched.
  if (preset.type) visit.category = preset.type
  if (edition.readsIsAdd && page.query.isAdd) void place.locate()
  if (!edition.category) page.opener.on('selectInfo', place.pickStructure)
  page.opener.on('menuItem', (given: MenuNode | null) => { menu.value = given ?? menu.value })
  page.opener.on('info', (record: BridgeTunnelInspectRecord | null) => {
    // A null record means a new visit, so the position is taken; a stored one keeps its own place.
    if (!record) return void place.locate()
    stored.value = record
    place.restore(record)
    photos.set(splitFileUrls(record.imgurlsStr))
  })

  async function choosePlace() {
    const picker = await page.open('/packages/events/eventAdd/currentLocation/currentLocation', { mapLocation: place.pickPlace })
    const { structure: { id, mapAxis }, category } = visit
    const markers = pinAt(mapAxis, id, category === BRIDGE ? pins.visit : pins.tunnel)
    // Sent after the picker has opened, and only by an edition with a reach, so the user can see
    // how far the structure is.
    if (edition.reach && markers.length) picker.emit('otherMarker', markers)
  }

  async function chooseStructure() {
    if (!visit.category) return toast('请先选择类别')
    const { route, answer, needsMenu } = edition.chooser
    // The chooser answers with an object in which the structure lies under the edition's own key,
    // for example selectBridge. A missing one is ignored by pickStructure.
    const chooser = await page.open(route(visit.category), {
      onSelectResult: (result: Record<string, BridgeOrTunnel>) => place.pickStructure(result[answer]),
    })
    if (needsMenu) chooser.emit('menuItem', menu.value ?? { menuName: edition.menuName })
  }

  // Before the first submit no row shows a fault. From then on the faults are computed again with
  // each change to the visit.
  const checked = ref(false)
  const faults = computed(() => checked.value ? faultsOf(visit, edition) : undefined)
  const { act, sending } = useAction()

  function submit() {
    checked.value = true
    if (Object.values(faultsOf(visit, edition)).some(Boolean)) return
    // PHOTOS is the minimum here and the most that the strip was set up for.
    if (photos.items.length < PHOTOS) return toast('至少选择两张图片')
    if (isTooFar(visit, edition.reach)) return toast(`当前位置距离${visit.category}过远`)
    // Taken now: what is sent is what was checked, whatever a look-up answers while the question stands.
    const record = { ...stored.value ?? { detailType: menu.value && edition.kindOf?.(menu.value) }, ...recordOf(visit) }
    return act({
      ask: { text: '是否提交？', confirm: '提交' },
      stores: stored.value ? undefined : 'new', send: () => save(record), done: '提交成功', refused: '提交失败', then: finish,
    })
  }

  // New photos go out as bare Base64 strings without names, and the paths of the kept ones fill
  // both URL fields, replacing what the stored record had there.
  async function save(record: BridgeTunnelInspectRecord) {
    const imgurls = (await photos.uploads()).map(({ base64Code }) => base64Code)
    const kept = joinRelativePaths(photos.kept(), false)
    return BridgeTunnelSiginApi.saveBridgeTunnelInspect({ ...record, imgurls, updateImageUrls: kept, imgurlsStr: kept })
  }

  // The result is emitted once the way back is done.
  async function finish() {
    await backAfterSave(page, edition.shellBack)
    page.opener.emit('onResult', { status: true })
  }

  return { title, fixed, visit, photos, faults, sending, choosePlace, chooseStructure, pickCategory: place.pickCategory, submit, leave }
}
