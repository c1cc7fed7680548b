import type { LevelKind } from './levels'

/** A group or a person of those who may handle an event: a group has groups or people below it, a person has a `displayName`. */
export interface HandlerNode {
  nodeName?: string
  groupId?: number | string
  nextNodeList?: HandlerNode[] | null
  nextAdminUserList?: HandlerNode[] | null
  id?: number | string
  displayName?: string
  townName?: string
  job?: string
  userAuthType?: number
}

/** The path must end with a person. */
export const handlerLevels: LevelKind<HandlerNode> = {
  children: node => node.nextNodeList ?? node.nextAdminUserList,
  label: ({ displayName, nodeName, townName, job }) => displayName ? `${displayName}(${townName ?? ''} ${job ?? ''})` : nodeName ?? '',
  title: (node, first) => node?.displayName || node?.nodeName || (first ? '请选择（单选）' : '请选择'),
  check: last => last?.displayName ? undefined : '请选择事件处理人',
}

/** What a handler picker answers with "selectedCallback": the person, and the group in whose list they stood. */
export interface HandlerChoice { data: HandlerNode; groupId?: HandlerNode['groupId'] }

/** A person as requests name their handler. */
export interface ChosenHandler { treeId: HandlerNode['id']; userAuthType: HandlerNode['userAuthType'] }
export const userListOf = (person?: HandlerNode): ChosenHandler[] => person ? [{ treeId: person.id, userAuthType: person.userAuthType }] : []
