import type { ApiResponse } from '@/core/request'
import { appBus, useBus } from '@/platform/bus'
import { useReread } from '@/platform/changes'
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

/** Loads it now, and anew after a step from whose form the user comes back to the page: until then no other step is taken. */
export function useFreshNotice<Answer extends ApiResponse<unknown>>(request: () => Promise<Answer>, take: (answer: Answer) => void) {
  const load = useNoticeLoad()
  const { load: read, reread } = useReread(async (newest) => {
    const answer = await newest(load(request))
    if (answer) take(answer)
    return answer
  })
  useBus(appBus, 'RefreshData', reread)
  void read()
}
