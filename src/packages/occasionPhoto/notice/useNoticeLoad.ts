import type { ApiResponse } from '@/core/request'
import { accepted } from '@/platform/lock'
import { ask } from '@/platform/messages'
import { prefixed } from '@/platform/outcome'
import { usePage } from '@/platform/pages'

/** Loads what a page stands on. Gives the accepted answer; any other is told in a dialog that leads back to the opener. */
export function useNoticeLoad() {
  const page = usePage()
  return async <Answer extends ApiResponse<unknown>>(request: () => Promise<Answer>): Promise<Answer | undefined> => {
    page.showLoading('正在获取中...')
    const answer = await page.alive(request().catch((fault): undefined => { console.warn('通知获取失败', fault) }))
    page.hideLoading()
    if (accepted(answer)) return answer
    await ask({ title: '提示', text: answer ? prefixed('失败: ')(answer) : '获取异常', confirm: '返回', showCancel: !answer })
    void page.closeOnceTop()
  }
}
