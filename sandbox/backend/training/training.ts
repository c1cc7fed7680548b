/*
 * Serves the training courses and keeps how far each user has got. Courses are shared by the whole
 * world, while progress sits in a table per user, keyed by course id; withProgress joins the two
 * for the list and the single course. The progress and complete requests both go through
 * keepProgress, and complete then decides whether enough was watched. Documents have no duration,
 * so they can be completed without a watched share.
 */
import { DAY, HOUR, startOfDay, timeText } from '../clock.ts'
import { fail, ok, page, type Answer, type Call, type Feature } from '../feature.ts'
import type { World } from '../world.ts'

interface Course {
  id: number; title: string; description: string; categoryName: string; priority: number; dataType: number
  videoFileName: string; videoFileUrl: string; durationSeconds: number; requiredPercent: number; allowSkip: string
  publisher: string; publishTime: string; dueDate: string | null
}
/**
 * completed is kept apart from the seconds, as a document is done at 0 seconds and a video may be
 * done before its end.
 */
interface Learned { watchedSeconds: number; completed: boolean }

const categories = ['路面养护', '桥隧养护', '作业安全', '政策法规'].map((name, at) => ({ id: at + 1, name, status: 'ENABLED' }))

/**
 * category is a position in categories, counted from 0, not an id: 2 means 作业安全, whose id is 3.
 */
function course(id: number, file: string, category: number, description: string, more: Partial<Course> = {}): Course {
  // The file name must hold exactly one dot: what stands before it is the title, what follows
  // decides between video and document.
  const [title, ending] = file.split('.')
  const video = ending === 'mp4'
  // more is spread last and so overrides these defaults. Course 1 is due 11 days after today's
  // start less one second, which is the end of the tenth day from now; courses with an id
  // divisible by 3 have no due date.
  return {
    id, title, description, categoryName: categories[category].name, priority: 1, dataType: video ? 1 : 2,
    videoFileName: file, videoFileUrl: `/training/${id}.${ending}`, durationSeconds: video ? 60 : 0, requiredPercent: 100, allowSkip: '否',
    publisher: '云溪县公路养护中心', publishTime: timeText(startOfDay() - id * 2 * DAY + 9 * HOUR),
    dueDate: id % 3 ? timeText(startOfDay() + (10 + id) * DAY - 1000) : null, ...more,
  }
}

const coursesOf = (world: World) => world.table('courses', () => [
  course(1, '养护作业区的布设与撤除.mp4', 2, '从警告区到终止区，锥桶和标志怎样摆、按什么顺序收。', { priority: 3 }),
  course(2, '沥青路面坑槽修补.mp4', 0, '划线、开槽、清理、涂油、填料、压实六个步骤。', { priority: 2, allowSkip: '是' }),
  course(3, '桥梁日常巡查要点.mp4', 1, '桥面、伸缩缝、栏杆和泄水孔各看什么。', { requiredPercent: 50 }),
  course(4, '汛期山区公路高边坡、临水临崖路段及漫水桥的巡查与应急处置.mp4', 2, '', { priority: 0, requiredPercent: 80 }),
  course(5, '水泥路面灌缝.mp4', 0, '清缝和灌缝的做法。', { allowSkip: '是' }),
  course(6, '农村公路养护管理办法.pdf', 3, '县、乡、村三级的养护责任和考核办法。', { priority: 2 }),
  course(7, '隧道巡查手册.docx', 1, ''),
  course(8, '路面病害分类对照表.xlsx', 0, '各类病害的名称、特征和处置时限。'),
])

/** Everybody begins with one video half watched, and one course of each kind done. */
const learnedBy = ({ world, user }: Call) => world.table<Record<number, Learned>>(`learned-${user.loginData.userId}`, () => ({
  4: { watchedSeconds: 21, completed: false }, 5: { watchedSeconds: 60, completed: true }, 8: { watchedSeconds: 0, completed: true },
}))

/**
 * A document's duration is 0, so it gets 0 instead of a division by zero. 21 of 60 seconds give
 * 35.
 */
const percentOf = ({ durationSeconds }: Course, seconds: number) => durationSeconds ? Math.round(seconds / durationSeconds * 100) : 0

function withProgress(call: Call, course: Course) {
  // A course the user has not touched has no entry; the defaults stand in for it, and reading does
  // not create one.
  const { watchedSeconds = 0, completed = false } = learnedBy(call)[course.id] ?? {}
  // A completed course shows 100 even if less was watched. status is 0 for not begun, 1 for begun
  // and 2 for completed.
  return {
    ...course, watchedSeconds, watchPercent: completed ? 100 : percentOf(course, watchedSeconds),
    completedFlag: Number(completed), status: completed ? 2 : Number(watchedSeconds > 0),
  }
}

const onCourse = (work: (course: Course, call: Call) => Answer) => (call: Call) => {
  // ids[0] is the part of the path that stands for "*". It is compared as text, so "01" does not
  // find course 1.
  const course = coursesOf(call.world).find(({ id }) => String(id) === call.ids[0])
  return course ? work(course, call) : fail(500, '课程不存在')
}

/** The furthest second only ever grows. */
function keepProgress(course: Course, call: Call) {
  // Creates the entry on first use inside the user's table, so changes to the object returned are
  // kept.
  const learned = learnedBy(call)[course.id] ??= { watchedSeconds: 0, completed: false }
  // After 21 seconds, a report of 15 leaves 21 and one of 90 is cut to the duration of 60. Input
  // that is not a number counts as 0, and a document stays at 0.
  learned.watchedSeconds = Math.min(course.durationSeconds, Math.max(learned.watchedSeconds, Number(call.input.watchedSeconds) || 0))
  return learned
}

export default {
  'road-pool/api/learning/categories': () => ok([...categories, { id: 5, name: '往年课程', status: 'DISABLED' }]),
  'road-pool/api/learning/videos/query': (call) => {
    // dataType is required, since a missing one becomes NaN and matches no course; category and
    // status may be left out.
    const { dataType, category, status } = call.input
    // The filter counts the states from 1, the rows from 0.
    return page(coursesOf(call.world).map(course => withProgress(call, course)).filter(row =>
      row.dataType === Number(dataType) && (!category || row.categoryName === category) && (!status || row.status === status - 1)), call.input)
  },
  'road-pool/api/learning/videos/*': onCourse((course, call) => ok(withProgress(call, course))),
  'road-pool/api/learning/videos/*/progress': onCourse((course, call) => {
    keepProgress(course, call)
    return ok()
  }),
  'road-pool/api/learning/videos/*/complete': onCourse((course, call) => {
    // The progress is kept before the check, so a refused completion still saves the seconds sent
    // with it.
    const learned = keepProgress(course, call)
    // Only videos have to reach their share: course 4 asks for 80 percent, which is 48 of its 60
    // seconds.
    if (course.dataType === 1 && percentOf(course, learned.watchedSeconds) < course.requiredPercent) return fail(500, '观看进度未达到要求')
    learned.completed = true
    return ok()
  }),
} satisfies Feature
