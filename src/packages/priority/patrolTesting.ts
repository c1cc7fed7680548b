/*
 * Holds what the browser tests of patrolling share: the paths and titles of both editions, ways to
 * open a list, and small locators. A test passes `key` or `slope` to `openObjects` or
 * `openRecords`, which sign in, walk through the pages as a user would and return once the list
 * has settled. The filter, toggle and media helpers then work on whatever page is on top.
 */
import { expect } from 'vitest'
import { page, type Locator } from 'vitest/browser'
import { openClient } from '@/testing/client'
import { answerChooser, pictureFile } from '@/testing/files'
import { button, card, settled, shows, tab, top } from '@/testing/screen'

/**
 * The prefix goes in after the common root: "specialInspect/" makes the task page
 * "road-slope-project/specialInspect/slope/task/getTaskPage", and an empty prefix drops that
 * middle part.
 */
const pathsOf = (prefix: string) => {
  const [tasks, patrols] = [`road-slope-project/${prefix}slope/task/`, `road-slope-project/${prefix}db/taskInspect/slope/`]
  return {
    taskPage: `${tasks}getTaskPage`, add: `${tasks}addSpecialDetail`, update: `${tasks}updateSpecialDetail`, remove: `${tasks}deleteSpecialDetail`,
    objects: `${patrols}getSpecialPage`, objectCounts: `${patrols}getTaskInspectTotal`,
    records: `${patrols}getSpecialDetailPage`, recordCounts: `${patrols}getDisposeTotal`, steps: `${patrols}getDispose`, addStep: `${patrols}addDispose`,
  }
}

/** What the tests of patrolling expect of each edition; `taskId` is that of the heavy rain. */
export const key = {
  name: 'key', ...pathsOf('specialInspect/'), pages: '/packages/priority/pages/', taskId: 9, own: {},
  objectsTitle: '巡查列表', recordsTitle: '专项巡查记录', formTitle: '专项巡查', mine: 'switch',
}
/**
 * Typed after `key`, so a field added there must be given here as well. `own` holds the extra
 * query fields of an edition.
 */
export const slope: typeof key = {
  name: 'slope', ...pathsOf(''), pages: '/packages/slope/pages/priority/', taskId: 18, own: { isKeynote: 1 },
  objectsTitle: '双巡检列表', recordsTitle: '双巡检记录', formTitle: '巡检', mine: 'checkbox',
}
export const [TOWN, COUNTY] = [990123101, 990123]
export const TYPES = 'road-slope-project/db/inspect/getType'
export const CHECKLIST = 'road-slope-project/db/config/getModelConfig'
export const ADD_WORD = 'road-slope-project/db/Inspect/word/addWord'

/**
 * The placeholder names the kind, so seeing it proves that the tab has changed before the wait for
 * loading begins.
 */
export async function showKind(name: string) {
  await tab(name).click()
  await expect.element(top().getByPlaceholder(`请输入${name}名称`)).toBeVisible()
  await settled()
}

export async function openObjects(edition: typeof key, kind = '边坡', account = 'town-3') {
  await openClient(account, `${edition.pages}PatrolTask`)
  await card('强降雨').click()
  await shows(edition.objectsTitle)
  await showKind(kind)
}

/**
 * Always goes in through the slope list and picks the kind only on the records page, which has its
 * own tabs.
 */
export async function openRecords(edition: typeof key, kind = '边坡', account = 'town-3') {
  await openObjects(edition, '边坡', account)
  await button('巡查记录').click()
  await shows(edition.recordsTitle)
  await showKind(kind)
}

export const panel = () => top().getByRole('dialog', { name: '筛选' })
export async function filterBy(...options: string[]) {
  await button('筛选').click()
  for (const option of options) await button(option, panel()).click()
  await button('确定', panel()).click()
}

/**
 * The bracket ties the name to a label with a count, such as "待解决(4次)".
 */
export const toggle = (text: string) => top().getByRole('button', { name: `${text}(` })
/**
 * Reads the first run of digits, 4 in "待解决(4次)". It doesn't wait, and gives NaN while the button
 * is absent.
 */
export const countOf = (text: string) => Number(toggle(text).query()?.textContent?.match(/\d+/)?.[0])
export const radio = (name: string, within: Locator = top()) => within.getByRole('radio', { name, exact: true })
export const question = () => page.getByRole('alertdialog')

/**
 * The file chooser is answered before the click that opens it. Existing tiles and buttons are
 * counted first, so only growth signals that the file has arrived.
 */
export async function addMedia(label: string, file?: File) {
  const field = top().getByRole('group', { name: label })
  const tiles = () => field.getByRole('button').elements().length
  await expect.element(field).toBeVisible()
  const before = tiles()
  answerChooser([file ?? await pictureFile()])
  await button('添加', field).click()
  await expect.poll(tiles).toBeGreaterThan(before)
}
