/*
 * Turns inspection records and flow events into the data their list cells show. Both functions
 * build a new object and leave their argument as it is; the event one starts from `oldEventCard`
 * and replaces its status.
 */
import type { PatrolCellData } from '@/components/rows/NxPatrolCell.vue'
import { timeText } from '@/core/text/TimeUtil'
import { isResolved, oldEventCard, statusTags } from '@/domain/flow/old/card'
import type { OldFlowEvent } from '@/domain/flow/old/records'
import { durationText, kilometres, routesText } from '@/domain/inspection/figures'
import type { InspectionRecord } from '@/domain/inspection/records'

/**
 * An empty `townName` gives way to `countyName` as well as a missing one, because `||` is used and
 * not `??`.
 */
export const inspectionCell = (record: InspectionRecord): PatrolCellData => ({
  title: routesText(record),
  info1: record.townName || record.countyName,
  infoVLineShow: true,
  info2Show: true,
  info2: record.displayName,
  infoTagShow: true,
  infoTagValue: durationText(record.duration),
  rTagShow: true,
  rTagValue: kilometres(record.distance),
  rTagUnit: '公里',
  bInfoName: '截止时间',
  bInfoValue: timeText(record.endTime),
})

/** A manager sees only whether an event is resolved, not who has it in hand. */
export const eventCell = (event: Partial<OldFlowEvent>) =>
  ({ ...oldEventCard(event), status: isResolved(event) ? statusTags.resolved : statusTags.followed })
