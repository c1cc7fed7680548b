/*
 * Takes the record of the point form through its checks, finds the route id where needed, and
 * sends it as a new or a changed point. An existing `id` decides between the two. The checks run
 * from cheap to costly: entries, route id, number of photos, and only then are the files
 * collected. A lock is held around the whole sequence, and the page is told while something is
 * being sent.
 */
import type { SentFiles } from '@/components/media/usePickedFiles'
import type { SentPoint } from '@/domain/points/records'
import { useRouteIds } from '@/domain/points/useRouteIds'
import { SpecialRepairApi } from '@/packages/occasionPhoto/surveys/SpecialRepairApi'
import { pageBus } from '@/platform/bus'
import { sendLock, textOf, useAction } from '@/platform/lock'
import { toast } from '@/platform/messages'
import { orLost } from '@/platform/outcome'
import { usePage } from '@/platform/pages'
import { PointApi } from '../PointApi'
import { missingEntry } from './record'

interface Photos { count: number; collect: () => Promise<SentFiles> }

const LOADING = '正在提交中...'
const warn = (text: string) => toast(text, { icon: 'warning' })

/** Checks a point and saves it. With `isNewRoute` the id of its route has to be found first. */
export function usePointSave() {
  const page = usePage()
  const routes = useRouteIds(SpecialRepairApi.getRoadPathList)
  const { once } = sendLock(page)
  const { act } = useAction()

  async function routeIdOf(point: SentPoint) {
    page.showLoading(LOADING)
    const id = await routes.idOf(point.rdPathCode)
    page.hideLoading()
    return id
  }

  const save = (point: SentPoint, photos: Photos, isNewRoute: boolean) => once(async () => {
    const missing = missingEntry(point)
    if (missing) return warn(missing)
    const stores = point.id ? undefined : 'new'
    // Who leaves during the look-up is asked as during the save.
    const lookUp = page.sends(stores)
    // An unchanged section keeps its stored id; a newly found one comes with null and needs the
    // look-up.
    const rdPathId = isNewRoute ? await lookUp.until(routeIdOf(point)) : point.rdPathId
    // Ended before `act` starts, which announces the save with the same `stores`.
    lookUp.end()
    // Whoever gave up during the look-up leaves here, before anything is saved.
    if (lookUp.givenUp) return page.backLater(0)
    if (!rdPathId) return warn(orLost(page, '请重新选择所在路段'))
    if (!photos.count) return warn('请上传现场图片')

    const verb = point.id ? '编辑' : '添加'
    await act({
      async send() {
        const { files, kept } = await photos.collect()
        const sent = { ...point, rdPathId, base64List: files }
        // An edited point sends the paths it keeps beside the new files, so a photo missing from
        // `kept` is no longer listed. A new point has only files.
        return point.id ? SpecialRepairApi.updateRoadPoint({ ...sent, picUrl: kept.join(';') }) : PointApi.addRoadPoint(sent)
      },
      stores, loading: LOADING, mask: 'stay', back: 1,
      done: answer => textOf(answer, `${verb}成功`), refused: `${verb}失败`, failed: `${verb}异常`,
      then() {
        // Runs after success only; the opener hears of both kinds of save, the bus of edits alone.
        page.opener.emit('success')
        if (point.id) pageBus.emit('RefreshData', {})
      },
    })
  })

  return { save, loadRoutes: routes.load }
}
