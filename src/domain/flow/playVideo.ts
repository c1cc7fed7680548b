import type { Page } from '@/platform/pages'

/** Opens the player of the event pages. */
export async function playVideo(page: Page, url: string) {
  const player = await page.open('/packages/events/eventAdd/videoPalyer/videoPalyer')
  player.emit('videoURL', url)
}
