import { fail, ok, open, type Feature } from '../feature.ts'
import { keepUploads } from '../files/files.ts'
import { peopleOf } from './people.ts'

/** Whom a host's code or token stands for: a member of the county's staff, or a stranger without an account. */
const accounts: Record<string, string> = { member: 'county-1', stranger: 'stranger' }
const unknown = () => fail(500, '用户不存在')

export default {
  'road-plv/gzc/getPelvanUserInfo': open(({ input, world }) => {
    if (input.code === 'broken') return ok({})
    const member = peopleOf(world).find(({ areaid, job }) => areaid === 990123 && job === '主任')!
    const user = { name: member.name, card: '990123199001010000', cardType: '111', country: 'CHN' }
    return accounts[input.code] ? ok({ userInfo: { ...user, phone: input.code === 'member' ? member.phone : '00000000000' } }) : unknown()
  }),

  // The trial token is known, but to nobody's name.
  'road-dvr/dvr/getUaaUserInfo': open(({ input }) => input.accessToken === 'trial' ? ok('') : accounts[input.accessToken] ? ok(accounts[input.accessToken]) : unknown()),

  'road-bralith/movrel/getIDPUserAttributes': open(({ input }) => accounts[input.token] ? ok(accounts[input.token]) : unknown()),

  // The plv host tells its face pictures as a list; the first one is kept.
  'fileUtil/save': ({ input, world }) => ok(keepUploads(world, input.paramList.map((upload: any) => ({ ...upload, base64Code: [upload.base64Code].flat()[0] })))),
} satisfies Feature
