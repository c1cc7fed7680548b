/*
 * Turns score answers into titled lines ready to show, `personItems` for a person and `areaItems`
 * for an area. Both build on `line` and `outOf`, so a missing score reads as 0分 and a maximum is
 * part of the title. A person's maxima come from a configuration with usual values to fall back
 * on, while an area's are fixed here.
 */
import { numberOrZero } from '@/core/text/codes'
import type { AreaScore } from '../CheckAreaScoreApi'
import type { ScoreItemConfig, SplitItem, UserScore } from '../CheckScoreRankApi'
import { receivedScore, shortScore, type Score } from './scores'

export interface ScoreLine { title: string; score: string }
export interface ScoreBlock { name: string; lines: ScoreLine[] }
/** An item opens into its parts: side by side, or in blocks of lines. One without parts doesn't open. */
export interface ScoreItem extends ScoreLine { columns?: ScoreLine[]; blocks?: ScoreBlock[] }

const line = (title: string, score: Score): ScoreLine => ({ title, score: shortScore(score) })
/**
 * `outOf('桥梁得分', 10, 2)` gives the title "桥梁得分 (10分)" and the score "2分".
 */
const outOf = (title: string, maximum: Score, score: Score) => line(`${title} (${maximum}分)`, score)
/**
 * A missing entry, an empty score and a score of 0 all give way to `usual`, so a maximum of 0
 * can't be configured.
 */
const maximumOf = (entry: ScoreItemConfig | undefined, usual: number) => numberOrZero(entry?.score) ? entry?.score : usual

/**
 * `config` is the list nested in the patrol item, read by position. The usual maxima add up to
 * that item's 40: 15 + 15 + 2.5 + 2.5 + 5. The frequent patrol has sections only.
 */
function patrolBlocks(scores: UserScore, config: ScoreItemConfig[]): ScoreBlock[] {
  const mileage = (at: number, usual: number, score: Score) => outOf('巡查里程得分', maximumOf(config[at], usual), score)
  const sections = (at: number, usual: number, score: Score) => outOf('巡查路段得分', maximumOf(config[at], usual), score)
  return [
    { name: '日间', lines: [mileage(0, 15, scores.inspectDistanceScore1), sections(1, 15, scores.inspectSectionScore1)] },
    { name: '夜间', lines: [mileage(2, 2.5, scores.inspectDistanceScore2), sections(3, 2.5, scores.inspectSectionScore2)] },
    { name: '经常', lines: [sections(4, 5, scores.inspectSectionScore3)] },
  ]
}

const MACHINES = '机械管养得分'

/** A person's items. The maxima are read from `config` by position alone. */
export function personItems(scores: UserScore, config: ScoreItemConfig[]): ScoreItem[] {
  const item = (at: number, title: string, usual: number, score: Score) => outOf(title, maximumOf(config[at], usual), score)
  // `parts` cuts the columns from the right: with 2 the frequent patrol is left out, even if the
  // answer has a score for it.
  const split = (at: number, title: string, usual: number, field: SplitItem, parts: 2 | 3) => ({
    ...item(at, title, usual, scores[field]),
    columns: [line('日间', scores[`${field}1`]), line('夜间', scores[`${field}2`]), line('经常', scores[`${field}3`])].slice(0, parts),
  })
  // The name decides whether the machines are shown, but an entry at position 0 doesn't count.
  const hasMachines = config.slice(1).some(entry => entry?.name === MACHINES)
  // The configured maximum is used only in a list of exactly seven; with eight entries the title
  // says 10, whatever the entry holds.
  const machines = outOf(MACHINES, maximumOf(config.length === 7 ? config[6] : undefined, 10), scores.equipmentScore)
  return [
    item(0, '使用 APP 得分', 15, scores.loginScore),
    { ...item(1, '巡查得分', 40, scores.inspectScore), blocks: patrolBlocks(scores, config[1]?.childrenTreeNodes ?? []) },
    split(2, '事件上报', 15, 'eventReportScore', 2),
    split(3, '事件处置得分', 15, 'eventHandleScore', 2),
    split(4, '桥梁得分', 10, 'bridgeScore', 3),
    split(5, '涵洞得分', 5, 'culvertScore', 3),
    ...hasMachines ? [machines] : [],
  ]
}

/**
 * The letters and the patrol kinds below form the field names; `as const` keeps them literal, so
 * that the compiler can check the composed keys.
 */
const grades = [['县道', 'x'], ['乡道', 'y'], ['村道', 'c']] as const
/** With the maxima for mileage and for sections. */
const patrols = [['日间巡查', 'Day', 10, 4], ['夜间巡查', 'Night', 2, 2], ['经常巡查', 'Often', 1, 1]] as const

/**
 * Nine blocks of two lines. A grade's maxima are 10 + 4 + 2 + 2 + 1 + 1 = 20, which makes the 60
 * of the coverage item for three grades.
 */
const coverageBlocks = (scores: AreaScore) => grades.flatMap(([grade, prefix]) => patrols.map(([patrol, kind, mileage, sections]) => ({
  name: grade + patrol,
  lines: [
    outOf('里程得分', mileage, scores[`${prefix}${kind}DistanceScore`]),
    outOf('路段得分', sections, scores[`${prefix}${kind}SectionScore`]),
  ],
})))

/**
 * The maxima in the titles add up to 100. Coverage alone goes through `receivedScore`, which keeps
 * the server's digits: '7.50' stays "7.50分", where `line` would show "7.5分".
 */
export const areaItems = (scores: AreaScore): ScoreItem[] => [
  {
    ...line('基础使用部分 (10分)', scores.baseUseScore),
    blocks: [{
      name: '登录基础分',
      lines: [
        line('I 类人员（县路长办工作人员）（5分）', scores.baseUse1),
        line('II 类人员（乡路长办工作人员、乡村道专管员、县道巡查人员）（5分）', scores.baseUse2),
      ],
    }],
  },
  { title: '巡查覆盖率部分 (60分)', score: receivedScore(scores.inspectScore), blocks: coverageBlocks(scores) },
  {
    ...line('事件上报部分 (10分)', scores.flow),
    columns: [line('日间事件上报（8分）', scores.flowDay), line('夜间事件上报（2分）', scores.flowNight)],
  },
  {
    ...line('事件处置部分 (10分)', scores.event),
    columns: [line('日间事件处置（8分）', scores.eventDay), line('夜间事件处置（2分）', scores.eventNight)],
  },
  line('桥梁得分 (10分)', scores.bridgeScore),
]
