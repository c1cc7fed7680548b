/*
 * Keeps the shown day and the person it belongs to, and derives a calendar's figures from three
 * independent loads. Creating it asks for nothing; `reload` or one of the show methods does. The
 * requests read the day and the person when they start, so each method sets these first and loads
 * afterwards.
 */
import { computed, ref } from 'vue'
import { dayText } from '@/components/date/month'
import { getUserInfo } from '@/core/user'
import { EventAPI } from '@/packages/events/EventAPI'
import { isPresent, openingDay, spanOf } from './days'
import { useNewest } from './useNewest'

type UserId = number | string

/** One person's sign-ins: their counts, those of the shown month, and those of the shown day. */
export function useSignCalendar() {
  const day = ref(dayText())
  /** Whom the ranking has opened; nobody in one's own view. */
  const viewed = ref<{ userId: UserId }>()
  const userId = computed(() => viewed.value ? viewed.value.userId : getUserInfo().userId)

  // One's own view asks with null, not with one's own id.
  const counts = useNewest(() => EventAPI.getSignCountMesg({ userId: viewed.value?.userId ?? null }), { monthSignDays: 0, allSignDays: 0 })
  const history = useNewest(() => EventAPI.getSignHistory({ adminUserId: userId.value, userId: userId.value, ...spanOf(day.value, 'month') }), [])
  const dayList = useNewest(async () => {
    // The day is noted before the wait, because `day` may have moved on when the answer comes;
    // `records` compares the two.
    const signDay = day.value
    const answer = await EventAPI.getSignDayList({ signDay, userId: userId.value })
    return { ...answer, data: { signDay, records: answer.data ?? [] } }
  })
  const loads = [counts, history, dayList]
  const reload = () => loads.forEach(({ load }) => load())

  // One entry for each sign-in, so days repeat: three on the 2nd and one on the 3rd give a length
  // of 4 but a set of 2.
  const marks = computed(() => (history.data ?? []).map(({ signDay }) => signDay))

  return {
    day,
    userId,
    marks,
    isOwn: computed(() => !viewed.value),
    /** Nothing until they are known: one day's sign-ins never stand under another day. */
    records: computed(() => dayList.data?.signDay === day.value ? dayList.data.records : undefined),
    /** These read "-" until they are known. */
    monthSignDays: computed(() => isPresent(day.value, 'month') && counts.data ? counts.data.monthSignDays ?? 0 : history.data ? marks.value.length : '-'),
    allSignDays: computed(() => counts.data ? counts.data.allSignDays ?? 0 : '-'),
    continueSignDays: computed(() => history.data ? new Set(marks.value).size : '-'),
    failed: computed(() => loads.some(({ failed }) => failed)),
    reload,

    showDay(picked: string) {
      day.value = picked
      void dayList.load()
    },
    showMonth({ year, month }: { year: number; month: number }) {
      day.value = openingDay(year, month)
      void history.load()
      void dayList.load()
    },
    // Data is emptied first because a failed load leaves it as it was, and the former person's
    // figures would stand under the new one.
    showPerson(rank: { userId: UserId; date: string | number | Date }) {
      viewed.value = { userId: rank.userId }
      day.value = dayText(rank.date)
      for (const load of loads) load.data = null
      reload()
    },
  }
}
