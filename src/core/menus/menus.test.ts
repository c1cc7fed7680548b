/*
 * Checks the menu lists from two sides. The first group builds the home grid from workbench groups
 * and follows it through the device cache, where an earlier build or save decides what the next
 * build gives. The second group starts from the menu tree of a login, looks at the routes, names
 * and pictures its entries get, and saves and restores a grid for that user. Within a test the
 * order of calls matters, as later expectations rest on what earlier calls stored.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it } from 'vitest'
import { useApplication, useToken } from '@/core/session'
import { addRoutes } from '@/platform/pages'
import { storage } from '@/platform/storage'
import { buildHomeMenu, flattenMenus, getHomeMenuList, getMenuIconUrl, readAllMenu, readHomeMenu, restoreHomeMenu, saveEditedHomeMenu, saveHomeMenu, type MenuNode } from '.'

const names = (list: MenuNode[] | undefined) => list?.map(node => node.menuName)
/** A workbench group with one section. */
const tree = (...entries: MenuNode[]): MenuNode[] => [{ id: 'g', menuName: 'group', child: [{ id: 's', menuName: 'section', child: entries }] }]
const entry = (id: number | undefined, menuName: string, appSort?: unknown) => ({ id, menuName, appSort } as MenuNode)

// Grids and the edited mark would carry over to the next test through storage, and the login
// through Pinia's stores.
beforeEach(() => {
  localStorage.clear()
  setActivePinia(createPinia())
})

describe('the home grid', () => {
  // The places are 10, 2, none, blank, 2 and a word. Only a, b and e have a usable number; '10'
  // must sort as a number, after 2, and b stays before e because equal places keep their order.
  const groups = tree(entry(1, 'a', '10'), entry(2, 'b', 2), entry(3, 'c'), entry(4, 'd', ' '), entry(5, 'e', 2), entry(6, 'f', 'x'))

  it('holds what has a place on it, by number, and groups with a place too', async () => {
    expect(names(await buildHomeMenu(groups))).toEqual(['b', 'e', 'a'])
    expect(names(readHomeMenu())).toEqual(['b', 'e', 'a'])
    expect(names(readAllMenu())).toEqual(['group'])
    // The folder has a place, so it stands beside its own entry; the group and section around it
    // have none and vanish. A null entry is skipped, and an empty child list makes no group.
    const folder = { ...entry(7, 'folder', 1), child: [entry(8, 'inside')] }
    expect(names(flattenMenus(tree(folder, null as any, { ...entry(9, 'bare'), child: [] })))).toEqual(['folder', 'inside', 'bare'])
    expect(await buildHomeMenu([])).toEqual([])
    expect(readHomeMenu()).toEqual([])
  })

  it('keeps the order that the user gave it, with fresh names, without what has gone', async () => {
    // The entries get edit numbers 1 to 4. The build drops 99, and the remaining three are
    // numbered anew without a gap.
    saveEditedHomeMenu([entry(3, 'c'), entry(1, 'a'), entry(99, 'gone'), entry(2, 'old name')])
    const grid = await buildHomeMenu(groups)
    expect(names(grid)).toEqual(['c', 'a', 'b'])
    expect(grid.map(node => node.homeMenuEditSort)).toEqual([1, 2, 3])
    expect(names(await buildHomeMenu(tree(entry(5, 'e', 1), entry(1, 'new a', 9))))).toEqual(['new a'])
    // Nothing of it is left: the backend's order holds again.
    await buildHomeMenu(tree(entry(5, 'e', 1)))
    // The edited mark is still stored here, but an empty stored grid does not count as edited.
    expect(names(await buildHomeMenu(groups))).toEqual(['b', 'e', 'a'])
  })

  it('orders an edited grid without numbers by the backend, and finds entries without an id by name', async () => {
    // These entries have no edit number, so the fresh appSort decides: b has 2, a has 10, and n
    // and c have none and follow in their stored order.
    storage.set('home_menu', [entry(undefined, 'n'), entry(3, 'c'), entry(1, 'a'), entry(2, 'b')])
    storage.set('home_menu_edited', 'true')
    expect(names(await buildHomeMenu([...groups, entry(undefined, 'n')]))).toEqual(['b', 'a', 'n', 'c'])
  })

  // Text that fails to parse and text that parses to something other than an array both give
  // undefined, which differs from the empty list of a stored empty grid.
  it.each(['{', '{"a":1}', '""', 'null'])('takes a stored %s for no grid', (text) => {
    localStorage.setItem('home_menu', JSON.stringify(text))
    expect(readHomeMenu()).toBeUndefined()
  })
})

describe('the menu of the login', () => {
  // Runs while the tests are being collected, so the route is known to the whole file; login,
  // however, needs the Pinia that beforeEach sets and may be called only inside a test.
  addRoutes([{ path: '/t/Patrol', title: '', load: async () => ({ default: {} }), menu: [{ menuUrl: '71', icon: '/p.png' }, { menuUrl: '72', query: 'kind=2' }] }])
  const login = (...child: MenuNode[]) => { useToken().loginData = { userId: 5, systemDomain: 'https://files', menuTree: [{ child }] } }

  it('gets its routes from the pages, its names from the backend', () => {
    expect(getHomeMenuList()).toEqual([])
    login({ menuName: 'mine', menuUrl: 71, child: [{ menuName: 'by text', menuUrl: '72' }, { menuName: 'unknown', menuUrl: 'jcgx' }, { menuName: 'none' }] })
    const [group] = getHomeMenuList()
    expect(group).toMatchObject({ menuName: 'mine', icon: '/p.png', routeLink: '/pages/home/SubPage' })
    expect(group.child!.map(({ menuName, routeLink }) => [menuName, routeLink])).toEqual([
      ['by text', '/t/Patrol?kind=2'], ['unknown', '/pages/other/Other'], ['none', '/pages/other/Other'],
    ])
    // The routes must go onto copies: the tree in the login stays as the backend sent it.
    expect(useToken().loginData.menuTree![0].child[0].routeLink).toBeUndefined()
  })

  it('gives the saved grid back, without what has left the tree', () => {
    login({ menuName: 'group', child: [{ menuName: 'a', menuUrl: 1 }, { menuName: 'b', menuUrl: 2 }] })
    const application = useApplication()
    application.homeMenuList = [{ menuName: 'before' }]
    const holder = { value: [] as MenuNode[] }
    restoreHomeMenu(getHomeMenuList(), holder)
    expect(names(application.homeMenuList)).toEqual(['before'])
    saveHomeMenu([{ menuName: 'b', menuUrl: '2' }, { menuName: 'gone', menuUrl: 3 }, { menuName: 'a', menuUrl: 1 }])
    restoreHomeMenu(getHomeMenuList(), holder)
    expect(names(application.homeMenuList)).toEqual(['b', 'a'])
    expect(names(holder.value)).toEqual(['b', 'a'])
    storage.set('5_home_menu', '{broken')
    restoreHomeMenu(getHomeMenuList(), holder)
    expect(names(holder.value)).toEqual(['b', 'a'])
    // A saved empty grid is restored as empty, whereas with nothing saved the list stayed as it
    // was.
    saveHomeMenu([])
    restoreHomeMenu(getHomeMenuList())
    expect(application.homeMenuList).toEqual([])
  })

  // The first two rows hold two pictures each, to fix which one wins.
  it.each<[MenuNode, RegExp]>([
    [{ iconFile: '/a.png', iconUrl: 'https://b' }, /^https:\/\/files\/a\.png$/],
    [{ iconUrl: 'https://b', icon: '/c.png' }, /^https:\/\/b$/],
    [{ icon: '/c.png' }, /^http.+\/static\/c\.png$/],
    [{}, /^http.+\/static\/icons\/home\/icon_menu_more\.png$/],
  ])('shows the picture of %o', (node, url) => {
    login()
    expect(getMenuIconUrl(node)).toMatch(url)
  })
})
