import type { SpecialObjectType } from '../kinds'
import type { CheckItemNode } from '../checkTree/nodes'
import type { CheckItemWord, FormMessage } from '../patrolRecords'

interface Question { question: CheckItemNode; group?: CheckItemNode }

/** How an edition asks for its check items, shows them and sends their answers. */
export interface ChecklistRules {
  shown: (tree: CheckItemNode[]) => CheckItemNode[]
  sends: (question: CheckItemNode) => boolean
  /** What tells the server which question is answered. */
  identity: (asked: Question, baseType: SpecialObjectType) => Pick<CheckItemWord, 'taskType' | 'wordNo' | 'pidCode' | 'typeCode' | 'wordKey'>
}

const isRecord = (value: unknown): value is CheckItemNode => !!value && typeof value === 'object' && !Array.isArray(value)
const firstFilled = (...lists: unknown[]) => lists.find((list): list is CheckItemNode[] => Array.isArray(list) && list.length > 0)

/** The tree without the branches that lead to no question; what remains of a group stands under `resultData`. */
function withQuestions(nodes: CheckItemNode[]): CheckItemNode[] {
  return nodes.flatMap(({ child, chile, ...node }) => {
    const children = firstFilled(child, chile, node.resultData)
    if (!children) return node.inspectContent ? [node] : []
    const remaining = withQuestions(children)
    return remaining.length ? [{ ...node, resultData: remaining }] : []
  })
}

/** What a group holds, even if that is nothing; no list at all for a question. */
function membersOf({ resultData, child, chile, inspectContent }: CheckItemNode): CheckItemNode[] | undefined {
  const held: unknown = resultData
  if (isRecord(held)) return held.id == null ? Object.values(held).flat().filter(isRecord) : [held]
  const isEmptyGroup = !inspectContent && [resultData, child, chile].some(Array.isArray)
  return firstFilled(resultData, child, chile) ?? (isEmptyGroup ? [] : undefined)
}

/** The whole tree with every group's members under `resultData`: only there does `CheckGroup` look for a group within a group. */
export function unfolded(nodes: CheckItemNode[]): CheckItemNode[] {
  return nodes.map((node) => {
    const members = membersOf(node)
    return members ? { ...node, child: null, chile: null, resultData: unfolded(members) } : node
  })
}

function questionsIn(nodes: CheckItemNode[], group?: CheckItemNode): Question[] {
  return nodes.flatMap((node) => {
    const members = membersOf(node)
    return members ? questionsIn(members, node) : [{ question: node, group }]
  })
}

export const keyChecklist: ChecklistRules = {
  shown: withQuestions,
  sends: () => true,
  // The answers are filed under task type 2 in this edition too.
  identity: ({ question: { typeCode, wordKey, pidCode }, group }, wordNo) => ({ taskType: 2, wordNo, typeCode, wordKey, pidCode: pidCode || group?.typeCode }),
}

export const slopeChecklist: ChecklistRules = {
  shown: unfolded,
  sends: ({ id }) => id != null,
  identity: ({ question: { taskType, wordNo = null, typeCode = null, wordKey = null, pidCode = null } }) => ({ taskType, wordNo, typeCode, wordKey, pidCode }),
}

/** One answer for each question at any depth: the chosen one, else the one that it came with. */
export const answersOf = (tree: CheckItemNode[], rules: ChecklistRules, { taskId, baseType, item }: Pick<FormMessage, 'taskId' | 'baseType' | 'item'>) =>
  questionsIn(tree).filter(({ question }) => rules.sends(question)).map((asked): CheckItemWord => {
    const { choiceValue, resultData } = asked.question
    const preset = Array.isArray(resultData) ? null : resultData
    return { taskId, code: item.subCode, ...rules.identity(asked, baseType), resultData: choiceValue?.name ?? preset }
  })
