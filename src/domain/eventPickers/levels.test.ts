/*
 * Checks the walk down a tree of choices, first on the bare state of `useLevels`, then in a
 * mounted `LevelPath` with handlers, and last through the event type page with its requests. The
 * first two tests read levels and path straight after each synchronous `choose`. The page tests go
 * from opening the picker through clicks to `selectedCallback`, one mock that they share and that
 * is cleared before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page as screen } from 'vitest/browser'
import { goBack, openPage } from '@/platform/pages'
import { answerNext, calls, openClient } from '@/testing/client'
import { mountOnPage } from '@/testing/mountOnPage'
import { says } from '@/testing/screen'
import type { EventTypeNode } from './eventTypes'
import { eventTypeLevels } from './eventTypes'
import { handlerLevels, type HandlerNode } from './handlers'
import LevelPath from './LevelPath.vue'
import { useLevels } from './levels'

/**
 * Each node gets the same `id`, so these trees can be told apart by name only. A left-out or null
 * `child` ends a path, while `[]` still opens a level.
 */
const type = (name: string, child?: EventTypeNode[] | null): EventTypeNode => ({ id: 1, code: name, name, child })
const names = (list: { name: string }[]) => list.map(({ name }) => name).join()

test('a choice closes what was open below it; an empty list still opens a level', () => {
  const { levels, path, owner, start, choose } = useLevels(eventTypeLevels)
  const view = () => [levels.value.map(({ choices }) => names(choices)), names(path.value)]
  // The nameless root only owns the first list: it is never a choice itself, so it doesn't show up
  // in the path.
  start([type('', [type('病害', [type('坑槽', [type('深')]), type('裂缝', null)]), type('其他', [])])])
  choose(0, 0)
  choose(1, 0)
  choose(2, 0)
  expect(view()).toEqual([['病害,其他', '坑槽,裂缝', '深'], '病害,坑槽,深'])
  expect(owner.value?.name).toBe('坑槽')
  // Level 0 stays, level 1 takes 裂缝, and the level with 深 is cut off. As 裂缝 has null below it, no
  // new level follows.
  choose(1, 1)
  expect(view()).toEqual([['病害,其他', '坑槽,裂缝'], '病害,裂缝'])
  // 其他 has an empty list, which is truthy, so a second level opens without choices and its joined
  // names are ''.
  choose(0, 1)
  expect(view()).toEqual([['病害,其他', ''], '其他'])
})

test('several levels may be open from the start, and one may be left out', () => {
  const { levels, path, start, choose } = useLevels(eventTypeLevels)
  start([type('路', [type('坑槽')]), type('桥', [type('裂缝', [type('横向')])]), type('隧道', [type('渗水')])])
  // Three owners open three levels. Choosing on the middle one keeps the level above, though
  // nothing is chosen there, and replaces the one below (渗水) by the children of 裂缝. The path then
  // skips the level without a choice.
  choose(1, 0)
  expect(levels.value.map(({ choices, chosen }) => [names(choices), chosen?.name])).toEqual([['坑槽', undefined], ['裂缝', '裂缝'], ['横向', undefined]])
  expect(names(path.value)).toBe('裂缝')
})

test('a person is handed over with the group whose list they stand in', async () => {
  const person = { id: 7, displayName: '林晓舟', townName: '石塘镇', userAuthType: 3 }
  // The null `nextNodeList` of group 12 makes its people and subgroups come from
  // `nextAdminUserList`, mixed in one list.
  const tree: HandlerNode = {
    groupId: 1, nextNodeList: [{ nodeName: '石塘镇路长办', groupId: 12, nextNodeList: null, nextAdminUserList: [person, { nodeName: '养护组', groupId: 13, nextAdminUserList: [] }] }],
  }
  const confirm = vi.fn()
  mountOnPage(LevelPath, { kind: handlerLevels, ask: async () => ({ code: 200, data: tree }), roots: (root: HandlerNode) => [root], onConfirm: confirm })
  const sure = screen.getByRole('button', { name: '确定' })
  await screen.getByText('石塘镇路长办').click()
  await expect.element(screen.getByRole('button', { name: '请选择' })).toBeVisible()
  // The path ends with a group, which has no `displayName`, so the check of `handlerLevels` holds
  // the confirmation back.
  await sure.click()
  expect(confirm).not.toHaveBeenCalled()
  await screen.getByText('林晓舟(石塘镇 )').click()
  await sure.click()
  // The second argument is the owner of the last list, group 12, and not the root with group 1.
  expect(confirm).toHaveBeenCalledExactlyOnceWith([expect.anything(), person], expect.objectContaining({ groupId: 12 }))
})

const path = 'road-event/stream/eventType/getStreamEventTypeList'
const selectedCallback = vi.fn()
async function open(code?: string) {
  const channel = await openPage('/packages/events/eventAdd/eventType/eventType', { selectedCallback })
  // The tree's code is sent over the channel once the page is open; without a code nothing is
  // emitted.
  if (code) channel.emit('senderModel', code)
}
beforeEach(() => { selectedCallback.mockClear() })

test('an event type is chosen level by level and answered with its path', async () => {
  await openClient('county-3', '/t/Form', [{ path: '/t/Form', title: '上报', load: async () => ({ default: { render: () => '上报' } }) }])
  await open('108832')
  await screen.getByText('路面病害').click()
  expect((await calls(path)).at(-1)).toMatchObject({ query: { eventTypeCode: '108832' }, body: {} })
  await screen.getByText('坑槽').click()
  // A level folds to its choice, so its other entries leave the page until its head is clicked.
  await expect.element(screen.getByText('裂缝')).not.toBeInTheDocument()
  // The head opens the list again.
  await screen.getByText('坑槽').click()
  await screen.getByText('裂缝').click()
  await screen.getByRole('button', { name: '确定' }).click()
  await vi.waitFor(() => expect(selectedCallback).toHaveBeenCalledOnce())
  const [{ data }] = selectedCallback.mock.calls[0]
  // The second choice on the same level has replaced 坑槽 instead of being added to the path.
  expect(data.map(({ name }: EventTypeNode) => name).join('-')).toBe('路面病害-裂缝')

  // Nobody names a tree.
  await open()
  await expect.element(screen.getByText('路面病害')).toBeVisible()
  expect((await calls(path)).at(-1)!.query).not.toHaveProperty('eventTypeCode')
  // Event types may be confirmed with nothing chosen, which answers with an empty list.
  await screen.getByRole('button', { name: '确定' }).click()
  await vi.waitFor(() => expect(selectedCallback).toHaveBeenLastCalledWith({ data: [] }))
})

test('a refused tree tells why, and can be asked for again', async () => {
  // The refusal stands in the body's `code` while the HTTP status is 200. It is queued for one
  // request only, so the retry gets the usual tree.
  await answerNext({ path, status: 200, body: { code: 500, desc: '类型维护中', data: null } })
  await open('108831')
  await says('类型维护中')
  await screen.getByRole('button', { name: '重试' }).click()
  await expect.element(screen.getByText('路面病害')).toBeVisible()
  // Leaving without confirming must not answer the opener.
  await goBack()
  expect(selectedCallback).not.toHaveBeenCalled()
})
