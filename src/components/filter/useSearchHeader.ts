import { ref } from 'vue'

/**
 * The search word of a list whose box searches when it is left, and what the events of the header do:
 *
 *   const { word, events } = useSearchHeader(reload)      <KvSearchFilter v-on="events" />
 *
 * `settled`: what a closed filter does, where that is more than a reload.
 */
export function useSearchHeader(reload: () => unknown, settled = reload) {
  const word = ref('')
  function search(text: string) {
    word.value = text
    reload()
  }
  /** The box is also left by a tap on a card: a reload for the same word would take that card from under the finger. */
  const leave = (text: string) => { if (text !== word.value) search(text) }

  return {
    word,
    leave,
    events: {
      blur: leave,
      clear: () => search(''),
      filterCallback: () => { settled() },
      // Closed by its own button, the filter is settled too.
      filterClick: (open: boolean) => { if (!open) settled() },
    },
  }
}
