/*
 * Holds the fixed choices and questions for inspecting slopes (1), bridges (2) and tunnels (3),
 * and builds check items from them. `templateOf` flattens the groups of one kind into a list,
 * giving each question an id from its position. It builds new objects on each call, so changing
 * one list leaves the next untouched, and a kind without groups gives an empty list.
 */
import type { Kind } from './objects.ts'

export interface CheckItem {
  id: number
  wordNo: Kind
  taskType: number
  pidCode: string
  pidName: string
  typeCode: string
  wordKey: string
  inspectContent: string
  inspectResult: string
  resultType: string
  resultData: string | null
  modelTypeId?: number
  taskStatus?: number
  taskId?: number
}

export const modelTypes = [{ id: 1, type: '土质边坡' }, { id: 2, type: '岩质边坡' }]
export const stages = [{ name: '雨前巡查', value: '1' }, { name: '雨中排查', value: '2' }, { name: '雨后巡查', value: '3' }]
export const objectStates = [{ name: '安全', value: '1' }, { name: '隐患', value: '2' }, { name: '公路通阻', value: '3' }]

type Question = [text: string, explanation: string, preset: '是' | '否' | null]
/** A group belongs to a model type (slopes) or to a stage (bridges and tunnels). */
type Group = [belongsTo: number, title: string, ...Question[]]

/**
 * Positions count: putting a group or question in front of others shifts their ids, so new ones
 * belong at the end.
 */
const groups: Record<Kind, Group[]> = {
  1: [
    [1, '坡面', ['坡面是否有裂缝、沉陷', '重点查看坡顶及平台，记录裂缝长度和宽度', '否'], ['坡面是否有冲沟、溜塌', '查看植被缺失和土体外露处', '否']],
    [1, '排水设施', ['截水沟、边沟是否畅通', '有淤积、堵塞的应及时清理', '是']],
    [2, '岩体', ['是否有危岩、落石', '查看坡脚和路面有无新的落石', '否'], ['岩层是否有渗水', '', null]],
    [2, '防护设施', ['防护网、锚杆是否完好', '查看有无破损、松动、锈蚀', '是']],
  ],
  2: [
    [1, '桥面系', ['泄水孔是否畅通', '逐个查看，清除杂物', '是'], ['护栏、标志是否完好', '含限载标志和水位标尺', '是']],
    [1, '河道', ['桥下是否有堆积物', '影响行洪的应在雨前清除', '否']],
    [2, '水情', ['水位是否超过警戒线', '超过警戒线的应立即封闭交通', '否'], ['是否有漂浮物撞击桥墩', '', null]],
    [3, '下部结构', ['墩台基础是否被冲刷', '退水后查看基础有无外露、掏空', '否'], ['锥坡、护岸是否完好', '查看有无塌陷、开裂', '是']],
  ],
  3: [
    [1, '洞口', ['洞口排水沟是否畅通', '含洞顶截水沟', '是'], ['仰坡是否有松动石块', '查看洞口上方及两侧', '否']],
    [2, '洞内', ['路面是否积水', '积水影响通行的应设置警示', '否'], ['照明是否正常', '', '是']],
    [3, '衬砌', ['衬砌是否渗漏、开裂', '记录渗漏位置的桩号', '否']],
  ],
}

/** The check items that every area's new task starts with. */
export const templateOf = (wordNo: Kind, taskType: number): CheckItem[] =>
  (groups[wordNo] ?? []).flatMap(([belongsTo, pidName, ...questions], g) => questions.map(([inspectContent, inspectResult, resultData], q) => {
    // The second question of the third bridge group gets 200 + 30 + 1 + 1 = 232, with `pidCode`
    // "23" for its group. Ids stay unique only up to nine groups a kind and nine questions a
    // group.
    const id = wordNo * 100 + (g + 1) * 10 + q + 1
    return {
      id, wordNo, taskType, pidCode: String(Math.floor(id / 10)), pidName, typeCode: String(id), wordKey: `word${id}`,
      inspectContent, inspectResult, resultType: '布尔型', resultData, [wordNo === 1 ? 'modelTypeId' : 'taskStatus']: belongsTo,
    }
  }))
