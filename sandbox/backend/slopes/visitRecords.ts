/*
 * Makes up the history of weekly slope visits from the slope archive. timesOf decides when a slope
 * was visited, newest first, and visitsOf gives each time a patroller, a finding, a position and
 * media. The position in that list matters: index 0 is the latest visit, and the findings and ids
 * are derived from it.
 */
import { DAY, HOUR, startOfDay } from '../clock.ts'
import { peopleOf } from '../people/people.ts'
import type { World } from '../world.ts'
import { archivesOf, type Archive } from './archiveRecords.ts'

export interface Visit {
  id: number; subCode: string; submersibleType: string; belongTown?: string; mapAxis?: string
  localName: string | null; localAxis: string | null; subStatus: string; picUrl: string; videoUrl: string; remark: string
  userId: number; adminUserName: string; time: number
}

const remarks: Record<string, string> = {
  安全: '坡面完好，排水畅通，未见异常。', 隐患: '坡脚有少量落石，截水沟局部堵塞，已设警示锥。', 公路通阻: '坡面溜方约30立方米，占半幅路面，已通知抢通。',
}

/** The last Monday at midnight. The first day of the clock was a Thursday. */
function mondayOf(time: number) {
  const today = startOfDay(time)
  // Rounding takes out the time zone's offset from the day number. Day 0, a Thursday, goes back (0
  // + 3) % 7 = 3 days to Monday; day 4, a Monday, goes back 0.
  return today - (Math.round(today / DAY) + 3) % 7 * DAY
}

/** Every third slope has had this week's visit; most had theirs in the five weeks before, and a few never had one. */
function timesOf({ id }: Archive) {
  if (id % 13 === 4) return []
  const now = Date.now()
  const monday = mondayOf(now)
  // Visits fall on Monday to Friday from 8:30 on. Id 7 gives Wednesday, 4291 seconds after 8:30,
  // which is 9:41:31.
  const inWeek = (start: number) => start + id % 5 * DAY + 8.5 * HOUR + id * 613_000
  // One or two of the five weeks are skipped: for id 6 it is week 2, as 6 + 2 is divisible by 4.
  const earlier = [1, 2, 3, 4, 5].filter(back => (id + back) % 4).map(back => inWeek(monday - back * 7 * DAY))
  // If this week's planned time is still ahead, the visit moves to a share of the time passed
  // since Monday: 18% for id 9. Ids up to 50 keep it from lying in the future.
  return id % 3 ? earlier : [inWeek(monday) < now ? inWeek(monday) : Math.floor(monday + (now - monday) * id / 50), ...earlier]
}

export const visitsOf = (world: World) => world.table('slopeVisits', () => archivesOf(world).flatMap((slope) => {
  const { id, subCode, submersibleType, slopeAxis, areaName, townName, villageName, code014 } = slope
  // The slope's unitCode is the county's area id as text, so it is converted before comparing.
  const patrollers = peopleOf(world).filter(({ job, areaid }) => job === '巡查员' && [slope.townId, Number(slope.unitCode)].includes(areaid))
  const [longitude, latitude] = slopeAxis.split(',').map(Number)
  return timesOf(slope).map((time, i): Visit => {
    const { id: userId, name: adminUserName } = patrollers[(id + i) % patrollers.length]
    // For 不稳定 the visits read, from the newest, 隐患, 公路通阻, 隐患, 安全. For 欠稳定 even indexes give 隐患 and
    // odd ones 安全.
    const subStatus = code014 === '不稳定' && i === 1 ? '公路通阻' : /[不欠]稳定/.test(code014) && i % 2 === 0 ? '隐患' : '安全'
    // Now and then a phone had no position.
    const located = (id + i) % 17 !== 0
    // A slope has at most six visits, so the last digit of the id suffices: slope 12 has ids from
    // 120 to 125 at most.
    return {
      id: id * 10 + i, subCode, submersibleType, mapAxis: slopeAxis, belongTown: [areaName, townName, villageName].filter(Boolean).join(' '),
      localName: located ? `${areaName}${townName}${slope.rdPathName}` : null,
      localAxis: located ? `${(longitude + 0.0016).toFixed(6)},${(latitude - 0.0009).toFixed(6)}` : null,
      subStatus, remark: remarks[subStatus], userId, adminUserName, time,
      picUrl: `/slopes/${id}/visit-${i}.jpg`, videoUrl: subStatus === '安全' ? '' : `/slopes/${id}/visit-${i}.mp4`,
    }
  })
}))
