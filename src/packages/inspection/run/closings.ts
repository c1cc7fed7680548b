import { ref, watch } from 'vue'
import { toast } from '@/platform/messages'
import { usePage } from '@/platform/pages'

/** Ends and cancels without an answer yet, also of a map that was left since. */
const open = ref(0)

export async function whileClosing<T>(close: () => Promise<T>) {
  open.value++
  try {
    return await close()
  } finally {
    open.value--
  }
}

/**
 * For a route choice: whether an inspection may begin or go on, which tells the user why not. One that went on during its end
 * would be a new one that nobody has begun. `over` runs when the wait has ended in front of the user.
 */
export function useClosings(over: () => void) {
  const page = usePage()
  watch(open, count => { if (!count && page.isTop()) over() })
  return () => {
    if (open.value) toast('上次巡查正在结束，请稍候')
    return !open.value
  }
}
