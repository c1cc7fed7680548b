/*
 * Serves the monthly progress reports of projects: the latest one, adding one, and a page across
 * projects. Reports live inside their project, newest first, and adding one also updates the
 * project's time and its build record. `reportView` joins a report with its project's id and name
 * for the client.
 */
import { between, readTime, timeText } from '../clock.ts'
import { fail, having, ok, page, type Feature } from '../feature.ts'
import { onProject } from './projects.ts'
import { projectsIn, projectsOf, stageOf } from './records.ts'
import { monthlyFields, naturesOf, type Project, type Report } from './shapes.ts'

const reportView = ({ id, fields }: Project, report: Report) =>
  ({ ...report, planId: id, projectName: fields.projectName, createTimeStr: timeText(report.createTime) })

export default {
  'road-construct/getLastProgress': onProject((project, { input }) => {
    // Without a time the newest report is found. With one, the comparison is strict, so a report's
    // own time leads to the one before it.
    const before = readTime(input.createTime) ?? Infinity
    const report = project.reports.find(({ createTime }) => createTime < before)
    return ok(report && reportView(project, report))
  }),

  'road-construct/addProgressReport': onProject((project, { world, body, user }) => {
    if (stageOf(project) !== 3) return fail(500, '只有在建项目可以上报进度')
    // Ids are unique across projects; the 0 makes the first one 1 when there are no reports.
    const id = Math.max(0, ...projectsOf(world).flatMap(({ reports }) => reports.map(report => report.id))) + 1
    project.updateTime = Date.now()
    // The body is spread first, so the client cannot set the id, time or name. Putting the report
    // in front keeps the order that `getLastProgress` relies on.
    project.reports.unshift({ ...body, id, createTime: project.updateTime, updateUserName: user.loginData.displayName })
    // Defaults come first, then what the build record already holds, then the new month's values.
    // A first report thus creates the record, and later ones keep its id.
    project.build = { id: 2000 + project.id, planId: project.id, ...project.build, ...monthlyFields(body) }
    return ok(null, '上报成功')
  }),

  'road-construct/getProgressPage': ({ world, input }) => {
    // The end is a day, so its last second is added to include it; an empty one stays empty and
    // sets no limit. Months are compared as times, so "2026年03月" matches "2026-03".
    const rows = projectsIn(world, input)
      .flatMap(project => project.reports.map(report => reportView(project, report)))
      .filter(({ createTime }) => between(createTime, input.startTime, input.endTime && `${input.endTime} 23:59:59`))
      .filter(({ createMonth }) => !input.createMonth || readTime(createMonth) === readTime(input.createMonth))
      .sort((a, b) => b.createTime - a.createTime)
    return page(having(rows, input.keyWord, 'projectName'), input)
  },

  'road-construct/getProjectNatureOptions': ({ input }) => ok(naturesOf(input.typeOne).map((name, i) => ({ name, typeTwo: i + 1 }))),
} satisfies Feature
