/*
 * Starts the client as a web view on an address that no route knows. The page that says so must be
 * shown, and its button must close the web view.
 */
import { expect, it } from 'vitest'
import { page } from 'vitest/browser'
import { startClient } from '@/client'
import { settings } from '@/settings'

it('says that the first page of a web view is missing, and offers the way out', async () => {
  settings.defaultLoginMode = 'ohh5'
  const told: string[] = []
  // Records the type of each message; the comma expression makes the call return an empty string
  // in every case.
  Object.assign(window, { _dsbridge: { call: (method: string, text: string) => (method === 'handlerFunc' && told.push(JSON.parse(JSON.parse(text).data).type), '') } })
  location.hash = '/packages/nowhere/Page?mode=androidh5'
  const host = document.body.appendChild(document.createElement('div'))
  host.id = 'app'
  await startClient(host)
  await expect.element(page.getByText('页面不存在', { exact: true })).toBeVisible()
  await page.getByRole('button', { name: '返回' }).click()
  expect(told).toContain('CLOSE_WEBVIEW')
})
