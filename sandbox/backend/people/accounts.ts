import { randomUUID } from 'node:crypto'
import { areasOf } from '../areas/areas.ts'
import { fail, ok, open, type Call, type Feature } from '../feature.ts'
import { invented, officesOf, peopleOf, type Person } from './people.ts'
import type { World } from '../world.ts'

/** The password of every account: `<province|city|county|town|village>-<userAuthType>`, as in `county-3`. */
export const PASSWORD = 'road-1234'

/** Every account also exists with this in front: the same person, in the province of the VL edition. */
const VL = /^vl-/
const VL_PROVINCE = 991
export const isVlEdition = ({ provPrefix }: Record<string, any>) => provPrefix === VL_PROVINCE

const levels = ['province', 'city', 'county', 'town', 'village']
/** The area that the accounts of each level belong to. */
const homes = [990000, 990100, 990123, 990123101, 990123101200]

const roles: Record<number, string> = {
  1: '系统管理员', 101: '业务管理员', 102: '数据管理员', 2: '普通用户', 3: '巡查员', 4: '乡镇路长办公室', 5: '公路养护所', 6: '公路执法局',
  7: '路长办公室', 8: '运管所', 9: '日报查询', 10: '养护公司', 11: '村路长', 12: '路长办主任', 13: '路长办副主任', 14: '路长办常务副主任',
  15: '市级统计管理员', 20: '省级厅管理员', 21: '省级统计管理员', 22: '公路分局', 23: '省局检查', 24: '现场专家', 25: '市场专家', 26: '市场主体', 42: '设备管理员',
}
/** Roles held by somebody who stands in the address book; everybody else who signs in is a user without a desk there. */
const jobs: Record<string, string> = {
  'province-1': '主任', 'city-1': '主任', 'county-1': '主任', 'town-1': '主任',
  'province-3': '科员', 'city-3': '科员', 'county-3': '巡查员', 'town-3': '巡查员', 'village-3': '巡查员',
  'province-7': '副主任', 'city-7': '副主任', 'county-7': '副主任', 'town-4': '副主任',
  'county-10': '养护员', 'town-10': '养护员', 'village-10': '养护员', 'village-11': '村路长',
}

/** Accounts that are refused at once, with what the backend says then. */
const refused: Record<string, string> = {
  frozen: '账号已冻结，请联系管理员',
  expired: '1401：账号登录信息已失效，请重新登录',
  disabled: '1402：账号已停用，请重新登录',
}

interface Menus { menuTree?: (loginData: Record<string, any>, world: World) => unknown[] }
/** The feature of the menus gives each user's first menu tree. */
const menus = () => Object.values(import.meta.glob<Menus>('../menus/menus.ts', { eager: true }))[0]

/** The account of a person who came through a host: known there by telephone number, or by the area and three letters. */
function hostAccount(account: string, world: World) {
  const person = peopleOf(world).find(({ phone }) => phone === account)
  if (person) return { areaid: person.areaid, role: person.job === '巡查员' ? 3 : person.job === '养护员' ? 10 : 1, person }
  const [, areaid] = /^(\d{6})[a-z]{2,3}$/i.exec(account) ?? []
  return areaid ? { areaid: Number(areaid), role: 1 } : null
}

function namedAccount(account: string, world: World) {
  const [, name, code] = /^([a-z]+)-(\d+)$/.exec(account) ?? []
  const level = levels.indexOf(name)
  if (level < 0) return null
  const people = peopleOf(world)
  return { areaid: homes[level], role: Number(code), person: people.find(person => person.areaid === homes[level] && person.job === jobs[account]) }
}

/** The record of the signed-in user, without a session yet; null for an account that doesn't exist. */
export function loginDataOf(account: string, world: World, backend: string) {
  const plain = account.replace(VL, '')
  const found: { areaid: number; role: number; person?: Person } | null = namedAccount(plain, world) ?? hostAccount(plain, world)
  const areas = areasOf(world)
  const area = found && areas.find(({ areaid }) => areaid === found.areaid)
  if (!found || !area) return null
  const ownId = (area.level + 1) * 1000000 + found.role
  const person = found.person ?? { id: ownId, ...invented(ownId), job: roles[found.role] ?? '普通用户', officeId: 0, phone: invented(ownId).phone }
  const office = officesOf(world).find(({ id }) => id === person.officeId) ?? officesOf(world).find(({ areaid }) => areaid === area.areaid)
  const county = area.level < 2 ? undefined : areas.find(({ areaid }) => areaid === Number(String(area.areaid).slice(0, 6)))
  return {
    userId: person.id, account, displayName: person.name, nickName: person.name, mobile: person.phone, job: person.job,
    userAuthType: found.role, userAuthTypeName: roles[found.role] ?? '普通用户',
    level: area.level, areaid: area.areaid, areaName: area.name, countyId: county?.areaid ?? null, countyName: county?.name ?? null,
    provPrefix: VL.test(account) ? VL_PROVINCE : 990, systemDomain: `${backend}files`,
    intellDictIds: ({ 3: '5', 10: '33' } as Record<number, string>)[found.role] ?? '',
    deptId: office?.id ?? null, deptName: office?.name ?? '',
  }
}

function signIn({ world, backend }: Call, account: string) {
  const known = loginDataOf(account, world, backend)
  if (!known) return fail(400, '账号不存在')
  const loginData: Record<string, any> = { ...known, authKey: randomUUID(), sessionId: randomUUID() }
  loginData.menuTree = menus()?.menuTree?.(loginData, world) ?? []
  world.sessions.set(loginData.authKey, { account, loginData })
  return ok(loginData, '登录成功')
}

const TRIES = 5
const LOCKED_FOR = 60_000

export default {
  'admin/login': open((call) => {
    const { account, password } = call.input
    if (refused[account]) return fail(400, refused[account])
    const locks = call.world.table<Record<string, { tries: number; until: number }>>('locks', () => ({}))
    const lock = locks[account] ??= { tries: 0, until: 0 }
    const left = Math.ceil((lock.until - Date.now()) / 1000)
    if (left > 0) return fail(400, `账号已冻结，请${left}秒后再试`)
    if (password === PASSWORD && loginDataOf(account, call.world, call.backend)) {
      delete locks[account]
      return signIn(call, account)
    }
    if (++lock.tries < TRIES) return fail(400, `账号或密码错误，还可尝试${TRIES - lock.tries}次`)
    locks[account] = { tries: 0, until: Date.now() + LOCKED_FOR }
    return fail(400, '登录异常次数过高，请1分钟后再试')
  }),

  // A host has checked who the user is; it proves itself with its own secret.
  'admin/login/vostrel': open((call) => {
    const { account, clientId, clientSecret } = call.input
    if (clientId !== 'varoro' || !/^\$2a\$10\$.{53}$/.test(clientSecret ?? '')) return fail(400, '客户端认证失败')
    return signIn(call, String(account ?? ''))
  }),
} satisfies Feature
