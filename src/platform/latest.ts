/**
 * Only the newest answer counts: `await latest(load())` goes on only when no later call was made meanwhile.
 * The promise of an overtaken call never settles, so nothing after the `await` runs, not even `finally`.
 */
export function latestOnly() {
  let newest = 0
  const guard = <T>(promise: Promise<T>): Promise<T> => {
    const mine = ++newest
    return new Promise((done, failed) => promise.then(
      value => { if (mine === newest) done(value) },
      fault => { if (mine === newest) failed(fault) },
    ))
  }
  /** Whatever is under way counts no more. */
  return Object.assign(guard, { drop: () => { newest++ } })
}
