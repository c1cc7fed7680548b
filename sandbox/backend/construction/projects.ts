/*
 * Answers the requests about projects: the list, the details, saving, deleting and the option
 * lists. Handlers for one existing project go through `onProject`, which finds it in the shared
 * table or answers `gone`, so the inner handler can count on having one. Saving stores uploads
 * with `withFiles`, merges the form over what is there and renews `updateTime`, by which the list
 * is sorted and filtered.
 */
import { between } from '../clock.ts'
import { drop, fail, having, ok, page, put, type Call, type Feature } from '../feature.ts'
import { keepUploads } from '../files/files.ts'
import type { World } from '../world.ts'
import { projectOf, projectsIn, projectsOf, projectView } from './records.ts'
import { keyTypes, labels, typesOf, type Fields, type Project } from './shapes.ts'

const gone = fail(500, '项目不存在或已被删除')

/** A handler for the project that the request names: by `planId`, or else by `id`. */
export const onProject = (handle: (project: Project, call: Call) => ReturnType<typeof ok>) => (call: Call) => {
  const project = projectOf(call.world, call.input.planId ?? call.input.id)
  return project ? handle(project, call) : gone
}

/** What a form has sent, with the new files of each list stored and joined to the kept paths. */
export function withFiles(world: World, sent: Fields, lists: Record<string, string>) {
  // A copy, so that the request's body stays as it was sent.
  const fields = { ...sent }
  for (const [list, paths] of Object.entries(lists)) {
    const added = keepUploads(world, fields[list] as Parameters<typeof keepUploads>[1])
    // With `a.pdf` kept and `b.pdf` new the field becomes `a.pdf;b.pdf`; the filter avoids a stray
    // `;` when nothing was kept.
    if (added) fields[paths] = [fields[paths], added].filter(Boolean).join(';')
    // Without this the raw uploads would be saved in the record beside their paths.
    delete fields[list]
  }
  return fields
}

function saveProject(world: World, sent: Fields, old?: Project) {
  const fields = { ...old?.fields, ...withFiles(world, sent, { files: 'planUrl' }) }
  const { typeOne, typeTwo, areaid } = { ...old, ...sent }
  if (!fields.projectName || !areaid) return fail(500, '项目名称和行政区划不能为空')
  if (Number.isNaN(Number(typeTwo ?? 0))) return fail(500, '项目性质有误')
  const now = Date.now()
  const kind = { typeOne: Number(typeOne), typeTwo: Number(typeTwo) || null }
  // The order decides who wins: `createTime` and `reports` stand before `old`, so an edit keeps
  // its own, while the checked kind and `updateTime` stand after it.
  put(projectsOf(world), { createTime: now, reports: [], ...old, ...kind, areaid: Number(areaid), updateTime: now, fields })
  return ok(null, old ? '修改成功' : '添加成功')
}

const saveStage = (stage: 'early' | 'build', firstId: number, lists: Record<string, string>) => onProject((project, { world, body }) => {
  // The ids go last so that the form can't replace them: project 7 has 1007 for its early stage
  // and 2007 for its build stage.
  project[stage] = { ...project[stage], ...withFiles(world, body, lists), id: firstId + project.id, planId: project.id }
  project.updateTime = Date.now()
  return ok(null, '保存成功')
})

function listProjects({ world, input }: Call) {
  const matches = (row: Fields) => ['buildYear', 'isEnd', 'keynote', 'schedule', 'projectType'].every(key => !input[key] || String(row[key]) === String(input[key]))
  // The time filter and the sort run on the stored projects, since `projectView` adds no
  // `updateTime`; `matches` runs on the view, since `schedule` is worked out there. The end day is
  // stretched to 23:59:59 to take in its own changes.
  const rows = projectsIn(world, input)
    .filter(({ updateTime }) => between(updateTime, input.startTime, input.endTime && `${input.endTime} 23:59:59`))
    .sort((a, b) => b.updateTime - a.updateTime)
    .map((project): Fields => ({ ...projectView(world, project), lotList: undefined }))
    .filter(matches)
  return page(having(having(rows, input.keyWord, 'projectName'), input.keyWord01, 'projectName', 'buildUnit'), input)
}

export default {
  'road-construct/getProjectPage': listProjects,
  'road-construct/getProjectDetail': onProject((project, { world }) => ok(projectView(world, project))),
  'road-construct/addProject': ({ world, body }) => saveProject(world, body),
  'road-construct/updateProject': onProject((project, { world, body }) => saveProject(world, body, project)),
  'road-construct/deleteProject': onProject(({ id }, { world }) => ok(drop(projectsOf(world), [id]), '删除成功')),

  'road-construct/getProjectEarlyDetail': onProject(({ early }) => ok(early)),
  'road-construct/getProjectBuildDetail': onProject(({ build }) => ok(build)),
  'road-construct/updateProjectEarly': saveStage('early', 1000, { files1: 'early03', files2: 'early06', files3: 'early09' }),
  'road-construct/updateProjectBuild': saveStage('build', 2000, { files1: 'filesUrl1', files2: 'filesUrl2' }),

  'road-construct/getProjectTypeOptions': ({ input }) => ok(typesOf(input.typeOne, input.typeTwo)),
  'road-construct/getProjectStateOptions': () => ok(['计划', '前期', '在建', '完工', '超期'].map((name, i) => ({ name, states: i + 1 }))),
  'road-construct/getProjectLabelOptions': () => ok(labels),
  'road-construct/getKeynoteTypeList': () => ok(keyTypes),
} satisfies Feature
