/*
 * Browser tests for the page of complaint telephone numbers: which area it asks for, how a tapped
 * number is dialled, and what remains when an answer is lost.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerNext, calls, openClient } from '@/testing/client'
import { playShell } from '@/testing/shell'

const open = (account = 'town-3') => openClient(account, '/packages/complaint/pages/Complaint')
const button = (name: string) => page.getByRole('button', { name, exact: true })
const dictionary = 'road-event/stream/button/getDictCode'

test('numbers of the user\'s county are dialled by the shell or by the device', async () => {
  // The stub keeps the browser from following a tel: link and records the link on which the click
  // was made.
  const click = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(() => {})
  await open()
  await expect.element(page.getByText('云溪县交通运输局')).toBeVisible()
  expect((await calls(dictionary)).map(({ body }) => [body.areaid, body.dictionaryTypeCode])).toEqual([[990123, 'h5_dict_unit_name'], [990123, 'h5_dict_unit_number']])
  // Only in the ohh5 mode is the shell told to dial; under iosh5 the page clicks a tel: link
  // instead.
  for (const mode of ['iosh5', 'ohh5']) {
    const { told } = playShell(mode)
    await button('0990-1232 8001').click()
    // No number that could be dialled.
    await page.getByText('(0990) 12328002').click()
    expect(told('TO_CALLPHONE')).toEqual(mode === 'ohh5' ? [{ phoneNumber: '0990-1232 8001', name: '' }] : [])
  }
  // One link over both rounds proves that the number in brackets was never dialled. The link drops
  // the space that the shell message keeps.
  expect(click.mock.contexts.map(link => (link as HTMLAnchorElement).href)).toEqual(['tel:0990-12328001'])
  click.mockRestore()
})

test('what was answered is shown, and nothing as such', async () => {
  await answerNext({ path: dictionary, body: { code: 200, data: [{ name: '主管单位', value: '公路局' }] } })
  // The first answer arrives and the next is dropped, yet what did arrive must still be shown.
  await answerNext({ path: dictionary, drop: true, body: null })
  await open('province-1')
  await expect.element(page.getByText('公路局')).toBeVisible()
  await answerNext({ path: dictionary, drop: true, body: null })
  await open()
  await expect.element(page.getByText('暂无内容')).toBeVisible()
})
