/*
 * Gives the point list its add, open, edit and delete actions. Opening and editing first look up
 * the type code: a point of a special kind goes to that survey's pages, another is emitted to the
 * ordinary page once it has opened. Deleting asks for confirmation and reloads the list when done.
 */
import { editSurvey, openSurvey } from '@/domain/points/openSurvey'
import { mayDelete, mayEdit, type RoadPoint } from '@/domain/points/records'
import { surveyKindOf } from '@/domain/points/surveyKinds'
import { openToChange } from '@/platform/changes'
import { useAction } from '@/platform/lock'
import { usePage } from '@/platform/pages'
import { PointApi } from './PointApi'

/** What the list does with its points. Those of a special survey have pages of their own. */
export function usePointActions(reload: () => void) {
  const page = usePage()
  const { act } = useAction()
  // Adding and editing share this form; only editing emits a point to it. Its `success` event
  // reloads the list.
  const form = ['/packages/points/pages/pointAdd', { success: reload }] as const

  async function open(point: RoadPoint) {
    const kind = surveyKindOf(point.typeCode)
    if (kind) return openSurvey(page, kind.fromType, { detail: point, fromPointList: true }, reload)
    const detail = await page.open('/packages/dynamic/pages/PointInfoDetail')
    detail.emit('pointInfo', point)
  }

  async function edit(point: RoadPoint) {
    const kind = surveyKindOf(point.typeCode)
    if (kind) return editSurvey(page, kind.fromType, { detail: point })
    const opened = await openToChange(page, ...form)
    opened.emit('senderModel', point)
  }

  const remove = ({ id }: RoadPoint) => act({
    ask: { title: '提示', text: '确定删除?', confirm: '删除' },
    loading: '正在删除中...',
    send: () => PointApi.deleteRoadPoint({ id }),
    done: '删除成功', refused: '删除失败', failed: '删除异常',
    then: reload,
  })

  // Editing depends on the point, deleting doesn't: `mayDelete` is asked without it.
  const actionsOf = (point: RoadPoint) => [
    ...mayEdit(point) ? [{ label: '编辑', color: 'var(--c-action)', run: edit }] : [],
    ...mayDelete() ? [{ label: '删除', color: 'var(--c-danger)', run: remove }] : [],
  ]
  return { add: () => page.open(...form), open, actionsOf }
}
