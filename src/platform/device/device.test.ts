/*
 * Checks the device helpers in a browser page of 375 by 812. What would leave the page or reach
 * the device (a new window, a dialled link, the clipboard) is replaced by spies, while full screen
 * is really entered and left. The tests share one document, so they end by putting back the
 * styles, spies, listeners and elements that they changed.
 */
import { expect, test, vi } from 'vitest'
import { copyText, enterFullScreen, isFullScreen, leaveFullScreen, makePhoneCall, openAddress, systemInfo, watchFullScreen } from '.'

test('system information is measured at each call', () => {
  const root = document.documentElement
  expect(systemInfo()).toMatchObject({ windowWidth: 375, windowHeight: 812, statusBarHeight: 0, safeAreaInsets: { top: 0, bottom: 0 } })
  root.style.setProperty('--status-bar', '44px')
  root.style.setProperty('--safe-bottom', '34px')
  // The safe area is what the insets leave of the window: 812 - 44 - 34 = 734.
  expect(systemInfo()).toMatchObject({ statusBarHeight: 44, safeAreaInsets: { top: 44, bottom: 34 }, safeArea: { height: 734 } })
  root.removeAttribute('style')
})

test('only web pages are opened', () => {
  // A window must come back from `open`: on null, `openAddress` would send the test's own page to
  // the address.
  const opened = { opener: window }
  const open = vi.spyOn(window, 'open').mockReturnValue(opened as any)
  for (const address of ['javascript:alert(1)', 'file:///etc/passwd', ' data:text/html,x', '/pages/x', 'https://', null, 5]) expect(openAddress(address), String(address)).toBe(false)
  expect(open).not.toHaveBeenCalled()
  expect(openAddress('HTTPS://road.example/a?b=1')).toBe(true)
  expect(open).toHaveBeenCalledWith('HTTPS://road.example/a?b=1', '_blank')
  expect(opened.opener).toBeNull()
  open.mockRestore()
})

test('a telephone number is dialled without the rest of its text', () => {
  const links: string[] = []
  // A `function`, not an arrow, so that `this` is the link whose address is noted.
  const click = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) { links.push(this.href) })
  expect(makePhoneCall(' 0598-822 1234 ')).toBe(true)
  expect(makePhoneCall('13800000001、13800000002')).toBe(true)
  // The text is split at 转, so the extension 803 becomes a second part and is dropped.
  expect(makePhoneCall('0598-8221234转803')).toBe(true)
  expect(makePhoneCall('暂无')).toBe(false)
  expect(makePhoneCall(null)).toBe(false)
  expect(links).toEqual(['tel:0598-8221234', 'tel:13800000001', 'tel:0598-8221234'])
  click.mockRestore()
})

test('a text is copied, also without a clipboard of the browser', async () => {
  // Only the first write succeeds, so 'b' and 'c' fall back to `execCommand`, which answers true
  // and then false.
  const write = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValueOnce().mockRejectedValue(new Error('no'))
  const command = vi.spyOn(document, 'execCommand').mockReturnValueOnce(true).mockReturnValueOnce(false)
  const copied = [await copyText('a'), await copyText('b'), await copyText('c')]
  expect(copied).toEqual([true, true, false])
  expect(command).toHaveBeenCalledTimes(2)
  write.mockRestore()
  expect(document.querySelector('textarea')).toBeNull()
  command.mockRestore()
})

test('full screen tells each change once', async () => {
  const heard: boolean[] = []
  const off = watchFullScreen(full => heard.push(full))
  const box = document.body.appendChild(document.createElement('div'))
  const { userEvent } = await import('vitest/browser')
  box.textContent = '全屏'
  box.onclick = () => enterFullScreen(box)
  // Browsers grant full screen only after a user's gesture, which a scripted `click()` is not.
  await userEvent.click(box)
  await vi.waitFor(() => expect(heard).toEqual([true]))
  await leaveFullScreen()
  await vi.waitFor(() => expect(heard).toEqual([true, false]))
  expect(isFullScreen()).toBe(false)
  off()
  box.remove()
})
