/*
 * Submits patrols and structure checks through the API and reads back the records and completion
 * figures that they change. The tests compare with the state found before, as the data already
 * holds records.
 */
import { beforeAll, expect, test } from 'vitest'
import { signIn } from '@/testing/signIn'
import { PatrolApi } from './PatrolApi'
import type { StructureCheck } from './records'

const userId = 102
const all = { pageNo: 1, pageSize: 500, adminUserId: userId }
beforeAll(() => signIn('county-3'))

test('a submitted track becomes a record with its sections and moves the completion; a few metres are refused', async () => {
  const listed = async () => (await PatrolApi.getPatrolList({ ...all, inspectType: 1 })).data!.list!
  const met = async () => (await PatrolApi.userCompleteInfo({ userId, inspectType: 1 })).data!.routes![0].sections![0].completeCount as number
  const [before, metBefore] = [await listed(), await met()]
  // The track of an existing record without events is used again, so it is known to lie on a
  // section of this route.
  const onFirstRoute = before.find(({ rdPathCode, eventIds }) => rdPathCode === 'G371' && !eventIds)!
  const [{ mapAxis, sectionCode, sectionLength }] = (await PatrolApi.getPatrolDetail({ id: onFirstRoute.id })).data!.children!

  // 19 metres fall just short of the 20 required.
  expect(await PatrolApi.submitPatrol({ mapAxis, distance: 19, duration: 5 })).toMatchObject({ code: 500, msg: '巡查里程不足20米，无法提交' })
  // The full section length makes the passage meet the standard, seen below as `standard: 1`.
  const { data: id } = await PatrolApi.submitPatrol({ mapAxis, distance: sectionLength, duration: 1200, endTime: Date.now() })

  expect((await PatrolApi.getPatrolDetail({ id: Number(id) })).data).toMatchObject({ mapAxis, children: [{ sectionCode, standard: 1 }] })
  // One submission adds one record and one completion.
  expect([(await listed()).length, await met()]).toEqual([before.length + 1, metBefore + 1])
})

test.each([4, 5, 6])('a check of kind %i marks its structure as done', async (inspectType) => {
  const assigned = async () => (await PatrolApi.userCompleteInfo({ userId, inspectType })).data!.objectSections!
  // Takes a structure with status 2; the check must turn it into 1.
  const due = (await assigned()).find(({ doneStatus }) => doneStatus === 2)!
  const checkItems = (await PatrolApi.getPatrolDictList({ inspectType })).data!.list!

  const { data: id } = await PatrolApi.submitPatrol({ inspectType, code: due.objectCode, checkItems })

  expect((await assigned()).find(({ id }) => id === due.id)).toMatchObject({ doneStatus: 1, isExpire: 0 })
  expect((await PatrolApi.getPatrolDetail<StructureCheck>({ id: Number(id) })).data).toMatchObject({ name: due.objectName, checkItems })
})
