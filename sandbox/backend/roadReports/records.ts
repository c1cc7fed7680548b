/*
 * Carries the rules that occasion photos and public reports share: seeding, rights, derived
 * fields, filtering and writing. A report is open with `dealStatus` 2 and resolved with 1, and
 * closing it out is the step from one to the other. `rightsOf` is used both for the flags shown in
 * a row and for the check before a write, so the two agree. `writesOf` works on whichever table it
 * is given and mixes in that table's further fields.
 */
import { areaWithin } from '../areas/areas.ts'
import { between, DAY, dayText, HOUR, readTime, timeText } from '../clock.ts'
import { drop, fail, having, ok, put, type Call, type Handler } from '../feature.ts'
import { keepUploads } from '../files/files.ts'
import { peopleOf } from '../people/people.ts'
import { fits, joined, missing, pictures, placeNumber, recordOf } from '../roadChiefs/common.ts'
import { grades } from '../roads/sections.ts'
import type { User, World } from '../world.ts'

/** What occasion photos and the public's reports have in common. */
export interface Report {
  /**
   * `position` holds the map coordinates, while `positionName` holds the place in words.
   */
  id: number; title: string; areaid: number; areaName: string; villName: string; positionName: string; position: string
  /**
   * `grade` is a code in one table and a name in the other, so compare it through `gradeFor`.
   * `rdPathPile` is kilometres as text.
   */
  pathName: string; pathCode: string; grade: number | string | null; rdPathPile: string; reworkDeline: string | null
  mobile: string; remark: string; picUrls: string; createUserId: number; createUserName: string; createTime: string; updateTime: string
  dealStatus: number; completed?: number; dealRemark?: string; dealTime?: string; dealUserName?: string
  dealPicUrls?: string; dealFile?: string; dealFileName?: string
}

export const gradeList = () => ok(grades.map(({ type, name }) => ({ type, name })))
/** By its code or its name. */
export const gradeFor = (grade: unknown) => grades.find(({ type, name }) => name === grade || String(type) === String(grade))

/** Title, description, and what was done about it. */
export type Problem = [title: string, remark: string, remedy: string]

/** Every third report is resolved; the second of each table has a pile whose metres can be read in two ways. */
export function seedReport(world: World, folder: string, id: number, i: number, [title, remark, remedy]: Problem): Report {
  // The folder name's length shifts the place: id 10 uses number 18 for 'occasion' and 16 for
  // 'public', so equal ids do not share one.
  const { section, position, mapAxis, metres } = placeNumber(world, id + folder.length)
  const county = (job: string) => peopleOf(world).find(person => person.areaid === 990123 && person.job === job)!
  const author = [county('主任'), county('巡查员'), peopleOf(world).find(({ areaid }) => areaid === section.townId)!, county('副主任')][i % 4]
  // Reports are 31 hours apart and the newest is two hours old. The first resolved one, i = 2, was
  // made 64 hours ago, so its resolution a day later still lies in the past.
  const made = Date.now() - i * 31 * HOUR - 2 * HOUR
  const resolved = i % 3 === 2
  const changed = timeText(resolved ? made + DAY : made)
  // False parts are dropped by `joined`, so only even rows get a video. An open report has none of
  // the fields about its resolution, because spreading false adds nothing.
  return {
    id, title: `${section.startPosition}段${title}`, remark, areaid: section.townId, areaName: section.townName,
    villName: i % 4 === 3 ? '' : `${section.startPosition}村`, positionName: position, position: mapAxis,
    pathName: section.rdPathName, pathCode: section.rdPathCode, grade: Number(section.type),
    rdPathPile: i === 1 ? '12.5' : (metres / 1000).toFixed(3), reworkDeline: i % 5 === 3 ? null : `${dayText(made + 3 * DAY)} 23:59:59`,
    mobile: `13000000${String(id).padStart(3, '0')}`, picUrls: joined(pictures(folder, id, i % 3 + 1), i % 2 === 0 && `/${folder}/${id}.mp4`),
    createUserId: author.id, createUserName: author.name, createTime: timeText(made), updateTime: changed, dealStatus: resolved ? 1 : 2,
    ...resolved && {
      completed: i === 8 ? 2 : 1, dealRemark: remedy, dealTime: changed, dealUserName: county('副主任').name,
      dealPicUrls: joined(pictures(`${folder}/done`, id, 2), i === 2 && `/${folder}/done/${id}.MOV`),
      dealFile: i % 2 ? '' : `/${folder}/files/${id}-1.pdf;/${folder}/files/${id}-2.docx`, dealFileName: i % 2 ? '' : '整改验收单.pdf;整改情况说明.docx',
    },
  }
}

/** Authors do everything with their own reports; administrators also delete those of others, and they and the office close them out. */
export function rightsOf(report: Report, { loginData }: User) {
  const role = Number(loginData.userAuthType)
  const own = report.createUserId === loginData.userId
  const admin = [1, 101, 102].includes(role)
  // 1 means allowed and 2 not allowed. A resolved report gives 2 for everyone, its author
  // included.
  const flag = (granted: boolean) => granted && report.dealStatus === 2 ? 1 : 2
  return { edit: flag(own), remove: flag(own || admin), closeOut: flag(own || admin || role === 7) }
}

/**
 * Without a readable deadline the time counts as infinite, so such a report is never overdue;
 * neither is a resolved one.
 */
const overdueStatus = ({ dealStatus, reworkDeline }: Report) => dealStatus === 2 && (readTime(reworkDeline) ?? Infinity) < Date.now() ? 1 : 2

/** What the server works out for every answer. */
export function derived(report: Report) {
  // The part after the point is filled up on the right as a decimal fraction: '12.5' gives
  // K12+500, '3.045' gives K3+045 and '12' gives K12+000. An empty pile gives an empty text.
  const [km, metres = ''] = report.rdPathPile.split('.')
  return { overdueStatus: overdueStatus(report), pathPileFormat: km ? `K${km}+${metres.padEnd(3, '0')}` : '' }
}

export function matching<T extends Report>(reports: T[], { world, input }: Call) {
  const within = areaWithin(world, input.areaid)
  // As soon as either end of the range is sent, reports without a resolution time drop out;
  // otherwise this test lets everything through.
  const dealtWith = ({ dealTime }: T) => !(input.dealStartTime || input.dealEndTime)
    || (!!dealTime && between(readTime(dealTime)!, input.dealStartTime, input.dealEndTime))
  // Overdue is worked out at the time of the request, not stored. Grades are compared as entries
  // of the list, so a code in the filter matches a name in the row.
  return having(reports, input.keyWord, 'title', 'pathName', 'pathCode', 'createUserName').filter(report => within.has(report.areaid)
    && fits(input.dealStatus, report.dealStatus) && fits(input.overdueStatus, overdueStatus(report)) && fits(input.userId, report.createUserId)
    && (!input.grade || gradeFor(input.grade) === gradeFor(report.grade))
    && between(readTime(report.createTime)!, input.startTime, input.endTime) && dealtWith(report))
}

/**
 * Starting values for a new report, spread before the form's fields; an update does not use them.
 */
const blank = { villName: '', pathName: '', pathCode: '', grade: null, rdPathPile: '', reworkDeline: null }
/**
 * The form keys that are copied as they come. Author, creation time and `dealStatus` are not among
 * them, so a form cannot set them this way.
 */
const formKeys = ['title', 'areaName', 'positionName', 'position', 'mobile', 'remark', ...Object.keys(blank)]

/** Adding, changing, deleting and closing out in one table. `own` takes that table's further fields from a form. */
export function writesOf<T extends Report>(tableOf: (world: World) => T[], own: (body: Call['body']) => Partial<T>) {
  // A key absent from the form is left out, so on an update the stored value survives, whereas a
  // null that is sent replaces it. `own` follows the common keys and can override them, as the
  // public table does with the grade.
  const fieldsOf = ({ world, body }: Call) => ({
    ...Object.fromEntries(formKeys.filter(key => key in body).map(key => [key, body[key]])), ...own(body),
    areaid: Number(body.areaid), picUrls: joined(body.picUrls, keepUploads(world, body.fileAndVedio)), updateTime: timeText(Date.now()),
  })
  // Wraps a change in the lookup and the check of one right, so the callbacks below can rely on an
  // existing report and a permitted user. The body may be a form with an id or a list whose first
  // element is the id.
  const granted = (right: keyof ReturnType<typeof rightsOf>, change: (report: T, call: Call) => unknown): Handler => (call) => {
    const report = recordOf(tableOf(call.world), Array.isArray(call.body) ? call.body[0] : call.body.id)
    if (!report) return missing()
    // Since a resolved report denies every right, its status is looked at to tell that case from a
    // user who lacks permission.
    if (rightsOf(report, call.user)[right] !== 1) return fail(403, report.dealStatus === 1 ? '该记录已解决' : '没有操作权限')
    change(report, call)
    return ok()
  }

  return {
    add(call: Call) {
      const { userId, displayName } = call.user.loginData
      const author = { createUserId: userId, createUserName: displayName, createTime: timeText(Date.now()) }
      // The author's fields and the open state come last, so neither the form nor `own` can
      // replace them.
      put(tableOf(call.world), { ...blank, ...fieldsOf(call), ...author, dealStatus: 2 })
      return ok()
    },
    update: granted('edit', (report, call) => Object.assign(report, fieldsOf(call))),
    remove: granted('remove', ({ id }, { world }) => drop(tableOf(world), [id])),
    closeOut: granted('closeOut', (report, { world, user, body }) => {
      // Entries without content are dropped first, and both paths and names are taken from the
      // remaining list, so they describe the same files.
      const files = ((body.dealFiles ?? []) as { fileName: string; base64Code?: string }[]).filter(file => file.base64Code)
      // Setting `dealStatus` to 1 also ends all further changes, because `rightsOf` then refuses
      // editing, deleting and a second closing. The resolution time is the form's, the update time
      // the server's.
      Object.assign(report, {
        dealStatus: 1, completed: Number(body.completed), dealRemark: body.dealRemark, dealTime: body.dealTime,
        dealUserName: user.loginData.displayName, updateTime: timeText(Date.now()), dealPicUrls: keepUploads(world, body.dealFileAndVedio),
        dealFile: keepUploads(world, files), dealFileName: files.map(file => file.fileName).join(';'),
      })
    }),
  }
}
