/*
 * Pins down the requests of the two report services, one for the office and one for the county.
 * Each case names the method and path, makes the call and states what must be sent. The server's
 * answer is a prepared refusal, which has to come back as a plain value and not as a thrown error.
 */
import { expect, test } from 'vitest'
import { answerNext, calls } from '@/testing/client'
import { signIn } from '@/testing/signIn'
import { OccasionPhotoApi as Office } from './OccasionPhotoApi'
import { SNVOccasionPhotoApi as County } from './SNVOccasionPhotoApi'

/**
 * Serves as argument and as expected body alike, so the services must pass it on unchanged.
 */
const report = { id: 7, title: '坑槽', fileAndVedio: [] }
const closeOut = { id: 7, completed: 1, dealFileAndVedio: [], dealFiles: [] }

// The third column is the query of a GET, where numbers turn into text, or the body of a POST,
// where they stay numbers. `getNearestSection` takes 30.5 and 114.3 but sends "114.3,30.5", the
// other way round. `getPage(5, 2)` shows the defaults: 20 rows and an empty search word.
test.each<[string, () => Promise<unknown>, unknown]>([
  ['GET road-pool/randomClap/getDictRandom', Office.getDictRandom, { dictType: 'random_clap' }],
  ['GET road-pool/randomClap/getDictGrade', Office.getDictGrade, {}],
  ['GET road/section/getNearestSection', () => Office.getNearestSection(5, 30.5, 114.3), { areaid: '5', point: '114.3,30.5' }],
  ['POST road-pool/randomClap/getPage', () => Office.getPage(5, 2), { areaid: 5, pageNo: 2, pageSize: 20, keyWord: '' }],
  ['POST road-pool/randomClap/add', () => Office.add(report), report],
  ['POST road-pool/randomClap/update', () => Office.update(report), report],
  ['POST road-pool/randomClap/delete', () => Office.delete([7]), [7]],
  ['POST road-pool/randomClap/dealFeedback', () => Office.dealFeedback(closeOut), closeOut],
  ['POST road-pool/eventReport/getPage', () => County.getPage(5, 1, 9, '坑', { openid: 'o' }), { areaid: 5, pageNo: 1, pageSize: 9, keyWord: '坑', openid: 'o' }],
  ['GET road-pool/eventReport/getDictRandom', County.getDictRandom, { dictType: 'event_report' }],
  ['POST data/event/type/getTypeTree2', County.getTypeTree2, {}],
  ['GET road-pool/eventReport/getDictGrade', County.getDictGrade, { areaid: '990123' }],
  ['GET district/getAllP2T', County.getAllP2T, { areaid: '990123' }],
  ['POST road/path/getRoadPathPageFree', County.getRoadPathPageFree, { areaid: 990123, pageNo: 1, pageSize: 20 }],
  ['POST road-pool/eventReport/add', () => County.add(report), report],
  ['GET road-pool/eventReport/getDefaultDomain', County.getDefaultDomain, {}],
  ['GET road-pool/eventReport/getDetail', () => County.getDetail({ openid: 'o', id: 7 }), { openid: 'o', id: '7' }],
])('%s is asked as the server expects, and a refusal comes back as it is', async (request, ask, sent) => {
  await signIn('county-1')
  const [method, path] = request.split(' ')
  // Must be prepared before `ask` runs, or the call would miss it.
  await answerNext({ path, body: { code: 500, desc: '忙' } })
  expect(await ask()).toEqual({ code: 500, desc: '忙' })
  const call = (await calls(path)).at(-1)!
  // The session's own keys are taken out, so that the comparison covers just what the service was
  // given.
  const { authKey: _key, sessionId: _session, ...query } = call.query
  expect([call.method, method === 'GET' ? query : call.body]).toEqual([method, sent])
})
