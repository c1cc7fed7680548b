/*
 * Keeps the safety checks of construction projects in a table made by `register`, which does the
 * merging, saving and deleting. Particular to it are the seed, drawn from the library's projects,
 * and `complete`, which turns the form's values into those that the list reads. The page starts
 * from the area of the user's login, not from one in the query, and narrows that down by codes,
 * day and project name.
 */
import { DAY, dayText } from '../clock.ts'
import { having, ok, page, type Feature } from '../feature.ts'
import { projectOf } from './records.ts'
import { during, inArea, inTurn, libraryIn, matching, photos, register, seeds } from './registers.ts'
import { CONSTRUCTION, naturesOf, supervisionCode, supervisionKinds } from './shapes.ts'

const problems = ['基层压实度不足，局部松散', '临边防护缺失', '混凝土养护不到位', '施工便道未设警示标志']

/**
 * On saving, a `code13` of 1 becomes 是, 2 becomes 否 and anything else null. A known kind such as
 * 指导服务 gives `superviseType` 2 and keeps its text; an unknown one leaves both fields null.
 */
const checks = register('safetyChecks', {
  seed: (_, world) => seeds(15, 4, (i, time) => {
    const project = inTurn(libraryIn(world, { areaid: 990123 }), i * 4)
    // Places 1, 4, 7 and so on are still open: they get no `code16` and, with a photo count of 0,
    // no paths in `code17`.
    const rectified = i % 3 !== 1
    return {
      areaid: project.areaid, areaName: project.areaName, projectValue: project.typeString, code2: project.projectName, planId: project.id,
      oneMapType: project.projectType, code11: 2 - (i + 1) % 2, code12: inTurn(problems, i), code3: '实体质量总体可控', code4: '安全交底已落实',
      code5: '试验报告齐全', code6: i % 2 ? '班前教育记录不全' : null, code13: rectified ? '是' : '否', code14: dayText(time - DAY),
      superviseType: (i + 1) % 3 + 1, superviseTypeStr: inTurn(supervisionKinds, i + 1), address: `云溪县${project.areaName}${project.rdPathName}`,
      code15: photos(`check${i}/found`, 2), code16: rectified ? dayText(time) : null, code17: photos(`check${i}/done`, rectified ? 1 : 0),
    }
  }),
  uploads: { code15PicList: 'code15', code17PicList: 'code17' },
  // The form sends the kind of supervision as a text and the rectification as a code; the list reads them the other way round.
  complete: ({ planId, code13, superviseType }, { world }) => ({
    oneMapType: projectOf(world, planId)?.fields.projectType ?? null,
    code13: ['是', '否'][Number(code13) - 1] ?? null,
    superviseType: supervisionCode(superviseType),
    superviseTypeStr: supervisionCode(superviseType) && superviseType,
  }),
})

export default {
  'road-construct/getSafetyCheckPage': ({ world, input, user }) => {
    const rows = matching(inArea(world, checks.rowsOf(world), user.loginData.areaid), input, 'code11', 'superviseType')
    return page(having(during(rows, 'code14', input.startTime, input.endTime), input.keyWord, 'code2'), input)
  },
  'road-construct/addSafetyCheck': checks.add,
  'road-construct/updateSafetyCheck': checks.update,
  'road-construct/deleteSafetyCheck': checks.remove,
  'road-construct/getProjectNatures': () => ok(naturesOf(CONSTRUCTION).map((typeTwoName, i) => ({ typeTwo: i + 1, typeTwoName }))),
  'road-construct/getProjectsByNature': ({ world, input }) => ok(libraryIn(world, input).map(({ id, projectName }) => ({ id, projectName }))),
} satisfies Feature
