import { ref, shallowRef } from 'vue'
import { useMaskedLoad } from '@/components/list/useMaskedLoad'
import { getUserInfo } from '@/core/user'
import { appBus, useBus } from '@/platform/bus'
import { usePage } from '@/platform/pages'
import type { TricycleRecord } from '../records'
import { VehicleApi } from '../VehicleApi'

/** The server names a QR picture by its address, by its stored path, or sends the picture itself. */
export function qrSource(picture: string | null | undefined, systemDomain = '') {
  if (!picture) return ''
  if (picture.startsWith('http')) return picture
  return /\.(png|jpe?g)$/i.test(picture) ? systemDomain + picture : `data:image/jpg;base64,${picture}`
}

/** The picture of a tricycle's QR code, in its popup. */
export function useQRPicture() {
  const load = useMaskedLoad({ loading: '二维码加载中...', icon: 'error' })
  const source = ref('')
  const shown = ref(false)
  async function show({ areaid, id }: TricycleRecord) {
    const answer = await load(VehicleApi.getTricycleQRCode({ areaid, id }), '加载异常')
    if (!answer) return
    source.value = qrSource(answer.data?.imgBase64, getUserInfo().systemDomain)
    shown.value = true
  }
  return { source, shown, show }
}

/** The tricycle whose QR code has opened the page, if one has. */
export function useScanned(qrcodeId: string | undefined) {
  const page = usePage()
  const load = useMaskedLoad({ icon: 'error' })
  const scanned = shallowRef<TricycleRecord>()
  const failed = ref(false)

  async function lookUp() {
    if (!qrcodeId || page.finished.value) return
    const answer = await load(VehicleApi.getTricycleByQRCodeId(qrcodeId), '加载异常')
    scanned.value = answer && (answer.data || {} as TricycleRecord)
    failed.value = !answer
  }
  void lookUp()
  // With no list below, the form comes back here: another edit must not start from the old photos.
  useBus(appBus, 'RefreshData', lookUp)
  return { scanned, failed, lookUp }
}
