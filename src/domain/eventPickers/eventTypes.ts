import type { LevelKind } from './levels'

/** A type of events or work; without a `child` list it is a last one. */
export interface EventTypeNode { id: number; code: string; name: string; child?: EventTypeNode[] | null }

/** The path may end on any level, and may be empty. */
export const eventTypeLevels: LevelKind<EventTypeNode> = {
  children: type => type.child,
  label: type => type.name,
  title: type => type?.name ?? '请选择类型',
}
