/*
 * Makes the seed projects of the library for two classes of four natures each. `seedLibrary` runs
 * through class, nature and turn, and `libraryProject` derives the rest from the id and the turn.
 * The turn picks a stage, and the stage decides how much of a project exists: an early record from
 * stage 2, reports and a build record from stage 3, with one exception. Projects of neighbouring
 * counties are added last and then partly overwritten.
 */
import { DAY, dayText, timeText } from '../clock.ts'
import type { County } from '../world.ts'
import { builders, CONSTRUCTION, keyTypes, labels, MAINTENANCE, monthlyFields, naturesOf, supervisors, typesOf, type Project, type Report } from './shapes.ts'

/** How many projects each class and each nature has in the county. */
const counts = { [CONSTRUCTION]: [14, 9, 5, 7], [MAINTENANCE]: [7, 6, 5, 5] }
/** The stages in turn; the second project under construction has no report yet. */
const stages = [3, 1, 2, 4, 5, 3, 3]
/**
 * By nature, for construction projects; maintenance projects take their wording from `naturesOf`.
 */
const works = ['提升改造工程', '危桥改造工程', '隧道提质工程', '安全生命防护工程']
/**
 * Oldest first, while reports are newest first, hence the index `2 - back`. More than three shares
 * would run out of words.
 */
const progressWords = ['完成清表及路基土石方，涵洞基础已浇筑。', '基层铺筑过半，排水沟同步砌筑。', '面层施工完成，正在安装护栏和标志。']

const monthOf = (time: number) => dayText(time).slice(0, 7)

function earlyRecord(id: number, stage: number, budget: number, begun: number, { people }: County) {
  // Wraps at 60, so the county must have at least 60 people. `n` has to differ across all the unit
  // lists of a project: project 7 gets units 71, 72 and 73.
  const unit = (unitName: string, n: number) => ({ id: id * 10 + n, earlId: id + 1000, unitName, uerName: people[(id + n) % 60].name, userNum: people[(id + n) % 60].phone })
  const approval = (office: string) => `${office}〔${dayText(begun).slice(0, 4)}〕${id}号`
  // The three sums shrink to the budget: 820, 810 and 800 for a budget of 800.
  return {
    id: id + 1000, planId: id,
    early01: approval('云发改'), early02: String(budget + 20), early03: `/construct/${id}/可研批复.pdf`,
    early04: approval('云交初'), early05: String(budget + 10), early06: `/construct/${id}/概算书.xlsx`,
    early07: approval('云交施'), early08: String(budget), early09: `/construct/${id}/预算审核意见.docx`, early10: '12', early11: '公开招标',
    early12: monthOf(begun), early13: '2', unitList1: [unit(builders[id % 4], 1), unit(builders[(id + 1) % 4], 2)],
    early15: monthOf(begun), early14: '1', unitList2: [unit(supervisors[id % 2], 3)],
    carefulTime: null, lotNum: null, unitList3: [], early16: stage > 2 ? 1 : 2, earlNext: stage > 2 ? 1 : 2, early17: null,
  }
}

/** Three months of reports, the newest first; the budgets are whole hundreds, so the shares are exact. */
const reportsOf = (id: number, budget: number, shares: number[], { people }: County) => shares.map((share, back): Report => {
  // Steps of 31 days put no two reports of a project in the same calendar month.
  const createTime = Date.now() - (1 + id % 5 + back * 31) * DAY
  // A budget of 500 with a share of 35 gives 175, and from it 195 and 165 for the two fields next
  // to it.
  const done = budget * share / 100
  return {
    id: id * 10 + back, createTime, createMonth: `${monthOf(createTime).replace('-', '年')}月`, updateUserName: people[id % 12].name,
    schedule01: String(done), schedule02: String(share), schedule03: String(done + 20), schedule04: String(done - 10), schedule05: progressWords[2 - back],
  }
})

function libraryProject(id: number, typeOne: number, typeTwo: number, turn: number, county: County): Project {
  const builds = typeOne === CONSTRUCTION
  // Nature 2 takes a bridge and nature 3 a tunnel, by turn. Other natures, or a turn beyond the
  // end of the list, give undefined, and the project falls back to a road section.
  const structure = builds ? [undefined, county.bridges, county.tunnels][typeTwo - 1]?.[turn] : undefined
  const section = county.sections[id * 7 % county.sections.length]
  const { rdPathCode, rdPathName, townId } = structure ?? section
  const name = structure?.name ?? `${rdPathName}${section.startPosition}段`
  const stage = stages[turn % stages.length]
  // Projects from stage 3 on are at least 120 days old. Their oldest report lies at most 67 days
  // back (1 + 4 + 62), so it never comes before the project or its start of building 25 days
  // later.
  const createTime = Date.now() - (stage > 2 ? 120 + turn * 23 : 2 + turn * 19 + typeTwo * 9) * DAY
  const budget = 200 + id % 9 * 100
  const isBridge = builds && typeTwo === 2
  // No reports also means no build record below, so both conditions here decide that too.
  const reports = stage < 3 || turn === 5 ? [] : reportsOf(id, budget, stage === 4 ? [100, 70, 35] : [60, 35, 15], county)
  const finished = stage === 4 ? { flag: 1, time: timeText(Date.now() - DAY) } : { flag: 2, time: null }
  // The money parts add up to `money01`: a budget of 800 gives 400 + 200 + 220.5 = 820.5. In stage
  // 5 the planned end is already 12 days past; in the others it is 200 days ahead.
  return {
    id, typeOne, typeTwo, areaid: townId, createTime, updateTime: Date.now() - (turn * 3 + typeTwo) * DAY, reports,
    fields: {
      projectName: name + (builds ? works[typeTwo - 1] : `${naturesOf(typeOne)[typeTwo - 1]}工程`), rdPathName, rdPathCode,
      buildYear: dayText(createTime).slice(0, 4), planOne: '年度农村公路建设计划', buildUnit: turn % 2 ? '云溪县交通运输局' : '云溪县公路养护中心',
      projectType: typesOf(typeOne, typeTwo)[turn % 3], buildScale: isBridge ? String(36 + turn * 12) : (1.6 + turn * 0.4).toFixed(1),
      roadTech: isBridge ? '中桥' : '三级', superType: '县级监管类型', proLabel: labels[turn % 4],
      keynote: turn % 3 ? '否' : '是', putianType: keyTypes[turn % 2],
      money01: (budget + 20.5).toFixed(1), money02: String(budget / 2), money03: String(budget / 4), money04: (budget / 4 + 20.5).toFixed(1),
      planNext: stage > 1 ? 1 : 2, startPlan: timeText(createTime + 20 * DAY), endPlan: timeText(Date.now() + (stage === 5 ? -12 : 200) * DAY),
      planContent: '整治路基路面，完善排水、防护及交通安全设施。', monitorNum: turn % 4, planUrl: `/construct/${id}/项目计划书.pdf;/construct/${id}/资金安排表.xlsx`,
    },
    early: stage < 2 ? undefined : earlyRecord(id, stage, budget, createTime, county),
    build: !reports.length ? undefined : {
      id: id + 2000, planId: id, buildy01: monthOf(createTime + 25 * DAY), buildy02: 2, ...monthlyFields(reports[0]),
      buildy08: finished.flag, endTime: finished.time, buildy09: finished.flag, buildy10: finished.time, buildy11: 2, buildy12: null,
      filesUrl1: stage === 4 ? `/construct/${id}/交工验收报告.pdf` : null, filesUrl2: null,
    },
  }
}

/** Every class and nature in every stage, and a few projects of the neighbouring counties for those who see more than one. */
export function seedLibrary(county: County): Project[] {
  const projects: Project[] = []
  // The id is read before the push, so ids run from 1 without gaps. `push` returns the new length,
  // and one less is the index of the project just added.
  const add = (typeOne: number, typeTwo: number, turn: number) => projects[projects.push(libraryProject(projects.length + 1, typeOne, typeTwo, turn, county)) - 1]
  // This order fixes the ids. The first nature takes 1 to 14, so `projects[5]` is its turn 5,
  // which is in stage 3 and therefore has an early record to change.
  for (const typeOne of [CONSTRUCTION, MAINTENANCE]) {
    counts[typeOne].forEach((count, i) => { for (let turn = 0; turn < count; turn++) add(typeOne, i + 1, turn) })
  }
  // The sixth road project is being built without a budget.
  projects[5].early!.early08 = null

  county.areas.filter(({ level, areaid }) => level === 2 && areaid !== 990123).forEach(({ areaid, name }, i) => {
    // The first neighbour gets 8 projects, the next 6, then 4 and 2, and any further one none.
    for (let turn = 0; turn < 8 - 2 * i; turn++) {
      // `add` returns the very object in the list, so the changes here and below reach the result.
      // Turns 0, 3 and 6 are maintenance.
      const project = Object.assign(add(turn % 3 ? CONSTRUCTION : MAINTENANCE, turn % 4 + 1, turn), { areaid })
      const projectName = `${name}${naturesOf(project.typeOne)[turn % 4]}第${turn + 1}批项目`
      Object.assign(project.fields, { projectName, buildUnit: `${name}交通运输局`, rdPathName: null, rdPathCode: null })
    }
  })
  return projects
}
