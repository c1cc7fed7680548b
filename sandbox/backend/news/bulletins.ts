/*
 * Holds the record, the seeds and the request handlers that several kinds of bulletin share. A
 * handler for one bulletin finds it among those the user's area may see, and a change then also
 * needs that area to own it. Adding and updating meet in `save`. The caller supplies the table and
 * may hook in through `Extras` to widen what is read or to follow up a change.
 */
import { between, HOUR } from '../clock.ts'
import { drop, fail, having, ok, page, put, type Answer, type Call } from '../feature.ts'
import { loginDataOf } from '../people/accounts.ts'
import type { World } from '../world.ts'

const PUBLISHED = 1
const COUNTY_LEVEL = 2

/** A news item or a notice. */
export interface Bulletin {
  id: number
  title: string
  level: number
  url: string
  content: string
  /**
   * 1 is published; with any other value only the bulletin's own area sees it.
   */
  status: number
  account: string
  areaid: number
  areaName: string
  createUserId: number
  createTime: number
}

export type BulletinSeed = Pick<Bulletin, 'title' | 'level'> & Partial<Bulletin> & { hoursAgo: number; /** Whose it is; `county-1`'s without it. */ by?: string }

export const seedBulletins = (world: World, seeds: BulletinSeed[]) => seeds.map(({ hoursAgo, by = 'county-1', ...seed }, i): Bulletin => {
  // `by` must be a known login, since a missing one would throw here. It settles the area and the
  // user id; an `account` in the seed, spread last, replaces only the account.
  const { areaid, areaName, userId } = loginDataOf(by, world, '')!
  return {
    id: i + 1, url: '', content: `${seed.title}。请各养护站和巡查员知悉，并按要求落实。`, status: PUBLISHED,
    account: by, areaid, areaName, createUserId: userId, createTime: Date.now() - hoursAgo * HOUR, ...seed,
  }
})

/**
 * Fields from `row` and `detail` win over those of the same name in the bulletin; `saved` and
 * `removed` run once the table has changed.
 */
interface Extras {
  row?: (world: World, bulletin: Bulletin) => object
  detail?: (world: World, bulletin: Bulletin) => object
  saved?: (call: Call, bulletin: Bulletin) => void
  removed?: (world: World, bulletin: Bulletin) => void
}

export const manages = ({ user }: Call, bulletin: Bulletin) => bulletin.areaid === user.loginData.areaid

/** The handlers that news and notices have alike. An area manages its own bulletins, and sees of the others what is published. */
export function bulletinHandlers(tableOf: (world: World) => Bulletin[], extras: Extras = {}) {
  const visible = (call: Call) => tableOf(call.world).filter(bulletin => manages(call, bulletin) || bulletin.status === PUBLISHED)
  const view = (call: Call, bulletin: Bulletin, more: Extras['row']) =>
    ({ ...bulletin, checkStatus: manages(call, bulletin) ? 1 : 0, ...more?.(call.world, bulletin) })

  type OnBulletin = (bulletin: Bulletin, call: Call) => Answer
  const found = (act: OnBulletin) => (call: Call) => {
    const bulletin = visible(call).find(({ id }) => id === Number(call.input.id))
    return bulletin ? act(bulletin, call) : fail(500, '内容不存在或已停止发布')
  }
  // `found` looks first: another area's published bulletin leads to this refusal, while its
  // unpublished one counts as missing.
  const managed = (act: OnBulletin) => found((bulletin, call) => manages(call, bulletin) ? act(bulletin, call) : fail(500, '没有操作权限'))

  // Adding passes owner, time and status in `fixed`, updating just the id, so an edit hands on no
  // new owner, time or status.
  function save(call: Call, fixed: Partial<Bulletin>) {
    const { title, level, url = '', content } = call.body
    if (!title || !content) return fail(500, '标题和内容不能为空')
    const bulletin = put(tableOf(call.world), { ...fixed, title, level, url, content })
    extras.saved?.(call, bulletin)
    return ok()
  }

  return {
    list(call: Call) {
      const { title, startCreatTime, endCreatTime } = call.input
      const rows = having(visible(call), title, 'title').filter(({ createTime }) => between(createTime, startCreatTime, endCreatTime))
      return page(rows.map(bulletin => view(call, bulletin, extras.row)), call.input)
    },
    detail: found((bulletin, call) => ok(view(call, bulletin, extras.detail))),
    add(call: Call) {
      const { level, account, areaid, areaName, userId } = call.user.loginData
      // This is the level of the login, not of the bulletin: 2 may add, 3 may not.
      if (level > COUNTY_LEVEL) return fail(500, '没有操作权限')
      return save(call, { status: PUBLISHED, account, areaid, areaName, createUserId: userId, createTime: Date.now() })
    },
    update: managed(({ id }, call) => save(call, { id })),
    changeStatus: managed((bulletin, { body }) => {
      bulletin.status = Number(body.status)
      return ok()
    }),
    remove: managed((bulletin, { world }) => {
      drop(tableOf(world), [bulletin.id])
      extras.removed?.(world, bulletin)
      return ok()
    }),
  }
}
