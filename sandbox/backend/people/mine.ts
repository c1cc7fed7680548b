import { ok, type Feature } from '../feature.ts'

/** Patrollers and maintenance companies answer for a responsibility block, everybody else only has a staff code. */
export default {
  'road-way/kvo/getMyInfo': ({ user }) => {
    const { userId, userAuthType, areaid } = user.loginData
    const own = { grid: [3, 10].includes(userAuthType), workCode: `9901230${userId}` }
    return ok(own.grid ? { ...own, gridCode: `${areaid}-02`, sectionCount: 12, sectionCountDistanceFormat: '38.6', bridgeCount: 5, tunnelCount: 0, slopeCount: 9 } : own)
  },
} satisfies Feature
