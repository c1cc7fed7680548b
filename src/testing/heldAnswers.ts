interface Hold { path: string; taken: boolean; reached: () => void; released: Promise<void>; open: () => void }
const holds: Hold[] = []

/**
 * Keeps the answer to the next call to a path from the client until the test lets it through. A delay is over too soon
 * on a busy machine; this never is. `answerNext` may say what the answer is.
 *
 *   const saving = holdNext('road/workshop/save')
 *   await button('保存').click()
 *   await saving.asked        // the server has had the call, the page still waits
 *   await saving.release()    // the page has had the answer
 */
export function holdNext(path: string) {
  const hold = { path, taken: false } as Hold
  const asked = new Promise<void>(done => hold.reached = done)
  hold.released = new Promise<void>(done => hold.open = done)
  holds.push(hold)
  async function release() {
    await asked
    hold.open()
    await new Promise(done => setTimeout(done))
  }
  return { asked, release }
}

/** Every answer of a test passes here. */
export async function unlessHeld(url: string, coming: Promise<Response>) {
  const hold = holds.find(({ path, taken }) => !taken && url.split('?')[0].endsWith(`/${path}`))
  if (!hold) return coming
  hold.taken = true
  // Read ahead, so that nothing but promises lies between the release and the page.
  const whole = coming.then(async (answer) => {
    const text = await answer.clone().text()
    return Object.assign(answer, { text: async () => text })
  })
  await whole.catch(() => {})
  hold.reached()
  await hold.released
  return whole
}

export const releaseAll = () => holds.splice(0).forEach(hold => hold.open())
