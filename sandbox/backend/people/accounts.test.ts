import { expect, test } from 'vitest'
import { settings } from '@/settings'

const post = async (path: string, body: object) => (await fetch(settings.backend + path, { method: 'POST', body: JSON.stringify(body) })).json()
const login = (account: string, password = 'road-1234') => post('admin/login', { account, password })

test('an account is locked after several wrong passwords, and no other with it', async () => {
  const answers = []
  for (let i = 0; i < 5; i++) answers.push(await login('county-1', 'wrong'))
  expect(answers.map(({ code }) => code)).toEqual([400, 400, 400, 400, 400])
  expect([answers[3].desc, answers[4].desc]).toEqual(['账号或密码错误，还可尝试1次', '登录异常次数过高，请1分钟后再试'])
  expect((await login('county-1')).desc).toMatch('账号已冻结')
  expect((await login('county-3')).data).toMatchObject({ userAuthType: 3, level: 2, areaName: '云溪县', countyId: 990123, systemDomain: `${settings.backend}files` })
  expect((await login('province-1')).data).toMatchObject({ level: 0, countyId: null })
})

test('a host signs its users in by telephone number, with its secret only', async () => {
  const member = (await login('town-3')).data
  const secret = `$2a$10$${'x'.repeat(53)}`
  expect(await post('admin/login/vostrel', { account: member.mobile, clientId: 'varoro', clientSecret: '' })).toMatchObject({ code: 400 })
  expect((await post('admin/login/vostrel', { account: member.mobile, clientId: 'varoro', clientSecret: secret })).data).toMatchObject({ userId: member.userId, userAuthType: 3 })
  expect(await post('admin/login/vostrel', { account: 'stranger', clientId: 'varoro', clientSecret: secret })).toMatchObject({ code: 400, data: null })
})
