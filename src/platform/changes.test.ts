/*
 * Starts two overlapping reads through `useReread`, answers the second one first, and checks that
 * the first one's late answer leaves the record alone.
 */
import { expect, test } from 'vitest'
import { ref } from 'vue'
import { mountOnPage } from '@/testing/mountOnPage'
import { useReread } from './changes'

test('a read that is answered late never takes the place of a newer record', async () => {
  const record = ref('')
  const answers: ((value: string) => void)[] = []
  let reader!: ReturnType<typeof useReread>
  const { unmount } = mountOnPage({ setup() {
    reader = useReread(async newest => record.value = await newest(new Promise<string>(done => answers.push(done))))
    return () => null
  } })
  void reader.load()
  const reread = reader.reread()
  answers[1]('new')
  expect(await reread).toBe(true)
  answers[0]('old')
  // The timer fires after the waiting promise callbacks, so an overwrite would show by now.
  await new Promise(done => setTimeout(done))
  expect(record.value).toBe('new')
  unmount()
})
