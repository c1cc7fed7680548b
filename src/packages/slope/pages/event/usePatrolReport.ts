/*
 * Gathers what a patroller enters about a slope, bridge or tunnel and turns it into a flow report.
 * `begin` stores the patrol and picks its object as the section, while the position is being
 * looked up on its own. The media and the pile share the same `road` state. The page is to call
 * `isComplete` before `toRequest`, which checks nothing itself.
 */
import { computed, shallowReactive, shallowRef } from 'vue'
import type { EventTypeNode } from '@/domain/eventPickers/eventTypes'
import type { HandlerNode } from '@/domain/eventPickers/handlers'
import { FlowType, ObjectKind, type FlowReportRequest } from '@/domain/flow/records'
import { hasAll, reportKind, reportPile, useReportMedia } from '@/domain/flow/report/report'
import { pileOnRoute, useRoadPlace } from '@/domain/roads/useRoadPlace'

/** The slope, bridge or tunnel that is being patrolled. */
interface PatrolItem { subCode?: string; subName?: string; rdPathCode?: string; rdPathName?: string; townName?: string; areaid?: number }
/** The message "patrolItem". `baseType`: 1 slope, 2 bridge, 3 tunnel. */
export interface Patrol { baseType?: number | string; patrolItem?: PatrolItem | null; taskId?: number | string | null }

/**
 * The message numbers its kinds differently from `ObjectKind`, so a `baseType` must pass through
 * here. A missing or unknown one gives undefined.
 */
const kindOfBaseType: Record<string, number> = { 1: ObjectKind.Slope, 2: ObjectKind.Bridge, 3: ObjectKind.Tunnel }

/** All that a report from a patrol holds, and the request that it makes. */
export function usePatrolReport() {
  const patrol = shallowRef<Patrol>()
  const kind = computed(() => reportKind(kindOfBaseType[String(patrol.value?.baseType)]))
  // Just the fields themselves are tracked: replace `typePath` as a whole, since a push into it
  // would update nothing on screen.
  const form = shallowReactive({
    deadline: null as string | null,
    urgent: 2,
    typePath: [] as EventTypeNode[],
    handler: undefined as HandlerNode | undefined,
    description: '',
  })
  const road = useRoadPlace<PatrolItem>({ pileAt: pileOnRoute })
  const { photos, videos } = useReportMedia(road)

  // The pile needs both the position and the patrolled object: whichever comes last asks for it.
  void road.locate().then(async (found) => { if (found) await road.findPile() })
  function begin(given: Patrol) {
    patrol.value = given
    if (given.patrolItem) void road.pickSection(given.patrolItem)
  }

  // Each pair is a value and the message for its absence. Videos, description and deadline are
  // optional.
  const isComplete = () => hasAll(
    [road.address, '请选择当前位置'],
    [form.typePath.length, '请选择事件类型'],
    [form.handler, '请选择事件处理人'],
    [photos.items.length, '请选择图片'],
  )

  // Videos are uploaded before photos, and a failed upload rejects the whole request. The last
  // node of `typePath` is the type sent: of three chosen levels, the third.
  const toRequest = async (): Promise<FlowReportRequest> => ({
    flowType: FlowType.Patrol,
    positionStr: road.address,
    mapAxis: road.mapAxis,
    rdPathCode: road.section?.rdPathCode,
    rdPathName: road.section?.rdPathName,
    stateTypeInt: kind.value.stateTypeInt,
    subCode: road.section?.subCode,
    subName: road.section?.subName,
    eventTypeId: form.typePath.at(-1)?.id,
    voicePathFileList: [],
    videoPathFileList: await videos.uploads(),
    imagePathFileList: await photos.uploads(),
    describeStr: form.description,
    toUserId: form.handler?.id,
    eventSign: form.urgent,
    cleanTime: form.deadline,
    faultFile: reportPile(road),
    taskId: patrol.value?.taskId ?? null,
  })

  return { kind, form, road, photos, videos, begin, isComplete, toRequest }
}
