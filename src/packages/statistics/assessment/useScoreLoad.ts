import type { ApiResponse } from '@/core/request'
import { toast } from '@/platform/messages'
import { LOADING, useLoad, type LoadOptions, type Refusal } from '../pieces/useLoad'

interface ScoreLoad<T> extends Pick<LoadOptions, 'holds'> {
  /** Called when the wait is over, so it reads the choice of that moment. */
  ask: () => Promise<ApiResponse<T | null>>
  /** Data that fail this test are told like a refusal, as missing data are. */
  usable?: (data: T) => boolean
  show: (data: T) => void
  /** After every load that has brought no data; without it the page keeps what it shows. The server may have said that there are none. */
  clear?: (answered: boolean) => void
  refused: Refusal | false
  failed: string
}

/** A load of the score pages: under the mask, 200 ms after the last of several calls. */
export function useScoreLoad<T>({ ask, usable = () => true, show, clear, holds, refused, failed }: ScoreLoad<T>) {
  return useLoad(async (answerTo) => {
    let [answered, taken] = [false, false]
    try {
      const answer = await answerTo(ask())
      answered = !!answer
      if (answer?.data && usable(answer.data)) {
        show(answer.data)
        taken = true
      } else if (answer && refused) toast(refused(answer), { icon: 'error' })
    } finally {
      if (!taken) clear?.(answered)
    }
  }, { wait: 200, mask: LOADING, holds, refused, failed })
}
