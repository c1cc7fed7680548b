import { ref } from 'vue'
import { sameCode } from '@/core/text/codes'
import { latestOnly } from '@/platform/latest'
import { usePage } from '@/platform/pages'
import { EventAPI } from '../EventAPI'

type Code = string | number | null

/** The tree of a report's types, as the query and then the opener name it. For the daily patrol the server says which. */
export function useTypeCode() {
  const page = usePage()
  const code = ref<Code>(null)
  const latest = latestOnly()

  async function take(given?: Code) {
    code.value = given ?? null
    if (!sameCode(given, 108834)) return latest.drop()
    const answer = await latest(EventAPI.getStreamEventTypeModelList().catch(fault => console.warn('事件类型模板加载失败', fault)))
    if (answer?.data?.length) code.value = answer.data[0].eventTypeCode
  }

  void take(page.query.menuCode || null)
  page.opener.on('senderModel', take)
  return code
}
