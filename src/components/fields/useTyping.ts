import { onMounted, ref, watch, type Ref } from 'vue'

/**
 * A text input that may take a keystroke back, with the cursor where it was.
 *   const { on } = useTyping(input, () => text.value, typed => accept(typed))
 *   <input ref="input" v-on="on">
 * The element holds its text itself, so that nothing disturbs a word that is still being composed; it is checked when it is done.
 */
export function useTyping(input: Readonly<Ref<HTMLInputElement | HTMLTextAreaElement | null>>, given: () => string, accept: (text: string, event: Event) => boolean) {
  /** What stands in the element, also while a word is being composed. */
  const shown = ref('')
  let last = ''
  let composing = false

  function write(text: string) {
    last = shown.value = text
    if (input.value && input.value.value !== text) input.value.value = text
  }
  onMounted(() => write(given()))
  watch(given, text => { if (text !== last) write(text) })

  function check(event: Event) {
    const { value: text, selectionStart } = input.value!
    if (text === last) return
    const cursor = (selectionStart ?? text.length) - (text.length - last.length)
    if (accept(text, event)) {
      last = text
      return
    }
    write(last)
    const place = Math.max(0, Math.min(last.length, cursor))
    input.value!.setSelectionRange(place, place)
  }

  const on = {
    input(event: Event) {
      shown.value = input.value!.value
      if (!composing) check(event)
    },
    compositionstart: () => { composing = true },
    compositionend(event: Event) {
      composing = false
      check(event)
    },
  }
  return { on, shown }
}
