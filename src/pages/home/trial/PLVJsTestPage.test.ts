/*
 * Presses the buttons of the trial page in a real browser and reads the result from its `pre`
 * element. The first half runs as the client starts; the second switches the mode to 'plv' while
 * no `plvApp` exists.
 */
import { expect, it } from 'vitest'
import { page } from 'vitest/browser'
import { useApplication } from '@/core/session'
import { mountOnPage } from '@/testing/mountOnPage'
import PLVJsTestPage from './PLVJsTestPage.vue'

it('shows what was called, and what went wrong without the host', async () => {
  mountOnPage(PLVJsTestPage)
  const result = page.elementLocator(document.querySelector('pre')!)
  await page.getByRole('button', { name: 'callPhone 拨打电话' }).click()
  await expect.element(result).toHaveTextContent('[callPhone-调用] { "phone": "10086" }')
  await page.getByRole('button', { name: '清空' }).click()
  await expect.element(result).toBeEmptyDOMElement()

  useApplication().mode = 'plv'
  for (const button of document.querySelectorAll<HTMLElement>('.van-button')) {
    button.click()
    // The expected line starts with the first word on the button, so 'callPhone 拨打电话' must give
    // '[callPhone-异常]' and an error that names plvApp.
    await expect.element(result).toHaveTextContent(new RegExp(`\\[${button.textContent.trim().split(' ')[0]}-异常\\] { "error": ".*plvApp.*" }`))
  }
})
