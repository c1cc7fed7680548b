/*
 * Keeps the register of key projects and serves its page, add, update and delete calls, plus the
 * list of library projects. The seed copies names, amounts and dates from library projects and
 * takes coordinates from a section of the same road. Copies are made once, at seeding, so the rows
 * stand on their own afterwards.
 */
import { DAY, timeText } from '../clock.ts'
import { having, ok, page, type Feature } from '../feature.ts'
import { inArea, inTurn, libraryIn, photos, register, seeds } from './registers.ts'
import { builders, keyTypes, supervisors } from './shapes.ts'

/**
 * Order matters twice: uploads are numbered by position, from `files01` for `projectPermit` to
 * `files06` for `trailerUrls`, and the seed leaves out entries from the end.
 */
const attachments = {
  projectPermit: '工程许可报告.pdf', instructions: '中标通知书.pdf', construction: '施工图.pdf',
  constructionPermit: '施工图批复.docx', supervisor: '监理合同.pdf', trailerUrls: '宣传片.mp4',
}

const keyProjects = register('keyProjects', {
  seed: ({ people, sections }, world) => seeds(13, 8, (i, time) => {
    // `early10` belongs to the early record, which library projects in the first stage lack. It is
    // required because the row's `buildYear` is taken from it.
    const project = inTurn(libraryIn(world, { areaid: 990123 }).filter(({ early10 }) => early10), i * 2)
    // Needs a project with a road code that some section carries. The library seed sets this code
    // to null for projects of neighbouring counties.
    const { line } = sections.find(({ rdPathCode }) => rdPathCode === project.rdPathCode)!
    // Joining points yields "lon,lat;lon,lat;lon,lat". An odd i leaves `rectifyTime` null, as for
    // a problem not yet put right. Attachments run from all six at i = 0 down to the first three
    // at i = 3.
    return {
      projectType: inTurn(keyTypes, i), areaid: project.areaid, areaName: project.areaName, belongYear: project.buildYear,
      abbreviation: `${project.rdPathCode}${project.projectType}`, projectValue: project.typeString, projectName: project.projectName, industry: '交通运输',
      content: project.planContent, buildYear: project.early10, investTotal: project.money01, completion: i % 4 ? '按计划推进' : '略有滞后',
      address: `云溪县${project.areaName}${project.rdPathName}`, mapAxis: String(line[0]), lon: line[0][0], lat: line[0][1], mapAxisTotal: line.slice(0, 3).join(';'),
      investPlan: project.early08, startTime: project.buildy01, progress: '年底前完成主体工程。',
      ownerUnit: project.buildUnit, ownerContact: `${people[i].name} ${people[i].phone}`, directUnit: '临澜市交通运输局', progressState: '已按期开工',
      currentProgress: project.buildy03, schedule: '下月完成面层，随后安装护栏。', problem: i % 2 ? '两处杆线尚未迁移。' : null, nextplan: '增加作业面，抢回雨季耽误的工期。',
      inspectPicUrls: photos(`key${i}/patrol`, 2), inspectProblem: '材料堆放占用路肩', inspectTime: timeText(time - 3 * DAY),
      eventPicUrls: photos(`key${i}/event`, 1), eventRemark: '已责令当日清理', eventTime: timeText(time - 2 * DAY),
      rectifyPicUrls: photos(`key${i}/done`, 1 - i % 2), rectifyTime: i % 2 ? null : timeText(time),
      designUnit: '澜江省交通规划设计院', buildUnit: inTurn(builders, i), superUnit: inTurn(supervisors, i),
      ...Object.fromEntries(Object.entries(attachments).slice(0, 6 - i % 4).map(([key, name]) => [key, `/construct/key${i}/${name}`])),
    }
  }),
  uploads: {
    picture01: 'inspectPicUrls', picture02: 'eventPicUrls', picture03: 'rectifyPicUrls',
    ...Object.fromEntries(Object.keys(attachments).map((key, i) => [`files0${i + 1}`, key])),
  },
})

/**
 * Key words are looked for in the project name, after the rows are narrowed to the area.
 */
export default {
  'road-construct/getKeynotePage': ({ world, input }) =>
    page(having(inArea(world, keyProjects.rowsOf(world), input.areaid), input.keyWord, 'projectName'), input),
  'road-construct/addKeynote': keyProjects.add,
  'road-construct/updateKeynote': keyProjects.update,
  'road-construct/deleteKeynote': keyProjects.remove,
  'road-construct/getKeynoteProjectList': ({ world, input }) => ok(libraryIn(world, input)),
} satisfies Feature
