/*
 * Checks both versions of the personal page in a browser: which cards they show for which menus
 * and users, and what the buttons lead to. `answerNext` replaces a coming answer of the test
 * backend, and `menus` wraps entries in the tree that the page looks into. `playShell` and a faked
 * `plvApp` take the place of the hosts. Session and application mode are shared by the tests, so a
 * test that changes the mode has to care for those after it.
 */
import { describe, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { useApplication, useToken } from '@/core/session'
import { openPages } from '@/platform/pages'
import { answerNext, lastBody, openClient } from '@/testing/client'
import { says } from '@/testing/screen'
import { playShell } from '@/testing/shell'

/**
 * A text must match the whole name, so '设置' doesn't find '我的设置'; a pattern may match a part, as
 * for names followed by a version. The last match is taken because covered pages can stay in the
 * document below the open one.
 */
const button = (name: string | RegExp) => page.getByRole('button', { name, exact: typeof name === 'string' }).last()
const text = (content: string | RegExp) => page.getByText(content).last()
const top = () => openPages().at(-1)!
const tree = 'admin/menu/getUserMenuTree'
/**
 * The entries hang under 我的 in the app's base menu, two levels below the top of the tree.
 */
const menus = (...child: object[]) => ({ code: 200, data: [{ menuName: '系统基础菜单(app)', child: [{ menuName: '我的', child }] }] })
/**
 * One inner list per card, read from the page that is not covered; so [['甲', '-']] means one card
 * with two entries.
 */
const cards = () => [...document.querySelectorAll('.page:not(.covered) ul.card')].map(card => [...card.querySelectorAll('button')].map(entry => entry.textContent))

test('the older page offers the sign-in pages that the menus hold at their top', async () => {
  await openClient('county-3', '/pages/mine/Mine')
  await expect.element(text('云溪县 · 巡查员')).toBeVisible()
  expect(cards()).toEqual([['我的巡查']])
  // The two codes stand at different depths, one as text and one as a number. The page must still
  // find them and offer a single entry.
  useToken().loginData.menuTree = [{ child: [{ menuName: '组', child: [{ menuUrl: '102501' }] }, { menuUrl: 102502 }] }]
  await openClient('', '/pages/mine/Mine')
  expect(cards()).toEqual([['巡查管理']])
  await button('设置').click()
  await vi.waitFor(() => expect(top().route).toBe('pages/setting/Setting'))
})

describe('the newer page', () => {
  const open = (account = 'county-3') => openClient(account, '/pages/mine/MineApp')

  test('shows what a user with a block answers for; none of something is a dash', async () => {
    await open()
    await expect.element(text('990123-02')).toBeVisible()
    await expect.element(text(/^人员编码\s9901230102$/)).toBeVisible()
    const counters = [...document.querySelectorAll('.page:not(.covered) .grid li')].map(counter => counter.textContent)
    // The tunnels have no count and show a dash, while their unit and label stay.
    expect(counters).toEqual(['5座责任桥梁', '-座责任隧道', '9处责任边坡'])
  })

  test('everybody else has job and area; without a county the area stands alone', async () => {
    // Without an answer about the block the page has to fall back to job and area.
    await answerNext({ path: 'road-way/kvo/getMyInfo', drop: true, body: null })
    await open('province-1')
    await expect.element(text('主任-澜江省')).toBeVisible()
    await expect.element(text(/^所属区域\s澜江省$/)).toBeVisible()
    // Checked last, when the job is already on the screen, so the absence can't be a matter of a
    // page still loading.
    expect(text('责任路段').elements()).toHaveLength(0)
  })

  test('groups are cards, leaves one card, and the settings are behind the gear', async () => {
    await open()
    await expect.element(button('投诉电话')).toBeVisible()
    expect(cards()).toEqual([['我的巡查', '投诉电话', '关于']])
    await button('设置').click()
    await expect.element(page.getByRole('heading', { name: '我的设置' })).toBeVisible()
    expect(cards()).toEqual([['检查更新', '补丁更新', '异常处理']])

    // Two entries without children share one card, and an empty name is shown as a dash.
    await answerNext({ path: tree, body: menus({ menuName: '甲' }, { menuName: '' }) })
    await open()
    await expect.element(button('甲')).toBeVisible()
    expect(cards()).toEqual([['甲', '-']])
    await button('设置').click()
    // This tree holds no group of settings, yet the gear still opens the settings page, under a
    // plain title.
    await vi.waitFor(() => expect(top()).toEqual({ route: 'pages/setting/SettingApp', query: { title: '设置' } }))

    // The replacement serves one request, so pressing 重试 reaches the normal answer.
    await answerNext({ path: tree, drop: true })
    await open()
    await button('重试').click()
    await expect.element(button('关于')).toBeVisible()
    expect(button('重试').elements()).toHaveLength(0)
  })

  test('only one host checks faces and offers a document to sign', async () => {
    await open()
    await expect.element(button('关于')).toBeVisible()
    // Looked up after 关于 has appeared, since before that no entry would be there at all.
    expect(button('人脸核验').elements()).toHaveLength(0)

    // The mock reads this variable at each call, so assigning it later changes what the host
    // answers.
    let answer: object = { images: ['abc'] }
    const publicMethod = vi.fn((_params: object, ok: (answer: object) => void) => ok(answer))
    const showPDF = vi.fn()
    Object.assign(window, { plvApp: { link: { publicMethod }, showPDF } })
    // The mode must change before the page is opened again, because the page then shows the
    // entries of that host.
    useApplication().mode = 'plv'
    await open()
    await button('人脸核验').click()
    // The session holds no plv user yet, so the check fails before the host is called; that is why
    // the first recorded call further down already carries a name.
    await expect.element(text(/^检验异常:/)).toBeVisible()

    useToken().plvLoginData = { userInfo: { phone: '1', card: '990', name: '丁静雨', cardType: '111', country: 'CHN' } }
    await button('人脸核验').click()
    await says('头像保存成功')
    expect(publicMethod.mock.calls[0][0]).toMatchObject({ methodCode: 'faceCheck', cardNumber: '990', name: '丁静雨', userCardType: '111', userNationCode: 'CHN', actionNum: 1 })
    const saved = (await lastBody('fileUtil/save')).paramList[0]
    // 102 is the user's id and the 13 digits are the time in milliseconds. The pictures are passed
    // on as the list that the host gave.
    expect(saved).toEqual({ fileName: expect.stringMatching(/^102_\d{13}\.png$/), base64Code: ['abc'] })

    // A refusal by the server must show its own text behind the general one.
    await answerNext({ path: 'fileUtil/save', body: { code: 500, desc: '空间不足' } })
    await button('人脸核验').click()
    await says('头像保存失败:空间不足')
    answer = { images: [] }
    await button('人脸核验').click()
    await says('暂无图像')

    await button('文件签署').click()
    expect(showPDF).toHaveBeenCalledWith(expect.objectContaining({ isSign: true, fileName: '文件预览.pdf' }))
    // Puts host and mode back, so the next test doesn't start inside plv.
    delete (window as any).plvApp
    useApplication().mode = 'manual'
  })
})

test('update entries are known by name or code, show the version and start their check', async () => {
  await openClient('county-3', '/pages/mine/Mine')
  const { told } = playShell('androidh5', { GET_APP_VERSION: { versionName: '2.0.6' }, GET_APP_LOCAL_H5_VERSION: { versionName: '2.0.61' } })
  // The first entry has an unfamiliar name and is known by its code 'jcgx', the second has the
  // code 5 and is known by its name, and the third is neither.
  await answerNext({ path: tree, body: menus({ menuName: '新版本', menuUrl: 'jcgx' }, { menuName: '补丁更新', menuUrl: 5 }, { menuName: '其他' }) })
  await openClient('', '/pages/mine/MineApp')
  await expect.element(button(/新版本/)).toBeVisible()
  expect(cards()).toEqual([['新版本v2.0.6', '补丁更新v2.0.61', '其他']])
  for (const name of [/新版本/, /补丁更新/, /其他/]) await button(name).click()
  // One message of each kind: both update entries start their own check, and the plain entry is
  // reported as a menu click.
  expect([told('APP_CHECK_UPDATE'), told('H5_CHECK_UPDATE'), told('H5_HOME_MENU_CLICK')].map(list => list.length)).toEqual([1, 1, 1])
})
