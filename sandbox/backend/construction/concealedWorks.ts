/*
 * Keeps two linked registers, construction projects and the concealed works inspected on them, and
 * serves their lists and additions. A work points to its project by `constructId` and copies the
 * project's area, so area filters apply to works directly. The link is followed both ways: the
 * project list nests the works, and the works page attaches the project. Seeding works reads the
 * project rows, so those must not depend on works in turn.
 */
import { DAY } from '../clock.ts'
import { fail, having, ok, page, type Feature } from '../feature.ts'
import { during, inArea, inTurn, matching, photos, register, reported, seeds, siteAt } from './registers.ts'
import { builders, supervisors } from './shapes.ts'

/**
 * The client sends `code` when adding a project; rows store `name`.
 */
const types = [{ name: '新建', code: 'XJ' }, { name: '改建', code: 'GJ' }, { name: '大中修', code: 'DZX' }]
/**
 * The keys are stems for field names: `tender` yields `tenderUrls`, `tenderFiles` and
 * `tenderImages`. Renaming one changes all three.
 */
const papers = { tender: '招标文件.pdf', winning: '中标通知书.pdf', design: '施工图设计说明.docx', feasibility: '可行性研究报告.pdf' }
/**
 * Newest first, to match the percentages and dates that the seed pairs with them by position.
 */
const steps = ['面层施工完成，正在安装护栏和标志。', '基层铺筑过半，排水沟同步砌筑。', '完成清表及路基土石方。']
const concealed = [
  ['涵洞基础钢筋', '基础钢筋绑扎完成，间距和保护层厚度符合设计，同意浇筑。'],
  ['路基换填', '软基段换填碎石80厘米，分层压实，压实度检测合格。'],
  ['挡墙墙背排水', '反滤层和泄水管已按图设置，同意回填。'],
]

const projects = register('constructProjects', {
  seed: county => seeds(12, 25, (i, time) => {
    const { stretch, fields } = siteAt(county, i * 8 + 3, time - 60 * DAY)
    const [builder, supervisor] = [inTurn(county.people, i + 30), inTurn(county.people, i + 45)]
    // Where i % 4 is 3 the spread receives `false` and adds no papers. Progress depends on i % 3:
    // remainder 2 gives an empty list, and i = 1 gives 100, 45 and 10 percent, dated at `time` and
    // 20 and 40 days before it.
    return {
      ...fields, name: `${stretch}${inTurn(['改建', '安保', '危桥改造', '新建桥梁', '提级改造'], i)}工程`, typeName: inTurn(types, i).name, oneMapType: i % 5 + 1,
      employer: '云溪县交通运输局', contractor: inTurn(builders, i), conChargeName: builder.name, conChargePhone: builder.phone,
      supervisor: inTurn(supervisors, i), suChargeName: supervisor.name, suChargePhone: supervisor.phone, level: inTurn(['三级', '四级', '二级'], i),
      totalAmount: `${386 + i * 100}.57`, progressAmount: '120.0035', settleAmount: null, upMoney: 150,
      ...i % 4 < 3 && Object.fromEntries(Object.entries(papers).map(([key, name]) => [`${key}Urls`, `/construct/site${i}/${name};${photos(`site${i}/${key}`, 1)}`])),
      progressList: i % 3 === 2 ? [] : steps.map((content, back) => ({
        id: i * 10 + back, progress: [i % 3 ? 100 : 75, 45, 10][back], content, createTime: time - back * 20 * DAY, picUrls: photos(`site${i}/step${back}`, 2 - back),
      })),
    }
  }),
  // The lists of files already hold the pictures, which come a second time under their own keys.
  uploads: Object.fromEntries(Object.keys(papers).map(key => [`${key}Files`, `${key}Urls`])),
  // Turns the type code into its name, so "GJ" is kept as 改建 and an unknown code as null. The
  // progress list starts empty, not absent.
  complete: ({ typeCode }, call) => ({
    ...reported(call),
    ...Object.fromEntries(Object.keys(papers).map(key => [`${key}Images`, undefined])),
    typeName: types.find(({ code }) => code === typeCode)?.name ?? null,
    progressList: [],
  }),
})

const works = register('concealedWorks', {
  // The third project of every three has none.
  seed: ({ people }, world) => seeds(16, 3, (i, createTime) => {
    // Positions 0, 1, 3 and 4 stay in the choice; 2 and 5 drop out.
    const { id, areaid, areaName } = inTurn(projects.rowsOf(world).filter((_, n) => n % 3 !== 2), i)
    const [name, content] = inTurn(concealed, i)
    return { constructId: id, areaid, areaName, name, content, picUrls: photos(`concealed${i}`, 3 - i % 4), displayName: inTurn(people, i + 4).name, createTime }
  }),
  uploads: { files: 'picUrls' },
  // Needs an existing project, or taking its area apart would throw. The `addConcealment` handler
  // checks this before it calls `works.add`.
  complete({ constructId }, { world, user }) {
    const { areaid, areaName } = projects.find(world, constructId)!
    return { areaid, areaName, displayName: user.loginData.displayName, createTime: Date.now() }
  },
})

export default {
  'road-construct/getConstructTypes': () => ok(types),
  'road-construct/addConstruct': projects.add,
  'road-construct/getConstructList': ({ world, user }) => ok(inArea(world, projects.rowsOf(world), user.loginData.areaid)
    .map(project => ({ ...project, concealmentList: works.rowsOf(world).filter(({ constructId }) => constructId === project.id) }))),

  'road-construct/getConcealmentPage': ({ world, input }) => {
    // Narrowed by area and project, then by time and key word, and paged last, so that paging
    // works on the filtered rows.
    const chosen = matching(inArea(world, works.rowsOf(world), input.areaid), input, 'constructId')
    const rows = having(during(chosen, 'createTime', input.startTime, input.endTime), input.keyWord, 'name', 'content')
    return page(rows.map(work => ({ ...work, constructMesg: projects.find(world, work.constructId) })), input)
  },
  'road-construct/addConcealment': call => projects.find(call.world, call.body.constructId) ? works.add(call) : fail(500, '所属项目不存在'),
} satisfies Feature
