import { computed, ref, watch, type Ref } from 'vue'

/** A card opens by itself when its head calls for what is below, and by a tap on its head. What was shown once is kept. */
export function useCardFold(matches: Readonly<Ref<boolean>>) {
  const open = ref(matches.value)
  const shown = computed(() => open.value && matches.value)
  const everShown = ref(shown.value)
  watch(shown, now => { if (now) everShown.value = true }, { flush: 'sync' })

  let justChose = false
  return {
    shown,
    everShown,
    /** The head's choice has changed. */
    chose() {
      open.value = matches.value
      // The tap that chose goes on to the head; it must not fold what it has just opened.
      justChose = true
      setTimeout(() => justChose = false)
    },
    unfold: () => { open.value = true },
    toggle() {
      if (!justChose) open.value = !open.value
    },
  }
}
